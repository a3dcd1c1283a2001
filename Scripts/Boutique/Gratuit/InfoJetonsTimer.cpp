/*
 * Shows the tokens with their countdown, and plays the arrival of won ones. The frame step
 * rewrites both texts when the countdown or the total has changed, unless a pause holds it back. A
 * gain runs as a task: tokens fly to the icon, the first to land updates the counter and sets off
 * the effects, and the caller is told after the last.
 */
#include "Scripts/Boutique/Gratuit/InfoJetonsTimer.h"

#include <algorithm>

#include "Scripts/Effets/FXGains.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(InfoJetonsTimer, AsyncBehaviour) {
    REQUIRED(txtJetons);
    REQUIRED(txtTps);
    REQUIRED(txtJetonsReserve);
    REQUIRED(colliderClick);
    REQUIRED(jeton);
    REQUIRED(parentCompteur);
    REQUIRED(glowGainJeton);
    REQUIRED(particle);
    REQUIRED(btnClose);
    FIELD(posXJetonSeul);
    FIELD(posXJetonNormal);
    FIELD(posXCompteurAvecBtnClose);
    FIELD(vitesse);
    FIELD(durationTxt);
}

void InfoJetonsTimer::SetActionClose(const Action<>& onClose) { btnClose->action = onClose; }
void InfoJetonsTimer::DisplayCollider(bool enable) { colliderClick->SetActive(enable); }
void InfoJetonsTimer::AllumerBtnClose(bool allume) { btnClose->SetBoutonActif(allume, true); }
void InfoJetonsTimer::DisplayBtnClose(bool active) {
    btnClose->Object().SetActive(active);
    parentCompteur->SetLocalX(active ? posXCompteurAvecBtnClose : 0);
}

void InfoJetonsTimer::SetTextsJeton(int value) {
    txtJetons->SetText(std::to_string(value < 1 ? ModelJoueur::jetons : value) + "/" + std::to_string(ParamsGlobal::JetonsMax));
    // The total noted is the model's even when another number is shown: with 40 forced while the
    // player has 45, the frame step sees no change of total and leaves the 40 until the countdown
    // moves.
    precedMontantJeton = ModelJoueur::jetonsTotal();
    const bool reserve = ModelJoueur::jetonsReserve >= 1;
    txtJetonsReserve->Object().SetActive(reserve);
    txtJetons->autoSize = true;
    txtJetons->Object().SetLocalX(reserve ? posXJetonNormal : posXJetonSeul);
    if (!reserve) return;
    txtJetonsReserve->SetText("+" + Texte::ToSpacedString(ModelJoueur::jetonsReserve));
    Texte::FitTextsSize({txtJetons, txtJetonsReserve});
}

void InfoJetonsTimer::SetTextTimer() {
    if (ModelJoueur::jetons < ParamsGlobal::JetonsMax) {
        // A remainder below zero shows as zero.
        const std::string reste = Texte::ToCoCTime(std::max(ModelJoueur::TempsRestantJeton(), 0), 2, 90);
        txtTps->SetText(ModelJoueur::jeton_next >= 1 ? Texte::Replace(ModelTexte::GetTexte(1194), {"{tps}"}, {reste}) : "");
    } else {
        txtTps->SetText(ModelTexte::GetTexte(45));
        _onFullJetons();
    }
    SetTextsJeton(-1);
}

void InfoJetonsTimer::FrameStep() {
    // The pause stops only this polling: SetTextsJeton and SetTextTimer still write when called
    // directly, so a landing can change the counter during a pause.
    if (HasAnimJeton) return;
    const int reste = ModelJoueur::jetons < ParamsGlobal::JetonsMax ? ModelJoueur::TempsRestantJeton() : 0;
    if (reste == lastResteJeton && precedMontantJeton == ModelJoueur::jetonsTotal()) return;
    lastResteJeton = reste;
    SetTextTimer();
}

void InfoJetonsTimer::AnimationGainJetons(int nb, Ref<SceneObject> depart, const Action<>& onComplete, int forceValue) {
    Gagner(nb, depart, onComplete, forceValue);
}

Task<> InfoJetonsTimer::Gagner(int nb, Ref<SceneObject> depart, Action<> onComplete, int forceValue) {
    {
        // The cover lives as long as this block, so it is gone before ONCOMPLETE runs.
        const CouvreEcran couvre("AnimationGainJetons", 0);
        const int vols = std::min(nb, 50);
        // At most 50 tokens fly, however large the gain; without DEPART none do, and the wait
        // below ends at once. The landings hold a share of the count, so it outlives the task if
        // need be.
        auto restent = std::make_shared<int>(depart ? vols : 0);
        if (*restent > 0) {
            const Vec3 de = depart->Position();
            FXGains::StartFXGain({.type = FXGains::TypeGain::JETON, .nb = vols, .from = {de.x, de.y}, .to = jeton, .ecarteAvantDestination = false,
                                  .vitesse = vitesse, .scaleOnHit = false, .durationTextY = durationTxt, .sortingLayer = SortingLayer::SurFX,
                                  .sortingOrder = 3, .OnStepComplete = {this, [this, restent, vols, forceValue] {
                // True for the first landing alone: with 3 flights the count goes 3, 2, 1 and only
                // 3 equals VOLS.
                if ((*restent)-- == vols) Arriver(forceValue);
            }}});
        }
        while (*restent > 0) co_await WaitForNextFrame();
        const Vec3 icone = jeton->Position();
        // Starts and ends on the icon and carries the full NB: a gain of 200 gives 50 flights and
        // then 200 here.
        FXGains::StartFXGain({.type = FXGains::TypeGain::JETON, .from = {icone.x, icone.y}, .to = jeton, .hasFxSon = false, .cnt = nb,
                              .durationTextY = durationTxt, .sortingLayer = SortingLayer::SurFX, .sortingOrder = 3});
    }
    onComplete();
}

void InfoJetonsTimer::Arriver(int forceValue) {
    SetTextsJeton(forceValue);
    glowGainJeton->Play(0);
    particle->Play();
    constexpr float PETIT = 0.09f, AU_REPOS = 0.15f;
    // A pulse from an earlier gain may still run; two at once would pull the scale both ways.
    Tweens::Kill(jeton);
    Tweens::Scale(*jeton, PETIT, 0.2f).OnEnd({this, [this] { Tweens::Scale(*jeton, AU_REPOS, 0.2f).Ease(Easing::OutBack); }});
}
