/*
 * Dresses a locked level with its goal and gauge, and plays the scene that opens it. Bloquer sets
 * up the land, the texts and the gauge; AnimationDeblocage runs the scene as a chain of awaited
 * coroutines, with a few started alongside. The scene fills the gauge, brings in the mascot, lets
 * it eat the padlock and speak, and rolls in a ball. It then waits until the button sets
 * canDecouvert, and AnimDecouverte ends by hiding the whole object through Debloquer.
 */
#include "Scripts/CoinPusher/NiveauBloquer.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/ConstructeurNiveau.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(NiveauBloquer, AsyncBehaviour) {
    REQUIRED(txtNiv);
    REQUIRED(txtCumule);
    REQUIRED(txtPourcentage);
    REQUIRED(trNuages);
    REQUIRED(nuagesFond);
    REQUIRED(parentBanderole);
    REQUIRED(renderJauge);
    REQUIRED(spriteToChange);
    REQUIRED(materials);
    REQUIRED(cadenasOuvert);
    REQUIRED(posTombeCadenas);
    FIELD(posCadenasOuvertInit);
    FIELD(offsetYCadenasOuvert);
    FIELD(tpsMonteCadenas);
    FIELD(tourCadenas);
    FIELD(tpsTourneCadenas);
    FIELD(tpsTombeCadenas);
    FIELD(tpsfadeCadenas);
    FIELD(scaleCadenasDepart);
    FIELD(scaleCadenasFin);
    FIELD(scaleCadenasFinY);
    REQUIRED(cochon);
    REQUIRED(bulleParler);
    REQUIRED(posDepart);
    REQUIRED(posFinal);
    FIELD(attenteAvantBulle);
    FIELD(attenteApresFlash);
    FIELD(scaleCochonNormal);
    FIELD(scaleCochonPetit);
    FIELD(scaleCochonGrand);
    FIELD(tpsScale);
    FIELD(tpsMoveDescend);
    FIELD(delayMoveDescend);
    FIELD(speedJump);
    REQUIRED(parentBilleMove);
    REQUIRED(billeRotate);
    REQUIRED(billePosFinal);
    REQUIRED(ombreBille);
    FIELD(tpsMoveBille);
    FIELD(delayBilleDisparition);
    FIELD(tourBille);
    REQUIRED(fxLumiereBleue);
    REQUIRED(dropApparitionCochon);
    REQUIRED(glowApparitionCochon);
    REQUIRED(dropBasCochon);
    FIELD(poussiere);
    REQUIRED(animDeblocage);
    FIELD(attenteNuages);
}

namespace {
constexpr float OMBRE_BILLE = 0.5f;  // alpha
}  // namespace

// The locked level

void NiveauBloquer::Reset() {
    bulleParler->DisappearBulleParlerCochon();
    for (const Ref<SceneObject>& objet : {parentBilleMove, Ref<SceneObject>(cochon->Object()), Ref<SceneObject>(cadenasOuvert->Object())}) {
        // Each one is stopped before it is hidden, so that no leftover tween goes on moving or
        // scaling it in the next show.
        Tweens::Kill(objet);
        objet->SetActive(false);
    }
    Tweens::Kill(billeRotate);
    animDeblocage->Object().SetActive(false);
    parentBanderole->SetActive(true);
    nuagesFond->SetActive(true);
    canDecouvert = false;
}

void NiveauBloquer::Colorer(bool verrouille) {
    // The flag is the index: false takes the open material and true the locked one, so the list
    // needs both.
    for (const Ref<SpriteRenderer>& sprite : spriteToChange) sprite->material = materials[verrouille];
}

void NiveauBloquer::Bloquer(int indexNiveau) {
    constexpr int TEXTE_PARCOURS = 498, TEXTE_OBJECTIF = 499;
    Object().SetActive(true);
    ConstructeurNiveau::Habiller(Object(), indexNiveau);
    Colorer(true);
    const Vec3 nuages = trNuages->LocalScale();
    // Odd levels get mirrored clouds. The width is taken from the height, not from the current
    // width, so that a second call does not flip them back.
    trNuages->SetLocalScale({indexNiveau % 2 ? -nuages.y : nuages.y, nuages.y, nuages.z});
    txtNiv->SetText(Vue_CoinPusher::TexteNiveau(TEXTE_PARCOURS, indexNiveau));
    const int objectif = ParamsCoinPusher::GetGoldPourDeblocageNiveau(indexNiveau);
    // Without a goal of at least 1 the total and the gauge stay as they were.
    if (objectif < 1) return;
    txtCumule->SetText(Texte::Replace(ModelTexte::GetTexte(TEXTE_OBJECTIF), {"{objectif}"}, {Texte::ToTextGold(objectif)}));
    MajJauge(indexNiveau);
}

