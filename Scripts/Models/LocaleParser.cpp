/*
 * Keeps the texts, their personalised variants and the country names in memory, and finds them by
 * id or country code. The loaders share one routine that empties a table only once its JSON has
 * proved to be an object. A text lookup tries a personalised variant first, then the gendered
 * text, then the plain one. Which variant is due depends on a seed and a position from
 * ModelPersonalisationTextes.
 */
#include "Scripts/Models/LocaleParser.h"

#include <unordered_map>

#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/SeededRandom.h"
#include "engine/core/Statics.h"
#include "engine/locale/Culture.h"

namespace {

constexpr size_t MIN_TEXTE = 10;    // characters of a text worth parsing
constexpr size_t MIN_ENTREES = 10;  // entries that a usable table exceeds

struct Tables {
    std::unordered_map<int, std::string> textes;
    std::unordered_map<int, std::vector<std::optional<std::string>>> perso;
    std::unordered_map<std::string, std::string> pays;
} tables = AtLoad(tables);

template <class Table, class Fill>
bool Load(const std::string& json, Table& table, Fill&& fill) {
    if (json.size() < MIN_TEXTE) return false;
    if (Json root = Json::Read(json); root.IsObject()) {
        table.clear();
        for (const auto& [name, value] : root.Members()) fill(name, value);
    }
    // Counts what the table holds, not what was just read: 10 entries are too few, 11 are enough.
    // JSON that is no object leaves the old entries, and the answer is then about those.
    return table.size() > MIN_ENTREES;
}

int Id(const std::string& name) { return TypeFromServer::GetInt(Json(name), 0); }

// The gendered forms stand a fixed step above the plain id.
int Gendered(int id, std::string_view genre, int step) { return genre == "m" ? id + step : genre == "f" ? id + 2 * step : id; }

}  // namespace

bool LocaleParser::FromJSON(const std::string& json) {
    return Load(json, tables.textes, [](const std::string& name, const Json& text) { tables.textes[Id(name)] = text.Text(); });
}

bool LocaleParser::FromJSONPerso(const std::string& json) {
    return Load(json, tables.perso, [](const std::string& name, const Json& variants) {
        auto& list = tables.perso[Id(name)];
        list.clear();
        // A variant that is no text keeps its place as an empty option; when its turn comes,
        // GetText falls back to the tables of plain texts.
        for (const Json& variant : variants.Items())
            list.push_back(variant.IsText() ? std::optional(variant.Text()) : std::nullopt);
    });
}

bool LocaleParser::FromJSONPays(const std::string& json) {
    return Load(json, tables.pays, [](const std::string& code, const Json& nom) { tables.pays[code] = nom.Text(); });
}

std::string LocaleParser::GetText(int id, std::string_view genre) {
    if (id < 0) return {};
    // Without a variant, id 120 for "f" is looked up at 20120 and then at 120.
    if (auto variant = GetTextPerso(id, genre)) return *variant;
    for (int key : {Gendered(id, genre, 10000), id})
        if (auto found = tables.textes.find(key); found != tables.textes.end()) return found->second;
    return {};
}

std::optional<std::string> LocaleParser::GetTextPerso(int id, std::string_view genre) {
    // Variants use a wider step than plain texts: id 120 for "m" is 100120, or 120 when that key
    // has no list.
    int key = Gendered(id, genre, 100000);
    if (!tables.perso.contains(key)) key = id;
    auto found = tables.perso.find(key);
    if (found == tables.perso.end()) return {};

    // The plain text, as -1, is one of the candidates.
    int count = int(found->second.size());
    // Three variants give the candidates -1, 0, 1 and 2. The same seed gives the same order at
    // each call, so only the position has to advance; it must lie between 0 and count, as at()
    // throws beyond.
    auto [graine, position] = ModelPersonalisationTextes::GetInfoPersonnalisation(key, count);
    int variant = GetTableauMelange(-1, count - 1, graine).at(position);
    return variant < 0 ? std::nullopt : found->second[variant];
}

std::string LocaleParser::GetNomPays(std::string_view iso_pays) {
    // "fr" finds "FR" in any game language, but the table keeps its codes as delivered, so they
    // must be in capitals.
    auto found = tables.pays.find(Culture("en-US").Upper(iso_pays));
    return found == tables.pays.end() ? std::string() : found->second;
}

// FROM above TO gives an empty list.
std::vector<int> LocaleParser::GetTableauMelange(int from, int to, int graine) {
    std::vector<int> all;
    for (int i = from; i <= to; ++i) all.push_back(i);
    SeededRandom::Shuffle(all, graine);
    return all;
}
