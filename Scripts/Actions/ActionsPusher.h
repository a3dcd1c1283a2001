#pragma once
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

struct OffreJetonEnBille;

/// What the player asks of the pusher.
class ActionsPusher {
public:
    static void AcheterBilles(const Shared<OffreJetonEnBille>& offre, const Action<bool>& onComplete);
    static void ValiderMinuteGrumbo(const Action<>& onComplete);
};
