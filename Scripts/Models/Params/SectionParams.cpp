/*
 * Converts section members between JSON and typed fields, and derives a section's version from the
 * result. Applying a section reads the members, runs the follow-up step, then rebuilds the JSON
 * form and digests it.
 */
#include "Scripts/Models/Params/SectionParams.h"

#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/locale/Culture.h"

using X = ExtensionsDico;

void ValeurParams::Lire(const Json& value, int& field) { field = TypeFromServer::GetInt(value); }
// Only 1 counts as true; 0, 2 or a missing value give false.
void ValeurParams::Lire(const Json& value, bool& field) { field = TypeFromServer::GetInt(value) == 1; }
void ValeurParams::Lire(const Json& value, std::optional<std::string>& field) {
    field = value.IsText() ? std::optional(value.Text()) : std::nullopt;
}

// Keeps an absent list apart from an empty one, as they are written back as null and as an empty
// list, which changes the digest.
template <class T>
static ListeParams<T> ListeOf(std::optional<std::vector<T>> liste) {
    return liste ? ListeParams<T>(std::move(*liste)) : ListeParams<T>();
}
void ValeurParams::Lire(const Json& value, ListeParams<int>& field) { field = ListeOf(X::GetListInt(value)); }
void ValeurParams::Lire(const Json& value, ListeParams<std::vector<int>>& field) { field = ListeOf(X::GetListListInt(value)); }

Json ValeurParams::Ecrire(const ListeParams<std::vector<int>>& field) {
    if (field.EstAbsente()) return {};
    Json lists = Json::List();
    for (const auto& list : field) lists.Add(Json::ListOf(list));
    return lists;
}

std::string SectionParams::FromDictionary(const Json& section) {
    for (const MembreParams& membre : membres_) membre.lire(section);
    if (apres_) apres_();
    // The kept form must go before ToDictionary is called, or the digest would describe the
    // previous values.
    dico_ = {};
    std::string digest = Culture("en-US").Lower(ExtensionsMethods::MD5(ToDictionary().Write()));
    std::string server = X::GetString(section, "version");
    // A differing server version is only logged; our own digest is returned either way.
    if (!server.empty() && server != digest) Hey::LOGError("version client/server mismatch");
    return digest;
}

// A field changed outside FromDictionary doesn't show here once the form has been built.
const Json& SectionParams::ToDictionary() {
    if (!dico_) {
        dico_ = Json::Object();
        for (const MembreParams& membre : membres_) dico_.Set(membre.nom, membre.ecrire());
    }
    return dico_;
}

void SectionParams::Oublier() {
    version.reset();
    dico_ = {};
}
