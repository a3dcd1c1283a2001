#pragma once
#include <string>
#include <vector>

#include "Scripts/CoinPusher/GainSlotCP.h"

class Json;

/// One object of a claw level.
struct DataCadeauMiner {
    TypeGainSTD typeitem = TypeGainSTD::Loup;  ///< a rock counts as a wolf
    int gain = 0;
    int image = 0;
    int poids = 0;
    bool attrape = false;  ///< or never there
    int etat_item = 0;     ///< how far the ice is broken, or the egg hatched
    int typeServeur = 0;

    static DataCadeauMiner FromServer(const Json& objet, int etat_item, bool nivDiams);
    std::string ToString() const;  ///< not used yet
};

struct DataNiveauMiner {
    std::vector<DataCadeauMiner> liste_items;
    std::vector<int> gains;
    int duree = 0;  ///< seconds
    bool IsNivDiams = false;
    bool BonusActif = false;
    int NbItems = 0;  ///< pieces of gold that are still there

    static DataNiveauMiner FromServer(const Json& params, const std::vector<int>& etat_items, int duree, bool bonusActif);
    bool AttrapeItem(int index);  ///< true when no gold is left
};

/// The claw game. The player's skill decides, so the server gets a log of what happened when.
class ParamsMiniJeu_Miner {
public:
    static DataNiveauMiner NiveauEnCours;
    static bool ModeMalusPoids;
    static int ActivationPince1, ActivationPince2;  ///< -1 for none
    static int GoldToCollect, GoldCollected;

    // What happens in a level

    static void NiveauRecu();  ///< a new log begins
    static void LancerPinceMiner();
    /// The claw is back up, with an object or -1. True when all gold is caught.
    static bool RemonterPinceMiner(int idx, bool isGold, bool isBonus);
    static void IncrementerEtatItem(int idx);
    static void StartPauseTimer();
    static void StopPauseTimer();
    static void Perdu();

    static bool FromServerDatas(const Json& datas);
    static std::string GetListeActionsNiveaux();
    static void ResetVars();
};
