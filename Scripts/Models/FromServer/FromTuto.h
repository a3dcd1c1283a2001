#pragma once
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Models/ModelPrincipal.h"

/// Reads the reply to a validated step of the tutorial.
class FromTuto {
public:
    static RetourServeur PaseDatas(const Json& reply);
    static void ResetStatics();

    static StatusValidationEtapeTuto LastStatus;
    static int JetonsLivres, PerlesLivres;  ///< what the step gave
    static bool NoGenre;                ///< the player chose no grammatical gender
    static bool ChargementDesTextes;    ///< the gender changed, and the texts are read again
};
