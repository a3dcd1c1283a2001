/*
 * Carries store data between an offer and the record kept in ParamsAchatsJetons, under the offer's
 * Android name, and tells how long a timed offer still runs.
 */
#include "Scripts/Models/Params/OffreStore.h"

#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"

const std::string& OffreStore::id_offre() const {
    static const std::string none;
    return id_offre_android ? *id_offre_android : none;
}

int OffreStore::TempsRestant() const { return heureFin < 1 ? 0 : ModelPrincipal::GetTempsRestantTo(heureFin); }

void OffreStore::UpdateDatas(const ProduitStore& productMetadata, bool fromInit) {
    ProduitStore::operator=(productMetadata);
    // Without an Android name there is no key to record the data under.
    if (!fromInit && id_offre_android) ParamsAchatsJetons::SetMetadatas(id_offre(), productMetadata);
}

void OffreStore::PrixConnu() {
    if (const ProduitStore* known = ParamsAchatsJetons::GetMetadatas(id_offre())) UpdateDatas(*known, true);
}
