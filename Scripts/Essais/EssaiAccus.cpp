#include "Scripts/Effets/Machines/AnimationAccu.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// The looks of accumulators, for Essais/Accus: balls take one way after the other, then it opens; every other time one
/// takes the dead way in between.
class EssaiAccus : public AsyncBehaviour {
    COMPONENT(EssaiAccus)
public:
    void Started() override {
        for (const auto& accu : Object().GetAll<AnimationAccu>()) Jouer(accu);
    }

private:
    Task<> Jouer(Ref<AnimationAccu> accu) {
        for (bool mort = true;; mort = !mort) {
            AnimationAccu::Etats etats(3);
            accu->SetEtatsChemin(etats);
            for (int i = 0; i < 3; ++i) {
                co_await AsyncDelay(0.7f);
                etats[i] = 1;
                if (i == 2 && mort) {
                    etats.assign(3, 0);
                    co_await accu->AnimationCheminMort(etats);
                } else if (i == 2) {
                    co_await accu->AnimationVidage(i, etats, false);
                    co_await AsyncDelay(1.f);
                    accu->ResetAnim();
                } else {
                    co_await accu->AnimationEtatChemin(i, etats);
                    accu->SetEtatsChemin(etats);
                }
            }
            co_await AsyncDelay(1.f);
        }
    }
};

DESCRIBE(EssaiAccus, AsyncBehaviour) {}
