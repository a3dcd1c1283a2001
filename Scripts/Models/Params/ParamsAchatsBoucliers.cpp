/*
 * Holds the shield offers read from their section and passes a purchase, with the offer itself, to
 * ActionsBoutique. The extra shields depend on the promotion state at the moment of the call and
 * are not stored.
 */
#include "Scripts/Models/Params/ParamsAchatsBoucliers.h"

#include <fmt/format.h>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Statics.h"

std::vector<Shared<OffreBouclier>> ParamsAchatsBoucliers::liste_offres = AtLoad(liste_offres);

SectionParams ParamsAchatsBoucliers::section("achat_boucliers", {{"liste_offres", liste_offres}});

int OffreBouclier::GetNbBoucliersAddPromo() const {
    // A tier outside the list gives 0.
    return ModelAchatPromos::PromoEnCours() ? ExtensionsList::GetOrEmpty(nb_boucliers_add_promo, ModelAchatPromos::PalierPromo) : 0;
}
void OffreBouclier::Acheter(const Action<bool>& onComplete) { ActionsBoutique::AchatBoucliers(shared_from_this(), onComplete); }
std::string OffreBouclier::ToString() const { return fmt::format("[OffreBouclier:: num={}]", num); }
