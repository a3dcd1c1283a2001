#pragma once
#include <string>

class Json;

/// The player's social profile.
class ModelProfilSocial {
public:
    static int UGCID, VersionPic, etat_validation;
    static std::string UrlPhotos;  ///< base address of the players' photos

    static std::string Pseudo();  ///< the generated name while there is no other
    static void SetPseudo(const std::string& pseudo);
    static void FromLogin(const Json& ugc_infos);
    static void MajProfilSocial(const Json& liste);
};
