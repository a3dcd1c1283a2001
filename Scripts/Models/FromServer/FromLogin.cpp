/*
 * Spreads one login reply over the static models of the game. PaseDatas checks the "login" block,
 * reads the session flags, then settles who plays, and after that loads the player's own data
 * model by model. The identity takes two steps: LireIdentite puts it in ModelJoueur, and
 * GarderIdentite copies it from there to the preferences, so their order matters. Both ask
 * NumeroEtMotDePasse, which decides between the reply and what the device already holds. Once the
 * block is accepted, the result is SUCCESS whatever the single parts contain.
 */
#include "Scripts/Models/FromServer/FromLogin.h"

#include "Scripts/Boutique/ModelAchat.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMessages.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/EtatRequetes.h"
#include "Scripts/Social/ModelInfosMultibonus.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using X = ExtensionsDico;
using P = PreferencesJoueur;

int FromLogin::MessageSuspension = AtLoad(MessageSuspension), FromLogin::EmpecherResetJoueur = AtLoad(EmpecherResetJoueur);

static void LireSession(const Json& login) {
    using M = ModelPrincipal;
    ModelJoueur::AffichePopupLike = X::GetIntBool(login, "affiche_popup_like");
    ModelJoueur::NextEditionPrenom = X::GetInt(login, "next_edit_pseudo");
    ModelJoueur::fake_nom = X::GetString(login, "fake_nom");
    M::ModeDecouverteDuJeu = X::GetIntBool(login, "tuto_decouverte");
    M::ChasseAuTresorActive = X::GetIntBool(login, "chasse_au_tresor_active");
    M::EtatBoutique = X::GetInt(login, "etat_boutique");
    M::_ForceBouclierDansBoutique = X::GetIntBool(login, "affiche_boucliers_dans_boutique");
    M::_LimitedFunctionnality = X::GetIntBool(login, "limited_func");
    M::_LimitedFunctionnalityTxt = X::GetInt(login, "limited_func_txt");
    // Both fall back to -1 rather than to their old value, so a suspension told by an earlier
    // login does not outlast the next one.
    FromLogin::MessageSuspension = X::GetInt(login, "message_suspension", -1);
    FromLogin::EmpecherResetJoueur = X::GetInt(login, "empeche_reset_joueur", -1);
    M::NbMessagesCRMNonLus = X::GetInt(login, "messages_non_lus_nb");
    M::HeureMessagesCRMNonLus = X::GetInt(login, "messages_non_lus_heure");
    M::DelaiForceLectureMessage = X::GetInt(login, "delai_force_lecture_message");
}

// A guest has nothing but these two to come back with: a reply without a whole identity changes neither.
static std::pair<int, std::string> NumeroEtMotDePasse(const Json& login) {
    // A reply without a number is read as one for the stored player. The number alone does not
    // make an identity: the password below must come with it.
    const int numero = X::GetInt(login, "idj", P::no_joueur());
    const bool entiers = numero > 0 && !login["mdp_client"].Text().empty();
    // Number and password stay a pair. With player 12 stored, a reply that brings number 40 but no
    // password gives back 12 and the stored password, so 40 is never joined to the password of 12.
    if (!entiers && P::no_joueur() > 0) return {P::no_joueur(), P::mdp};
    // Reached with a whole identity, or when the device has no player yet. In the second case a
    // partial answer is taken as it is, with the stored password filling the gap.
    return {numero, X::GetString(login, "mdp_client", P::mdp)};
}

// Changes the models in memory only. The public number and the base fall back to the preferences,
// so this must run while those still hold the previous values.
static void LireIdentite(const Json& login) {
    ModelJoueur::IDJoueur = NumeroEtMotDePasse(login).first;
    ModelJoueur::IDJPublic = X::GetString(login, "idj_public", P::idj_public);
    ModelJoueur::NoBase = X::GetInt(login, "no_base", P::no_base);
    ModelJoueur::ID_APPLE = X::GetString(login, "id_apple");
    ModelJoueur::ID_GOOGLE = X::GetString(login, "id_google");
    ModelJoueur::UGCSocialOK = X::GetInt(login, "ugc_social_ok");
    ModelPrincipal::IsInscription = X::GetIntBool(login, "inscription");
    ModelJoueur::PaysEligible = X::GetIntBool(login, "pays_eligible");
}

