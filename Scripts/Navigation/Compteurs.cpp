/*
 * Shows the amounts of gold, medals and tokens, each on a pill that takes the width it is given.
 * SetAddSize stores that width and runs the virtual SetNormal, where a kind adds its own parts to
 * the common layout. SetValue shows an amount at once and SetValueAnimated rolls to it. Accorder
 * refits the texts together when the room they need has changed. The token counter also keeps a
 * countdown tab, and a newer value cancels the end of an older roll.
 */
#include "Scripts/Navigation/Compteurs.h"

#include <algorithm>

#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Navigation/LumieresCompteur.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(Abs_Compteur, AsyncBehaviour) {
    REQUIRED(affichage);
    REQUIRED(srFondOuter);
    REQUIRED(srFondInner);
    REQUIRED(icone);
    REQUIRED(txTextProRotatingCounter2);
}
DESCRIBE(CompteurGold, Abs_Compteur) {
    REQUIRED(pieceTourne);
    REQUIRED(lumieres);
}
DESCRIBE(CompteurMedaille, Abs_Compteur) {}
DESCRIBE(CompteurJetons, Abs_Compteur) {
    REQUIRED(affichageJetonTimer);
    REQUIRED(affichageJetonTimerNextIn);
    REQUIRED(btnJetonPlus);
    REQUIRED(srFondLanguette);
    REQUIRED(glowGainJeton);
    REQUIRED(particle);
    FIELD(DureeNext);
    FIELD(DureeCount);
}

// What all share

void Abs_Compteur::Created() {
    // Until here SetAddSize only stores the width, so one given earlier is used by this first
    // layout. The call reaches the derived SetNormal.
    aPlacer = false;
    SetNormal();
}

void Abs_Compteur::SetAddSize(float add) {
    if (std::abs(add - AddSize) < 1e-5f) return;
    AddSize = add;
    if (!aPlacer) SetNormal();
}

void Abs_Compteur::Etirer(SpriteRenderer& fond, Vec2 taille) const {
    // The added width is divided by the scale because drawing multiplies the size by it. With a
    // scale of 0.5, AddSize 1 and a length of 3.5, the size is 5.5 and the pill measures 2.75: its
    // own 1.75 plus 1.
    fond.SetSize({AddSize / fond.Object().LocalScale().x + taille.x, taille.y});
}

void Abs_Compteur::SetNormal() {
    Etirer(*srFondOuter, {3.5f, 0.82f});
    Etirer(*srFondInner, {3.4f, 0.72f});
    affichage->box.x = AddSize + 1.7f;
    icone->SetLocalX(xIcone - AddSize / 2);
    // An empty measure differs from whatever text is shown, so the next Accorder fits the sizes to
    // the new box.
    mesure.clear();
}

// Takes the longer of the shown text and the one being rolled to. In plain numbers, 12 to 35 stays
// 44 and refits nothing, while 99 to 100 becomes 444 as soon as the roll is under way.
bool Abs_Compteur::MesureChange() {
    std::string large = affichage->text;
    if (txTextProRotatingCounter2->AnimeEnCours())
        if (const std::string cible = Format().Ecrire(txTextProRotatingCounter2->TargetValue()); cible.size() > large.size()) large = cible;
    std::ranges::replace_if(large, [](char c) { return c >= '0' && c <= '9'; }, '4');  // the widest digit
    return std::exchange(mesure, large) != large;
}

void Abs_Compteur::Accorder(const std::vector<Ref<Abs_Compteur>>& compteurs) {
    bool change = false;
    // The |= calls MesureChange on each counter even after one has changed; an || would stop early
    // and leave old measures behind.
    for (const auto& compteur : compteurs) change |= compteur->MesureChange();
    if (!change) return;
    Texte::Textes textes;
    for (const auto& compteur : compteurs) {
        textes.push_back(compteur->affichage);
        // During the fit the text holds the measure and mesure keeps the shown text. The second
        // swap puts both back, so the two loops must stay paired.
        std::swap(compteur->affichage->text, compteur->mesure);
    }
    Texte::FitTextsSize(textes);
    for (const auto& compteur : compteurs) std::swap(compteur->affichage->text, compteur->mesure);
}

