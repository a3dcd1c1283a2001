#pragma once
#include "Scripts/Models/FromServer/FromServiceTresor.h"
#include "engine/core/Action.h"

/// What the player asks of the treasure path, and of the gifts in the cave at its end, which are named by their position.
/// What cannot succeed is refused at once and asks nothing of the server. An operation that tells so returns whether the
/// server was asked.
class ActionsTresor {
public:
    static void MajTresor(const Action<>& onComplete);
    static void UtiliserCleEtapeTresor(int typeCle, int modeleCle, int nbCle, const Action<ResultatAvanceTresor>& onComplete);

    static bool OuvertureCadeau(int position, const Action<ResultatOuvertureCadeau>& onComplete);  ///< for gold
    static bool UtiliserCleCadeau(int position, int typeCle, int modeleCle, int nbCle, const Action<ResultatAvanceCadeau>& onComplete);
    static void RembourserCadeau(int position, const Action<ResultatAnnuleCadeau>& onComplete);  ///< gives it up; its keys come back
};

class ActionsCaverne {
public:
    static void AfficheCaverne(const Action<>& onComplete);
};
