/*
 * Sorts the balls on sale into lists, finds an offer by its position, and passes purchases on to
 * the actions. Regrouper, which the section is given, fills in what the store already said of the
 * instant offers and builds two views of them: a flat list and a list of groups. These views and
 * the lists share the same offer objects, so what UpdatePaiement writes into an offer shows
 * wherever it is listed. Offers for tokens stay out of this, having no store data.
 */
#include "Scripts/Models/Params/ParamsAchatsBilles.h"

#include <map>

#include <fmt/format.h>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Statics.h"

using M = ParamsAchatsBilles;

std::vector<Shared<OffreJetonEnBille>> M::liste_offres = AtLoad(liste_offres);
M::Offres M::OffresInstantWelcome = AtLoad(OffresInstantWelcome);
M::Offres M::OffresInstantSpeciale = AtLoad(OffresInstantSpeciale);
M::Offres M::OffresInstantNormales = AtLoad(OffresInstantNormales);
std::vector<M::Offres> M::OffresInstantNiveaux = AtLoad(OffresInstantNiveaux);

static M::Offres all = AtLoad(all);
static std::vector<M::Offres> allReview = AtLoad(allReview);

// The offers that the store must know, and their groups for a review. Of the timed kinds only the last offer counts.
static void Regrouper() {
    // Both views are built anew, or a second run would list the offers twice.
    all.clear();
    allReview.clear();
    auto add = [](const M::Offres& group) {
        all.insert(all.end(), group.begin(), group.end());
        allReview.push_back(group);
    };
    for (const M::Offres* timed : {&M::OffresInstantWelcome, &M::OffresInstantSpeciale}) {
        // Offers before the last are filled in too, since GetOffreInstantWelcome and
        // GetOffreInstantSpeciale can return them by position.
        for (const auto& offre : *timed) offre->PrixConnu();
        if (!timed->empty()) add({timed->back()});
    }

    // The map sorts the groups by tier: offers of tiers 2, 1, 2 give a group of one for tier 1,
    // then a group of two for tier 2. The flat list keeps their order.
    std::map<int, M::Offres> paliers;
    for (const auto& offre : M::OffresInstantNormales) {
        offre->PrixConnu();
        all.push_back(offre);
        paliers[offre->palier_offres].push_back(offre);
    }
    for (const auto& [palier, group] : paliers) allReview.push_back(group);

    for (int niveau = 0; niveau < int(M::OffresInstantNiveaux.size()); ++niveau) {
        for (const auto& offre : M::OffresInstantNiveaux[niveau]) {
            offre->PrixConnu();
            // The level is not among Valeurs, so it is taken from the position of the list.
            offre->niveau = niveau;
        }
        // A level without offers still adds an empty group, whereas an empty timed list adds none.
        add(M::OffresInstantNiveaux[niveau]);
    }
}

SectionParams M::section("achat_billes", {
    {"liste_offres", liste_offres},
    {"liste_instant_welcome", OffresInstantWelcome},
    {"liste_instant_speciale", OffresInstantSpeciale},
    {"liste_instant_std", OffresInstantNormales},
    {"liste_instant_niveaux", OffresInstantNiveaux},
}, Regrouper);

// Finding offers

Shared<OffreJetonEnBille> M::GetOffre(int id) { return ExtensionsList::GetOrEmpty(liste_offres, id); }
Shared<OffreInstantBille> M::GetOffreInstantNormale(int num) { return ExtensionsList::GetOrEmpty(OffresInstantNormales, num); }
Shared<OffreInstantBille> M::GetOffreInstantNiv(int niv, int num) {
    return ExtensionsList::GetOrEmpty(ExtensionsList::GetOrEmpty(OffresInstantNiveaux, niv), num);
}
// Jusqua writes heureFin into the shared offer, so whoever holds it sees the new end.
Shared<OffreInstantBille> M::GetOffreInstantWelcome(int heureFin, int num) {
    return OffreStore::Jusqua(heureFin, ExtensionsList::GetOrEmpty(OffresInstantWelcome, num));
}
Shared<OffreInstantBille> M::GetOffreInstantSpeciale(int heureFin, int num) {
    return OffreStore::Jusqua(heureFin, ExtensionsList::GetOrEmpty(OffresInstantSpeciale, num));
}
const M::Offres& M::GetAllOffresInstant() { return all; }
const std::vector<M::Offres>& M::GetAllOffresInstantReview() { return allReview; }

void M::UpdatePaiement(const std::string& idProduit, const ProduitStore& productMetaData) {
    // Tells whether the product was found; UpdateDatas also records the data, as it does not come
    // from the record.
    auto update = [&](const Offres& offres, bool firstOnly) {
        bool found = false;
        for (const auto& offre : offres) {
            if (offre->id_offre() != idProduit) continue;
            offre->UpdateDatas(productMetaData, false);
            found = true;
            if (firstOnly) break;
        }
        return found;
    };
    // The search ends at the first list with the product. Several timed offers may name the same
    // product, so all that match in their list are updated.
    if (update(OffresInstantNormales, true)) return;
    for (const Offres& niveau : OffresInstantNiveaux)
        if (update(niveau, true)) return;
    if (!update(OffresInstantSpeciale, false)) update(OffresInstantWelcome, false);
}

// The offers

static std::vector<int> AddPromo(const ListeParams<std::vector<int>>& paliers) {
    return ModelAchatPromos::PromoEnCours() ? ExtensionsList::GetOrEmpty(paliers, ModelAchatPromos::PalierPromo) : std::vector<int>();
}

std::vector<int> OffreJetonEnBille::GetNbBillesAddPromo() const { return AddPromo(nbBillesAddPromos); }
void OffreJetonEnBille::Acheter(const Action<bool>& onComplete) { ActionsPusher::AcheterBilles(shared_from_this(), onComplete); }
std::string OffreJetonEnBille::ToString() const { return fmt::format("[OffreBille:: num={}]", num); }

std::vector<int> OffreInstantBille::GetNbBillesAddPromo() const { return AddPromo(nbBillesAddPromos); }
void OffreInstantBille::Acheter(const Action<bool, std::string>& onComplete) {
    ActionsBoutique::AchatOffre(shared_from_this(), onComplete);
}
std::string OffreInstantBille::ToString() const {
    return fmt::format("[OffreInstantBille:: num={} id_offre={}]", num, id_offre());
}
