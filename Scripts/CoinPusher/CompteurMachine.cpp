/*
 * Feeds gold amounts to a rolling counter and swaps two objects to make a coin turn. Both setters
 * of the counter record the amount in currentValue, so that the next call can tell a rise from a
 * fall. The turn runs apart from the amounts, as a timed coroutine under a cancel source. The info
 * bubble's class keeps no amount: it writes what it is given.
 */
#include "Scripts/CoinPusher/CompteurMachine.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(CompteurMachine, AsyncBehaviour) {
    FIELD(pieceGold);
    FIELD(pieceGoldAnim);
    REQUIRED(txTextProRotatingCounter2);
    REQUIRED(posTxtGoldAnim);
    FIELD(tpsAnim);
    FIELD(scaleTxt);
    FIELD(durationTxt);
}

static constexpr FormatCompteur GOLD{.isGold = true, .maxValueGold = -1};

void CompteurMachine::SetValue(int value) {
    // currentValue takes the new amount while the old one is compared: from 500 to 300 sort is
    // true, so the counter gets false.
    const bool sort = value < std::exchange(currentValue, value);  // what leaves is not counted up to before
    txTextProRotatingCounter2->SetValue(value, GOLD, !sort);
}

void CompteurMachine::SetValueAnimated(int value, int coutBille, bool afficheTxt) {
    // The exchange stands first, so the amount is recorded even when no text is wanted. An equal
    // or lower amount shows none.
    if (std::exchange(currentValue, value) < value && afficheTxt) AfficherTxtMontant(coutBille);
    txTextProRotatingCounter2->SetValueAnimated(value, GOLD, 0.3f, 0.9f);
}

void CompteurMachine::AfficherTxtMontant(int coutBille) {
    SFXManager::PlayFX(CommonSFX::Chimes, false);
    FXGains::StartFXGain({.type = FXGains::TypeGain::GOLD3D, .nb = 0, .from = posTxtGoldAnim->Position().xy(),
        .to = posTxtGoldAnim, .hasFxSon = false, .cnt = coutBille, .durationTextY = durationTxt, .scaleTxt = scaleTxt,
        .sortingLayer = SortingLayer::Front, .sortingOrder = 60});
}

void CompteurMachine::TournerPiece(bool tourne) {
    if (pieceGold) pieceGold->SetActive(!tourne);
    if (pieceGoldAnim) pieceGoldAnim->SetActive(tourne);
}

// Sets the coin still by itself, since a cancelled turn leaves it as it is.
void CompteurMachine::Enabled() {
    tour_.Cancel();
    TournerPiece(false);
}

void CompteurMachine::StartAnim() {
    // The old turn ends before the new one starts; otherwise its delay would stop the coin in the
    // middle of the new turn.
    tour_.Cancel();
    tour_ = CancelSource(*this);
    Tourner(tour_);
}

Task<> CompteurMachine::Tourner(CancelToken tour) {
    TournerPiece(true);
    // A turn that was cancelled touches nothing: whoever cancelled it decides how the coin looks.
    if (co_await AsyncDelay(tpsAnim).Unless(tour)) TournerPiece(false);
}

DESCRIBE(CompteurInfoBulle, Component) {
    FIELD(txtValeurTotale);
    REQUIRED(txtMontant);
    FIELD(compteurToHide);
    FIELD(hideOnStart);
}

void CompteurInfoBulle::Started() {
    constexpr int TEXTE_VALEUR_TOTALE = 501;
    if (txtValeurTotale) txtValeurTotale->SetText(ModelTexte::GetTexte(TEXTE_VALEUR_TOTALE));
    if (hideOnStart) Object().SetActive(false);
}

void CompteurInfoBulle::SetTextMontant(int valeur) { txtMontant->SetText(Texte::ToTextGold(valeur, true, 999999, false)); }

void CompteurInfoBulle::DisplayCompteurHide(bool active) {
    if (compteurToHide) compteurToHide->SetActive(active);
}
