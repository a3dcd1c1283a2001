#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

/// Names of enumeration members at run time, for values from -1 to 254. Include it in sources, not in headers.
namespace EnumNames {

template <auto V>
constexpr std::string_view NameOf() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... [with auto V = Kind::Name; ...]", or "(Kind)7" for no member
    text = text.substr(text.find("V = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.front() == '(') return {};
    return text.substr(text.rfind(':') + 1);
}

constexpr int FIRST = -1, COUNT = 256;

template <class E>
constexpr auto Table() {
    return []<size_t... I>(std::index_sequence<I...>) {
        return std::array<std::string_view, COUNT>{NameOf<static_cast<E>(static_cast<int>(I) + FIRST)>()...};
    }(std::make_index_sequence<COUNT>());
}

template <class E>
inline constexpr auto names = Table<E>();

}  // namespace EnumNames

/// Empty for a value that is no member.
template <class E>
    requires std::is_enum_v<E>
constexpr std::string_view EnumName(E value) {
    int i = int(value) - EnumNames::FIRST;
    return i >= 0 && i < EnumNames::COUNT ? EnumNames::names<E>[i] : std::string_view();
}

template <class E>
    requires std::is_enum_v<E>
constexpr std::optional<E> EnumValue(std::string_view name) {
    if (!name.empty())
        for (int i = 0; i < EnumNames::COUNT; ++i)
            if (EnumNames::names<E>[i] == name) return E(i + EnumNames::FIRST);
    return {};
}
