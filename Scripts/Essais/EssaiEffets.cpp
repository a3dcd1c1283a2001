/*
 * Keeps a throw, a piston emptying and a curve with sparks going without end once Started has
 * launched them. The throw and the pistons go on through completion callbacks, Vider and Remonter
 * handing over to each other, while Lancer is a coroutine that loops on a delay.
 */
#include "Scripts/Effets/AnimationsAuHasard.h"
#include "Scripts/Effets/LeviersEtPistons.h"
#include "Scripts/Effets/MouvementsCourbes.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// Starts again and again what does not move by itself in Essais/Effets.
class EssaiEffets : public AsyncBehaviour {
    COMPONENT(EssaiEffets)
public:
    void Started() override;

private:
    void Jeter();
    void Vider();
    void Remonter();
    Task<> Lancer();

    Ref<AnimeFromTo> jet;
    Ref<AnimationCourbe> courbe;
    Ref<LevierEtPistonsVidage> vidage;
    Ref<LevierPoser> pose;
    Ref<ParticuleSystem> etincelles;
    Vec3 depart_;
};

DESCRIBE(EssaiEffets, AsyncBehaviour) {
    REQUIRED(jet);
    REQUIRED(courbe);
    REQUIRED(vidage);
    REQUIRED(pose);
    REQUIRED(etincelles);
}

void EssaiEffets::Started() {
    // Read before the first throw, because Jeter puts the object back here at the start of each
    // round.
    depart_ = jet->Object().Position();
    Jeter();
    Vider();
    Lancer();
    pose->ActiverDetection();
}

void EssaiEffets::Jeter() {
    jet->Object().SetPosition(depart_);
    jet->AnimeOnRandomCurve({this, &EssaiEffets::Jeter});
}

void EssaiEffets::Vider() { vidage->LancerAnimeVidage({this, &EssaiEffets::Remonter}); }
void EssaiEffets::Remonter() { vidage->LancerAnimeRemontee({this, &EssaiEffets::Vider}); }

Task<> EssaiEffets::Lancer() {
    for (;;) {
        courbe->Anime({}, 1.2f);
        // The particles start while the delay is being worked out: a result of 2 waits 2 s, one of
        // 0.5 still waits 1.3 s.
        co_await AsyncDelay(std::max(1.3f, etincelles->PlayParticules()));
    }
}
