#pragma once
#include <string>
#include <vector>

class Json;

// Each comes as an object or as a list of values.

struct Pays {
    static constexpr size_t VALEURS = 3;
    std::string iso_pays, nom, nom_alt;
    void Lire(const Json& lieu);
};
struct Region : Pays {
    static constexpr size_t VALEURS = 4;
    std::string iso_region;
    void Lire(const Json& lieu);
};
struct Ville : Region {
    static constexpr size_t VALEURS = 5;
    int id = 0;
    void Lire(const Json& lieu);
};

/// The places among which the player chooses a home: countries, the regions of one, the cities of a region or around the
/// device. The server sends one level at a time.
class InfosMonde {
public:
    static void FromServer(const Json& block);

    static std::vector<Pays> ListePays;
    static std::vector<Region> ListeRegions;  ///< of PaysActu
    static std::vector<Ville> ListeVilles;    ///< of RegionActu, or around the device
    static std::string PaysActu, RegionActu;
    static std::string LastRecup;             ///< what came last: "pays", "regions" or "villes"
    static bool ListeVillePartielle;          ///< the cities are those around the device
    static std::vector<std::string> ListeGeoLoc;  ///< the countries of those cities
};
