#pragma once
#include "Scripts/Models/ModelPrincipal.h"

enum class ResultatAvanceTresor { UNKNOWN, OK, ETAPE_TERMINEE, PAS_ASSEZ_DE_CLE, TYPE_CLE_INCORRECT };
enum class ResultatOuvertureCadeau {
    UNKNOWN,
    OK,
    CAVERNE_FERMEE,
    CADEAU_DEJA_DEBLOQUE,
    POSITION_CADEAU_INVALIDE,
    CADEAU_DEJA_GAGNE,
    PAS_ASSEZ_GOLD
};
enum class ResultatAvanceCadeau {
    UNKNOWN,
    GAGNE,
    OK,
    CAVERNE_FERMEE,
    POSITION_CADEAU_INVALIDE,
    CADEAU_DEJA_GAGNE,
    PAS_ASSEZ_DE_CLE,
    MAUVAIS_TYPE_DE_CLE,
    CADEAU_NON_DEBLOQUE
};
enum class ResultatAnnuleCadeau {
    UNKNOWN,
    OK,
    CAVERNE_FERMEE,
    PAS_ASSEZ_JETONS,
    AUCUNE_CLE_DEPENSE,
    POSITION_CADEAU_INVALIDE,
    CADEAU_DEJA_GAGNE,
    CADEAU_NON_DEBLOQUE
};

/// Reads the replies about the treasure path and the gifts of the cave, and keeps what came of the last request of each
/// kind. A refusal that the game does not know fails the request.
class FromServiceTresor {
public:
    static RetourServeur PaseDatas(const Json& reply);

    static ResultatAvanceTresor LastResultatAvanceTresor;
    static ResultatOuvertureCadeau LastResultatOuvertureCadeau;
    static ResultatAvanceCadeau LastResultatAvanceCadeau;
    static ResultatAnnuleCadeau LastResultatAnnuleCadeau;
};

/// Reads who won gifts: the latest winners, and the pages of all.
class FromServicesPreCaverne {
public:
    static RetourServeur PaseDatas(const Json& reply);
};
