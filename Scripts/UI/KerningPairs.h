#pragma once
#include <string>

/// Every pair of characters of chosen sets, to look at the distances of a font's letters.
class KerningPairs {
public:
    static std::string GeneratePairs(bool uppercase, bool lowercase, bool digits, bool punctuation, char separator);
};
