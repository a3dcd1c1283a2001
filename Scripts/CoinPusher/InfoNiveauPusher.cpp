/*
 * Presents a level on a banner with its name, picture and ball value, and tells the caller when
 * that is over. Init writes the content, AffichageInfo shows it, and SurNiveau hands over two
 * callbacks and starts the wait. The delay, a tap or StopAffichage can end it; all three go
 * through Finir, which hides the banner and runs one of the callbacks. isAfficher keeps showing
 * and hiding from happening twice.
 */
#include "Scripts/CoinPusher/InfoNiveauPusher.h"

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(InfoNiveauPusher, AsyncBehaviour) {
    REQUIRED(banniere);
    REQUIRED(txtParcours);
    REQUIRED(txtNomNiveau);
    REQUIRED(txtValeur);
    REQUIRED(txtMontant);
    REQUIRED(compteur);
    REQUIRED(renderNiveau);
    REQUIRED(btn);
    FIELD(tpsApparition);
}

void InfoNiveauPusher::Created() {
    btn->action = {this, &InfoNiveauPusher::SkipToOnComplete};
    banniere->SetActive(false);
}

void InfoNiveauPusher::Init(int niveau) {
    constexpr int TEXTE_PARCOURS = 498, TEXTE_SOUS_LES_PARCOURS = 4240, TEXTE_VALEUR = 448;
    const auto& noms = ModelTexte::PUSHER_NOMS_MONDE;
    // Levels count from 0, so the last with the usual text is NB_NIVEAUX - 1. The player reads one
    // more: level 0 is shown as 1.
    const int parcours = niveau < Vue_CoinPusher::NB_NIVEAUX ? TEXTE_PARCOURS : TEXTE_SOUS_LES_PARCOURS;
    txtParcours->SetText(Texte::Replace(ModelTexte::GetTexte(parcours), {"{niv}"}, {Texte::ToSpacedString(niveau + 1)}));
    // A level beyond the list of names leaves the name that was there before.
    if (niveau >= 0 && niveau < int(noms.size())) txtNomNiveau->SetText(ModelTexte::GetTexte(noms[niveau]));
    renderNiveau->SetSprite(Sprite::Named("monde/" + std::to_string(niveau)));
    txtValeur->SetText(ModelTexte::GetTexte(TEXTE_VALEUR));
    txtMontant->SetText(Texte::ToTextGold(ParamsCoinPusher::GetValeurBille(niveau)));
    ResetInfo();
}

void InfoNiveauPusher::ResetInfo() {
    for (const Ref<Text>& texte : {txtParcours, txtNomNiveau, txtValeur}) texte->SetAlpha(1);
    renderNiveau->SetAlpha(1);
    compteur->SetActive(true);
}

void InfoNiveauPusher::AffichageInfo(bool start, bool isTuto) {
    tokenAffichage.Cancel();
    _isTuto = isTuto;
    Vue_CoinPusher::StaticDisplayOverlay(true, isTuto ? 1 : 0.9f, true);
    // Callbacks of an earlier display are dropped without being called; SurNiveau must set new
    // ones after this.
    _onComplete = _stopAffichage = {};
    if (!start) {
        constexpr int TEXTE_CONTINUER = 883;
        Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_CONTINUER), {}, CouleurTextClignote::Jaune, false);
    }
    ResetInfo();
    Montrer();
}

void InfoNiveauPusher::Montrer() {
    // A banner that is already up doesn't pop again; only its texts and overlay were renewed.
    if (std::exchange(isAfficher, true)) return;
    banniere->SetActive(true);
    Tweens::Kill(banniere);
    banniere->SetLocalScale(0.7f);
    Tweens::Scale(*banniere, 1, 0.25f).Ease(Easing::OutBack);
}

void InfoNiveauPusher::SurNiveau(const Action<>& onComplete, const Action<>& stopAffichage, bool desactiveOverlay) {
    _desactiveOverlay = desactiveOverlay;
    // With no banner there is nothing to wait for: the caller goes on at once, and stopAffichage
    // is never called.
    if (!isAfficher) {
        _onComplete = _stopAffichage = {};
        return onComplete();
    }
    _onComplete = onComplete;
    _stopAffichage = stopAffichage;
    Navigation::SetActionsBoutonCommun({this, &InfoNiveauPusher::SkipToOnComplete});
    // A repeated call starts the delay afresh; the old one would otherwise end the new display too
    // early.
    tokenAffichage.Cancel();
    tokenAffichage = CancelSource(*this);
    Attendre(tokenAffichage);
}

Task<> InfoNiveauPusher::Attendre(CancelToken token) {
    if (co_await AsyncDelay(tpsApparition).Unless(token)) Finir(&InfoNiveauPusher::_onComplete);
}

void InfoNiveauPusher::SkipToOnComplete() {
    // In the tutorial a tap doesn't shorten the display, but the delay still ends it.
    if (!VariablesGlobales::animationEnCours && !_isTuto) Finir(&InfoNiveauPusher::_onComplete);
}

void InfoNiveauPusher::StopAffichage() { Finir(&InfoNiveauPusher::_stopAffichage); }

// Takes the member and not its value, so the callback is read at the end, as it is then.
void InfoNiveauPusher::Finir(Action<> InfoNiveauPusher::* laquelle) {
    tokenAffichage.Cancel();
    DisappearInfo(true);
    // Copied and cleared before the call: the callback may start another display, whose new
    // callbacks must not be wiped afterwards.
    const Action<> fin = this->*laquelle;
    _onComplete = _stopAffichage = {};
    fin();
}

// Runs no callback by itself. It also cancels the delay, so onComplete doesn't follow later.
void InfoNiveauPusher::DisappearInfo(bool changeOverlay) {
    if (!std::exchange(isAfficher, false)) return;
    tokenAffichage.Cancel();
    Navigation::DisplayBoutonCommun(false, false);
    // The overlay goes only if both SurNiveau's caller and this one agree; otherwise it stays for
    // what comes next.
    if (_desactiveOverlay && changeOverlay) Vue_CoinPusher::StaticDisplayOverlay(false, 0.9f, true);
    Tweens::Vanish(*banniere, 0.12f);
}
