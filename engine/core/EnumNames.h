#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

/// Names of enumeration members at run time, for values from -1 to 254. Include it in sources, not in headers.
namespace EnumNames {

constexpr int FIRST = -1, COUNT = 256;
using Names = std::array<std::string_view, COUNT>;

/// "... V = <Kind::Name, (Kind)7, ...>]": the compiler writes the names, a value that is no member as a number. One
/// function for all values, since one for each takes long to compile.
template <class E, E... V>
consteval const char* Listed() {
    return __PRETTY_FUNCTION__;
}
Names Split(std::string_view listed);

template <class E>
const Names& Of() {
    static const Names names = []<size_t... I>(std::index_sequence<I...>) {
        return Split(Listed<E, static_cast<E>(static_cast<int>(I) + FIRST)...>());
    }(std::make_index_sequence<COUNT>());
    return names;
}

}  // namespace EnumNames

/// Empty for a value that is no member.
template <class E>
    requires std::is_enum_v<E>
std::string_view EnumName(E value) {
    int i = int(value) - EnumNames::FIRST;
    return i >= 0 && i < EnumNames::COUNT ? EnumNames::Of<E>()[i] : std::string_view();
}

template <class E>
    requires std::is_enum_v<E>
std::optional<E> EnumValue(std::string_view name) {
    if (!name.empty())
        for (int i = 0; i < EnumNames::COUNT; ++i)
            if (EnumNames::Of<E>()[i] == name) return static_cast<E>(i + EnumNames::FIRST);
    return {};
}
