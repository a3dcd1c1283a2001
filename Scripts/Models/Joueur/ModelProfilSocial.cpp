/*
 * Holds the player's social profile, filled at login and refreshed later through MajProfilSocial,
 * which takes a short list read by position. The login goes through the same method for that part,
 * so both paths store the profile alike. A reset returns every field to zero or empty.
 */
#include "Scripts/Models/Joueur/ModelProfilSocial.h"

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Social/ModelInfosMultibonus.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"

using M = ModelProfilSocial;
using X = ExtensionsDico;

int M::UGCID, M::VersionPic, M::edition_possible, M::etat_validation, M::droits_de_signalements;
std::string M::UrlPhotos, M::Email;
std::vector<int> M::NumJoueursJeux;
static std::string pseudo;

PROGRAM_LOAD(ModelProfilSocial) {
    ModelProfilSocial::ResetVars();
    StaticManager::AddResetStaticAction(&ModelProfilSocial::ResetVars);
}

void M::ResetVars() {
    for (int* nombre : {&UGCID, &VersionPic, &edition_possible, &etat_validation, &droits_de_signalements}) *nombre = 0;
    for (std::string* texte : {&UrlPhotos, &Email, &pseudo}) texte->clear();
    NumJoueursJeux.clear();
}

void M::FromLogin(const Json& infos) {
    if (!infos.IsObject()) return;
    UrlPhotos = X::GetString(infos, "url_photos");
    const Json& assoc = infos["assoc"];
    // A missing id keeps the present one, whereas a missing "num_joueurs" empties the list of
    // games.
    UGCID = X::GetInt(assoc, "ugc_id", UGCID);
    droits_de_signalements = X::GetInt(assoc, "droit_de_signalement");
    Email = X::GetString(assoc, "email");
    NumJoueursJeux = X::GetListInt(assoc, "num_joueurs").value_or(std::vector<int>());
    if (infos["infos_multibonus"].IsList()) ModelInfosMultibonus::FromServerDatas(infos["infos_multibonus"]);
    // Comes after "assoc", so that the id in the profile, when there is one, wins over the one
    // read above.
    MajProfilSocial(infos["profil_social"]);
}

void M::MajProfilSocial(const Json& profil) {
    // Too short a list, or none, is refused whole, so the five fields change together or not at
    // all.
    if (profil.Items().size() < 5) return;
    UGCID = TypeFromServer::GetInt(profil.At(0));
    VersionPic = TypeFromServer::GetInt(profil.At(1));
    pseudo = TypeFromServer::GetString(profil.At(2));
    edition_possible = TypeFromServer::GetInt(profil.At(3));
    etat_validation = TypeFromServer::GetInt(profil.At(4));
}

// The generated name is looked up at each call, so a new one shows at once, and SetPseudo with an
// empty name brings it back.
std::string M::Pseudo() { return pseudo.empty() ? ModelJoueur::fake_nom : pseudo; }
void M::SetPseudo(const std::string& nom) { pseudo = nom; }

// With 3 entries, games 0 to 2 are looked up, while -1 and 3 give false.
bool M::JoueAuJeu(int no_jeu) { return no_jeu >= 0 && no_jeu < int(NumJoueursJeux.size()) && NumJoueursJeux[no_jeu] > 0; }