void NiveauBloquer::Debloquer() { Object().SetActive(false); }

void NiveauBloquer::MajJauge(int index, bool anim) {
    constexpr float VIDE = 1.8f, PLEINE = 8.7f;
    const int objectif = ParamsCoinPusher::GetGoldPourDeblocageNiveau(index);
    if (objectif < 1) return;
    // Clamped, so gold beyond the goal just leaves the bar full.
    const float part = std::clamp(float(double(ModelJoueur::gold) / objectif), 0.f, 1.f);
    // The percentage is cut, not rounded: 199 of 200 gold shows 99%.
    const int pourcent = int(part * 100);
    txtPourcentage->SetText(Texte::ToSpacedString(pourcent) + "%");
    // Below 1 percent the bar has no width; from there on it follows the scale from 1.8 to 8.7, so
    // half the goal gives 5.25.
    const float largeur = pourcent < 1 ? 0 : Lerp(VIDE, PLEINE, part);
    // A fill still running would overwrite the new width.
    Tweens::Kill(renderJauge);
    if (!anim) return renderJauge->SetWidth(largeur);
    Tweens::To(*renderJauge, [](const SpriteRenderer& jauge) { return jauge.Size().x; }, &SpriteRenderer::SetWidth, largeur, 0.2f)
        .Ease(Easing::Linear);
}

// The show

Task<> NiveauBloquer::AnimationDeblocage(int index) {
    constexpr int TEXTE_BIENVENUE = 530, TEXTE_VALEUR = 531;
    MajJauge(index, true);
    co_await AsyncDelay(0.7f);
    Navigation::PlayFlash();
    Colorer(false);
    co_await AsyncDelay(attenteApresFlash);
    parentBanderole->SetActive(false);
    for (const Ref<SRMovieClip>& nuage : poussiere) nuage->Play(0);
    const Ref<SRMovieClip> effets[] = {fxLumiereBleue, dropApparitionCochon, glowApparitionCochon};
    for (const Ref<SRMovieClip>& effet : effets) effet->Play(0);

    // Not awaited: the mascot pops up while the padlock already rises.
    ApparitionCochon();
    co_await MangerCadenas();
    co_await AsyncDelay(attenteAvantBulle);
    // MangerCadenas starts this sound and leaves it on; it is stopped here, after the pause.
    SFXManager::StopSFX(CommonSFX::MangeCadenas);
    cochon->PlayAnimation(AnimeCochon::Iddle);
    co_await Dire(Vue_CoinPusher::TexteNiveau(TEXTE_BIENVENUE, index));
    co_await RoulerBille();
    co_await AsyncDelay(0.2f);
    co_await Dire(Texte::Replace(ModelTexte::GetTexte(TEXTE_VALEUR), {"{num}"}, {Texte::ToTextGold(ParamsCoinPusher::GetValeurBille(index))}));

    ActionDecouverteNiveau(index);
    while (!canDecouvert) co_await WaitForNextFrame();
    Navigation::CacheBoutonCentral(true);
    bulleParler->DisappearBulleParlerCochon();
    co_await AnimDecouverte(index);
}

Task<> NiveauBloquer::ApparitionCochon() {
    SceneObject& figure = cochon->Object();
    figure.SetActive(true);
    cochon->PlayAnimation(AnimeCochon::Iddle);
    cochon->DisplayOmbre(true);
    figure.SetLocalPosition(posDepart->LocalPosition());
    // Height alone changes: by default from 2 up to 2.8, then back to 2.6, while the width stays
    // as it is.
    figure.SetLocalScale({figure.LocalScale().x, scaleCochonPetit, 1});
    co_await Tweens::ScaleY(figure, scaleCochonGrand, tpsScale);
    co_await Tweens::ScaleY(figure, scaleCochonNormal, tpsScale).Ease(Easing::OutBack);
}

Task<> NiveauBloquer::MangerCadenas() {
    SceneObject& cadenas = cadenasOuvert->Object();
    cadenas.SetActive(true);
    cadenasOuvert->SetAlpha(1);
    cadenas.SetLocalScale(scaleCadenasDepart);
    cadenas.SetLocalAngle(0);
    cadenas.SetLocalPosition(posCadenasOuvertInit);
    // By default the padlock rises from 1.46 to 1.96, then makes 3 turns, which is -1080 degrees.
    co_await Tweens::MoveLocalY(cadenas, posCadenasOuvertInit.y + offsetYCadenasOuvert, tpsMonteCadenas);
    co_await Tweens::SpinLocal(cadenas, {0, 0, -360.f * tourCadenas}, tpsTourneCadenas);
    cochon->PlayAnimation(AnimeCochon::OuvreBouche);
    // Shrinking and falling take the same time, so awaiting the fall covers both. The target is a
    // world position, unlike the local ones above.
    Tweens::Scale(cadenas, {scaleCadenasFin, scaleCadenasFinY, 1}, tpsTombeCadenas);
    co_await Tweens::Move(cadenas, posTombeCadenas->Position(), tpsTombeCadenas);
    cochon->PlayAnimation(AnimeCochon::FermeBouche);
    co_await Tweens::Fade(*cadenasOuvert, 0, tpsfadeCadenas);
    cochon->PlayAnimation(AnimeCochon::Mange);
    SFXManager::PlayFX(CommonSFX::MangeCadenas);
}

