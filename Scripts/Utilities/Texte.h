#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Numbers, money and durations as the player sees them, in the current culture. Gold amounts are in cents.
/// FIXE is a number of decimals, or whether an amount keeps its two.
class Texte {
public:
    static constexpr const char* THIN_SPACE = "\u2009";
    static constexpr const char* ICONE_GOLD = "<sprite=2>";
    static constexpr const char* ICONE_JETON = "<sprite=4>";

    // Numbers

    static std::string ToSpacedString(int value, int fixe = 0) { return Spaced(value, fixe); }
    static std::string ToSpacedString(float value, int fixe = 2) { return Spaced(value, fixe); }
    static std::string ToKString(int value, int fixe = 0, int minavantK = 10000);  ///< 12K
    static std::string ToMString(int val);                                        ///< 1.5K, 2.3M
    static std::string ToNom(std::string_view value, bool forceLower = true);
    /// Each needle by the replacement of its place, or by the last one.
    static std::string Replace(std::string value, const std::vector<std::string>& needle,
                               const std::vector<std::string>& replacement);

    // Gold and money

    static std::string ToTextCent(int value, bool fixe = true, int maxValue = 999999);
    static std::string ToTextCentWithCurrencySymbol(int value, std::string_view currencySymbol, bool fixe = true,
                                                    int maxValue = 999999);
    static std::string ToSpacedStringWithCurrency(float value, std::string_view currencySymbol, int fixe = 2);
    static std::string ToTextGold(int value, bool fixe = true, int maxValue = 999999,
                                  bool showIconGoldIfNoCurrecySymbol = true);
    static std::string ToTextGoldWithSprite(int value, bool fixe = true);
    static std::string ToTextJetonWithSprite(int value);
    static std::string FormatDollar(float value, bool fixe = true);
    static std::string FormatCentDollar(int value, bool fixe = true) { return FormatDollar(float(value) / 100, fixe); }

    // Durations in seconds

    static std::string ToTime2Points(int time, bool afficheMinutes = true);  ///< 01:15
    /// Up to MAXMINUTES as minutes and seconds, above as at most MAX units from the largest: 01d 02h.
    static std::string ToCoCTime(int time, int max = 2, int maxMinutes = 90);

private:
    static std::string Spaced(double value, int fixe);
};
