#pragma once
#include <memory>

#include "Scripts/Models/ModelPrincipal.h"

struct RecompenseExterne;

/// As the server numbers them.
enum class ResultatRecolteRecompense {
    RECOMPENSE_TROP_DE_DEMANDES = -2,
    UNKNOWN = -1,
    RECOMPENSE_OK = 0,
    RECOMPENSE_PERIMEE,
    RECOMPENSE_DEJA_COLLECTE,
    MAX_RECOMPENSE_LIVREES,
    RECOMPENSE_INVALIDE
};

/// Reads what a link or a code from outside the game gives, and shows it, or why there is nothing.
class FromServicesRecompenses {
public:
    static RetourServeur PaseDatas(const Json& reply);
    static bool HandleRecompense();  ///< shows the reward just received; false when it told why there is none

    static ResultatRecolteRecompense RecompenseStatus;          ///< of the last request
    static std::shared_ptr<RecompenseExterne> RecompenseRecue;  ///< until it shows
};
