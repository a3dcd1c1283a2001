/*
 * Gives the corners of other players their shared list control, full-purse handling and messages,
 * working on the Hote that Installer stored.
 */
#include "Scripts/Boutique/Gratuit/CoinJoueurs.h"

#include <algorithm>

#include "Scripts/Boutique/Gratuit/InfoJetonsTimer.h"
#include "Scripts/Boutique/Gratuit/SuiviJetonsGratuits.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "engine/data/Describe.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(CoinJoueurs, AsyncBehaviour) {
    REQUIRED(communCoinGratuit);
    REQUIRED(scrollController);
    REQUIRED(masque);
    REQUIRED(parentList);
    FIELD(offsetDebutList);
    FIELD(espaceYEntreItems);
}

void CoinJoueurs::TerminerListe(float bas) {
    // Heights run down from 0, so -bas is the length of the list. Ending at -11 in an area 8 high
    // leaves 3 to scroll; a shorter list leaves 0.
    scrollController->SetContentOverflowY(0, std::max(0.f, -bas - scrollController->Get<TouchArea>()->size.y));
}
void CoinJoueurs::ArreterListe() { scrollController->Desactiver(); }
void CoinJoueurs::ReprendreListe() { scrollController->Activer(); }

void CoinJoueurs::JetonsPleins() {
    // Inside a pop-up the host's action runs directly; elsewhere it is handed to the DepenseJetons
    // pop-up.
    if (hote.popup) return hote.onJetonFull();
    PopupManager::AffichePopup(typePopUps::DepenseJetons, false, false, {}, false, hote.onJetonFull);
}

void CoinJoueurs::Dire(int texte) { AffichageTexte::AfficheMessage(texte); }
