#pragma once
#include <initializer_list>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Scripts/Utilities/Json.h"

/// Turns one loosely typed value into an integer, a float or a text. The server is lax about types: numbers come as
/// texts, flags as 0 and 1, decimals where integers are meant.
class TypeFromServer {
public:
    static int GetInt(const Json& value, int defaut = 0);
    static float GetFloat(const Json& value, float defaut = 0);
    static std::string GetString(const Json& value, const std::string& defaut = {});  ///< only a text is one
    /// The digits of a text, without any check: what is no digit enters the sum with its code.
    static int FastToInt(std::string_view text, int defaultVal);
};

/// Typed getters over untyped JSON. A missing key gives the default; a key that holds null gives 0, the empty text or
/// false. A null object counts as one without keys. What is absent as a list is a null Json, or no vector.
class ExtensionsDico {
public:
    using Keys = std::initializer_list<std::string_view>;

    static const Json& GetValue(const Json& dico, std::string_view key) { return dico[key]; }  ///< not used yet
    static int GetInt(const Json& dico, std::string_view key, int defaut = 0);
    static bool GetIntBool(const Json& dico, std::string_view key, bool defaut = false);  ///< true for exactly 1
    static bool GetBool(const Json& dico, std::string_view key, bool defaut = false);     ///< throws for other texts
    static float GetFloat(const Json& dico, std::string_view key, float defaut = 0);
    static std::string GetString(const Json& dico, std::string_view key, const std::string& defaut = {});
    static Json GetDictionary(const Json& dico, std::string_view key) { return GetDictionary(dico[key]); }
    static Json GetList(const Json& dico, std::string_view key) { return GetList(dico[key]); }
    static std::optional<std::vector<int>> GetListInt(const Json& dico, std::string_view key) { return GetListInt(dico[key]); }
    /// An item that is no text gives an empty one.
    static std::optional<std::vector<std::string>> GetListString(const Json& dico, std::string_view key) {
        return GetListString(dico[key]);
    }
    /// Not used yet.
    static std::optional<std::vector<std::pair<std::string, std::string>>> GetDictionaryString(const Json& dico,
                                                                                               std::string_view key);

    // On a bare value: null, or nothing, when it is of another kind

    static Json GetDictionary(const Json& value) { return value.IsObject() ? value : Json(); }
    static Json GetList(const Json& value) { return value.IsList() ? value : Json(); }
    static std::optional<std::vector<int>> GetListInt(const Json& value);
    static std::optional<std::vector<std::string>> GetListString(const Json& value);
    static std::optional<std::vector<std::vector<int>>> GetListListInt(const Json& value);  ///< items of another kind: empty

    // Down a path of keys

    static int GetInt(const Json& dico, int defaut, Keys keys);
    static std::string GetStringS(const Json& dico, const std::string& defaut, Keys keys);
    static std::optional<std::vector<int>> GetListInt(const Json& dico, Keys keys);    ///< not used yet
    static std::optional<std::vector<Json>> GetListList(const Json& dico, Keys keys);  ///< only tests use it yet
    static std::optional<std::vector<std::vector<int>>> GetListListInt(const Json& dico, Keys keys);  ///< not used yet
    static std::optional<std::vector<std::vector<std::vector<int>>>> GetListListListInt(const Json& dico, Keys keys);
};
