#pragma once
#include <string>

#include "Scripts/Utilities/Json.h"

/// The game's texts in one language, from the client's own table and all files in assets/textes/LANGUAGE: the plain ones by
/// number, those with variants (`perso.json`) and the countries' names (`pays.json`). In place of a missing one: English.
struct Textes {
    Json simples, perso, pays;
    static const Textes& En(const std::string& langue);
    static std::string Servie(const std::string& langue);  ///< itself, or the one in its place
    static const Json& Langues();  ///< that the player may choose, as the first reply lists them
};