Task<> Abs_Compteur::SetValueAnimated(int value, Action<> onComplete) {
    co_await txTextProRotatingCounter2->SetValueAnimated(value, Format());
    co_await WaitForNextFrame();
    onComplete();
}

// Gold and medals

int CompteurGold::Solde() const { return ModelJoueur::gold; }
int CompteurMedaille::Solde() const { return ModelJoueur::medailles; }

void CompteurGold::SetNormal() {
    Abs_Compteur::SetNormal();
    pieceTourne->SetLocalX(icone->LocalPosition().x + 0.05f);
}

void CompteurGold::DisplayAnimPiece(bool active) {
    pieceTourne->SetActive(active);
    icone->SetActive(!active);
}

void CompteurGold::StartLumieresGainGold() {
    Vec2 taille = srFondOuter->Size();
    const Vec3& scale = srFondOuter->Object().LocalScale();
    lumieres->AfficherLumieresCompteurGold(taille.x * scale.x, taille.y * scale.y);
}
void CompteurGold::StopLumieresGainGold() { lumieres->StopLumieres(); }

// Tokens

int CompteurJetons::Solde() const { return ModelJoueur::jetonsTotal(); }

void CompteurJetons::Created() {
    // Hidden to agree with hasGroupeTimer, which starts false: SetTextTimer switches the tab only
    // when that flag changes.
    for (const Ref<Text>& texte : {affichageJetonTimer, affichageJetonTimerNextIn}) {
        texte->SetText("");
        texte->Object().SetActive(false);
    }
    srFondLanguette->Object().SetActive(false);
    Abs_Compteur::Created();
}

void CompteurJetons::Init() { affichageJetonTimerNextIn->SetText(ModelTexte::GetTexte(1409)); }

void CompteurJetons::SetNormal() {
    Abs_Compteur::SetNormal();
    // With the button the inner pill is 0.8 shorter, and both it and the amount sit 0.2 further
    // left.
    const bool bouton = hasBoutonJetons;
    Etirer(*srFondOuter, {4, 0.82f});
    Etirer(*srFondInner, {bouton ? 3.2f : 4, 0.72f});
    Etirer(*srFondLanguette, {6.5f, 1.64f});
    affichage->box.x = AddSize + 1.25f;
    for (const Ref<Text>& texte : {affichageJetonTimer, affichageJetonTimerNextIn}) texte->box.x = AddSize + 1.23f;

    btnJetonPlus->Object().SetLocalX(AddSize / 2);
    // The frame stays in its place, or it would touch the screen's edge beside a closing cross
    srFondOuter->Object().SetLocalX(0.122f);
    srFondInner->Object().SetLocalX(bouton ? -0.105f : 0.095f);
    affichage->Object().SetLocalX(bouton ? 0.083f : 0.283f);
    for (SceneObject* effet : {&glowGainJeton->Object(), &particle->Object()}) effet->SetPosition(icone->Position());
}

void CompteurJetons::SetValue(int value) {
    // A fresh source replaces the cancelled one, so a roll still under way can't set its own value
    // later.
    std::exchange(animToken, CancelSource()).Cancel();
    if (value < 0) value = Solde();
    // With a maximum of 25 and jeton_next at 0 or more, 12 shows as 12/25 and 30 as 30.
    isAffichageXY = value <= ParamsGlobal::JetonsMax && ModelJoueur::jeton_next >= 0;
    if (isAffichageXY) txTextProRotatingCounter2->SetValueXY(value, ParamsGlobal::JetonsMax);
    else txTextProRotatingCounter2->SetValue(value);
    SetTextTimer();
}

