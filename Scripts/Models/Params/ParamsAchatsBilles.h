#pragma once
#include <string>
#include <tuple>
#include <vector>

#include "Scripts/Models/Params/ListeParams.h"
#include "Scripts/Models/Params/OffreStore.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class SectionParams;

/// Balls for tokens.
struct OffreJetonEnBille : std::enable_shared_from_this<OffreJetonEnBille> {
    int num = 0;
    int nbJetons = 0;            ///< the price
    ListeParams<int> nbBilles;   ///< for each pusher level
    bool offreLimitee = false;
    int percAddValue = 0;
    ListeParams<std::vector<int>> nbBillesAddPromos;  ///< extra balls, by promotion tier
    auto Valeurs() { return std::tie(num, nbJetons, nbBilles, offreLimitee, percAddValue, nbBillesAddPromos); }

    std::vector<int> GetNbBillesAddPromo() const;  ///< of the promotion that runs
    void Acheter(const Action<bool>& onComplete);
    std::string ToString() const;  ///< not used yet
};

/// Balls for real money, given at once.
struct OffreInstantBille : OffreStore, std::enable_shared_from_this<OffreInstantBille> {
    int palier_offres = 0;  ///< price tier of a standard offer
    ListeParams<int> nb_billes;
    ListeParams<std::vector<int>> nbBillesAddPromos;
    int niveau = 0;  ///< of an offer for one level
    auto Valeurs() {
        return std::tie(num, palier_offres, nb_billes, nbBillesAddPromos, id_offre_android, id_offre_ios, isSpecial, isWelcome);
    }

    std::vector<int> GetNbBillesAddPromo() const;
    void Acheter(const Action<bool, std::string>& onComplete);
    std::string ToString() const;  ///< not used yet
};

/// The shop's balls.
class ParamsAchatsBilles {
public:
    using Offres = std::vector<Shared<OffreInstantBille>>;

    static std::vector<Shared<OffreJetonEnBille>> liste_offres;
    static Offres OffresInstantWelcome, OffresInstantSpeciale, OffresInstantNormales;
    static std::vector<Offres> OffresInstantNiveaux;

    // Each gives none for a number outside its list

    static Shared<OffreJetonEnBille> GetOffre(int id);
    static Shared<OffreInstantBille> GetOffreInstantNormale(int num);
    static Shared<OffreInstantBille> GetOffreInstantNiv(int niv, int num);
    // A timed offer until a few seconds before its end
    static Shared<OffreInstantBille> GetOffreInstantWelcome(int heureFin, int num);
    static Shared<OffreInstantBille> GetOffreInstantSpeciale(int heureFin, int num);

    static const Offres& GetAllOffresInstant();                     ///< what the store must know
    static const std::vector<Offres>& GetAllOffresInstantReview();  ///< in groups
    static void UpdatePaiement(const std::string& idProduit, const ProduitStore& productMetaData);

    static SectionParams section;
};
