#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Scripts/Utilities/Json.h"

/// One member of a parameter section: how it is read, and how it is written into the form that versions are taken of.
struct MembreParams {
    std::string nom;
    std::function<void(const Json& section)> lire;
    std::function<Json()> ecrire;

    // A missing member takes its value at load. Flags are written as 0 and 1; an absent list or text as null.

    MembreParams(const char* nom, int& field, int absent = 0);
    MembreParams(const char* nom, bool& field);
    MembreParams(const char* nom, std::optional<std::string>& field);
    MembreParams(const char* nom, std::optional<std::vector<int>>& field);
    MembreParams(const char* nom, std::optional<std::vector<std::vector<int>>>& field);
    MembreParams(const char* nom, std::function<void(const Json& section)> lire, std::function<Json()> ecrire)
        : nom(nom), lire(std::move(lire)), ecrire(std::move(ecrire)) {}
};

/// A named section of the game's parameters as the server sends it. Its version is a digest of our own form of it, so a
/// client that applied the same data reports the same version as the server.
class SectionParams {
public:
    SectionParams(const char* nom, std::vector<MembreParams> membres) : nom(nom), membres_(std::move(membres)) {}

    /// Applies a section and gives its digest.
    std::string FromDictionary(const Json& section);
    const Json& ToDictionary();
    void Oublier();  ///< back to what a program start gives; the fields reset themselves

    const std::string nom;
    std::optional<std::string> version;  ///< of the data held; none while none came from the server or the cache

private:
    std::vector<MembreParams> membres_;
    Json dico_;  ///< made on demand, kept until the section is applied again
};
