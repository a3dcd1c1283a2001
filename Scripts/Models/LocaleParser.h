#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The text tables as the server delivers them: plain texts, personalised variants and country names. Lookups never
/// fail: what is not there is an empty text. GENRE is that of the person the text speaks about: "m", "f" or none.
class LocaleParser {
public:
    // Each loads a table from its JSON text, and tells whether it then holds enough to be used

    static bool FromJSON(const std::string& json);
    static bool FromJSONPerso(const std::string& json);
    static bool FromJSONPays(const std::string& json);

    static std::string GetText(int id, std::string_view genre = {});
    /// The next variant of a personalised text in its shuffled order; none when the plain text is due.
    static std::optional<std::string> GetTextPerso(int id, std::string_view genre = {});
    static std::string GetNomPays(std::string_view iso_pays);

    /// FROM to TO, both included, in an order that the seed fixes.
    static std::vector<int> GetTableauMelange(int from, int to, int graine);
};
