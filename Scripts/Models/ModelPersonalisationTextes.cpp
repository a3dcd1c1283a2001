/*
 * Holds three text packs, their versions and the language, gender and place they go with, in
 * static fields mirrored in the stored preferences. Init reads the mirror and fills the text
 * tables of LocaleParser, SetLangue and SetGenre record a choice and answer whether the packs
 * still fit it, and FromGetTextDatas merges a reply and stores the result. A save writes the whole
 * set at once, so the stored values must be loaded before the first save, or empty fields would
 * replace them.
 */
#include "Scripts/Models/ModelPersonalisationTextes.h"

#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/LocaleParser.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Random.h"
#include "engine/core/Statics.h"

using M = ModelPersonalisationTextes;
using P = PreferencesJoueur;

std::string M::Langue = AtLoad(Langue), M::Genre = AtLoad(Genre);
std::string M::IsoPays = AtLoad(IsoPays), M::IsoRegion = AtLoad(IsoRegion), M::IsoVille = AtLoad(IsoVille);
std::string M::VersionActu = AtLoad(VersionActu), M::VersionActuPerso = AtLoad(VersionActuPerso),
            M::VersionActuPays = AtLoad(VersionActuPays);
std::string M::Textes = AtLoad(Textes), M::TextesPerso = AtLoad(TextesPerso), M::TextesPays = AtLoad(TextesPays);

namespace {

// Text key → [seed, position]
Json infoRandom = AtLoad(infoRandom);

// Saving and loading both walk this table, so a string field left out of it would be lost at a
// restart. infoRandom is handled apart because it is Json.
constexpr struct {
    std::string& field;
    const P::Text& stored;
} STORED[] = {
    {M::Langue, P::TxtPerso_Langue},
    {M::Genre, P::TxtPerso_Genre},
    {M::IsoPays, P::TxtPerso_IsoPays},
    {M::IsoRegion, P::TxtPerso_IsoRegion},
    {M::IsoVille, P::TxtPerso_IsoVille},
    {M::VersionActu, P::TxtPerso_VersionActu},
    {M::VersionActuPerso, P::TxtPerso_VersionActuPerso},
    {M::VersionActuPays, P::TxtPerso_VersionActuPays},
    {M::Textes, P::TxtPerso_Textes},
    {M::TextesPerso, P::TxtPerso_TextesPerso},
    {M::TextesPays, P::TxtPerso_TextesPays},
};

// A version is a language, an underscore and a gender.
bool IsStale(const std::string& langue, const std::string& genre) {
    // "fr_m" is cut at 2 into "fr" and "m". Without an underscore the cut falls at the end, the
    // gender reads as empty and substr stays in range. An empty version is thus stale for any
    // non-empty language. The country pack is not compared.
    for (const std::string& version : {M::VersionActu, M::VersionActuPerso}) {
        size_t cut = std::min(version.find('_'), version.size());
        // "us" uses the English packs, so "en_m" fits it.
        if (version.substr(0, cut) != (langue == "us" ? "en" : langue)) return true;
        if (version.substr(std::min(cut + 1, version.size())) != genre) return true;
    }
    return false;
}

}  // namespace

void M::Init(const std::string& DeviceLang) {
    FromLocalDatas();
    if (Langue.empty() || Genre.empty()) {
        SetLangue(DeviceLang);
        SetGenre("m");
    }

    bool base = LocaleParser::FromJSON(Textes), perso = LocaleParser::FromJSONPerso(TextesPerso),
         pays = LocaleParser::FromJSONPays(TextesPays);
    if (!base) {
        // Clearing the version makes IsStale ask for a new pack. The built-in text goes to the
        // tables only, never into Textes, so it is not stored as a received pack.
        VersionActu = Textes = "";
        LocaleParser::FromJSON(GameController::GetOfflineTextLang(Langue));
    }
    if (!perso) VersionActuPerso = TextesPerso = "";
    if (!pays) VersionActuPays = TextesPays = "";
    if (!base || !perso || !pays) ToLocalDatas();
}

bool M::SetLangue(const std::string& langue) {
    if (Langue != langue || std::string(P::TxtPerso_Langue) != langue) {  // a wipe of the preferences leaves what is here
        Langue = langue;
        ToLocalDatas();
    }
    P::langue_joueur = langue;
    return IsStale(langue, Genre);
}

bool M::SetGenre(const std::string& genre) {
    if (Genre != genre || std::string(P::TxtPerso_Genre) != genre) {
        Genre = genre;
        ToLocalDatas();
    }
    ModelJoueur::genre = genre;
    return IsStale(Langue, genre);
}

void M::FromGetTextDatas(const Json& datas) {
    FromLocalDatas();
    const struct {
        const char* key;
        std::string& field;
    } keys[] = {{"version_texte", VersionActu}, {"version_texte_perso", VersionActuPerso}, {"version_texte_pays", VersionActuPays},
                {"textes", Textes}, {"textes_perso", TextesPerso}, {"textes_pays", TextesPays}};
    // The present value is the fallback, so a reply carrying one pack leaves the others and their
    // versions in place.
    for (const auto& row : keys) row.field = ExtensionsDico::GetString(datas, row.key, row.field);
    LocaleParser::FromJSON(Textes);
    LocaleParser::FromJSONPerso(TextesPerso);
    LocaleParser::FromJSONPays(TextesPays);
    ToLocalDatas();
}

std::pair<int, int> M::GetInfoPersonnalisation(int id_texte, int nb_textes) {
    std::string key = std::to_string(id_texte);
    auto state = ExtensionsDico::GetListInt(infoRandom, key);
    std::pair<int, int> next;
    // With 3 texts the positions run 0, 1, 2 under one seed, then a new seed is drawn at 0. A
    // missing or short entry, a position out of range, or fewer than 2 texts also draws anew.
    if (state && state->size() >= 2 && (*state)[1] >= 0 && (*state)[1] < nb_textes - 1) next = {(*state)[0], (*state)[1] + 1};
    else next = {Random::Range(0, 2147483647), 0};
    infoRandom.Set(key, Json::List({next.first, next.second}));
    return next;
}

void M::ToLocalDatas() {
    for (const auto& row : STORED) row.stored = row.field;
    P::TxtPerso_InfoRandom = infoRandom.Write();
}

void M::FromLocalDatas() {
    for (const auto& row : STORED) row.field = row.stored;
    infoRandom = ExtensionsDico::GetDictionary(Json::Read(std::string(P::TxtPerso_InfoRandom)));
}
