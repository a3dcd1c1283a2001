#pragma once
#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

/// Rules of writing that depend on the script.
namespace Writing {

enum class Break : std::uint8_t { No, Allowed, Must };

/// Whether a line may or must end before each character. Never inside a number grouped by thin spaces, between a number
/// and what it counts, or behind a hyphen.
std::vector<Break> LineBreaks(std::u32string_view text);

/// Nothing in the text is written from right to left.
bool IsLeftToRight(std::u32string_view text);
/// For each character how deep it stands in changes of direction; odd ones run from right to left.
std::vector<std::uint8_t> Directions(std::u32string_view text);
/// Where each place of a line, from the left, takes its character from.
std::vector<int> LeftToRight(std::span<const std::uint8_t> directions);

char32_t Capital(char32_t character);
/// Takes no room and has no ink: marks of direction, joiners, soft hyphens, ends of lines.
bool IsHidden(char32_t character);
bool HasInk(char32_t character);  ///< neither blank nor hidden
/// Stands on the character before it.
bool IsMark(char32_t character);

}  // namespace Writing
