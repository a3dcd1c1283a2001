#pragma once
#include <memory>
#include <string>
#include <vector>

class Json;
class ModelAmi;

/// The player's friends.
class ModelAmis {
public:
    static std::vector<std::shared_ptr<ModelAmi>> liste_amis_externes;    ///< who play this game, in the server's order
    static std::vector<std::shared_ptr<ModelAmi>> liste_amis_autre_jeux;  ///< who play only others

    static void FromListAmis(const Json& liste);

    struct Profil {
        int version = -1;  ///< of the photo
        std::string pseudo;
    };
    static Profil GetInfoFromUGCID(int ugcID);  ///< the player's own, or a friend's
};
