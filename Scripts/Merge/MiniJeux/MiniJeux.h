#pragma once
#include "engine/core/Action.h"
#include "engine/scene/SceneObject.h"

enum class MiniJeuxType;

/// The mini-games.
class MiniJeux {
public:
    /// Runs once, when the game is on the screen.
    static Action<> OnTransition;

    /// Opens a game over the home view; false for a kind that no launch can win. CASHMODE: what the money box's slot is
    /// copied from. ONCOMPLETE is told whether it was lost.
    static bool Ouvrir(MiniJeuxType jeu, Ref<SceneObject> parent, const Ref<SceneObject>& cashMode, const Action<bool>& onComplete);

    static bool pauseMiniJeu;  ///< what moves in a game holds still
    static void PauseMiniJeu(bool pause) { pauseMiniJeu = pause; }
};
