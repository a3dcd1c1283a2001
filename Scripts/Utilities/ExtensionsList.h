#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "Scripts/Utilities/SeededRandom.h"
#include "engine/core/Failure.h"
#include "engine/core/Random.h"

/// Operations on lists.
class ExtensionsList {
public:
    static std::vector<int> AllIndexesOf(const std::vector<int>& lst, int searched);  ///< not used yet
    static std::vector<int> ToListInt(std::string_view stringlist);                   ///< "1,,3" gives 1, 0, 3
    static std::string ToStringListe(const std::vector<int>& liste);                  ///< joined by commas

    /// The element, or an empty one outside the list: what the server sends may be shorter than expected.
    template <class T>
    static const T& GetOrEmpty(const std::vector<T>& list, int index) {
        static const T empty{};
        return index >= 0 && index < int(list.size()) ? list[index] : empty;
    }
    template <class List>
    static auto& PickRandom(List& source) {
        if (source.empty()) throw Failure("an element of an empty list was asked for");
        return source[Random::Range(0, int(source.size()))];
    }
    template <class T>
    static T RemoveFirst(std::vector<T>& l) {
        if (l.empty()) return T();
        T first = std::move(l.front());
        l.erase(l.begin());
        return first;
    }
    template <class List>
    static void Shuffle(List& list) {
        SeededRandom::Shuffle(list, Random::Range(0, 2147483647));
    }
    template <class List>
    static void ShuffleWithSeed(List& list, int seed) {
        SeededRandom::Shuffle(list, seed);
    }
};
