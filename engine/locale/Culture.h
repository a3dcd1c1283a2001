#pragma once
#include <string>
#include <string_view>

/// How the player's language and country write numbers, dates and names.
class Culture {
public:
    /// Of the device, or the one set last.
    static const Culture& Current();
    /// "fr-FR", "en-US" …; an empty name: the device's.
    static void SetCurrent(std::string_view name);
    explicit Culture(std::string_view name);

    /// Grouped, with that many decimals (negative: the culture's usual number); a half rounds away from zero.
    std::string Number(double value, int decimals = -1) const;
    /// Without grouping; negative decimals: as short as it goes.
    std::string PlainNumber(double value, int decimals = -1) const;
    std::string Currency(double value, std::string_view symbol, int decimals = -1) const;
    std::string ShortDate(double unixSeconds) const;  ///< of the device's time zone

    std::string Lower(std::string_view text) const;
    std::string Upper(std::string_view text) const;
    std::string Title(std::string_view text) const;  ///< each word's first letter; words wholly in capitals stay
    /// Letters alike but for case and accents count as equal.
    static bool Contains(std::string_view text, std::string_view part);
    /// By the culture's alphabet: negative, zero or positive.
    int Compare(std::string_view a, std::string_view b) const;

    const std::string& Name() const { return name_; }

private:
    std::string name_;
};
