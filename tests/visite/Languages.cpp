// Roads name what is on the screen in French. In another language, also when the player chose it in the game, they look for
// the same texts in that language.

#include <algorithm>
#include <map>
#include <ranges>
#include <regex>

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "server/Textes.h"
#include "tests/visite/Play.h"

namespace {

/// What of a text is on the screen whatever its values are: the longest piece without tags and values.
std::string FixedPiece(const std::string& text) {
    std::string longest, piece;
    auto end = [&] {
        if (piece.size() > longest.size()) longest = piece;
        piece.clear();
    };
    char inside = 0;  // the sign that ends a tag or value
    for (const char c : text) {
        if (inside) {
            if (c == inside) inside = 0;
        } else if (c == '<' || c == '{') {
            end();
            inside = c == '<' ? '>' : '}';
        } else piece += c == '\n' ? ' ' : c;
    }
    end();
    return std::regex_replace(longest, std::regex("\u00A0|\u202F"), " ");
}

/// Of a text, or of each of its variants, also of number, and at the beginning of a sentence.
std::vector<std::string> FixedPieces(const Json& text) {
    std::vector<std::string> all;
    for (const Json& variant : text.IsList() ? text.Items() : std::vector{text})
        for (const auto number : std::views::split(variant.Text(), std::string_view("||")))
            if (std::string piece = FixedPiece({number.begin(), number.end()}); !piece.empty()) {
                all.push_back(piece);
                piece[0] = char(std::toupper(std::uint8_t(piece[0])));
                if (piece != all.back()) all.push_back(piece);
            }
    return all;
}

void Translate(const std::string& french, const Json& from, const Json& to, std::vector<std::string>& all) {
    auto says = [&](const std::string& piece) {
        const bool surroundsValues = piece.size() * 2 > french.size() && french.find(piece) != french.npos;
        return surroundsValues || piece.find(french) != piece.npos;
    };
    for (const auto& [number, text] : from.Members())
        if (std::ranges::any_of(FixedPieces(text), says)) std::ranges::move(FixedPieces(to[number]), std::back_inserter(all));
}

}  // namespace

const std::vector<std::string>& OnScreen(const std::string& french) {
    static std::map<std::pair<std::string, std::string>, std::vector<std::string>> known;
    const std::string language = ModelJoueur::Langue();
    const auto [place, isNew] = known.try_emplace({language, french});
    if (isNew) {
        const Textes &from = Textes::En("fr"), &to = Textes::En(language);
        if (language != "fr") {
            Translate(french, from.simples, to.simples, place->second);
            Translate(french, from.perso, to.perso, place->second);
            Translate(french, from.pays, to.pays, place->second);
            if (french.find_first_not_of("0123456789,") == french.npos) place->second.push_back(std::regex_replace(french, std::regex(","), "."));
        }
        place->second.push_back(french);
    }
    return place->second;
}
