/*
 * Holds what a level shows besides its machines: the locked display and the two launch arrows. The
 * locked display is built on the first lock and destroyed after its unlock animation, so its Ref
 * is often empty and is tested before use. The arrows alternate in a coroutine bound to
 * tokenSourceFleches; whatever starts, stops or fixes them cancels that source first, so that one
 * loop at most drives them.
 */
#include "Scripts/CoinPusher/NiveauCommun.h"

#include "Scripts/CoinPusher/InfoNiveauPusher.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauBloquer.h"
#include "Scripts/Effets/Clignotants.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(NiveauCommun, AsyncBehaviour) {
    FIELD(repartiteurFin);
    REQUIRED(infoNiveau);
    REQUIRED(flechesDroiteGauche);
    REQUIRED(spFlecheDroite);
    REQUIRED(spFlecheGauche);
    REQUIRED(spritesFleche);
    REQUIRED(txtFlecheGauche);
    REQUIRED(txtFlecheDroit);
    REQUIRED(txtClignoteFlecheBtnDroit);
    REQUIRED(txtClignoteFlecheBtnGauche);
    FIELD(tpsEntreFleches);
    FIELD(delayAffichageFleches);
}

void NiveauCommun::Created() {
    constexpr int TEXTE_DROITE = 815, TEXTE_GAUCHE = 817;
    txtFlecheGauche->SetText(ModelTexte::GetTexte(TEXTE_GAUCHE));
    txtFlecheDroit->SetText(ModelTexte::GetTexte(TEXTE_DROITE));
    Texte::FitTextsSize({txtFlecheGauche, txtFlecheDroit});
    CacherFleches();
}

// The locked display

void NiveauCommun::DisplayNiveauBloquer(int index, bool isBloquer) {
    // Unlocking a level that has no locked display builds nothing and leaves at the next test.
    if (!_niveauBloquer && isBloquer) _niveauBloquer = Templates::Instantiate<NiveauBloquer>("NiveauBloquer", Object().Parent());
    if (!_niveauBloquer) return;
    if (isBloquer) _niveauBloquer->Bloquer(index);
    else _niveauBloquer->Debloquer();
}

Task<> NiveauCommun::AnimationDeblocage(int index) {
    // The animation needs a display to open, so a missing one is built in its locked state first.
    if (!_niveauBloquer) DisplayNiveauBloquer(index, true);
    if (!_niveauBloquer) co_return;
    co_await _niveauBloquer->AnimationDeblocage(index);
    Scene::Destroy(Ref<SceneObject>(_niveauBloquer->Object()));
    // Emptied so that a later lock builds a new display.
    _niveauBloquer = {};
    co_await GameController::UnloadUnusedAssetsAsync(true, 0);
}

// Launch arrows

void NiveauCommun::ActiverFleche(bool droite, bool clignote) {
    // The bool serves as index: the chosen side gets sprite 0, the other sprite 1.
    spFlecheDroite->SetSprite(spritesFleche[!droite]);
    spFlecheGauche->SetSprite(spritesFleche[droite]);
    txtClignoteFlecheBtnDroit->SetEnabled(clignote && droite);
    txtClignoteFlecheBtnGauche->SetEnabled(clignote && !droite);
}

void NiveauCommun::LancerBille(bool aDroite) {
    tokenSourceFleches.Cancel();
    ActiverFleche(aDroite, false);
}

void NiveauCommun::CacherFleches() {
    StopAnimFleche();
    flechesDroiteGauche->SetActive(false);
}

void NiveauCommun::AfficherFleches() { flechesDroiteGauche->SetActive(true); }

void NiveauCommun::StopAnimFleche() {
    tokenSourceFleches.Cancel();
    txtClignoteFlecheBtnDroit->SetEnabled(false);
    txtClignoteFlecheBtnGauche->SetEnabled(false);
}

void NiveauCommun::SequenceFlechesGaucheDroite(bool delay) {
    tokenSourceFleches.Cancel();
    // A cancelled source stays cancelled, so each new loop needs a fresh one.
    tokenSourceFleches = CancelSource(*this);
    AlternerFleches(delay, tokenSourceFleches);
}

Task<> NiveauCommun::AlternerFleches(bool delay, CancelToken token) {
    if (delay) {
        // False means cancelled: a launch during the delay ends it before the arrows appear.
        if (!co_await AsyncDelay(delayAffichageFleches).Unless(token)) co_return;
        AfficherFleches();
    }
    for (bool droite = false;; droite = !droite) {
        ActiverFleche(droite, true);
        if (!co_await AsyncDelay(tpsEntreFleches).Unless(token)) co_return;
    }
}
