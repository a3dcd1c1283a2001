#pragma once
#include <tuple>
#include <vector>

#include "Scripts/Models/Params/ListeParams.h"
#include "Scripts/Models/Params/OffreStore.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class SectionParams;

/// A pack of tokens for real money.
struct OffreJeton : OffreStore, std::enable_shared_from_this<OffreJeton> {
    int nb_jetons = 0;
    auto Valeurs() { return std::tie(num, nb_jetons, id_offre_android, id_offre_ios, isSpecial, isWelcome); }

    void Acheter(const Action<bool, std::string>& onComplete);
    std::string ToString() const;  ///< not used yet
};

/// The shop's token packs.
class ParamsAchatsJetons {
public:
    static std::vector<Shared<OffreJeton>> liste_offres;  ///< the welcome pack and the special one among them
    static int index_remplacement_offre_speciale;  ///< the place that the special pack takes while it runs
    static ListeParams<int> offres_popup_video;    ///< packs that the pop-up about adverts proposes
    static int jours_sans_pub_apres_achat;
    static int index_offre_welcome, index_offre_speciale;  ///< -1 for none

    static Shared<OffreJeton> GetOffreWelcome(int heureFin);
    static std::vector<Shared<OffreJeton>> GetOffres(int heureFinOffreSpeciale);  ///< the packs to show

    // What the store said of products, by the name they have there

    static const ProduitStore* GetMetadatas(const std::string& id);
    static void SetMetadatas(const std::string& id, const ProduitStore& data);

    static SectionParams section;
};
