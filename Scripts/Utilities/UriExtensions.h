#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class UriExtensions {
public:
    using Pairs = std::vector<std::pair<std::string, std::string>>;

    /// The name-value pairs of an address's path and query, values as they stand. A name that occurs twice throws.
    static Pairs ParseQueryString(std::string_view uri);
    /// The value of a name, or an empty text.
    static std::string Value(const Pairs& pairs, std::string_view name);
};
