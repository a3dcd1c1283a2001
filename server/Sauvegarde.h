#pragma once
#include <concepts>
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "Scripts/Utilities/Json.h"

/// How the records of the server are saved: each names its members in Champs, and one list serves writing and reading.
/// What a file lacks, because it is older, keeps its start value.
namespace Sauvegarde {

template <class T>
concept Fiche = requires(T& fiche) { fiche.Champs([](const char*, auto&) {}); };

inline Json Ecrire(const Json& valeur) { return valeur; }
inline Json Ecrire(int valeur) { return valeur; }
inline Json Ecrire(bool valeur) { return valeur; }
inline Json Ecrire(const std::string& valeur) { return valeur; }
inline void Lire(const Json& json, Json& valeur) { valeur = json; }
inline void Lire(const Json& json, int& valeur) { valeur = int(json.Int()); }
inline void Lire(const Json& json, bool& valeur) { valeur = json.Bool(); }
inline void Lire(const Json& json, std::string& valeur) { valeur = json.Text(); }

// They hold each other, in any depth
template <Fiche T> Json Ecrire(T& fiche);
template <Fiche T> void Lire(const Json& json, T& fiche);
template <class T> Json Ecrire(std::vector<T>& suite);
template <class T> Json Ecrire(std::map<std::string, T>& table);
template <class T> void Lire(const Json& json, std::map<std::string, T>& table);

template <class Suite>
Json EcrireSuite(Suite& suite) {
    Json liste = Json::List();
    for (auto& element : suite) liste.Add(Ecrire(element));
    return liste;
}
template <class T> Json Ecrire(std::vector<T>& suite) { return EcrireSuite(suite); }
template <class T> Json Ecrire(std::deque<T>& suite) { return EcrireSuite(suite); }
template <class T> Json Ecrire(std::map<std::string, T>& table) {
    Json objet = Json::Object();
    for (auto& [nom, valeur] : table) objet.Set(nom, Ecrire(valeur));
    return objet;
}
template <class Suite>
    requires requires(Suite& suite) { suite.emplace_back(); }
void Lire(const Json& json, Suite& suite) {
    suite.clear();
    for (const Json& element : json.Items()) Lire(element, suite.emplace_back());
}
template <class T> void Lire(const Json& json, std::map<std::string, T>& table) {
    table.clear();
    for (const auto& [nom, valeur] : json.Members()) Lire(valeur, table[nom]);
}

template <Fiche T>
Json Ecrire(T& fiche) {
    Json objet = Json::Object();
    fiche.Champs([&](const char* nom, auto& valeur) { objet.Set(nom, Ecrire(valeur)); });
    return objet;
}
template <Fiche T>
void Lire(const Json& json, T& fiche) {
    fiche.Champs([&](const char* nom, auto& valeur) {
        if (const Json* membre = json.Find(nom)) Lire(*membre, valeur);
    });
}

}  // namespace Sauvegarde

/// What a service keeps of a player as a record of its own type: read when an operation begins, kept when it ends.
template <Sauvegarde::Fiche T>
class Dossier : public T {
public:
    Dossier(std::map<std::string, Json>& donnees, const char* nom) : donnees(donnees), nom(nom) { Sauvegarde::Lire(donnees[nom], fiche()); }
    ~Dossier() { donnees[nom] = Sauvegarde::Ecrire(fiche()); }
    Dossier(const Dossier&) = delete;

private:
    T& fiche() { return *this; }
    std::map<std::string, Json>& donnees;
    const char* nom;
};
