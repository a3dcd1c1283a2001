/*
 * Reads typed values out of loosely typed JSON. The getters with one key look the value up and
 * mostly leave the conversion to TypeFromServer; those with a path first let Walk descend to the
 * object that holds the last key, then read that key. Lists are built by Each, which applies one
 * reader to every item and can be nested for lists of lists. Nothing here keeps state between
 * calls.
 */
#include "Scripts/Utilities/ExtensionsDico.h"

#include <charconv>
#include <cmath>
#include <limits>

#include "Scripts/Utilities/Texte.h"
#include "engine/core/Failure.h"
#include "engine/locale/Culture.h"

namespace {

// The object that the path's last key is read in, or none when a step is missing.
const Json* Walk(const Json& dico, ExtensionsDico::Keys keys) {
    // An empty path gives none, so callers that test the result never ask Last for a key that is
    // not there.
    const Json* at = dico.IsObject() && keys.size() ? &dico : nullptr;
    // Stops before the last key: for a, b, c it goes through a and b and returns b's object. With
    // a single key the loop does not run and dico itself is returned.
    for (size_t i = 0; at && i + 1 < keys.size(); ++i) {
        at = at->Find(keys.begin()[i]);
        if (at && !at->IsObject()) at = nullptr;
    }
    return at;
}

// Needs at least one key; the callers make sure by testing Walk's result first.
const std::string_view& Last(ExtensionsDico::Keys keys) { return *(keys.end() - 1); }

// Reads each item in order, so positions in the result match those in the list. The item type is
// whatever the reader returns, which lets IntListsOf build on IntsOf and that on IntOf.
template <class F>
auto Each(const Json& list, F&& read) {
    std::vector<decltype(read(list))> all;
    all.reserve(list.Items().size());
    for (const Json& item : list.Items()) all.push_back(read(item));
    return all;
}

// An item that cannot be read becomes 0 instead of being left out, which keeps the others in
// place.
int IntOf(const Json& item) { return TypeFromServer::GetInt(item, 0); }
std::vector<int> IntsOf(const Json& item) { return Each(item, IntOf); }
std::vector<std::vector<int>> IntListsOf(const Json& item) { return Each(item, IntsOf); }

}  // namespace

int TypeFromServer::FastToInt(std::string_view text, int defaultVal) {
    if (text.empty()) return defaultVal;
    bool negative = text[0] == '-';
    std::uint32_t sum = 0;
    // The sign flag doubles as the offset: "-12" is read from its second character and gives 12,
    // negated at the end. The sum is unsigned because overflow then wraps, where a signed one
    // would be undefined.
    for (char c : text.substr(negative)) sum = sum * 10 + (std::uint32_t(static_cast<unsigned char>(c)) - '0');
    return int(negative ? 0 - sum : sum);
}

int TypeFromServer::GetInt(const Json& value, int defaut) {
    constexpr double LOWEST = std::numeric_limits<int>::min(), HIGHEST = std::numeric_limits<int>::max();
    switch (value.GetKind()) {
        case Json::Kind::Text: {
            std::string_view text = value.Text();
            // Cuts at the point without rounding: "12.9" gives 12, whereas the number 12.9 gives
            // 13 below. ".5" leaves an empty text and so gives the default. A text too large for
            // an int wraps; it does not fall back to the default.
            return FastToInt(text.substr(0, text.find('.')), defaut);
        }
        // A null is a value here, not a gap, so the default is not used.
        case Json::Kind::Null: return 0;
        case Json::Kind::Bool: return value.Bool();
        case Json::Kind::Int: return value.Int() >= LOWEST && value.Int() <= HIGHEST ? int(value.Int()) : defaut;
        case Json::Kind::Double: {
            // So 2.5 gives 2 and 3.5 gives 4. The range is tested after rounding and before the
            // cast, which would be undefined for a value outside int; NaN fails both comparisons
            // and gives the default.
            double nearest = std::nearbyint(value.Double());  // a half goes to the even neighbour
            return nearest >= LOWEST && nearest <= HIGHEST ? int(nearest) : defaut;
        }
        default: return defaut;
    }
}

float TypeFromServer::GetFloat(const Json& value, float defaut) {
    if (value.IsList() || value.IsObject()) return defaut;
    if (!value.IsText()) return float(value.Double());

    std::string number;
    std::string_view text = Texte::Rogner(value.Text());
    bool whole = true;  // still in the integer part, where commas may group the digits
    for (char c : text) {
        whole = whole && c != '.' && c != 'e' && c != 'E';
        // "1,234.5" becomes "1234.5". In "1.2,3" the comma comes after the point and is kept, so
        // the parse stops there and the default is returned.
        if (c != ',' || !whole) number += c;
    }
    // from_chars accepts a leading minus but no plus.
    if (!number.empty() && number[0] == '+') number.erase(0, 1);
    double read = 0;
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), read);
    // The whole text must be used up, so "12abc" gives the default, as does an empty text. The
    // last test is needed because from_chars also reads "inf" and "nan".
    bool good = error == std::errc() && end == number.data() + number.size() && std::isfinite(read);
    return good ? float(read) : defaut;
}

std::string TypeFromServer::GetString(const Json& value, const std::string& defaut) {
    // Unlike the getter with a key, this one gives the default for null and does not turn numbers
    // into text.
    return value.IsText() ? value.Text() : defaut;
}