// The text is passed by value, so the coroutine holds its own; it ends when the signal dit is
// given.
Task<> NiveauBloquer::Dire(std::string texte) {
    Signal dit;
    bulleParler->AfficherBulleCochon(std::move(texte), cochon->GetPosBulleHaut(), dit,
                                     {.emplacement = EmplacementBulle::HAUT, .cochon = cochon});
    co_await Until(dit);
}

Task<> NiveauBloquer::RoulerBille() {
    parentBilleMove->SetActive(true);
    parentBilleMove->SetLocalScale(1);
    ombreBille->SetAlpha(OMBRE_BILLE);
    // Starts half a unit beyond the left edge of a view centred on 0: with a width of 10, at -5.5.
    parentBilleMove->SetPosition({-ResolutionUtils::SpriteViewWidth() / 2 - 0.5f, billePosFinal->Position().y, 0});
    // Spin and roll share their duration and linear pace, so the ball stops turning as it arrives.
    Tweens::SpinLocal(*billeRotate, {0, 0, -360.f * tourBille}, tpsMoveBille).Ease(Easing::Linear);
    co_await Tweens::MoveLocalX(*parentBilleMove, billePosFinal->LocalPosition().x, tpsMoveBille).Ease(Easing::Linear);
}

void NiveauBloquer::ActionDecouverteNiveau(int niveau) {
    constexpr int TEXTE_OUVRIR = 1164;
    // Cleared before the button appears, since AnimationDeblocage waits for the press to set it.
    canDecouvert = false;
    Navigation::SetBtnCommunEtAfficher(Vue_CoinPusher::TexteNiveau(TEXTE_OUVRIR, niveau), {this, [this] { canDecouvert = true; }},
                                       CouleurTextClignote::Jaune, true);
}

Task<> NiveauBloquer::AnimDecouverte(int index) {
    constexpr int MAP = 8;
    SceneObject& figure = cochon->Object();
    figure.SetActive(true);
    cochon->DisplayOmbre(false);
    figure.SetLocalPosition(posDepart->LocalPosition());
    cochon->PlayAnimation(AnimeCochon::JumpBumper, {}, {.speed = speedJump});
    // With the defaults the drop starts after 0.4 s and ends at 0.8 s, before the figure is hidden
    // at 1 s.
    Tweens::MoveLocalY(figure, posFinal->LocalPosition().y, tpsMoveDescend).Delay(delayMoveDescend);
    // Runs alongside: the ball waits 1.5 s by default, so it leaps after the flash at 1 s.
    SauterBille();

    co_await AsyncDelay(attenteNuages);
    figure.SetActive(false);
    dropBasCochon->Play(0);
    Navigation::PlayFlash();
    nuagesFond->SetActive(false);
    co_await AsyncDelay(0.15f);
    // The level with index 8 has a sound of its own.
    SFXManager::PlayFX(index == MAP ? CommonSFX::DeblocageMaya : CommonSFX::DeblocageNiveau);
    animDeblocage->Object().SetActive(true);
    co_await AnimatorExtensions::PlayAsync(animDeblocage, "deblocageNiveau");
    Debloquer();
}

// It ducks, leaps, and falls into the level behind the mascot.
Task<> NiveauBloquer::SauterBille() {
    const Vec3 place = billePosFinal->LocalPosition();
    ombreBille->SetAlpha(OMBRE_BILLE);
    parentBilleMove->SetActive(true);
    parentBilleMove->SetLocalPosition(place);
    co_await AsyncDelay(delayBilleDisparition);
    // Flattened to 0.4 of its height for the duck, then stretched to 1.4 as it rises.
    co_await Tweens::ScaleY(*parentBilleMove, 0.4f, 0.2f);
    Tweens::Fade(*ombreBille, 0, 0.15f);
    Tweens::ScaleY(*parentBilleMove, 1.4f, 0.3f);
    co_await Tweens::MoveLocalY(*parentBilleMove, place.y + 1, 0.3f);
    // Both heights are counted from place: up by 1, then down to 4 below it, a fall of 5 units.
    co_await Tweens::MoveLocalY(*parentBilleMove, place.y - 4, 0.8f);
}
