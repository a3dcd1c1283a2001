/*
 * Drives two sets of running lights. One copies a model bulb around a rectangle of the caller's
 * size, steps through the copies in FrameStep and destroys them when stopped. The other lights a
 * fixed row from a coroutine and is reached by static calls, which do nothing while there is no
 * instance. In both, bulbs stay lit as the next ones join them, until a full round puts them all
 * out.
 */
#include "Scripts/Navigation/LumieresCompteur.h"

#include <cmath>

#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(LumiereCompteurGold, Component) { REQUIRED(Lumiere); }
DESCRIBE(LumieresCompteurGold, Component) {
    REQUIRED(modeleLumiere);
    FIELD(SpaceMin);
    FIELD(SpaceMax);
    FIELD(vitesse);
}
DESCRIBE(LumieresGainGold, AsyncBehaviour) {
    REQUIRED(ampoulesOn);
    REQUIRED(parentsLumieres);
    FIELD(delay);
    METHOD(AnimLumieres);
    METHOD(StopAnimLumieres);
}

// Around the gold counter

void LumiereCompteurGold::Show() { Lumiere->SetActive(true); }
void LumiereCompteurGold::Hide() { Lumiere->SetActive(false); }

void LumieresCompteurGold::Ajouter(const Vec3& place, float angle, float scaleY) {
    Ref<LumiereCompteurGold> lumiere = Scene::Copy(modeleLumiere, Object());
    SceneObject& object = lumiere->Object();
    object.SetActive(true);
    object.SetLocalPosition(place);
    object.SetLocalAngle(angle);
    const Vec3& scale = object.LocalScale();
    object.SetLocalScale({scale.x, scale.y * scaleY, scale.z});
    Lumieres.push_back(lumiere);
}

void LumieresCompteurGold::AfficherLumieresCompteurGold(float sizeX, float sizeY) {
    Object().SetActive(true);
    DestroyLumieres();
    // With SpaceMax 0.2, a width of 0.9 gives n = 4 and a gap of 0.9 / 5 = 0.18, so five bulbs run
    // from -0.36 to 0.36. With two on the right and five back along the bottom that makes 12,
    // added in the order in which they light.
    const int n = int(std::floor(sizeX / SpaceMax));
    const float ecart = std::max(SpaceMin, sizeX / float(n + 1)), x = -sizeX / 2 + ecart / 2, y = sizeY / 2;
    for (int k = 0; k <= n; ++k) Ajouter({x + float(k) * ecart, y}, 0, -1);
    Ajouter({sizeX / 2, y / 2}, 90, 1);
    Ajouter({sizeX / 2, -y / 2}, 90, 1);
    for (int k = n; k >= 0; --k) Ajouter({x + float(k) * ecart, -y}, 0, 1);
    tActu = 0;
    IndexActu = 0;
    Lumieres[0]->Show();
    IsPlaying = true;
}

void LumieresCompteurGold::FrameStep() {
    if (!IsPlaying || (tActu += Time::Delta()) < vitesse) return;
    // The remainder is kept, so uneven frames do not slow the lights down on average; a frame
    // still lights one bulb at most.
    tActu -= vitesse;
    if (++IndexActu >= Lumieres.size()) {
        IndexActu = 0;
        for (const auto& lumiere : Lumieres) lumiere->Hide();
    }
    Lumieres[IndexActu]->Show();
}

void LumieresCompteurGold::StopLumieres() {
    IsPlaying = false;
    Object().SetActive(false);
    DestroyLumieres();
}

void LumieresCompteurGold::DestroyLumieres() {
    for (const auto& lumiere : Lumieres) Scene::Destroy(Ref<SceneObject>(lumiere->Object()));
    Lumieres.clear();
}

// The row

static Ref<LumieresGainGold> instance = AtLoad(instance);

void LumieresGainGold::PlayAnim() {
    if (instance) instance->AnimLumieres();
}
void LumieresGainGold::StopAnim() {
    if (instance) instance->StopAnimLumieres();
}

void LumieresGainGold::Created() { instance = this; }
void LumieresGainGold::Enabled() { instance = this; }
void LumieresGainGold::Destroyed() { instance = {}; }
void LumieresGainGold::Started() {
    // PlayAnim may have come before this, and a loop that already runs must not be cut off.
    if (!boucle.IsRunning()) StopAnimLumieres();
}

void LumieresGainGold::AnimLumieres() {
    parentsLumieres->SetActive(true);
    boucle.Stop();
    boucle = AnimLumieresAsync();
}

void LumieresGainGold::StopAnimLumieres() {
    boucle.Stop();
    Eteindre();
    parentsLumieres->SetActive(false);
}

void LumieresGainGold::Eteindre() {
    for (const auto& ampoule : ampoulesOn) ampoule->SetActive(false);
}

Task<> LumieresGainGold::AnimLumieresAsync() {
    // Without bulbs the loop would never reach its wait and would freeze the game, hence the test.
    while (!ampoulesOn.empty()) {
        Eteindre();
        for (size_t i = 0; i < ampoulesOn.size(); ++i) {
            ampoulesOn[i]->SetActive(true);
            co_await AsyncDelay(delay);
        }
    }
}
