#pragma once
#include <map>
#include <memory>
#include <set>
#include <vector>

#include "Scripts/Models/Joueur/ModelAmi.h"

/// A friend, and the tokens between him and the player today.
class ModelEchangeJeton : public ModelAmi {
public:
    using ModelAmi::ModelAmi;
    bool envoye = false;   ///< he got one
    bool recu = false;     ///< he sent one
    bool recolte = false;  ///< and the player has collected it

    enum class Etat {
        A_RECOLTER = 0,
        A_ENVOYER = 1,
        ENVOYE = 2,
        RESERVE_PLEINE = 3,        ///< his token waits until the player has fewer
        RECEPTIONS_EPUISEES = 4,   ///< for today
        ENVOIS_EPUISES = 5
    };
    Etat etat() const;
};

/// Free tokens: one a day from and to each friend, so many in all.
class ModelJetonsGratuits {
public:
    static int nb_recu_today, nb_envoi_today;
    static std::set<int> ListeEnvoi;           ///< profiles of the friends who got one today
    static std::map<int, bool> ListeReception;  ///< profiles of those who sent one, and whether it was collected

    static void FromServer(const Json& infos_echanges_jetons);

    static int NbJetonsACollecter();
    static int JetonsRestantPossibles();  ///< that may still be received today
    static int JetonsEnvoiPossibles();
    static int JetonsGratuitsRestantGlobal();  ///< today's, from whatever source
    static int ResetDans();                    ///< seconds until the next day of the game
    static std::vector<std::shared_ptr<ModelEchangeJeton>> GetAmisEchanges();  ///< the most liked first
};
