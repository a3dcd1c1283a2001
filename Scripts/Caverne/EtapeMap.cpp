/*
 * Shows a stage's wall as already standing, rising in smoke, or crumbling until the object turns
 * itself off. The rise and the fall are separate clips, so each method hides one before it uses
 * the other, and the number is shown or hidden to match.
 */
#include "Scripts/Caverne/EtapeMap.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(EtapeMap, AsyncBehaviour) {
    REQUIRED(numEtape);
    REQUIRED(murApparition);
    REQUIRED(murDisparition);
    REQUIRED(smoke_1);
    REQUIRED(smoke_2);
    FIELD(frameStop);
    FIELD(tpsAfficheNum);
}

// The index counts from 0: index 2 reads 3.
void EtapeMap::InitEtape(int index) { numEtape->SetText(Texte::ToSpacedString(index + 1)); }

void EtapeMap::ShowMur() {
    Object().SetActive(true);
    murDisparition->Object().SetActive(false);
    murApparition->Object().SetActive(true);
    // Held on the last frame, the wall looks as it does after its rise.
    murApparition->Stop(murApparition->EndFrame());
    smoke_1->Stop(frameStop);
    smoke_2->Stop(frameStop);
    numEtape->Object().SetActive(true);
}

Task<> EtapeMap::AnimApparition() {
    Object().SetActive(true);
    numEtape->Object().SetActive(false);
    murDisparition->Object().SetActive(false);
    murApparition->Object().SetActive(true);
    for (const auto& clip : {murApparition, smoke_1, smoke_2}) clip->Play(0);
    SFXManager::PlayFX(CommonSFX::PerleObstacleFerme);
    co_await AsyncDelay(tpsAfficheNum);
    numEtape->Object().SetActive(true);
}

Task<> EtapeMap::AnimDisparition() {
    Object().SetActive(true);
    murApparition->Object().SetActive(false);
    murDisparition->Object().SetActive(true);
    murDisparition->Play(0);
    SFXDiceManager::PlayFX(DiceSFX::Explosion);
    smoke_1->Play(0);
    co_await AsyncDelay(0.05f);
    numEtape->Object().SetActive(false);
    while (murDisparition->isPlaying() && Object().IsActiveInScene()) co_await WaitForNextFrame();
    // The loop ends with the clip, or sooner if the stage is hidden meanwhile, so the object is
    // off in both cases.
    Object().SetActive(false);
}
