/*
 * Declares the outcomes of the card, key and trade requests and the static class that holds them.
 * A caller passes a reply to PaseDatas, then reads the result that belongs to its request, and the
 * delivery list if cards or keys were due. PuzzlesLivres is shared by the chest, the trades and
 * the mole, so it has to be used before the next of these replies.
 */
#pragma once
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/ModelPrincipal.h"

// UNKNOWN stands first in this and the following enums and so has the value 0.
enum class ResultatAchatCle { UNKNOWN, OK, PAS_ASSEZ_GOLD, OFFRE_NON_DISPO };
enum class ResultatUpgradeCle { UNKNOWN, OK, NIV_MAX, PAS_ASSEZ_DE_CLE };
// UNKNOWN is also set when the server agreed but the new trade could not be added to the model.
enum class ResultatCreerEchange { UNKNOWN, OK, CARTE_NON_DISPO, ECHANGE_INVALIDE, COMPTE_UGC_REQUIS, FORGE_INDISPO_AMI };
enum class ResultatAnnulerEchange { UNKNOWN, OK, ECHANGE_NON_DISPONIBLE, ECHANGE_DEJA_VALIDE };
enum class ResultatAccepterEchange {
    UNKNOWN,
    OK,
    ECHANGE_NON_DISPONIBLE,
    ECHANGE_DEJA_VALIDE,
    PAS_ASSEZ_DE_CARTES,
    ECHANGE_TYPE_INVALIDE
};
enum class ResultatRecolterEchange { UNKNOWN, OK, ECHANGE_NON_DISPONIBLE, ECHANGE_NON_VALIDE, ECHANGE_DEJA_COLLECTE };
enum class ResultatRefuserEchange { UNKNOWN, OK, ECHANGE_NON_DISPONIBLE };
enum class ResultatRecolterEchangeRefus { UNKNOWN, OK, ECHANGE_NON_DISPONIBLE };
// ReponseTaupe names OK, ECHANGE_INVALIDE and UNKNOWN in both mole enums, so these must keep them.
enum class ResultatAccepterOffreTaupe { UNKNOWN, OK, ECHANGE_INVALIDE, PAS_DE_CARTE };
enum class ResultatRefuserOffreTaupe { UNKNOWN, OK, ECHANGE_INVALIDE };
enum class ResultatRecolterPuzzle { UNKNOWN, OK, NON_COLLECTABLE };
enum class ResultatChangementMotif { UNKNOWN, OK, PAS_ASSEZ_JETONS, PUZZLE_COLLECTABLE };

/// Reads the replies about cards, keys and trades, and keeps what came of the last request of each kind.
class FromServicesCollections {
public:
    // SUCCESS says only that the service number was known; refusals are found in the results
    // below.
    static RetourServeur PaseDatas(const Json& reply);

    // What the last request delivered

    static ModelCollections::Listes PuzzlesLivres;          ///< cards, by album
    static ModelCollections::Listes ClesLivres, CleUpgrade;  ///< models of keys, by type: of an album, and from the forge

    static ResultatAchatCle LastResultatAchatCle;
    static ResultatUpgradeCle LastResultatUpgradeCle;
    static ResultatCreerEchange LastResultatCreerEchange;
    static ResultatAnnulerEchange LastResultatAnnulerEchange;
    static ResultatAccepterEchange LastResultatAccepterEchange;
    static ResultatRecolterEchange LastResultatRecolterEchange;
    static ResultatRefuserEchange LastResultatRefuserEchange;
    static ResultatRecolterEchangeRefus LastResultatRecolterEchangeRefus;
    static ResultatAccepterOffreTaupe LastResultatAccepterOffreTaupe;
    static ResultatRefuserOffreTaupe LastResultatRefuserOffreTaupe;
    static ResultatRecolterPuzzle LastResultatRecolterPuzzle;
    static ResultatChangementMotif LastResultatChangerMotifPuzzle;
};