int ExtensionsDico::GetInt(const Json& dico, std::string_view key, int defaut) {
    const Json* value = dico.Find(key);
    return value ? TypeFromServer::GetInt(*value, defaut) : defaut;
}

// The default passes through as 0 or 1. It also applies to a value that GetInt cannot read, such
// as a list; a 2 gives false.
bool ExtensionsDico::GetIntBool(const Json& dico, std::string_view key, bool defaut) { return GetInt(dico, key, defaut) == 1; }

bool ExtensionsDico::GetBool(const Json& dico, std::string_view key, bool defaut) {
    const Json* value = dico.Find(key);
    if (!value) return defaut;
    if (value->IsText()) {
        std::string word(Texte::Rogner(value->Text()));
        for (char& c : word) c = char(std::tolower(static_cast<unsigned char>(c)));
        // Case and outer blanks do not matter. Any other text, even "1", goes on to the failure
        // below.
        if (word == "true" || word == "false") return word == "true";
    }
    if (value->IsText() || value->IsList() || value->IsObject())
        throw Failure("the value of \"" + std::string(key) + "\" is no flag: " + value->Write());
    // Any number but 0 is true, so 2 is true here but false in GetIntBool.
    return value->Double() != 0;
}

float ExtensionsDico::GetFloat(const Json& dico, std::string_view key, float defaut) {
    const Json* value = dico.Find(key);
    return value ? TypeFromServer::GetFloat(*value, defaut) : defaut;
}

std::string ExtensionsDico::GetString(const Json& dico, std::string_view key, const std::string& defaut) {
    const Json* value = dico.Find(key);
    if (!value) return defaut;
    switch (value->GetKind()) {
        case Json::Kind::Null: return {};
        case Json::Kind::Text: return value->Text();
        case Json::Kind::Bool: return value->Bool() ? "True" : "False";
        // Formatted through the current culture; integers, lists and objects come out as Write
        // puts them.
        case Json::Kind::Double: return Culture::Current().PlainNumber(value->Double());
        default: return value->Write();
    }
}

std::optional<std::vector<std::pair<std::string, std::string>>> ExtensionsDico::GetDictionaryString(const Json& dico,
                                                                                                    std::string_view key) {
    const Json& value = dico[key];
    if (!value.IsObject()) return {};
    std::vector<std::pair<std::string, std::string>> copy;
    for (const auto& [name, text] : value.Members()) {
        // One member of the wrong kind fails the whole call; no partial copy is returned.
        if (text && !text.IsText()) throw Failure("the value of \"" + name + "\" is no text: " + text.Write());
        copy.emplace_back(name, text.Text());
    }
    return copy;
}

std::optional<std::vector<int>> ExtensionsDico::GetListInt(const Json& value) {
    // No vector means that the value is no list; an empty list gives an empty vector.
    if (!value.IsList()) return {};
    return IntsOf(value);
}

std::optional<std::vector<std::string>> ExtensionsDico::GetListString(const Json& value) {
    if (!value.IsList()) return {};
    return Each(value, [](const Json& item) { return item.Text(); });
}

std::optional<std::vector<std::vector<int>>> ExtensionsDico::GetListListInt(const Json& value) {
    if (!value.IsList()) return {};
    // An inner item that is no list still takes its place, as an empty vector: [[1,2],5] gives
    // {1,2} and {}.
    return IntListsOf(value);
}

int ExtensionsDico::GetInt(const Json& dico, int defaut, Keys keys) {
    const Json* last = Walk(dico, keys);
    // The default covers a broken path as well as a missing last key. With {"a":{"b":"7"}}, the
    // path a, b gives 7; a, b, c gives the default, since b holds no object.
    return last ? GetInt(*last, Last(keys), defaut) : defaut;
}

std::string ExtensionsDico::GetStringS(const Json& dico, const std::string& defaut, Keys keys) {
    const Json* last = Walk(dico, keys);
    return last ? GetString(*last, Last(keys), defaut) : defaut;
}

std::optional<std::vector<int>> ExtensionsDico::GetListInt(const Json& dico, Keys keys) {
    const Json* last = Walk(dico, keys);
    return last ? GetListInt(*last, Last(keys)) : std::nullopt;
}

std::optional<std::vector<Json>> ExtensionsDico::GetListList(const Json& dico, Keys keys) {
    const Json* last = Walk(dico, keys);
    if (!last) return {};
    // An inner item that is no list becomes a null Json and keeps its position.
    return Each((*last)[Last(keys)], [](const Json& item) { return GetList(item); });
}

std::optional<std::vector<std::vector<int>>> ExtensionsDico::GetListListInt(const Json& dico, Keys keys) {
    const Json* last = Walk(dico, keys);
    return last ? GetListListInt((*last)[Last(keys)]) : std::nullopt;
}

std::optional<std::vector<std::vector<std::vector<int>>>> ExtensionsDico::GetListListListInt(const Json& dico, Keys keys) {
    const Json* last = Walk(dico, keys);
    if (!last) return {};
    // Each outer item is read as a list of integer lists, so [[[1,2],[3]]] gives one entry that
    // holds {1,2} and {3}.
    return Each((*last)[Last(keys)], IntListsOf);
}
