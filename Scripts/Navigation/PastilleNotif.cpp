/*
 * Shows a badge with a count that grows in from nothing, pulses, and shrinks away. SetNB stores
 * the number and leads to Show or Hide; IsShow turns a repeated call of either into nothing, so a
 * new number doesn't restart the pulse.
 */
#include "Scripts/Navigation/PastilleNotif.h"

#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(PastilleNotif, Component) {
    FIELD(textNb);
    FIELD(scaleMax);
    FIELD(scaleMin);
    FIELD(tempsScale);
    FIELD(AnimeYoyo);
}

void PastilleNotif::Created() {
    IsAwake = true;
    // A number set before Created keeps the badge up.
    if (NB > 0) return Show();
    Object().SetLocalScale(0);
    Object().SetActive(false);
}

void PastilleNotif::SetNB(int nb, int maxnb) {
    NB = nb;
    if (textNb) textNb->SetText(nb > maxnb ? "!" : Texte::ToSpacedString(nb));
    if (nb < 1) Hide();
    else Show();
}

int PastilleNotif::GetNB() const { return IsAwake && Object().IsActiveInScene() ? NB : 0; }

void PastilleNotif::Show() {
    if (IsShow) return;
    IsShow = true;
    Tweens::Kill(Ref<SceneObject>(Object()));
    Object().SetLocalScale(0);
    Object().SetActive(true);
    Grossir();
}

void PastilleNotif::Grossir() {
    // Ends the pulse when its callback comes after Hide.
    if (!IsShow) return;
    Tween plein = Tweens::Scale(Object(), scaleMax, tempsScale).Ease(Easing::InBack);
    if (!AnimeYoyo) return;
    // Scales go to 1.1, then 0.8, then Grossir starts again.
    plein.OnEnd({this, [this] {
        Tweens::Scale(Object(), scaleMin, tempsScale).Ease(Easing::OutBack).Delay(0.1f).OnEnd({this, &PastilleNotif::Grossir});
    }});
}

void PastilleNotif::Hide() {
    if (!IsShow) return;
    IsShow = false;
    Tweens::Kill(Ref<SceneObject>(Object()));
    Tweens::Scale(Object(), 0, 0.1f).OnEnd({this, [this] { Object().SetActive(false); }});
}
