/*
 * Converts an emotion from and to a list of three numbers, turning milliseconds into seconds and
 * back: 1500 becomes 1.5.
 */
#include "Scripts/Models/Joueur/EmotionGrumbo.h"

#include <cmath>

#include "Scripts/Utilities/ExtensionsDico.h"

EmotionGrumbo EmotionGrumbo::FromListe(const Json& liste) {
    auto value = [&](int i) { return TypeFromServer::GetInt(liste.At(i)); };
    return {AnimeCochon(value(0)), value(1) / 1000.f, value(2)};
}

// Rounded, because a float product just below a whole number would lose a millisecond in a plain
// cast.
Json EmotionGrumbo::ToListe() const { return Json::List({int(anime), int(std::lround(duree * 1000)), nbLoops}); }
