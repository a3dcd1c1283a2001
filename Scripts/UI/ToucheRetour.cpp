/*
 * Lets the Escape key click the BoutonSprite of its object. When the key goes down, FrameStep
 * checks that its own touch area can be reached, then that no other reachable one has a higher
 * Place, and only then clicks. The static derniereImage is shared by all of them and limits the
 * key to one click a frame.
 */
#include "Scripts/UI/ToucheRetour.h"

#include <algorithm>
#include <limits>

#include "Scripts/UI/BoutonSprite.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"

DESCRIBE(ToucheRetour, Component) { FIELD(devant); }

static long derniereImage = AtLoad(derniereImage, -1);  // in which it pressed one: what that uncovers waits for the next time

// Looks only at the centre of the touch area: a button that is covered there does not count, even
// if its rim is free.
bool ToucheRetour::EstJoignable() const {
    const Ref<TouchArea> zone = Get<TouchArea>();
    if (!IsRunning() || !zone || !zone->IsRunning()) return false;
    const Rect ecran{0, 0, Screen::Width(), Screen::Height()};  // a header that has slid away is not on it
    return std::ranges::any_of(Scene::FindAll<Camera>(), [&](const Ref<Camera>& camera) {  // questions have one of their own
        const Vec3 pixel = camera->ToScreen(Object().ToWorld(zone->center));
        return ecran.Contains({pixel.x, pixel.y}) && Touch::ObjectUnder({pixel.x, pixel.y}) == Ref<SceneObject>(Object());
    });
}

int ToucheRetour::Place() const { return devant ? std::numeric_limits<int>::max() : Renderer::PlaceOf(Object()); }

void ToucheRetour::FrameStep() {
    if (!Input::WentDown(Key::Escape) || derniereImage == Time::FrameCount() || !EstJoignable()) return;
    const int place = Place();
    const auto toutes = Scene::FindAll<ToucheRetour>();
    const bool dessous = std::ranges::any_of(toutes, [&](const Ref<ToucheRetour>& autre) {
        return autre.Get() != this && autre->Place() > place && autre->EstJoignable();
    });
    const Ref<BoutonSprite> bouton = Get<BoutonSprite>();
    // A missing or inactive button clicks nothing, yet its component still holds back those below
    // it, because EstJoignable does not look at isActive.
    if (dessous || !bouton || !bouton->isActive) return;
    derniereImage = Time::FrameCount();
    bouton->OnClick();
}
