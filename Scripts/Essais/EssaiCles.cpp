/*
 * Lays out a table with one row for each of six types: two keys, an empty lock, and a lock with a
 * key in it. The keys are copies of one template, while the locks are built from a bare object and
 * a sprite.
 */
#include "Scripts/Collections/AnimCleOffre.h"
#include "Scripts/Collections/SOSpritesCles.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

/// Fills Essais/Cles.
class EssaiCles : public Component {
    COMPONENT(EssaiCles)
public:
    void Started() override;

private:
    Ref<AnimCleOffre> PoserCle(Vec2 place, int type, int modele, bool dos);
    void PoserSerrure(Vec2 place, int type);
    Ref<AnimCleOffre> cle;
};

DESCRIBE(EssaiCles, Component) {
    REQUIRED(cle);
}

void EssaiCles::Started() {
    // One entry for each of the six types, set before the first key is made.
    ParamsCollections::nb_modele_cles = std::vector{1, 3, 3, 3, 1, 1};
    for (int type = 0; type < 6; ++type) {
        // Rows go down from 4.6 by 1.8 each, so the last one lies at -4.4.
        const float y = 4.6f - 1.8f * float(type);
        PoserCle({-2, y}, type, 0, false);
        // The second key takes model 1 for even types and 2 for odd ones; the glow is on for type
        // 2 alone.
        PoserCle({-0.4f, y}, type, 1 + type % 2, false)->DisplayGlow(type == 2);
        PoserSerrure({1.1f, y}, type);
        PoserSerrure({2.4f, y}, type);
        // Lies at the same place as the lock just made, seen from the back and turned by a
        // quarter.
        PoserCle({2.4f, y}, type, 0, true)->Object().SetLocalAngle(-90);
    }
}

Ref<AnimCleOffre> EssaiCles::PoserCle(Vec2 place, int type, int modele, bool dos) {
    Ref<AnimCleOffre> key = Scene::Copy(cle, Object());
    key->Object().SetLocalPosition(place);
    key->Object().SetLocalScale(0.8f);
    key->InitCle(type, modele, 1, dos, true);
    return key;
}

void EssaiCles::PoserSerrure(Vec2 place, int type) {
    SceneObject& lock = Scene::Create("Serrure", Object());
    lock.SetLocalPosition(place);
    lock.SetLocalScale(0.8f);
    lock.Add<SpriteRenderer>()->SetSprite(Assets::Load<SOSpritesCles>("Cles")->GetSerrure(type));
}
