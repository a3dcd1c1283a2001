/*
 * Turns text numbers into finished strings: it fetches a text from LocaleParser, picks the form
 * that suits a count, and fills the parts in braces. The counted nouns all go through
 * GetTexteNombre, which splits a text into its forms and chooses by the plural rules of the
 * player's language. The class keeps no state of its own, so results follow the language, gender
 * and display conditions held by the other models at the time of the call.
 */
#include "Scripts/Models/ModelTexte.h"

#include <vector>

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/LocaleParser.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Utf.h"
#include "engine/locale/Culture.h"

// A fixed culture for changing case, built at first use. Under Turkish rules "IT" would lower to a
// dotless i and no longer match "it".
static const Culture& Invariant() {
    static const Culture invariant("en-US");
    return invariant;
}

std::string ModelTexte::GetTexte(int id, std::string_view genre) { return LocaleParser::GetText(id, genre); }

std::string ModelTexte::GetNomPays(std::string_view iso_pays, int maxLength) {
    std::string nom = LocaleParser::GetNomPays(iso_pays);
    if (maxLength <= 0) return nom;
    std::u32string characters = Utf::ToCharacters(nom);
    // Counts characters, not bytes, so an accented letter is never split. With maxLength 10 a name
    // may have 8 characters; "Allemagne" has 9 and becomes "Allemagn…". A limit of 1 or 2 leaves
    // just the ellipsis.
    size_t longest = size_t(std::max(maxLength - 2, 0));
    return characters.size() > longest ? Utf::FromCharacters(characters.substr(0, longest)) + "…" : nom;
}

std::string ModelTexte::GetOrdinalNumber(int num, std::string_view genre) {
    std::string player = ModelJoueur::genre;
    // An explicit genre wins over the player's own.
    bool feminine = (genre.empty() ? std::string_view(player) : genre) == "f";
    return Texte::ToSpacedString(num, 0) + GetOrdinalSuffix(num, ModelJoueur::Langue(), feminine, true);
}

std::string ModelTexte::GetOrdinalSuffix(int num, std::string_view languageCode, bool feminine, bool supIfNeeded) {
    // A negative number gets no suffix, so GetOrdinalNumber returns it bare.
    if (num < 0) return {};
    std::string langue = Invariant().Lower(languageCode);
    auto raised = [&](const char* suffix) { return supIfNeeded ? "<sup>" + std::string(suffix) + "</sup>" : suffix; };
    if (langue == "en") {
        bool teen = num >= 11 && num <= 13;
        int last = teen ? 0 : num % 10;
        return raised(last == 1 ? "st" : last == 2 ? "nd" : last == 3 ? "rd" : "th");
    }
    // French sets only 1 apart, and only there does gender matter: "1er", "1ère", but "2ème" for
    // both.
    if (langue == "fr") return raised(num != 1 ? "ème" : feminine ? "ère" : "er");
    if (langue == "es" || langue == "it" || langue == "pt") return raised(feminine ? "a" : "o");
    if (langue == "de" || langue == "pl" || langue == "tr") return ".";
    if (langue == "sv") return num == 1 || num == 2 ? ":a" : ":e";
    return "°";
}

std::string ModelTexte::GetTexteNombre(int nombre, std::string_view texte) {
    std::vector<std::string_view> formes;
    for (size_t from = 0;;) {
        size_t to = texte.find("||", from);
        // "a||b||c" gives three forms. A text without a separator gives one, and an empty text one
        // empty form, so the list is never empty.
        formes.push_back(texte.substr(from, to - from));
        if (to == texte.npos) break;
        from = to + 2;
    }
    // An index past the end falls back on the last form, so a text with a single form serves every
    // count.
    auto forme = [&](size_t i) { return std::string(formes[std::min(i, formes.size() - 1)]); };
    if (nombre == 1) return forme(0);
    const std::string langue = ModelJoueur::Langue();
    if (langue != "pl") return forme(nombre == 0 && langue != "en" ? 0 : 1);  // "0 perle", but "0 pearls"
    // Polish has three forms: 1 takes the first, 3 or 22 the second, 5, 12 or 112 the third. The
    // general plural, -1, has remainder -1 and takes the third.
    int last = nombre % 10, lastTwo = nombre % 100;
    bool few = last >= 2 && last <= 4 && !(lastTwo >= 12 && lastTwo <= 14);
    return forme(few ? 1 : 2);
}

std::string ModelTexte::GetTexteCles(int typeCle, int nombreDeCle) {
    // An unknown key type gives an empty text instead of reading past the array.
    bool known = typeCle >= 0 && typeCle < int(COLLECTION_RARETE_SINGLE.size());
    return known ? Counted(nombreDeCle, COLLECTION_RARETE_SINGLE[typeCle]) : std::string();
}

std::string ModelTexte::GetTexteTiragesRestantsAvecNB(int nombre) {
    return Texte::Replace(Counted(nombre, 793), {"{nb}"}, {Texte::ToSpacedString(nombre, 0)});
}

std::string ModelTexte::GetTexteJetonRestant(int) { return GetTexte(1287); }

std::string ModelTexte::GetTextePusherForceSens(bool adroite) {
    return Texte::Replace(GetTexte(adroite ? 407 : 408), {"{prenom}"}, {ModelProfilSocial::Pseudo()});
}

std::string ModelTexte::GetTexteCummunReserve(int) { return GetTexte(ModelPrincipal::TxtCommunReserveNormal ? 83 : 1516); }

std::string ModelTexte::GetTextInfoElementPusher(int id, int valeur) {
    // Elements 4 to 26 share one text, so they are caught before the switch. An id that neither
    // covers gives an empty text.
    if (id >= 4 && id <= 26) return GetTexteCummunReserve(valeur);
    switch (id) {
        case 0: return GetTexte(128);
        case 1: return GetTexte(129);
        case 2: return GetTexte(264);
        case 3: return GetTexte(268);
        case 27: return GetTexte(1291);
        case 28: return GetTexte(1292);
        case 29: return GetTexte(1595);
        default: return {};
    }
}

std::string ModelTexte::BOUTIQUE_JETONS_GRATUIT_SUPER_JETONS() { return Invariant().Upper(GetTexteSuperJetons(-1)); }

const char* ModelTexte::MULTIBONUS_NOMS_JEUX_BY_NAME(std::string_view key) {
    // Keys and names are paired by position, so both arrays must keep the same order. The result
    // points to a literal and needs no freeing.
    for (size_t i = 0; i < MULTIBONUS_CLES_JEUX.size(); ++i)
        if (key == MULTIBONUS_CLES_JEUX[i]) return MULTIBONUS_NOMS_JEUX[i];
    return "";
}
