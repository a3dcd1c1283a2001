#pragma once
#include "engine/core/Action.h"

class Json;
struct ParamNiveauMiner;

/// What the mini-game under way tells the server, and asks of it. A game that has no such request restarts everything.
class ActionsMiniJeu {
public:
    static void StartMinijeuFromGainEnAttente(const Json& minijeu);  ///< a launch won it; null for none
    static void LancementMinijeu(const Action<>& onComplete);        ///< before its screen begins
    static void FinMinijeu(const Action<>& onComplete);

    // The steps that the player took: told at once, or in one go when some seconds passed without another

    static void ActionMinijeu();
    static void ActionMinijeuDelayed();
    static void CallActionMinijeuIfWaiting();

    // For tokens; false when there are not enough, or the server refuses

    static void RachatMinijeu(const Action<bool>& onComplete);      ///< more draws
    static void RachatLoupMinijeu(const Action<bool>& onComplete);  ///< goes on after the wolf

    // The claw game

    static void InitNiveauMiner(const Action<const ParamNiveauMiner&>& onComplete);
    static bool RemonterItemMiner(int index, bool isGold, bool isBonus);
    /// The clock stopped with so many seconds left: completes with true when no gold is left.
    static void FinTempsMiner(const Action<bool>& onComplete, float timerRestant);
    static float GetTempsRestant();
    static float GetDureeNiveau() { return 0 - GetTempsRestant(); }  ///< the server counts from the level's end

    static void ResetStatics();
};
