/*
 * Holds the player's account, currency, tokens and daily timers as static state shared by the
 * whole game. ResetModel gives the starting values, FromPHP_data_joueur then lays server data over
 * them, and JetonsFromBDD does the same for the tokens alone. Name, language and treasure stage
 * live in other models, and the accessors here pass them on.
 */
#include "Scripts/Models/Joueur/ModelJoueur.h"

#include <algorithm>

#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/EtatRequetes.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"

using M = ModelJoueur;

int M::IDJoueur, M::NoBase, M::UGCSocialOK, M::NextEditionPrenom;
std::string M::IDJPublic, M::DEVICE_UID, M::ID_APPLE, M::ID_GOOGLE, M::fake_nom, M::etat, M::genre;
bool M::PaysEligible, M::AffichePopupLike, M::LimiteRecompense;
int M::jetons, M::jetonsReserve, M::jeton_next, M::gold, M::medailles, M::boucliers, M::next_reset_jours, M::nb_billes_jouees;
std::string M::isoPays, M::isoRegion, M::isoVille, M::Devise, M::DeviseSymbol;
float M::TauxDeChange;
int M::ios_conversion, M::JourJoue, M::TempsJeuTotal, M::multiplicateurBonus;

PROGRAM_LOAD(ModelJoueur) {
    ModelJoueur::ResetModel();
    // Registered so that a reset of the static state also brings these fields back to their
    // starting values.
    StaticManager::AddResetStaticAction(&ModelJoueur::ResetModel);
}

// A new field has to be added here, or it would keep its old value through a reset. The language
// is kept in PreferencesJoueur and is not touched.
void M::ResetModel() {
    for (int* number : {&IDJoueur, &NoBase, &UGCSocialOK, &NextEditionPrenom, &jetons, &jetonsReserve, &jeton_next, &gold,
                        &medailles, &boucliers, &next_reset_jours, &nb_billes_jouees, &ios_conversion, &JourJoue, &TempsJeuTotal})
        *number = 0;
    for (std::string* text : {&IDJPublic, &DEVICE_UID, &ID_APPLE, &ID_GOOGLE, &fake_nom, &etat, &isoPays, &isoRegion, &isoVille,
                              &Devise, &DeviseSymbol})
        text->clear();
    PaysEligible = AffichePopupLike = LimiteRecompense = false;
    genre = 'm';
    // The rate and the bonus start at 1, which leaves a multiplied amount as it is, where 0 would
    // wipe it out.
    TauxDeChange = 1;
    multiplicateurBonus = 1;
}

void M::FromPHP_data_joueur(const Json& data) {
    if (!data.IsObject()) return;
    // Both helpers pass the current value as the fallback, so a reply that lacks a key leaves that
    // field alone.
    auto text = [&](const char* key, std::string& field) { field = ExtensionsDico::GetString(data, key, field); };
    auto number = [&](const char* key, int& field) { field = ExtensionsDico::GetInt(data, key, field); };

    text("etat", etat);
    // While a language change is on its way to the server, a reply may still carry the old
    // language and would undo the player's choice.
    if (!requetes.EnRoute(ActionsServeur::CHANGER_LANGUE)) SetLangue(ExtensionsDico::GetString(data, "langue", Langue()));
    text("devise", Devise);
    TauxDeChange = ExtensionsDico::GetFloat(data, "taux_change", TauxDeChange);
    number("gold", gold);
    number("medailles", medailles);
    number("boucliers", boucliers);
    number("jour_joue", JourJoue);
    number("temps_jeu_total", TempsJeuTotal);
    number("ios_conversion", ios_conversion);
    number("nb_billes_jouees", nb_billes_jouees);
    number("next_reset_jours", next_reset_jours);
    ModelProfilSocial::SetPseudo(ExtensionsDico::GetString(data, "perso_pseudo", ModelProfilSocial::Pseudo()));
    text("perso_pays", isoPays);
    text("perso_region", isoRegion);
    text("perso_ville", isoVille);
    text("perso_genre", genre);
    LimiteRecompense = ExtensionsDico::GetIntBool(data, "limite_recompense");
    // Must follow the reading of perso_genre, so that the texts get the new value.
    ModelPersonalisationTextes::SetGenre(genre);
    JetonsFromBDD(data["jetons"]);
}

void M::JetonsFromBDD(const Json& datas) {
    if (!datas.IsObject()) return;
    // No current value is passed as fallback here: the three numbers belong together and are
    // expected together.
    jetons = ExtensionsDico::GetInt(datas, "jetons");
    jeton_next = ExtensionsDico::GetInt(datas, "jeton_next");
    jetonsReserve = ExtensionsDico::GetInt(datas, "jeton_reserve");
}

// Gains fill jetons up to JetonsMax and the rest goes to the reserve; spending empties the reserve
// first. If the maximum were 5, adding 4 to 3 tokens would give 5 and a reserve of 2, and spending
// 3 would then leave 4 and 0. The caller must make sure that both together cover a spend.
void M::AjouterJetons(int nombre) {
    const int reserve = nombre < 0 ? std::max(nombre, -jetonsReserve) : std::max(nombre - std::max(ParamsGlobal::JetonsMax - jetons, 0), 0);
    jetonsReserve += reserve;
    jetons += nombre - reserve;
}

// A negative jeton_next is no time at all, and gives a wait too long to run out.
int M::TempsRestantJeton() { return jeton_next < 0 ? 999999999 : ModelPrincipal::GetTempsRestantTo(jeton_next); }
int M::GetTempsRestantEditionPrenom() {
    // Below 1 no date is set, so there is nothing to wait for.
    return NextEditionPrenom < 1 ? 0 : ModelPrincipal::GetTempsRestantTo(NextEditionPrenom);
}
int M::ResetFonctionsJournaliereDans() { return ModelPrincipal::GetTempsRestantTo(next_reset_jours); }

std::string M::Pseudo() { return ModelProfilSocial::Pseudo(); }
std::string M::Langue() { return PreferencesJoueur::langue_joueur; }
void M::SetLangue(const std::string& langue) { PreferencesJoueur::langue_joueur = langue; }
int M::UGC_ID() { return ModelProfilSocial::UGCID; }
int M::niveauActuel() { return ModelTresor::num_etape_tresor; }

// A profile number alone is not enough: an Apple or Google identifier must be there too.
bool M::CompteUGC() { return ModelProfilSocial::UGCID >= 1 && (!ID_APPLE.empty() || !ID_GOOGLE.empty()); }
bool M::ProfilSocialRempli() { return ModelProfilSocial::VersionPic >= 1 && UGCSocialOK == 1; }
bool M::EspaceSocialValide() { return EspaceSocialDispo() && ModelProfilSocial::etat_validation == 0; }
