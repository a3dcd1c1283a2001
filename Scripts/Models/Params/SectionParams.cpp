#include "Scripts/Models/Params/SectionParams.h"

#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/locale/Culture.h"

using X = ExtensionsDico;

template <class T>
static Json OrNull(const std::optional<T>& value) {
    if (!value) return nullptr;
    if constexpr (std::is_same_v<T, std::vector<int>>) return Json::ListOf(*value);
    else return *value;
}

MembreParams::MembreParams(const char* nom, int& field, int absent)
    : MembreParams(nom, [nom, &field, absent](const Json& s) { field = X::GetInt(s, nom, absent); }, [&field] { return field; }) {}

MembreParams::MembreParams(const char* nom, bool& field)
    : MembreParams(nom, [nom, &field](const Json& s) { field = X::GetIntBool(s, nom); }, [&field] { return int(field); }) {}

MembreParams::MembreParams(const char* nom, std::optional<std::string>& field)
    : MembreParams(
          nom,
          [nom, &field](const Json& s) { field = s[nom] ? std::optional(X::GetString(s, nom)) : std::nullopt; },
          [&field] { return OrNull(field); }) {}

MembreParams::MembreParams(const char* nom, std::optional<std::vector<int>>& field)
    : MembreParams(nom, [nom, &field](const Json& s) { field = X::GetListInt(s, nom); }, [&field] { return OrNull(field); }) {}

MembreParams::MembreParams(const char* nom, std::optional<std::vector<std::vector<int>>>& field)
    : MembreParams(
          nom, [nom, &field](const Json& s) { field = X::GetListListInt(s[nom]); },
          [&field]() -> Json {
              if (!field) return nullptr;
              Json lists = Json::List();
              for (const auto& list : *field) lists.Add(Json::ListOf(list));
              return lists;
          }) {}

std::string SectionParams::FromDictionary(const Json& section) {
    for (const MembreParams& membre : membres_) membre.lire(section);
    dico_ = {};
    std::string digest = Culture("en-US").Lower(ExtensionsMethods::MD5(ToDictionary().Write()));
    std::string server = X::GetString(section, "version");
    if (!server.empty() && server != digest) Hey::LOGError("version client/server mismatch");
    return digest;
}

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
