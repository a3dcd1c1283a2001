#pragma once
#include "Scripts/Models/Joueur/ModelAmi.h"

enum class TypeAttaque { RECUE, ENVOYEE };

/// One attack between the player and another, or the target of the one that is under way. Gold is in cents.
class HistoAttaque : public ModelAmi {
public:
    using ModelAmi::ModelAmi;
    /// None when the record is incomplete.
    static std::shared_ptr<HistoAttaque> FromListe(const Json& liste);
    /// The other player alone: a list of at least 15 values, else none.
    static std::shared_ptr<HistoAttaque> FromListeInfoJoueur(const Json& liste);

    TypeAttaque type = TypeAttaque::RECUE;
    int heure = 0;         ///< server time; together with the other player it identifies the attack
    int gold_vol = 0;      ///< stolen; negative when a shield stopped the attack
    int nb_vengeance = 0;  ///< revenges taken for it
    int recu_valide = 0;   ///< 1 once its victim has seen it

    bool CanAttack = false;  ///< as of the list of targets that it came with: the player may attack him

    // The attack under way

    bool ChoixJoueurDesactive = false;  ///< no other target may be picked
    int gold_joueur = 0;
    int gain_attaque = 0;  ///< -1 when a shield stopped it
    int nb_coffres = 0;
};
