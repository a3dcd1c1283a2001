#pragma once
#include <string>
#include <vector>

class Json;

/// The player's social profile, which the maker's games share.
class ModelProfilSocial {
public:
    static int UGCID;       ///< 0: none
    static int VersionPic;  ///< of his photo; 0: none
    static bool HasPic() { return VersionPic != 0; }
    static std::string Pseudo();  ///< the generated name while there is no other
    static void SetPseudo(const std::string& pseudo);
    static std::string Email;
    static int edition_possible;
    static int etat_validation;         ///< 0: accepted
    static int droits_de_signalements;  ///< of other players
    static std::string UrlPhotos;       ///< base address of the players' photos

    static std::vector<int> NumJoueursJeux;  ///< his number in each game of the maker; 0 where he does not play
    static bool JoueAuJeu(int no_jeu);

    static void FromLogin(const Json& ugc_infos);
    static void MajProfilSocial(const Json& profil_social);
    static void ResetVars();
};