// Rolls in the form chosen by the last SetValue, then lets SetValue choose it again and refresh
// the tab. A later call cancels that step, but onComplete still runs after the roll, which callers
// need to clear their own state.
Task<> CompteurJetons::SetValueAnimated(int value, Action<> onComplete) {
    std::exchange(animToken, CancelSource()).Cancel();
    CancelToken arret = animToken;
    if (value < 0) value = Solde();
    if (isAffichageXY) co_await txTextProRotatingCounter2->SetValueXYAnimated(value, ParamsGlobal::JetonsMax);
    else co_await txTextProRotatingCounter2->SetValueAnimated(value);
    if (!arret.IsCancelled() && co_await WaitForNextFrame().Unless(arret)) SetValue(value);
    onComplete();
}

// The tab below them

void CompteurJetons::SetTextTimer() {
    const bool attend = ModelJoueur::jeton_next >= 0;
    if (attend != hasGroupeTimer) {
        hasGroupeTimer = attend;
        srFondLanguette->Object().SetActive(attend);
        affichageJetonTimer->Object().SetActive(attend);
        affichageJetonTimerNextIn->Object().SetActive(false);
    }
    if (!attend) return;
    IsModeFull = ModelJoueur::jetons >= ParamsGlobal::JetonsMax;
    if (IsModeFull) {
        affichageJetonTimer->SetText(ModelTexte::GetTexte(45));
        MontrerEtiquette(false);
    } else {
        int reste = std::max(0, ModelJoueur::TempsRestantJeton());
        affichageJetonTimer->SetText(ModelJoueur::jeton_next == 0 ? "" : Texte::ToCoCTime(reste, 2, 90));
    }
}

void CompteurJetons::MontrerEtiquette(bool nextIn) {
    affichageJetonTimerNextIn->Object().SetActive(nextIn);
    affichageJetonTimer->Object().SetActive(!nextIn);
}

void CompteurJetons::FrameStep() {
    if (IsModeFull || !hasGroupeTimer || ModelPrincipal::EtatBoutique != 2 || ModelJoueur::jeton_next <= 0) return;
    // The first turn gives the countdown DureeCount; by default 1.5 seconds of label and 4 of time
    // then alternate. While the conditions above fail, the timer stands still.
    if (timerNextIn < 0) timerNextIn = DureeCount;
    timerNextIn -= Time::Delta();
    if (timerNextIn > 0) return;
    IsNextIn = !IsNextIn;
    timerNextIn = IsNextIn ? DureeNext : DureeCount;
    MontrerEtiquette(IsNextIn);
}

// The plus button

void CompteurJetons::DisplayBoutonJetonPlus(bool active) {
    // The inner pill depends on this flag, so the layout is redone although AddSize is the same.
    hasBoutonJetons = active && ModelPrincipal::EtatBoutique > 0;
    btnJetonPlus->Object().SetActive(hasBoutonJetons);
    SetNormal();
}
void CompteurJetons::ForceAccesBoutique() { BoutonSprite::AutoriseClicOn(*btnJetonPlus); }
void CompteurJetons::SetBoutonAction(const Action<>& action) { btnJetonPlus->action = action; }
SceneObject& CompteurJetons::GetPosBouton() const { return btnJetonPlus->Object(); }

// Tokens arrive

void CompteurJetons::PlayGlowJeton() { glowGainJeton->Play(0); }
void CompteurJetons::PlayParticuleJeton() { particle->Play(); }

void CompteurJetons::AnimScaleJeton() {
    // Both steps aim at fixed scales, so tokens that arrive in quick succession still end at
    // 0.095.
    Tweens::Kill(icone);
    Tweens::Sequence({Tweens::Scale(*icone, 0.08f, 0.2f), Tweens::Scale(*icone, 0.095f, 0.2f).Ease(Easing::OutBack)});
}
