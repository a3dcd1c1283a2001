#pragma once
#include "Scripts/Models/Joueur/ModelAmi.h"

/// One attack between the player and another, or the target of the one that is under way.
class HistoAttaque : public ModelAmi {
public:
    /// The other player: a list of at least 15 values, else none.
    static std::shared_ptr<HistoAttaque> FromListeInfoJoueur(const Json& liste);

    int heure = 0;
    bool ChoixJoueurDesactive = false;  ///< no other target may be picked
    int gold_joueur = 0;
    int gain_attaque = 0;  ///< gold in cents; -1 when a shield stopped the attack
    int nb_coffres = 0;
};
