#pragma once
#include <string>
#include <string_view>

/// Kinds of characters, in any script.
namespace Letters {
bool IsWordCharacter(char32_t c);  ///< a letter, a digit or an underscore
bool IsLetter(char32_t c);
bool IsBlank(char32_t c);
std::string WithoutAccents(std::string_view text);  ///< "é" becomes "e"
}  // namespace Letters
