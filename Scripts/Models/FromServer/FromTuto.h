#pragma once
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"

/// Reads the reply to a validated step of the tutorial.
class FromTuto {
public:
    static StatusValidationEtapeTuto LastStatus;
    static bool NoGenre;                ///< the player chose no grammatical gender
    static bool ChargementDesTextes;    ///< the gender changed, and the texts are read again
};
