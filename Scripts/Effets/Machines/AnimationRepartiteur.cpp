#include "Scripts/Effets/Machines/AnimationRepartiteur.h"

#include "Scripts/Audio/SFXManager.h"
#include "engine/data/Describe.h"

DESCRIBE(AnimationRepartiteur, AsyncBehaviour) {}

void AnimationRepartiteur::OnCompleteTrajetBilleEntree(int nbBilles) { SFXManager::PlayFX(CommonSFX::EntreRepartiteur); }
void AnimationRepartiteur::IncrementeRepartiteur(int nbBilles) { SFXManager::PlayFX(CommonSFX::EntreRepartiteur); }
Task<> AnimationRepartiteur::AnimationSortie(int sortie, bool isVidage) { co_await WaitForNextFrame(); }
