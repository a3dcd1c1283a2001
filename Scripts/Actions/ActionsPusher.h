#pragma once
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class HistoAttaque;
struct OffreJetonEnBille;

/// What the player asks of the pusher.
class ActionsPusher {
public:
    static void AcheterBilles(const Shared<OffreJetonEnBille>& offre, const Action<bool>& onComplete);
    static void ValiderAttaqueRecue(const std::shared_ptr<HistoAttaque>& attaque);  ///< the player has seen it
    static void ValiderMinuteGrumbo(const Action<>& onComplete);
};
