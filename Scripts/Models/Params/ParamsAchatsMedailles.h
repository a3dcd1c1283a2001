/*
 * Describes what a player gets for medals, and the list of such offers.
 */
#pragma once
#include <string>
#include <tuple>
#include <vector>

#include "Scripts/Models/Params/ListeParams.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class SectionParams;

/// Balls for medals.
struct OffreMedaillesEnBilles : std::enable_shared_from_this<OffreMedaillesEnBilles> {
    int num = 0;
    int nbMedailles = 0;        ///< the price
    ListeParams<int> nbBilles;  ///< for each pusher level
    // Gives references, so a reader can fill the members through it.
    auto Valeurs() { return std::tie(num, nbMedailles, nbBilles); }

    // The offer must be held by a Shared, since the call takes shared_from_this.
    void Acheter(const Action<bool>& onComplete);
    std::string ToString() const;  ///< not used yet
};

class ParamsAchatsMedailles {
public:
    static std::vector<Shared<OffreMedaillesEnBilles>> liste_offres;
    static SectionParams section;
};
