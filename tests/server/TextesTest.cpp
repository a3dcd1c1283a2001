#include "server/Textes.h"

#include <gtest/gtest.h>

#include <set>

// What a screen fills in must stand in every language.
TEST(TextesTest, LanguagesHoldTheSameTextsWithTheSameParts) {
    auto parts = [](const std::string& texte) {
        std::multiset<std::string> parts;
        for (size_t from = 0, to; (from = texte.find('{', from)) != texte.npos; from = to) {
            to = texte.find('}', from);
            parts.insert(texte.substr(from, to - from));
        }
        return parts;
    };
    const Textes &fr = Textes::En("fr"), &en = Textes::En("en");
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
