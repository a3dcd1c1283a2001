#pragma once
#include <string>
#include <vector>

#include "engine/core/Action.h"

class Json;

/// A gift of the cave, and how far the player is with it. Keys of each type feed it in turn, the first type first.
struct ModelCadeauCaverne {
    static ModelCadeauCaverne FromDictionary(const Json& dic);

    int position = 0;            ///< names it to the server
    int position_affichage = 0;  ///< on the shelf
    int idLotGP = 0, heure_maj = 0;  ///< name its pictures
    int Prix = 0;                ///< in whole currency units
    bool IsChequeCadeau = false;  ///< a cheque of that value

    bool CadeauEnCours = false;  ///< unlocked
    bool CadeauGagne = false;
    bool Remboursable = false;   ///< can be given up, and gives back its keys
    std::vector<int> ClesRequises, ClesUtilisees;                         ///< by type
    int EtapeActuType = 0, EtapeActuNbActu = 0, EtapeActuNbObjectif = 0;  ///< the type that is due: keys given, and needed
    int GetNbCleRequises(int type) const;
    int GetNbCleUtilise(int type) const;

    int coutDeblocage() const { return Prix * 100; }  ///< in gold
    std::string nom() const;
    std::string nomLong() const;
    std::string description() const;  ///< on one line; not used yet
    std::string UrlImage_BIG() const;

    // Once it is won: how its delivery stands, and what the player can do about it; empty for nothing

    std::string GetTexteEtatCadeau() const;
    std::string GetBoutonEtatCadeau() const;
    void ActionEtatCadeau(const Action<>& OnComplete) const;  ///< shows the page for it, when there is one

    std::string ToString() const;  ///< only tests use it yet

    int statusGain = -1, sousStatusGain = -1;  ///< of the delivery, as the server numbers it
    std::string urlDocuments;
    int IdxNomCadeauCourt = 0, IdxNomCadeauLong = 0;  ///< texts
};
