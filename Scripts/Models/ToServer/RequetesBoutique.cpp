/*
 * Fills the fields of the shop's purchase and exchange requests; in a purchase, optional values
 * that were not given are sent as text instead of being left out.
 */
#include "Scripts/Models/ToServer/RequetesBoutique.h"

#include <fmt/format.h>

#include "Scripts/Boutique/ModelAchatPromos.h"

void PHP_Boutique_AchatOffre::Champs(Json& champs) const {
    champs.Set("id_offre", id_offre.value_or("null")).Set("id_transac", transaction_id.value_or("null"));
    champs.Set("montant", fmt::format("{}", montant)).Set("prix", prix.value_or("null"));
    champs.Set("devise", devise.value_or("nul"));  // three letters, like every currency
    champs.Set("receipt", receipt.value_or("null"));
}

void PHP_Boutique_Echange::Champs(Json& champs) const {
    champs.Set("id_offre", id_offre);
    // The promotion is looked up when the fields are written, not at construction, and without a
    // running one the field is absent.
    if (enPromo && ModelAchatPromos::PromoEnCours()) champs.Set("num_promo", ModelAchatPromos::NumPromo);
}
