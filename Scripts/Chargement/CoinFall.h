#pragma once
#include <vector>

#include "engine/core/Action.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

/// The curtain of coins behind which views change: coins that together cover the screen rain down, rest, and fall away.
class CoinFall : public Component {
    COMPONENT(CoinFall)
public:
    void In(const Action<>& onComplete);   ///< called when the last coin of the list has landed
    void Out(const Action<>& onComplete);  ///< called 0.1 s later, while the coins fall away
    void ResetAndHide();

    static float TempsAnim();        ///< how long it takes to cover the screen
    static float GetTempsRestant();  ///< what is left of it

    void Created() override;

private:
    struct Chute {
        Vec3 enHaut, pose, enBas;
        float delai = 0;  ///< before it moves: lower coins first
        Tween tween;
    };
    Tween& Lancer(size_t i, const Vec3& de, const Vec3& vers, float duree);
    void AnnulerMinuteries();
    void HideComplete();
    void RemoveCollider();

    Ref<SceneObject> bCollider;                ///< takes every touch while the curtain is up
    Ref<SceneObject> parent;                   ///< of the coins
    std::vector<Ref<SceneObject>> transforms;  ///< the coins at their places; the last one must be the last to land
    float offsetYout = 25;
    std::vector<Chute> chutes;                 ///< for each coin; the same at every change of view
};
