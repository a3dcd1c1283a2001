/*
 * Plays the victim's side of an attack: his profile and gold, the chests, the choice of one, and
 * what the rest held. InterfaceAttaque::Init must come first, as it hides the parts and ties each
 * chest's button to ChoixSocle. AffichageInterface then sets how many chests take part, a number
 * that Choisir and OuvrirLesAutres go by. Choisir sleeps until ChoixSocle has stored the picked
 * chest and fired the signal; OuvrirLesAutres later passes over that chest.
 */
#include "Scripts/Social/InterfaceAttaque.h"

#include <algorithm>

#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// A chest

DESCRIBE(SocleCoffre, AsyncBehaviour) {
    REQUIRED(btnSelection);
    REQUIRED(fleches);
    REQUIRED(croixNoGagne);
    REQUIRED(parentCoffreAnim);
    REQUIRED(parentCoffre);
    REQUIRED(parentDollar);
    REQUIRED(glowCoffre);
    REQUIRED(txtGold);
}

void SocleCoffre::Init(const Action<Ref<SocleCoffre>>& onChoix) {
    btnSelection->action = {this, [this, onChoix] { onChoix(this); }};
    // The collider stays off until Active(true), so that a chest cannot be picked while it is
    // still appearing.
    btnSelection->DisableCollider();
    for (const auto& cache : {fleches, croixNoGagne, parentDollar, glowCoffre}) cache->SetActive(false);
    Object().SetActive(false);
}

Task<> SocleCoffre::AfficheCoffre() {
    Object().SetActive(true);
    parentCoffreAnim->SetLocalScale(0);
    SFXManager::PlayFX(CommonSFX::AfficheCarte, false);
    co_await Tweens::Scale(*parentCoffreAnim, 1, 0.2f).Ease(Easing::OutBack);
}

void SocleCoffre::Active(bool active) {
    if (active) btnSelection->EnableCollider();
    else btnSelection->DisableCollider();
}

void SocleCoffre::AfficherFleche(bool affiche) { fleches->SetActive(affiche); }

// It gathers itself, leaps, and lands.
Task<> SocleCoffre::SautCoffre() {
    constexpr float PAS = 0.15f;
    SceneObject& coffre = *parentCoffreAnim;
    // The starting height is read from the scene, so the chest lands where it stood. The four
    // awaited steps of 0.15 s make the leap last 0.6 s.
    const float sol = coffre.LocalPosition().y;
    co_await Tweens::ScaleY(coffre, 0.6f, PAS);
    // Not awaited: the rise runs beside the stretch below, which lasts as long. The fall is paired
    // with its squash in the same way.
    Tweens::MoveLocalY(coffre, sol + 0.8f, PAS);
    co_await Tweens::ScaleY(coffre, 1.2f, PAS);
    Tweens::MoveLocalY(coffre, sol, PAS).Ease(Easing::InQuad);
    co_await Tweens::ScaleY(coffre, 0.7f, PAS);
    co_await Tweens::ScaleY(coffre, 1, PAS).Ease(Easing::OutBack);
}

Task<> SocleCoffre::AnimationGainCoffre() {
    co_await SautCoffre();
    glowCoffre->SetActive(true);
}

Task<> SocleCoffre::AnimNonGainCoffre(int gainGold) {
    // The swap to the gold comes before the leap, so the amount is already there as the chest
    // jumps; the cross waits until it has landed.
    parentCoffre->SetActive(false);
    parentDollar->SetActive(true);
    txtGold->SetText(Texte::ToTextGold(gainGold, true, 999999));
    co_await SautCoffre();
    croixNoGagne->SetActive(true);
    croixNoGagne->SetLocalScale(2.5f);
    co_await Tweens::Scale(*croixNoGagne, 1, 0.15f).Ease(Easing::OutBack);
}

// All of them

