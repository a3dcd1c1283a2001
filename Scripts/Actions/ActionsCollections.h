#pragma once
#include "Scripts/Models/FromServer/FromServicesCollections.h"
#include "engine/core/Action.h"

class ModelAmi;
class ModelEchangeCartes;

/// What the player asks about his cards and keys. What cannot succeed is refused at once and asks nothing of the server.
/// Cards are delivered by album, keys by type; a refusal delivers none.
class ActionsCollections {
public:
    using Listes = ModelCollections::Listes;
    using OnCompleteAchatCoffre = Action<ResultatAchatCle, Listes>;
    using OnCompleteUpgradeCle = Action<ResultatUpgradeCle, Listes>;
    using OnCompleteAnnulerUnEchange = Action<ResultatAnnulerEchange, Listes>;
    using OnCompleteAccepterUnEchange = Action<ResultatAccepterEchange, Listes>;
    using OnCompleteCollecterUnEchangeValide = Action<ResultatRecolterEchange, Listes>;
    using OnCompleteCollecterUnEchangeRefuse = Action<ResultatRecolterEchangeRefus, Listes>;
    using OnCompleteRecolterPuzzle = Action<ResultatRecolterPuzzle, Listes>;
    using OnCompleteChangerMotif = Action<ResultatChangementMotif>;
    using OnCompleteAccepterOffreTaupe = Action<ResultatAccepterOffreTaupe, Listes>;
    using OnCompleteRefuserOffreTaupe = Action<ResultatRefuserOffreTaupe>;

    /// At most once a minute, unless FORCE. AFFICHE: for their screen, which always asks.
    static void MajCollections(const Action<>& onComplete, bool force, bool affiche);
    static double LastMajCollections;  ///< seconds since the program started

    // Both tell whether the server was asked

    static bool AchatOffreCoffre(int numOffre, const OnCompleteAchatCoffre& onComplete);
    static bool UpgradeCle(int type, int modele, const OnCompleteUpgradeCle& onComplete);

    static void RecolterPuzzle(int numPuzzle, const OnCompleteRecolterPuzzle& onComplete);
    static void ChangerMotifPuzzle(int numPuzzle, const OnCompleteChangerMotif& onComplete);

    // Trades that the player offers: he gives a card, and collects the friend's or, when he refused, his own

    static void CreerEchange(int num_puzzle, int num_carte, const ModelAmi& ami, const Action<ResultatCreerEchange>& onComplete);
    static void AnnulerUnEchange(const ModelEchangeCartes& echange, const OnCompleteAnnulerUnEchange& onComplete);
    static void CollecterUnEchangeValide(const ModelEchangeCartes& echange, const OnCompleteCollecterUnEchangeValide& onComplete);
    static void CollecterUnEchangeRefuse(const ModelEchangeCartes& echange, const OnCompleteCollecterUnEchangeRefuse& onComplete);

    // Trades that friends offer him

    /// Gives a card of the same album.
    static void AccepterUnEchange(const ModelEchangeCartes& echange, int num_puzzle, int num_carte,
                                  const OnCompleteAccepterUnEchange& onComplete);
    static void RefuserUnEchangeRecu(const ModelEchangeCartes& echange, const Action<ResultatRefuserEchange>& onComplete);

    // The mole's

    static void AccepterOffreTaupe(const ModelEchangeTaupe& echange, int numCarteEchange, const OnCompleteAccepterOffreTaupe& onComplete);
    static void RefuserOffreTaupe(const ModelEchangeTaupe& echange, const OnCompleteRefuserOffreTaupe& onComplete);
};
