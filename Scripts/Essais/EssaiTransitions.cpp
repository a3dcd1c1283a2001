#include "Scripts/Effets/TranstitionsSansPieces.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// Two pictures change places through each transition in turn, for Essais/Transitions.
class EssaiTransitions : public AsyncBehaviour {
    COMPONENT(EssaiTransitions)
public:
    void Started() override { Jouer(); }

private:
    Task<> Jouer() {
        apres->SetActive(true);  // its pictures are asked for when they are first drawn
        co_await WaitForNextFrame();
        co_await WaitForNextFrame();
        apres->SetActive(false);
        for (size_t i = 0;; ++i) {
            co_await AsyncDelay(1.f);
            Signal fini;
            transitions[i % transitions.size()]->DoTransition({this, [this] {
                avant->SetActive(!avant->IsActive());
                apres->SetActive(!apres->IsActive());
            }}, fini);
            co_await Until(fini);
        }
    }
    std::vector<Ref<TranstitionSansPieces>> transitions;
    Ref<SceneObject> avant, apres;
};

DESCRIBE(EssaiTransitions, AsyncBehaviour) {
    REQUIRED(transitions);
    REQUIRED(avant);
    REQUIRED(apres);
}