DESCRIBE(InterfaceAttaque, AsyncBehaviour) {
    REQUIRED(profil);
    REQUIRED(txtGold);
    REQUIRED(parentGold);
    REQUIRED(piece);
    REQUIRED(goldBlanc);
    REQUIRED(overlay);
    FIELD(posXDepartPiece);
    FIELD(posXFinPiece);
    FIELD(tpsAnimPiece);
    REQUIRED(soclesCoffres);
}

void InterfaceAttaque::Init() {
    for (const auto& socle : soclesCoffres) socle->Init({this, &InterfaceAttaque::ChoixSocle});
    profil->Object().SetActive(false);
    parentGold->SetActive(false);
}

void InterfaceAttaque::UpdateProfil(const std::shared_ptr<HistoAttaque>& victime) { profil->Init(victime->Rang, victime); }

Vec3 InterfaceAttaque::Avatar() const { return profil->Object().Position(); }

Task<> InterfaceAttaque::AfficherProfil() {
    profil->Object().SetActive(true);
    profil->Object().SetLocalScale(0);
    co_await Tweens::Scale(profil->Object(), 1, 0.25f).Ease(Easing::OutBack);
}

Task<> InterfaceAttaque::AffichageInterface(std::shared_ptr<HistoAttaque> infos) {
    txtGold->SetText(Texte::ToTextGold(infos->gold_joueur, true, 999999));
    parentGold->SetActive(true);
    piece->SetLocalX(posXDepartPiece);
    Tweens::MoveLocalX(*piece, posXFinPiece, tpsAnimPiece).Ease(Easing::Linear);
    Tweens::Fade(*goldBlanc, 0, tpsAnimPiece);

    // The server's number is raised to 1 before the cast, as a negative one would turn into a huge
    // size_t. With 3 pedestals, 0 gives 1 chest and 7 gives 3.
    nbCoffreAffiche = std::clamp<size_t>(size_t(std::max(infos->nb_coffres, 1)), 1, soclesCoffres.size());
    Task<> dernier;
    for (size_t i = 0; i < nbCoffreAffiche; ++i) {
        // Chests overlap: each starts 0.15 s after the one before, while its growth takes 0.2 s.
        // The wait after the loop is for the last one.
        dernier = soclesCoffres[i]->AfficheCoffre();
        co_await Seconds(0.15);
    }
    co_await dernier;
}

Task<Ref<SocleCoffre>> InterfaceAttaque::Choisir() {
    for (const auto& socle : soclesCoffres) socle->Active(true);
    co_await Seconds(0.3);
    // Chests can be picked during the 0.3 s before the arrows. The test on socleChoisi keeps
    // arrows from appearing after such an early pick.
    for (size_t i = 0; i < nbCoffreAffiche && !socleChoisi; ++i) soclesCoffres[i]->AfficherFleche(true);
    co_await Until(choisi);
    co_return socleChoisi;
}

void InterfaceAttaque::ChoixSocle(Ref<SocleCoffre> socle) {
    // All chests are locked at the first click, so a second one cannot replace the choice.
    for (const auto& un : soclesCoffres) {
        un->Active(false);
        un->AfficherFleche(false);
    }
    // Must be set before the signal fires, as Choisir returns it on waking.
    socleChoisi = socle;
    choisi.Fire();
}

Task<> InterfaceAttaque::Assombrir() { co_await Tweens::Fade(*overlay, 0.8f, 0.2f); }

Task<> InterfaceAttaque::OuvrirLesAutres(int gain) {
    const auto& valeurs = ParamsCoinPusher::infos_gains_attaques;
    size_t k = 0;
    for (size_t i = 0; i < nbCoffreAffiche; ++i) {
        if (soclesCoffres[i] == socleChoisi) continue;
        // Leaves out the value that was really won. With values 100, 200, 300, a gain of 200 and
        // the first of three chests picked, the second shows 100, then 200 is skipped and the
        // third shows 300.
        if (k < valeurs.size() && valeurs[k] == gain) ++k;
        // Once the values run out, the remaining chests stay shut.
        if (k >= valeurs.size()) co_return;
        co_await soclesCoffres[i]->AnimNonGainCoffre(valeurs[k++]);
    }
}
