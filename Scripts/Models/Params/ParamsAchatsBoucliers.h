#pragma once
#include <string>
#include <tuple>
#include <vector>

#include "Scripts/Models/Params/ListeParams.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class SectionParams;

/// Shields for tokens.
struct OffreBouclier : std::enable_shared_from_this<OffreBouclier> {
    int num = 0;
    int nb_jetons = 0;  ///< the price
    int nb_boucliers = 0;
    ListeParams<int> nb_boucliers_add_promo;  ///< extra shields, by promotion tier
    auto Valeurs() { return std::tie(num, nb_jetons, nb_boucliers, nb_boucliers_add_promo); }

    int GetNbBoucliersAddPromo() const;  ///< of the promotion that runs
    void Acheter(const Action<bool>& onComplete);
    std::string ToString() const;  ///< not used yet
};

class ParamsAchatsBoucliers {
public:
    static std::vector<Shared<OffreBouclier>> liste_offres;
    static SectionParams section;
};
