/*
 * Shows and hides a button, at once or with a scale tween, and passes text, colours and sorting
 * on. DisplayBtn records the wanted state before the tween starts; FinAnim reads it at the end to
 * enable the collider or switch the object off.
 */
#include "Scripts/Utilities/CommunBouton.h"

#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CommunBouton, AsyncBehaviour) {
    REQUIRED(bouton);
    REQUIRED(_soCouleurJeu);
    REQUIRED(sortingGroup);
}

void CommunBouton::DisplayBtn(bool active, bool joueAnim) {
    // An empty optional equals neither true nor false, so the first call goes through whatever it
    // asks for.
    if (isActive == active) return;
    isActive = active;
    SceneObject& object = bouton->Object();
    if (!joueAnim) {
        object.SetActive(active);
        if (active) bouton->EnableCollider();
        return;
    }
    // Switched on before it grows; when hiding, it stays on until FinAnim, so that the shrinking
    // is seen.
    if (active) object.SetActive(true);
    // Off during the tween in both directions; FinAnim enables it again after a showing.
    bouton->DisableCollider();
    Tweens::Kill(object);
    Tweens::Scale(object, active ? 1 : 0, 0.25f)
        .Ease(active ? Easing::OutBack : Easing::InBack)
        .OnEnd({this, &CommunBouton::FinAnim});
}

void CommunBouton::FinAnim() {
    if (*isActive) bouton->EnableCollider();
    else bouton->Object().SetActive(false);
}

void CommunBouton::SetBonDisplayBoutonCommun(CouleurTextClignote colorText) {
    _soCouleurJeu->Habiller(*bouton, colorText);
}

void CommunBouton::SetTextBouton(std::string texte) { bouton->SetText(std::move(texte), true); }
void CommunBouton::SetTextBouton(int idtexte) { bouton->SetText(idtexte, true); }

void CommunBouton::AnimScale(bool active, float speedScale) {
    if (active) bouton->StartScaleAnim({}, speedScale);
    else bouton->StopScaleAnim();
}

void CommunBouton::EnableSorting(bool active) { sortingGroup->SetEnabled(active); }
