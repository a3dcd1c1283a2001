/*
 * Holds the text tables of the two languages against each other. The first test reads them through
 * Textes, as they are once loaded, and compares the brace parts of a text across languages and
 * between a text and its variants. The second reads the raw files instead, since a number given
 * twice can no longer be told from one given once after the tables are merged.
 */
#include "server/Textes.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "engine/files/Resources.h"

// What a screen fills in must stand in every language.
TEST(TextesTest, LanguagesHoldTheSameTextsWithTheSameParts) {
    // Order is free, but repeats count: "{0} of {1}" gives "{0" and "{1". Without a closing brace
    // the rest of the text is the part, and the search ends.
    auto parts = [](const std::string& texte) {
        std::multiset<std::string> parts;
        for (size_t from = 0, to; (from = texte.find('{', from)) != texte.npos; from = to) {
            to = texte.find('}', from);
            parts.insert(texte.substr(from, to - from));
        }
        return parts;
    };
    const Textes &fr = Textes::En("fr"), &en = Textes::En("en");
    // An empty table would let the loops below pass without comparing anything.
    EXPECT_GT(fr.perso.Members().size(), 10u);
    EXPECT_EQ(fr.pays["FR"].Text(), "France");
    for (const auto& [numero, texte] : fr.simples.Members()) {
        if (numero.size() == 5 && !en.simples.Find(numero)) continue;  // a form that only French has
        EXPECT_EQ(parts(texte.Text()), parts(en.simples[numero].Text())) << numero << ": " << en.simples[numero].Text();
    }
    for (const auto& [numero, texte] : en.simples.Members()) EXPECT_TRUE(fr.simples.Find(numero)) << numero;
    for (const Textes* textes : {&fr, &en})
        for (const auto& [numero, variantes] : textes->perso.Members())
            for (const Json& variante : variantes.Items())
                EXPECT_EQ(parts(variante.Text()), parts(textes->simples[numero].Text())) << numero << ": " << variante.Text();
}

// The tables are laid together: a second text under the same number would take the place of the first one.
TEST(TextesTest, EachNumberStandsForOneText) {
    for (const std::string langue : {"fr", "en"}) {
        std::set<std::string> numeros;
        const std::string dossier = "textes/" + langue + "/";
        std::vector<std::string> noms{"texte_" + langue};
        for (const std::string& nom : Resources::Names(dossier, ".json"))
            if (nom != "perso" && nom != "pays") noms.push_back(dossier + nom);
        for (const std::string& nom : noms) {
            const std::string texte = Resources::Text(nom).value_or("");
            // Just keys behind exactly four blanks match, so deeper ones are left out; line break,
            // blanks and quote make the 6 characters skipped.
            for (size_t at = 0; (at = texte.find("\n    \"", at)) != texte.npos;) {
                at += 6;
                const std::string numero = texte.substr(at, texte.find('"', at) - at);
                EXPECT_TRUE(numeros.insert(numero).second) << nom << ": " << numero;
            }
        }
    }
}
