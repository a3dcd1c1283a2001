#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Scripts/CoinPusher/ParamsNiveauCoinPusher.h"
#include "Scripts/CoinPusher/Sequences/EtapeBille.h"

/// The pusher's levels as the server last sent them, and the steps of the last launch.
class ModelPusher {
public:
    static std::vector<ParamsNiveauCoinPusher> ParamsNiveaux;  ///< by level from 0
    static const ParamsNiveauCoinPusher& GetNiveau(int niveau);  ///< an empty level outside the list
    static int NiveauMax;       ///< the highest level reached, as the pusher shows it
    static int NiveauMaxApres;  ///< the same once the unlock that waits was shown
    static bool ModeX10Dispo;
    static std::vector<EtapeBille> SequencesLanceBille;

    static bool DeblocageNiveauEnAttente() { return NiveauMax < NiveauMaxApres; }
    static std::int64_t NBBillesTotal();  ///< over the levels below the highest that is open

    // Filled by replies

    static void FromInit(const Json& niveaux);
    static void FromNiveau(const Json& info_niv);  ///< replaces one level
    static void FromLancerBille(const Json& reply);
    static void MajInfosNiveauMax(const Json& reply);
};

/// Balls that a launch delivered to an accumulator of the next level: shown once, at the launch's end.
struct InfoLivraisonAccu {
    int num_niveau = 0;
    std::string accu;  ///< the machine's id
    int billes_avant = 0, billes_apres = 0, billes_livrees = 0;

    static void FromDictionary(const Json& billes_livrees_dans_accu);  ///< a missing one clears what waits
    static std::optional<InfoLivraisonAccu> AfficherInfoLivraison();  ///< what waits, once; else none
};
