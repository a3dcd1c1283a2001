#pragma once
#include <functional>
#include <optional>
#include <string>
#include <tuple>
#include <vector>

#include "Scripts/Models/Params/ListeParams.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Shared.h"

/// How the values of parameters are read and written. Flags are 0 and 1; what is missing or of another kind gives 0, or is
/// absent and written as null.
class ValeurParams {
public:
    static void Lire(const Json& value, int& field);
    static void Lire(const Json& value, bool& field);
    static void Lire(const Json& value, std::optional<std::string>& field);
    static void Lire(const Json& value, ListeParams<int>& field);
    static void Lire(const Json& value, ListeParams<std::vector<int>>& field);

    static Json Ecrire(int field) { return field; }
    static Json Ecrire(bool field) { return int(field); }
    static Json Ecrire(const std::optional<std::string>& field) { return field ? Json(*field) : Json(); }
    static Json Ecrire(const ListeParams<int>& field) { return field.EstAbsente() ? Json() : Json::ListOf(field); }
    static Json Ecrire(const ListeParams<std::vector<int>>& field);

    // A record travels as the list of its values, and says which they are. Items that are no lists are skipped.

    template <class T>
        requires requires(T& record) { record.Valeurs(); }
    static void Lire(const Json& values, T& record) {
        size_t place = 0;
        std::apply([&](auto&... field) { (Lire(values.At(place++), field), ...); }, record.Valeurs());
    }
    template <class T>
    static void Lire(const Json& values, Shared<T>& record) {
        record = Shared<T>::Make();
        Lire(values, *record);
    }
    template <class T>
    static void Lire(const Json& value, std::vector<T>& records) {
        records.clear();
        for (const Json& item : value.Items())
            if (item.IsList()) Lire(item, records.emplace_back());
    }
    template <class T>
    static void Lire(const Json& value, std::vector<std::vector<T>>& places) {  // here an item keeps its place
        places.clear();
        for (const Json& item : value.Items()) Lire(item, places.emplace_back());
    }

    template <class T>
        requires requires(T& record) { record.Valeurs(); }
    static Json Ecrire(T& record) {
        return std::apply([](auto&... field) { return Json::List({Ecrire(field)...}); }, record.Valeurs());
    }
    template <class T>
    static Json Ecrire(const Shared<T>& record) {
        return Ecrire(*record);
    }
    template <class T>
    static Json Ecrire(std::vector<T>& records) {
        Json list = Json::List();
        for (T& record : records) list.Add(Ecrire(record));
        return list;
    }
};

/// One member of a parameter section: its name, and the field that it is read into and written from.
struct MembreParams {
    std::string nom;
    std::function<void(const Json& section)> lire;
    std::function<Json()> ecrire;

    template <class T>
    MembreParams(const char* nom, T& field)
        : nom(nom),
          lire([nom, &field](const Json& section) { ValeurParams::Lire(section[nom], field); }),
          ecrire([&field] { return ValeurParams::Ecrire(field); }) {}
};

/// A named section of the game's parameters as the server sends it. Its version is a digest of our own form of it, so a
/// client that applied the same data reports the same version as the server.
class SectionParams {
public:
    /// APRES runs when the members were read: for what follows from them.
    SectionParams(const char* nom, std::vector<MembreParams> membres, void (*apres)() = nullptr)
        : nom(nom), membres_(std::move(membres)), apres_(apres) {}

    /// Applies a section and gives its digest.
    std::string FromDictionary(const Json& section);
    const Json& ToDictionary();
    void Oublier();  ///< back to what a program start gives; the fields reset themselves

    const std::string nom;
    std::optional<std::string> version;  ///< of the data held; none while none came from the server or the cache

private:
    std::vector<MembreParams> membres_;
    void (*apres_)();
    Json dico_;  ///< made on demand, kept until the section is applied again
};
