/*
 * Takes a reply of the pusher and spreads its block over the models, one branch per service.
 * PaseDatas first stores the block, drops the last target and passes purchases on, then the branch
 * does the rest: a launch, an emptied win box, a harvest, an attack or the end of a Grumbo minute,
 * for example. What no model holds stays in the static fields, which ResetVars clears. InfoAttaque
 * lasts until the next block, while the flags and counters keep their value until a branch writes
 * them again.
 */
#include "Scripts/Models/FromServer/FromServicesPusher.h"

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Boutique/ModelAchat.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Social/ModelInfosMultibonus.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"

using F = FromServicesPusher;
using X = ExtensionsDico;

Json F::LastDatas = AtLoad(LastDatas);
std::shared_ptr<HistoAttaque> F::InfoAttaque = AtLoad(InfoAttaque);
bool F::AffichePopupTirelire = AtLoad(AffichePopupTirelire);
int F::ForceSens = AtLoad(ForceSens);
int F::AddBillesNextLevel = AtLoad(AddBillesNextLevel);
int F::GainGoldNextLevel = AtLoad(GainGoldNextLevel);

// Registered at program load, so that a reset run by StaticManager also forgets these fields; a
// new static field must be added to ResetVars by hand.
PROGRAM_LOAD(FromServicesPusher) { StaticManager::AddResetStaticAction(&FromServicesPusher::ResetVars); }

void F::ResetVars() {
    LastDatas = {};
    InfoAttaque = {};
    AffichePopupTirelire = false;
    ForceSens = AddBillesNextLevel = GainGoldNextLevel = 0;
}

static void HistoFromServer(const Json& block) {
    if (Json histo = X::GetList(block, "histo_attaque")) ModelHistoAttaque::FromList(histo, false, false);
}

// What a launch and an emptied win box have in common

static void TutosSpeciaux(const Json& block) {
    // Each list is passed on only when it holds something, so a reply without one does not touch
    // that tutorial.
    if (!block["vidage_salle_des_perles"].Items().empty())
        ModelTuto::FromServer(block["vidage_salle_des_perles"], TypeTuto::VidageSalleDesPerles);
    if (!block["remontee_niveau"].Items().empty()) ModelTuto::FromServer(block["remontee_niveau"], TypeTuto::RemonteeNiveau);
}

static void AttaqueGagnee(const Json& block) {
    // No attack won: InfoAttaque stays empty, as PaseDatas left it, and the history is not read
    // either.
    if (block["infos_attaque"].Items().empty()) return;
    F::InfoAttaque = HistoAttaque::FromListeInfoJoueur(block["infos_attaque"]);
    HistoFromServer(block);
}

static void LancerBille(const Json& block) {
    ModelTuto::FromServer(block["sequences_tuto"], TypeTuto::STD);  // first: it empties the special lists
    ModelPrincipal::ChasseAuTresorActive =
        X::GetIntBool(block, "chasse_au_tresor_active", ModelPrincipal::ChasseAuTresorActive);
    TutosSpeciaux(block);
    ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas(block);
    ModelPusher::FromLancerBille(block);
    ModelVideoAds::PreloadVideoIntersticielle();
    ModelPusher::MajInfosNiveauMax(block);
    F::AffichePopupTirelire = X::GetIntBool(block, "affiche_popup_tirelire", F::AffichePopupTirelire);
    // Right is tested first and wins if both are set: force_droite 1 and force_gauche 1 give 1,
    // force_gauche 1 alone gives -1, and neither gives 0, which frees the next launch again.
    F::ForceSens = X::GetInt(block, "force_droite") == 1 ? 1 : X::GetInt(block, "force_gauche") == 1 ? -1 : 0;
    ActionsMiniJeu::StartMinijeuFromGainEnAttente(block["minijeu"]);
    AttaqueGagnee(block);
    if (Json bonus = X::GetList(block, "infos_multibonus")) ModelInfosMultibonus::FromServerDatas(bonus);
    ModelPrincipal::EtatBoutique = X::GetInt(block, "etat_boutique", ModelPrincipal::EtatBoutique);
    InfoLivraisonAccu::FromDictionary(block["billes_livrees_dans_accu"]);
}

// Near twin of LancerBille, but it reads neither sequences_tuto nor the forced direction, so
// ForceSens keeps what the last launch set.
static void VidageWinbox(const Json& block) {
    TutosSpeciaux(block);
    ModelPusher::FromLancerBille(block);
    ModelPusher::MajInfosNiveauMax(block);
    F::AffichePopupTirelire = X::GetIntBool(block, "affiche_popup_tirelire", F::AffichePopupTirelire);
    ActionsMiniJeu::StartMinijeuFromGainEnAttente(block["minijeu"]);
    ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas(block);
    InfoLivraisonAccu::FromDictionary(block["billes_livrees_dans_accu"]);
    AttaqueGagnee(block);
    ModelPrincipal::EtatBoutique = X::GetInt(block, "etat_boutique", ModelPrincipal::EtatBoutique);
}

