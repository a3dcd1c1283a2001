#pragma once
#include <string>
#include <string_view>

/// Texts are UTF-8 in memory; these turn them into characters or 16-bit units where a rule counts in those.
/// A broken sequence becomes U+FFFD.
namespace Utf {
std::u32string ToCharacters(std::string_view utf8);
std::string FromCharacters(std::u32string_view characters);
std::u16string ToUnits(std::string_view utf8);
std::string FromUnits(std::u16string_view units);
int Length(std::string_view utf8);  ///< in characters
void Append(std::string& utf8, char32_t character);
}  // namespace Utf
