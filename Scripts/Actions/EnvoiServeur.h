#pragma once
#include <memory>
#include <string>

#include "engine/core/Action.h"

class PHP_Base;

/// How the facades ask the server. A completion runs once the whole reply was applied; a request that fails for good
/// restarts the game and completes nothing.
class EnvoiServeur {
public:
    static void Envoyer(std::shared_ptr<PHP_Base> request, const Action<>& onComplete = {});

    // With an overlay over the screen until the reply

    static void SousOverlay(const std::string& overlay, std::shared_ptr<PHP_Base> request, const Action<>& onComplete);
    /// The player pays with what he holds. The screen stays covered for a moment, so that a double tap buys once.
    static void Acheter(const std::string& overlay, std::shared_ptr<PHP_Base> request, const Action<>& onComplete);
    static void SousOverlayInvisible(const std::string& overlay, std::shared_ptr<PHP_Base> request, const Action<>& onComplete);
};
