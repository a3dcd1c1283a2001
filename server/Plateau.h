#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/Json.h"

/// A ball comes onto a pusher tray, and the pusher goes on by so many columns, one at a time. What it touches pushes what
/// lies before it: into a gap, up onto the next row, or off the tray. Returns the step that shows it.
Json PousserBille(std::vector<std::vector<int>>& grille, int colonnesPoussees, const std::string& de, const std::string& vers);

/// The tray of test_poussoir2.php, for trying out how pushes look: one at a time, of whoever asked last.
struct PlateauEssai {
    Json Nouveau(int billes, const std::string& pour, bool aNeuf);
    Json Pousser(int tombent, bool tombe);  ///< so many balls fall off, below 0 any number; or one at least
    std::vector<std::vector<int>> grille;
    std::string session;
};
