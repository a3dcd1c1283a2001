#pragma once

/// Kinds of characters, in any script.
namespace Letters {
bool IsWordCharacter(char32_t c);  ///< a letter, a digit or an underscore
bool IsLetter(char32_t c);
bool IsBlank(char32_t c);
}  // namespace Letters