// The exit tray's balls go to the next level, or are paid in gold below the last one.
static RetourServeur CollecterBilles(const Json& block) {
    ModelTuto::PauseVidageSalleDesPerles = X::GetInt(block, "pause_tuto_vidage_salle_des_perles") == 1;
    F::AddBillesNextLevel = X::GetInt(block, "billes_collectees");
    switch (X::GetInt(block, "cas")) {
        case 0: {
            int next = X::GetInt(block, "num_niveau") + 1;
            // The index comes from the server, so it is checked before use: with 4 levels,
            // num_niveau 2 gives 3 and is written, num_niveau 3 gives 4 and is only logged. The
            // harvest still counts as a success.
            if (next > 0 && next < int(ModelPusher::ParamsNiveaux.size()))
                ModelPusher::ParamsNiveaux[next].nbBillesNiveau = X::GetInt(block, "billes_next_level");
            else Hey::LOGError("no level below the one whose balls were collected: " + std::to_string(next));
            break;
        }
        case 1:
            ModelJoueur::gold = X::GetInt(block, "gold");
            F::GainGoldNextLevel = X::GetInt(block, "gain_gold_next_level");
            break;
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
    ModelPusher::FromNiveau(block["info_niv"]);
    return RetourServeur::SUCCESS;
}

// Reads the target into InfoAttaque and returns true only when it is not null, so that callers may
// dereference it. An empty infos_attaque returns false silently; one that gives no target is
// written to the log, with quand to name the step.
static bool CibleFromServer(const Json& block, const char* quand) {
    const Json& joueur = block["infos_attaque"];
    if (joueur.Items().empty()) return false;
    F::InfoAttaque = HistoAttaque::FromListeInfoJoueur(joueur);
    if (F::InfoAttaque) return true;
    Hey::LOGSTD(joueur.Write());
    Hey::LOGError(std::string(quand) + " InfoAttaque NULL");
    return false;
}

static RetourServeur ChoixAttaque(const Json& block) {
    if (!CibleFromServer(block, "valider le début de l'attaque")) return RetourServeur::ACTION_NON_VALIDE;
    F::InfoAttaque->nb_coffres = X::GetInt(block, "nb_coffres");
    return RetourServeur::SUCCESS;
}

static RetourServeur Attaquer(const Json& block) {
    if (!CibleFromServer(block, "lancer l'attaque")) return RetourServeur::ACTION_NON_VALIDE;
    ModelJoueur::gold = X::GetInt(block, "nb_gold", ModelJoueur::gold);
    ModelPusher::MajInfosNiveauMax(block);
    return RetourServeur::SUCCESS;
}

static void FinMinuteGrumbo(const Json& block) {
    ModelMinuteGrumbo::FromServerDatas(block["fin_minute_grumbo"]);
    if (X::GetInt(block, "gain_jetons") >= 1) ModelJoueur::JetonsFromBDD(block["jetons"]);
    // A gain of pearls reloads the level only if data_pusher is a list; the gain alone is not
    // enough.
    if (X::GetInt(block, "gain_perles") >= 1 && block["data_pusher"].IsList()) ModelPusher::FromNiveau(block["data_pusher"]);
}

RetourServeur F::PaseDatas(const Json& reply) {
    Json block = X::GetDictionary(reply, "CLIENT__pusher");
    if (!block) return RetourServeur::ACTION_NON_VALIDE;
    // Stored before the service is looked at, so even a block that ends as ACTION_NON_VALIDE
    // replaces LastDatas, whereas a reply without its block changes nothing.
    LastDatas = block;
    // Cleared for each block, so a target of an earlier reply cannot be mistaken for a new one.
    InfoAttaque = {};
    ModelAchat::FromServerData(block);

    switch (X::GetInt(block, "service_demande")) {
        case 1: ModelPusher::FromInit(block["niveaux"]); break;
        case 2: LancerBille(block); break;
        case 4: return CollecterBilles(block);
        case 5: return ChoixAttaque(block);
        case 6: return Attaquer(block);
        case 7: VidageWinbox(block); break;
        case 8:
            HistoFromServer(block);
            ModelJoueur::gold = X::GetInt(block, "gold", ModelJoueur::gold);
            ModelJoueur::boucliers = X::GetInt(block, "boucliers", ModelJoueur::boucliers);
            break;
        case 9:
            ModelPusher::MajInfosNiveauMax(block);
            ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas(block);
            break;
        case 10: FinMinuteGrumbo(block); break;
        case 12: ModelMinuteGrumbo::FromServerDatas(block["minute_grumbo"]); break;
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
    return RetourServeur::SUCCESS;
}
