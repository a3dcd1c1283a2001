#pragma once
#include "engine/core/Action.h"

class ModelAmi;

/// What the player asks of the worldwide ranking. The models hold the answer when the completion runs.
class ActionsRanking {
public:
    static void Afficher(const Action<>& OnComplete);
    static void LikerUnJoueur(const ModelAmi& joueur, const Action<>& OnComplete);  ///< FromServicesClassement tells what came of it
    static void ValiderPassageDeGrade(const Action<>& OnComplete);                  ///< the player has seen his new grade
};
