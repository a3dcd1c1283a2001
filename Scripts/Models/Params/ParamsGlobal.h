#pragma once
#include <optional>
#include <string>

#include "Scripts/Models/Params/ListeParams.h"

class SectionParams;

/// What concerns the whole game rather than one feature.
class ParamsGlobal {
public:
    static int DelaiPings;  ///< seconds from the last reply to the keep-alive; below 1 means 60
    static int TempsLivraisonJeton;
    static int JetonsMax;
    static int max_attaque_par_jour;
    static ListeParams<int> medailles_minijeux;
    static int atk_temps_max_changement_joueur, atk_temps_max_choix_boite;

    static std::string GetRedisHost();  ///< the real-time server's host, or an empty text

    static SectionParams section;

private:
    static std::optional<std::string> RedisHost;  ///< scrambled
};
