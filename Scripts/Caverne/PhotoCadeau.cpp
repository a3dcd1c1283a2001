/*
 * Shows a gift's photo, with a waiting picture while it loads. Montrer drops the former request
 * and starts a new one, and Recevoir fades from one picture to the other. Loading and cancelling
 * name the same receiver and choose the loader by gagnant, so both must stay alike.
 */
#include "Scripts/Caverne/PhotoCadeau.h"

#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/tween/Tweens.h"

DESCRIBE(PhotoCadeau, AsyncBehaviour) {
    REQUIRED(photo);
    REQUIRED(attente);
    FIELD(gagnant);
}

constexpr float FONDU = 0.2f;

void PhotoCadeau::Montrer(const std::string& url) {
    // Oublier leaves url_ set but removes the sprite, hence the second test: the same address then
    // loads again.
    if (url_ == url && photo->ShownSprite()) return;
    Oublier();
    url_ = url;
    photo->SetAlpha(0);
    // Waits 0.2 s before it fades in, so a quick download, whose Recevoir kills this tween, shows
    // no flicker.
    Tweens::Fade(*attente, 1, FONDU).Delay(FONDU);
    (gagnant ? ControllerChargement::LoadImageGagnant : ControllerChargement::LoadImageCaverne)(url, {this, &PhotoCadeau::Recevoir});
}

void PhotoCadeau::Attendre() {
    Oublier();
    attente->SetAlpha(1);
}

void PhotoCadeau::Recevoir(Shared<Texture> texture) {
    if (!texture) Hey::LOGWarning("erreur chargement image cadeau: " + url_);
    photo->SetSprite(SpriteUtils::Create(texture));
    Tweens::Fade(*photo, 1, FONDU);
    Tweens::Kill(attente);
    Tweens::Fade(*attente, 0, FONDU);
}

void PhotoCadeau::Oublier() {
    (gagnant ? ControllerChargement::CancelLoadGagnant : ControllerChargement::CancelLoadCaverne)({this, &PhotoCadeau::Recevoir});
    Tweens::Kill(photo);
    Tweens::Kill(attente);
    if (photo) photo->SetSprite(nullptr);
}
