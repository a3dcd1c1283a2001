/*
 * Turns a kind of gain into a particle template and starts it under one shared parent object. The
 * parent is fetched on the first call and kept in a static reference for later ones.
 */
#include "Scripts/Effets/ParticuleGains.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/ParticuleGain.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"

DESCRIBE(ParticuleGains, Component) {}

static Ref<ParticuleGains> instance = AtLoad(instance);

void ParticuleGains::StartParticuleGain(TypeGain type, int nb, Vec2 to, Action<> OnStepComplete, int sortingOrder,
                                        SortingLayer sortingLayer, Ref<SceneObject> target, bool hasFxSon) {
    static constexpr const char* MODELES[] = {"FX/Particule_Gold", "FX/Particule_Bouclier", "FX/Particule_Jetons"};
    // The cast turns a negative kind into a huge number, so this one test covers both ends of the
    // table.
    if (size_t(type) >= std::size(MODELES)) throw Failure("There are no sparks of kind " + std::to_string(int(type)));
    if (!instance) instance = SingleInstance::Get<ParticuleGains>(SingleInstance::UTILS);
    if (hasFxSon) SFXManager::PlayFX(CommonSFX::GenerationItem, false, 1, false);
    // StartFX takes over the callback and calls it once the effect has finished.
    if (Ref<ParticuleGain> gain = Templates::Instantiate<ParticuleGain>(MODELES[size_t(type)], instance->Object()))
        gain->StartFX(nb, to, std::move(OnStepComplete), sortingOrder, sortingLayer, std::move(target));
}
