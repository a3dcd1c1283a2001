/*
 * Plays the countdown on a source of its own, outside the sources that the families share, so
 * neither StopSFX nor the static reset of the effects reaches it.
 */
#include "Scripts/Audio/SFXVraskManager.h"

#include "Scripts/Utilities/AsyncUtils.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"

static AudioSource source_compte_a_rebours;

void SFXVraskManager::LancerCompteARebours(float offset) {
    source_compte_a_rebours.SetClip(AudioClip::Load("sounds/VraskSFX/compte_a_rebours"));
    source_compte_a_rebours.SetVolume(SFXManager::Volume());
    source_compte_a_rebours.Stop();
    source_compte_a_rebours.SetPosition(offset);
    source_compte_a_rebours.Play();
}

Task<> SFXVraskManager::ArreterCompteARebours(int delayms) {
    co_await AsyncUtils::Delay(delayms);
    source_compte_a_rebours.SetClip(nullptr);
}
