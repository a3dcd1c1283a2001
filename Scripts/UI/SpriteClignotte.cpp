/*
 * Switches a sprite between two colours each time more than speed seconds have gathered. Stopping
 * only records the resting colour; the next frame step applies it.
 */
#include "Scripts/UI/SpriteClignotte.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(SpriteClignotte, Component) {
    FIELD(Couleur1);
    FIELD(Couleur2);
    FIELD(speed);
    FIELD(clignote);
    METHOD(StartClignotte);
    METHOD(StopClignotte);
}

void SpriteClignotte::StopClignotte(bool couleurAlt) {
    clignote = false;
    _couleurStop = couleurAlt;
}

void SpriteClignotte::Enabled() { sr = Get<SpriteRenderer>(); }

void SpriteClignotte::FrameStep() {
    if (!clignote) {
        if (_couleurActu != _couleurStop) Colorer(_couleurStop);
        return;
    }
    _tActu += Time::Delta();
    if (_tActu <= speed) return;
    // Keeps the excess so that the rhythm does not drift: at 0.5, a total of 0.52 leaves 0.02.
    _tActu -= speed;
    Colorer(!_couleurActu);
}

void SpriteClignotte::Colorer(bool deuxieme) {
    _couleurActu = deuxieme;
    if (sr) sr->color = deuxieme ? Couleur2 : Couleur1;
}
