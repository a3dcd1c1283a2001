/*
 * Opens a sliding pop-up with a corner of free tokens once the request for its data has been
 * answered. Ouvrir is the common way in for friends and ranking: Loading bars a second opening
 * during the request, PopupActu while a pop-up stands. After that, Started sets up the timer bar
 * and calls the virtual Init, where the derived class fills its own corner. PopupOk reports the
 * end of the opening, and Close reports the closing before the slide out.
 */
#include "Scripts/Boutique/PopupCoinJetons.h"

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Boutique/Gratuit/CoinAmis.h"
#include "Scripts/Boutique/Gratuit/CoinClassement.h"
#include "Scripts/Boutique/Gratuit/InfoJetonsTimer.h"
#include "Scripts/Boutique/Gratuit/SuiviJetonsGratuits.h"
#include "Scripts/Boutique/PopupAmis.h"
#include "Scripts/Boutique/PopupRanking.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"

DESCRIBE(PopupCoinJetons, PopupCoulissant) { REQUIRED(infoJetonsTimer); }
DESCRIBE(PopupAmis, PopupCoinJetons) { REQUIRED(coinAmis); }
DESCRIBE(PopupRanking, PopupCoinJetons) { REQUIRED(coinClassement); }

static Ref<PopupCoinJetons> PopupActu = AtLoad(PopupActu);
// True from the request to its answer. DestroyPopup clears it, and an answer that finds it false
// opens nothing.
static bool Loading = AtLoad(Loading);
PROGRAM_LOAD(PopupCoinJetons) { StaticManager::AddResetStaticAction(&PopupCoinJetons::DestroyPopup); }

void PopupCoinJetons::DestroyPopup() {
    Loading = false;
    if (PopupActu) Scene::Destroy(&PopupActu->Object());
}

// Opening

void PopupCoinJetons::Ouvrir(const char* modele, SourceJetons source, const Action<>& onClose, const Action<>& onAffiched,
                             const Action<Ref<PopupCoinJetons>>& preparer) {
    if (Loading || PopupActu) return;
    Loading = true;
    // The callback holds this cover, which is why it is shared. It is let go first in the answer,
    // before the early return, or the screen would stay covered after a reset.
    auto attente = std::make_shared<CouvreEcran>("AfficherPopupCoin", 0.3f, false);
    SuiviJetonsGratuits::Demander(source, Unowned{[=]() mutable {
        attente.reset();
        if (!std::exchange(Loading, false)) return;  // the game began anew meanwhile
        PopupActu = Templates::Instantiate<PopupCoinJetons>(modele);
        // Without an instance the caller still gets onClose, and PopupActu stays null, which
        // leaves the way free for a new try.
        if (!PopupActu) return onClose();
        PopupActu->_OnClose = onClose;
        PopupActu->_OnAffiched = onAffiched;
        // Has to come before Started, because Init reads there what this sets, such as the rank of
        // PopupRanking.
        preparer(PopupActu);
    }});
}

void PopupCoinJetons::Started() {
    PopupCoulissant::Started();
    infoJetonsTimer->SetActionClose({this, &PopupCoinJetons::Close});
    infoJetonsTimer->DisplayBtnClose(true);
    infoJetonsTimer->DisplayCollider(true);
    infoJetonsTimer->SetTextTimer();
    Init({infoJetonsTimer, [] { AffichageTexte::AfficheMessage(1302); }, true});
    SFXManager::PlayFX(CommonSFX::ApparitionPopup);
}

Task<> PopupCoinJetons::Close() {
    const CouvreEcran couvre("ClosePopupCoin", 0);
    // Takes the callback out before the call, so a second Close does not run it again.
    std::exchange(_OnClose, {})();
    co_await Sortir();
}

void PopupCoinJetons::Destroyed() {
    PopupCoulissant::Destroyed();
    GameController::UnloadUnusedAssets(false, 0);
}

// Friends

void PopupAmis::AfficherPopupAmis(const Action<>& onClose, const Action<>& onAffiched) {
    Ouvrir("Popups/PopupAmis", SourceJetons::Amis, onClose, onAffiched, {});
}
void PopupAmis::Init(const CoinJoueurs::Hote& hote) { coinAmis->Init(hote); }

// The ranking

void PopupRanking::AfficherPopupRanking(const Action<>& onClose, const Action<>& onAffiched, int classement, bool modeSimplifie) {
    constexpr int COMPLETE = 2;
    // With modeSimplifie false, a state of 1 still gives the simple view; 2 leaves the full one.
    const bool simple = modeSimplifie || ModelPrincipal::EtatBoutique != COMPLETE;
    Ouvrir("Popups/PopupRanking", SourceJetons::Classement, onClose, onAffiched, Unowned{[=](Ref<PopupCoinJetons> popup) {
        // The cast relies on the template named above carrying a PopupRanking.
        auto& ranking = static_cast<PopupRanking&>(*popup);
        ranking.classement = classement;
        ranking.modeSimplifie = simple;
    }});
}

void PopupRanking::Init(const CoinJoueurs::Hote& hote) {
    coinClassement->Init(hote, classement, modeSimplifie);
    MusicManager::PlayMusicOnce(MusicManager::MUSIC_RANKING, &MusicManager::ReplayLoop, 2);
}
void PopupRanking::PopupOk() {
    coinClassement->OnAfficheComplete();
    PopupCoinJetons::PopupOk();
}
