/*
 * Keeps the token packs and, by product name, what the store said of real-money products.
 * TrouverPacks, given to the section, finds the welcome and special packs by their flags;
 * GetOffres and GetOffreWelcome then rely on those positions. Product data is kept apart from the
 * packs, so offers read later can pick it up through PrixConnu.
 */
#include "Scripts/Models/Params/ParamsAchatsJetons.h"

#include <map>

#include <fmt/format.h>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Statics.h"

using M = ParamsAchatsJetons;

std::vector<Shared<OffreJeton>> M::liste_offres = AtLoad(liste_offres);
int M::index_remplacement_offre_speciale = AtLoad(index_remplacement_offre_speciale);
ListeParams<int> M::offres_popup_video = AtLoad(offres_popup_video, std::vector<int>());
int M::jours_sans_pub_apres_achat = AtLoad(jours_sans_pub_apres_achat);
int M::index_offre_welcome = AtLoad(index_offre_welcome, -1);
int M::index_offre_speciale = AtLoad(index_offre_speciale, -1);

static std::map<std::string, ProduitStore> produits = AtLoad(produits);

static void TrouverPacks() {
    // Reset first, or a list without such packs would keep the old positions.
    M::index_offre_welcome = M::index_offre_speciale = -1;
    for (int i = 0; i < int(M::liste_offres.size()); ++i) {
        OffreJeton& offre = *M::liste_offres[i];
        offre.PrixConnu();
        // The last pack with a flag wins, and a pack with both counts as the welcome one.
        if (offre.isWelcome) M::index_offre_welcome = i;
        else if (offre.isSpecial) M::index_offre_speciale = i;
    }
}

SectionParams M::section("achat_jetons", {
    {"liste_offres", liste_offres},
    {"index_remplacement_offre_speciale", index_remplacement_offre_speciale},
    {"offres_popup_video", offres_popup_video},
    {"jours_sans_pub_apres_achat", jours_sans_pub_apres_achat},
}, TrouverPacks);

Shared<OffreJeton> M::GetOffreWelcome(int heureFin) {
    return OffreStore::Jusqua(heureFin, ExtensionsList::GetOrEmpty(liste_offres, index_offre_welcome));
}

std::vector<Shared<OffreJeton>> M::GetOffres(int heureFinOffreSpeciale) {
    std::vector<Shared<OffreJeton>> offres;
    for (int i = 0; i < int(liste_offres.size()); ++i) {
        // Neither pack has a place of its own here. With five packs, welcome 3, special 4 and
        // replacement 1, the result is 0, 4, 2 while the special offer runs, else 0, 1, 2.
        if (i == index_offre_welcome || i == index_offre_speciale) continue;
        Shared<OffreJeton> speciale;
        if (i == index_remplacement_offre_speciale)
            speciale = OffreStore::Jusqua(heureFinOffreSpeciale, ExtensionsList::GetOrEmpty(liste_offres, index_offre_speciale));
        offres.push_back(speciale ? speciale : liste_offres[i]);
    }
    return offres;
}

const ProduitStore* M::GetMetadatas(const std::string& id) {
    auto found = produits.find(id);
    // A map's entries stay put when others are added, so the pointer stays valid then.
    return found == produits.end() ? nullptr : &found->second;
}
void M::SetMetadatas(const std::string& id, const ProduitStore& data) { produits[id] = data; }

void OffreJeton::Acheter(const Action<bool, std::string>& onComplete) {
    ActionsBoutique::AchatOffre(shared_from_this(), onComplete);
}
std::string OffreJeton::ToString() const { return fmt::format("[OffreJeton:: num={} id_offre={}]", num, id_offre()); }
