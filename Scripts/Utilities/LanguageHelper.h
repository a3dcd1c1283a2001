#pragma once
#include <string>
#include <string_view>

class LanguageHelper {
public:
    /// The device's language in two letters as servers know it, or "en" when they do not.
    static std::string SystemLanguageISO2();
    /// The same for the name of a locale: "fr_CA".
    static std::string ISO2(std::string_view locale);
};
