/*
 * Keeps what waits for an attack until the next reset, requests the tokens that are due and draws
 * the cash slot's next spin. The draw comes from ParamsMiniJeu_Cashmode without a request from
 * here.
 */
#include "Scripts/Actions/ActionsMerge.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/Cash/ParamsMiniJeu_Cashmode.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/ServerDatas/PHP_Base.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"

bool ActionsMerge::AttaqueWaiting;
Action<std::shared_ptr<HistoAttaque>> ActionsMerge::ActionAttaquePrete;

static void ResetVars() {
    ActionsMerge::AttaqueWaiting = false;
    ActionsMerge::ActionAttaquePrete = {};
}
PROGRAM_LOAD(ActionsMerge) {
    ResetVars();
    StaticManager::AddResetStaticAction(&ResetVars);
}

void ActionsMerge::MajJetons(const Action<>& OnComplete) {
    // Offline, or with a negative jeton_next, no ping is sent and the caller goes on at once.
    if (GameController::IsDeco || ModelJoueur::jeton_next < 0) return OnComplete();
    EnvoiServeur::Envoyer(std::make_shared<PHP_Base>(ActionsServeur::PING), OnComplete);
}

void ActionsMerge::LancerCashmode(const Action<InfoSlotCashmode>& OnComplete) {
    // The draw is optional, and OnComplete runs only when there is one.
    if (auto tirage = ParamsMiniJeu_Cashmode::TirageJackpot()) OnComplete(*tirage);
}
