// Where players live: countries, and the regions and cities of some of them.

#include <algorithm>
#include <cmath>

#include "engine/files/Resources.h"
#include "engine/locale/Culture.h"
#include "server/Service.h"
#include "server/Textes.h"
#include "server/services/Tuto.h"

namespace {

// A place is named twice: by the name that it is known by, and by the one that the player reads.

// {country: {region: [name, [[city, latitude, longitude], ...]]}}
const Json& Lieux() {
    static const Json lieux = Json::Read(Resources::Text("serveur/lieux").value_or(""));
    return lieux;
}

// Calls SUR with each city, numbered through all of them.
template <class F>
void PourChaqueVille(F sur) {
    int numero = 0;
    for (const auto& [pays, regions] : Lieux().Members())
        for (const auto& [region, contenu] : regions.Members())
            for (const Json& ville : contenu.At(1).Items()) sur(pays, region, ville, ++numero);
}

void ListerPays(Demande& d) {
    const Culture langue(d.joueur.langue);
    const Json& anglais = Textes::En("en").pays;
    std::vector<std::pair<std::string, std::string>> noms;
    for (const auto& [code, nom] : Textes::En(d.joueur.langue).pays.Members()) noms.emplace_back(nom.Text(), code);
    std::sort(noms.begin(), noms.end(), [&](const auto& a, const auto& b) { return langue.Compare(a.first, b.first) < 0; });
    Json liste = Json::List();
    for (const auto& [nom, code] : noms) liste.Add(Json::List({code, anglais[code], nom}));
    d.bloc.Set("pays", liste);
}

void ListerRegions(Demande& d) {
    const std::string pays = d.Texte("iso_pays");
    Json liste = Json::List();
    for (const auto& [region, contenu] : Lieux()[pays].Members()) liste.Add(Json::List({pays, contenu.At(0), contenu.At(0), region}));
    d.bloc.Set("regions", liste).Set("iso_pays", pays);
}

void ListerVilles(Demande& d) {
    const std::string pays = d.Texte("iso_pays"), region = d.Texte("iso_region");
    Json liste = Json::List();
    PourChaqueVille([&](const std::string& p, const std::string& r, const Json& ville, int numero) {
        if (p == pays && r == region) liste.Add(Json::List({p, ville.At(0), ville.At(0), r, numero}));
    });
    d.bloc.Set("villes", liste).Set("iso_pays", pays).Set("iso_region", region);
}

// The nearest cities to a place in thousandths of a degree, as lists name them.
Json VillesProches(int latitude, int longitude) {
    constexpr size_t PROCHES = 5;
    std::vector<std::pair<double, Json>> villes;
    PourChaqueVille([&](const std::string& pays, const std::string& region, const Json& ville, int numero) {
        double y = ville.At(1).Double(), dy = y - latitude / 1000.;
        double dx = (ville.At(2).Double() - longitude / 1000.) * std::cos(y * M_PI / 180);
        villes.push_back({dx * dx + dy * dy, Json::List({pays, ville.At(0), ville.At(0), region, numero})});
    });
    std::sort(villes.begin(), villes.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    Json liste = Json::List();
    for (size_t i = 0; i < std::min(PROCHES, villes.size()); ++i) liste.Add(villes[i].second);
    return liste;
}

void Localiser(Demande& d) {
    const Json liste = VillesProches(d.Entier("latitude"), d.Entier("longitude"));
    d.bloc.Set("villes", liste).Set("iso_pays", liste.At(0).At(0)).Set("iso_region", liste.At(0).At(3));
}

}  // namespace

std::string PaysProche(int latitude, int longitude) { return VillesProches(latitude, longitude).At(0).At(0).Text(); }

const Service Services::pays = {.cle = "services_pays", .bloc = "CLIENT__geo_localisation",
                                .operations = {{1, ListerPays}, {2, ListerRegions}, {3, ListerVilles}, {4, Localiser}}, .lecture = true};
