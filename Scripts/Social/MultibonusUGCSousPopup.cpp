/*
 * Opens and closes the small panel with two paired animations, a scale for the box and a fade for
 * the dark layer. InfoCollecteAffiche tells whether it is open, and goes with the restriction of
 * clicks to its two buttons: whatever clears the flag also lifts the restriction.
 */
#include "Scripts/Social/MultibonusUGCSousPopup.h"

#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MultibonusUGCSousPopup, Component) {
    REQUIRED(ConteneurInfoCollecte);
    REQUIRED(OverlayInfoCollecte);
    REQUIRED(BoutonCloseInfoCollecte);
    REQUIRED(BoutonInfoCollecte);
    REQUIRED(TxtInfoCollecte);
}

void MultibonusUGCSousPopup::AfficherInfoCollecte(const std::string& txtTexte, const std::string& txtBouton, const Action<>& actionBouton) {
    // While the panel is open a second call is dropped, with its texts and its action.
    if (std::exchange(InfoCollecteAffiche, true)) return;
    Object().SetActive(true);
    TxtInfoCollecte->SetText(txtTexte);
    BoutonInfoCollecte->SetText(txtBouton);
    BoutonInfoCollecte->action = actionBouton;
    BoutonCloseInfoCollecte->action = {this, &MultibonusUGCSousPopup::FermerInfoCollecte};
    BoutonSprite::AutoriseClicOn({BoutonCloseInfoCollecte->Object(), BoutonInfoCollecte->Object()});
    // A closing may still be running, and its end would switch off the panel just reopened.
    Tweens::Kill(ConteneurInfoCollecte);
    Tweens::Kill(OverlayInfoCollecte);
    ConteneurInfoCollecte->SetLocalScale(0);
    OverlayInfoCollecte->SetAlpha(0);
    Tweens::Scale(*ConteneurInfoCollecte, 1, 0.3f).Ease(Easing::OutBack).Delay(0.1f);
    Tweens::Fade(*OverlayInfoCollecte, 0.8f, 0.4f);
}

void MultibonusUGCSousPopup::FermerInfoCollecte() {
    if (!std::exchange(InfoCollecteAffiche, false)) return;
    BoutonSprite::ClearAutoriseClic();
    Tweens::Kill(ConteneurInfoCollecte);
    Tweens::Kill(OverlayInfoCollecte);
    Tweens::Scale(*ConteneurInfoCollecte, 0, 0.3f).Ease(Easing::InBack);
    // The fade lasts 0.4 s and the scale 0.3 s, so the object goes off after both.
    Tweens::Fade(*OverlayInfoCollecte, 0, 0.4f).OnEnd({this, [this] { Object().SetActive(false); }});
}

// Covers an object switched off while the panel is open; otherwise the rest of the screen would
// stay unclickable.
void MultibonusUGCSousPopup::Disabled() {
    if (std::exchange(InfoCollecteAffiche, false)) BoutonSprite::ClearAutoriseClic();
}
