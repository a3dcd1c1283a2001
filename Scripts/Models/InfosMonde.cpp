/*
 * Fills the lists of countries, regions and cities from server replies, one level per reply.
 * FromServer uses the first of the three keys that holds a list, and drops the regions or cities
 * of the former country when the country changes. Each place reads its base's values first, then
 * adds its own.
 */
#include "Scripts/Models/InfosMonde.h"

#include <algorithm>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"
#include "engine/locale/Culture.h"

using M = InfosMonde;
using X = ExtensionsDico;

std::vector<Pays> M::ListePays = AtLoad(ListePays);
std::vector<Region> M::ListeRegions = AtLoad(ListeRegions);
std::vector<Ville> M::ListeVilles = AtLoad(ListeVilles);
std::string M::PaysActu = AtLoad(PaysActu), M::RegionActu = AtLoad(RegionActu), M::LastRecup = AtLoad(LastRecup);
bool M::ListeVillePartielle = AtLoad(ListeVillePartielle);
std::vector<std::string> M::ListeGeoLoc = AtLoad(ListeGeoLoc);

// An object is read by key, a list by place, so the place numbers given by the callers must follow
// the server's order.
static std::string Texte(const Json& lieu, const char* key, size_t place) {
    if (!lieu.IsList()) return X::GetString(lieu, key);
    const Json& value = lieu.At(place);
    return value.GetKind() == Json::Kind::Int ? std::to_string(value.Int()) : value.Text();  // some region codes are numbers
}

void Pays::Lire(const Json& lieu) {
    iso_pays = Texte(lieu, "iso_pays", 0);
    nom = Texte(lieu, "nom", 1);
    nom_alt = Texte(lieu, "nom_alt", 2);
}
void Region::Lire(const Json& lieu) {
    Pays::Lire(lieu);
    iso_region = Texte(lieu, "iso_region", 3);
}
void Ville::Lire(const Json& lieu) {
    Region::Lire(lieu);
    id = lieu.IsList() ? TypeFromServer::GetInt(lieu.At(4)) : X::GetInt(lieu, "id");
}

// List entries with fewer values than the type needs are skipped: a city of four values has no id
// at place 4.
template <class Lieu>
static void Lire(const Json& liste, std::vector<Lieu>& lieux) {
    lieux.clear();
    for (const Json& lieu : liste.Items())
        if (lieu.IsObject() || lieu.Items().size() >= Lieu::VALEURS) lieux.emplace_back().Lire(lieu);
}

static void LirePaysDesVilles(const Json& liste) {
    for (const Json& ville : liste.Items()) {
        // The fixed culture keeps codes the same whatever the device's language; Turkish rules,
        // for one, would turn "i" into a dotted capital. "fr" and "FR" thus give one entry.
        std::string code = ville.Items().size() >= 2 ? Culture("en-US").Upper(ville.At(0).Text()) : "";
        if (code.size() == 2 && std::ranges::find(M::ListeGeoLoc, code) == M::ListeGeoLoc.end()) M::ListeGeoLoc.push_back(code);
    }
}

void M::FromServer(const Json& block) {
    // Cleared for every reply, so only a list of cities leaves countries here.
    ListeGeoLoc.clear();
    std::string iso_pays = X::GetString(block, "iso_pays");
    if (const Json& pays = block["pays"]; pays.IsList()) {
        LastRecup = "pays";
        Lire(pays, ListePays);
    } else if (const Json& regions = block["regions"]; regions.IsList()) {
        LastRecup = "regions";
        Lire(regions, ListeRegions);
        // In the same country the cities and their region still hold and are kept.
        if (PaysActu == iso_pays) return;
        ListeVilles.clear();
        RegionActu.clear();
        PaysActu = iso_pays;
    } else if (const Json& villes = block["villes"]; villes.IsList()) {
        LastRecup = "villes";
        ListeVillePartielle = false;
        Lire(villes, ListeVilles);
        LirePaysDesVilles(villes);
        RegionActu = X::GetString(block, "iso_region");
        if (PaysActu == iso_pays) return;
        ListeRegions.clear();
        PaysActu = iso_pays;
    }
}
