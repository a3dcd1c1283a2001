#pragma once
#include <memory>

#include "engine/core/Action.h"

class ModelEchangeJeton;

/// What the player asks of the free tokens. The models hold the answer when the completion runs.
class ActionsJetonsGratuits {
public:
    static void Afficher(const Action<>& OnComplete);
    static void AfficherVideoAds(const Action<>& OnComplete);

    // Between friends; the friend's own record tells what came of it

    static void EnvoyerUnJeton(const std::shared_ptr<ModelEchangeJeton>& ami, const Action<>& OnComplete);
    static void RecevoirUnJeton(const std::shared_ptr<ModelEchangeJeton>& ami, const Action<>& OnComplete);
};
