#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

class Json;
class ModelAmi;
struct InfosAmi;

/// The player's friends.
class ModelAmis {
public:
    static std::vector<std::shared_ptr<ModelAmi>> liste_amis_externes;    ///< who play this game, in the server's order
    static std::vector<std::shared_ptr<ModelAmi>> liste_amis_autre_jeux;  ///< who play only others

    static void FromListAmis(const Json& liste);

    static const std::vector<std::shared_ptr<ModelAmi>>& GetAmisJoueurs() { return liste_amis_externes; }
    static InfosAmi InfosMoi();  ///< the signed-in player, as his friends see him
    static std::shared_ptr<ModelAmi> GetMoi();                           ///< the same as a player of his own, with photo and flag
    static std::shared_ptr<ModelAmi> GetAmiFromNoJoueur(int no_joueur);  ///< a friend who plays this game, or the player himself
    /// Only tests use it yet.
    static std::map<int, std::shared_ptr<ModelAmi>> GetAllByIDs();       ///< those who play this game, by profile
    static bool IsAmi(int ugcid);                                        ///< and plays this game

    struct Profil {
        int version = -1;  ///< of the photo
        std::string pseudo;
    };
    static Profil GetInfoFromUGCID(int ugcID);  ///< the player's own, or a friend's
};