static void GarderIdentite(const Json& login) {
    // Worked out before SetNoJoueur, because the choice depends on the stored number and password,
    // which that call can change. Asked afterwards, it could miss the password it has to fall back
    // on.
    const std::string mdp = NumeroEtMotDePasse(login).second;
    P::SetNoJoueur(ModelJoueur::IDJoueur);  // another player than before wipes the rest
    // These follow SetNoJoueur, since anything written before it would be lost when the player
    // changes.
    P::idj_public = ModelJoueur::IDJPublic;
    P::no_base = ModelJoueur::NoBase;
    P::mdp = mdp;
    P::NommerAuJournal();
}

RetourServeur FromLogin::PaseDatas(const Json& reply, const std::string& xml_id) {
    const Json& login = reply["login"];
    if (!login.IsObject()) return RetourServeur::ACTION_NON_VALIDE;
    LireSession(login);
    ModelMessages::FromLogin(login);
    ModelCollections::FromPHPDatas(login, false);
    ModelPusher::FromInit(login["niveaux"]);
    ModelPusher::MajInfosNiveauMax(login);
    ModelInfosMultibonus::FromServerDatas(login["infos_multibonus"]);
    ModelAchat::FromServerData(login);
    // Has to come before GarderIdentite, which saves the values that this call leaves in
    // ModelJoueur.
    LireIdentite(login);
    ModelAmis::FromListAmis(login["liste_amis"]);
    ModelInfosMultibonus::AfficheTuto = X::GetIntBool(login, "tuto_multibonus");
    ModelInfosMultibonus::BonusActif = X::GetIntBool(login, "multibonus_actif");
    ModelPusher::ModeX10Dispo = X::GetIntBool(login, "mode_x10_dispo");
    GarderIdentite(login);

    ModelJoueur::FromPHP_data_joueur(login["data_joueur"]);
    ModelTresor::FromPHPData(login["data_tresor"]);
    ModelProfilSocial::FromLogin(login["ugc_infos"]);
    ModelHistoAttaque::FromList(login["data_histo_attaque"], false, true);
    ModelEchangeCartes::FromPHPDatas(login["data_echanges"]);
    ModelClassementMondial::InfosFromServer(login["infos_classement"]);
    ModelCaverne::FromPHPDatas(login["data_caverne"]);
    ModelTuto::FromServer(login["sequences_tuto"], TypeTuto::STD);
    ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas(login);
    // Set again at each accepted login, without asking the reply.
    ModelPrincipal::must_show_popup_rating = true;
    // When only the session was renewed, the mini-game under way is further than the server knows.
    const bool joue = requetes.interrompue && ParamsMiniJeux::MinijeuEnCours();
    // With a mini-game under way in a renewed session, neither call runs and the local state
    // stays. Otherwise the server's text is tried, and a false answer from FromLogin clears the
    // mini-game.
    if (!joue && !ParamsMiniJeux::FromLogin(X::GetString(login, "minijeu_en_cours"), xml_id)) ParamsMiniJeux::ResetMinijeuEnCours();
    ModelVideoAds::FromServer(login["infos_video_ads"]);
    ModelVideoAds::JetonsAdsFromServer(login["infos_jetons_gratuits_ads"]);
    ModelVideoAds::RewardedFree = X::GetIntBool(login, "is_rewarded_free");
    ModelVideoAds::IntersticialDisabled = X::GetIntBool(login, "intersticial_disabled");
    ModelCarouselGagnants::FromPHPDatas(login["gagnants"]);
    FromServicesPusher::ForceSens = X::GetIntBool(login, "force_droite");
    return RetourServeur::SUCCESS;
}
