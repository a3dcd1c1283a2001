#pragma once
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/Task.h"
#include "engine/math/Color.h"
#include "engine/math/Easing.h"
#include "engine/math/Vector.h"

class Text;

/// How a text appears glyph by glyph.
struct ApparitionTexte {
    float alphaStart = 0, alphaEnd = 1;
    float delaiDepart = 0, delaiInter = 0.1f;   ///< seconds before all, and from one glyph to the next
    float delaiMots = 0, delaiLigne = 0;        ///< more for each blank and each line break before it
    float duration = 0.2f;                      ///< of one glyph
    Easing ease = Easing::Linear;
    float overshoot = DEFAULT_OVERSHOOT;
    float decalageCouleur = 1.5f;               ///< durations after which it turns from COULEUR to its own colour
    Color couleur;
    bool reversed = false;

    float zStart = 10, zEnd = 0;                ///< AlphaScaled: its depth
    float scaleStart = 2, ystart = 2;           ///< ScaledFromTop: its scale and height above its place
    float decalageX = 0;                        ///< FromSide: how far away it starts, on the left and the right by turns of lines

    /// Stops it on the way: where it is, or at its end.
    struct Frein {
        bool cesser = false, finir = false;
    };
    using Arret = std::shared_ptr<Frein>;
    Arret arret;
};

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
    /// Without these signs at both ends.
    static std::string_view Rogner(std::string_view value, std::string_view signes = " \t\r\n\v\f");
    /// Each needle by the replacement of its place, or by the last one.
    static std::string Replace(std::string value, const std::vector<std::string>& needle,
                               const std::vector<std::string>& replacement);

    // Gold and money

    static std::string ToTextCent(int value, bool fixe = true, int maxValue = 999999);
    static std::string ToTextCentWithCurrencySymbol(int value, std::string_view currencySymbol, bool fixe = true,
                                                    int maxValue = 999999);
    static std::string ToSpacedStringWithCurrency(double value, std::string_view currencySymbol, int fixe = 2);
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

    // Texts of one size. What stands on a line of its own follows a <br> or a new line.

    using Textes = std::vector<Ref<Text>>;
    /// Two texts or more get the largest size that suits them all.
    static void FitTextsSize(const Textes& texts);
    /// The same size for rows that do not exist yet: the one that suits all SHOWN in texts like MODEL.
    static float SizeForAll(const Text& model, const std::set<std::string>& shown);
    static void SetSize(Text& text, float size);
    /// Shows the second and later lines at MAX2EMELIGNE percent of the first or smaller, so that none is wider than it,
    /// yet never smaller than MINPIXELSIZE; -1: the text's own least size.
    static void Adjust2LineText(Ref<Text> text, int max2emeligne = 60, float minpixelsize = -1);
    /// Both, with one share for the second lines of all.
    static void FitTextsSizeAndAdjust2Lines(const Textes& texts, int max2emeligne = 60, float minpixelsize = -1);
    /// Makes every line as wide as the narrowest.
    static void AdjustSizeLineByLine(Ref<Text> text);  ///< only tests use it yet
    /// Without the size that an earlier adjustment gave the later lines, and never broken but where it says so.
    static std::string RemoveScaleAfterLineBreak(std::string_view text);
    static Rect GetRealTextBounds(Text& text);  ///< around its ink, from the baseline up; not used yet

    // A text that appears glyph by glyph. They end once the last glyph has its own colour.

    /// Each glyph comes from afar.
    static Task<> ShowTextCharByCharAlphaScaled(Text& text, ApparitionTexte apparition = {});
    /// Each glyph slides into its place.
    static Task<> ShowTextCharByCharFromSide(Text& text, ApparitionTexte apparition = {});
    /// Each glyph drops into its place and shrinks to its size.
    static Task<> ShowTextCharByCharScaledFromTop(Text& text, ApparitionTexte apparition = {});

private:
    static std::string Spaced(double value, int fixe);
};
