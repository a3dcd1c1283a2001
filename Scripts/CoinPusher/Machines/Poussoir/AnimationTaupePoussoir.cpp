/*
 * Moves the parts of a pusher: the mole with its lamps, the flap that balls push open, and the
 * calls made by animation clips. The three components share no state. The mole's actions set a
 * pose and a pair of lamps; ActionVidage alone stops the animator to show a still picture, and the
 * next pose starts it again.
 */
#include "Scripts/CoinPusher/Machines/Poussoir/AnimationTaupePoussoir.h"

#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

// The mole

DESCRIBE(AnimationTaupePoussoir, AsyncBehaviour) {
    FIELD(spritePanique);
    REQUIRED(rendererTaupe);
    REQUIRED(imgTaupe);
    REQUIRED(animatorTaupe);
    REQUIRED(lumieres);
    REQUIRED(lumiereArriere);
}

void AnimationTaupePoussoir::Started() {
    constexpr Vec3 SIEGE{0.083f, 0, 0};
    const Vec3 taille = imgTaupe->LocalScale();
    // The width is taken from the height, so a scale of (1, 2, 1) becomes (-2, 2, 1).
    imgTaupe->SetLocalScale(Vec3(-taille.y, taille.y, taille.z));  // drawn looking the other way
    imgTaupe->SetLocalPosition(SIEGE);
    lumieres->SetActive(false);
}

void AnimationTaupePoussoir::Jouer(const char* etat) {
    // Needed after ActionVidage, which leaves the animator off.
    animatorTaupe->SetEnabled(true);
    if (IsRunning()) animatorTaupe->Play(etat);
}

void AnimationTaupePoussoir::Allumer(bool devant, bool derriere) {
    lumieres->SetActive(devant);
    lumiereArriere->SetActive(derriere);
}

void AnimationTaupePoussoir::ActionAvancer() {
    Jouer("taupe_iddle");
    Allumer(true, false);
}

void AnimationTaupePoussoir::ActionStop() {
    Jouer("taupe_iddle");
    Allumer(false, false);
}

void AnimationTaupePoussoir::ActionRecule() {
    Jouer("taupe_recule");
    Allumer(false, true);
}

void AnimationTaupePoussoir::ActionVidage() {
    // Switched off first, or the running clip could replace the picture set next.
    animatorTaupe->SetEnabled(false);
    if (spritePanique.size() > 1) rendererTaupe->SetSprite(spritePanique[1]);
    Allumer(false, true);
}

// The flap

DESCRIBE(TaquetPoussoir, Component) {
    REQUIRED(Taquet);
    FIELD(Billes);
    FIELD(TailleBille);
    FIELD(rotationFerme);
    FIELD(tailleTaquet);
    FIELD(LargeurTaquet);
    FIELD(maxRotationSpeed);
}

void TaquetPoussoir::SetBilles(std::vector<Ref<SceneObject>> billes, float tailleBilles) {
    Billes = std::move(billes);
    TailleBille = tailleBilles;
}

// Finds the angle that each ball in reach asks of the flap and keeps the largest, with
// rotationFerme as the least. Balls that are gone or too far away are passed over.
void TaquetPoussoir::FrameStep() {
    const Vec2 charniere = Taquet->LocalPosition().xy();
    float angle = rotationFerme;
    for (const Ref<SceneObject>& bille : Billes) {
        if (!bille) continue;
        const Vec2 bord = bille->LocalPosition().xy() + Vec2{TailleBille * 0.5f + LargeurTaquet, 0};
        const float distance = (bord - charniere).Length();
        if (distance > tailleTaquet || distance == 0) continue;
        // The angle between the vertical and the line from hinge to edge, in degrees. An edge 0.3
        // to the right and 0.4 in height from the hinge gives about 37, so the flap turns to 127;
        // to the left it would be 53. A distance of 0 was skipped above, as it would divide by
        // zero.
        const float ecart = std::acos(std::abs(charniere.y - bord.y) / distance) / DEG;
        angle = std::max(angle, 90 + (bord.x > charniere.x ? ecart : -ecart));
    }
    const float avant = Taquet->LocalAngle();
    // The flap opens at once but closes gradually: from 120 towards 90, at a speed of 100 and a
    // step of 0.1 seconds, it reaches 110. The max keeps it from closing past the ball.
    Taquet->SetLocalAngle(std::max(angle, avant > angle ? avant - maxRotationSpeed * Time::Delta() : angle));
}

// The clips' events

DESCRIBE(TaupeAnimationEvent, Component) {
    FIELD(eventsIddle);
    FIELD(eventsRamasseGauche);
    FIELD(eventsRamasseDroit);
    FIELD(eventsLance);
    FIELD(eventsRecule);
    METHOD(LancerIddle);
    METHOD(LancerRamasseGauche);
    METHOD(LancerRamasseDroit);
    METHOD(LancerLance);
    METHOD(LancerRecule);
}

// The index comes from outside, so one that is negative or past the end of the list does nothing.
void TaupeAnimationEvent::Lancer(Events& events, int index) {
    if (index >= 0 && index < int(events.size())) events[index]();
}
