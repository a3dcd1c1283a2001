#include <gmock/gmock.h>

#include "Scripts/Audio/AnimaleseDialog.h"
#include "Scripts/Audio/Prompteur.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/SansPartie.h"

using namespace testing;

struct ParoleTest : SansPartie {
    static std::string Sons(const std::string& texte) {
        std::string sons;
        for (const std::string& son : AnimaleseDialog::ConvertTextToPhoneticSounds(texte)) sons += son + "|";
        return sons;
    }
    Prompteur& Lecteur() {
        SceneObject& object = Scene::Create("lecteur");
        Text& texte = *object.Add<Text>();
        texte.box = {6, 1.5f}, texte.minSize = texte.maxSize = 4;
        return *object.Add<Prompteur>();
    }
};

TEST_F(ParoleTest, LettersBecomeSounds) {
    EXPECT_EQ(Sons("Hello, world!"), "h|e|l|l|o|.| |w|o|r|l|d|.|");
    EXPECT_EQ(Sons("The nation thought"), "th|e| |n|a|o| |th|o|t|");
    EXPECT_EQ(Sons("Quick check: 42"), "q|i|k| |sh|e|k| |");
    EXPECT_EQ(Sons("Ça va ? Très bien."), "c|a| |v|a| |.| |t|r|e|s| |b|e|n|.|");
}

TEST_F(ParoleTest, WordsKeepWhatMustStayOnTheirLine) {
    Prompteur& lecteur = Lecteur();
    const struct {
        const char* texte;
        std::vector<std::string> mots, morceaux;
    } cases[] = {
        {"Bonjour, le monde. Ça va ?", {"Bonjour, ", "le ", "monde. ", "Ça ", "va ?"}, {"Bonjour, ", "le monde. ", "Ça <nobr>va ?</nobr>"}},
        {"Un mot : oui", {"Un ", "mot : ", "oui"}, {"Un <nobr>mot :</nobr> ", "oui"}},
        {"porte-monnaie et", {"porte-monnaie ", "et"}, {"<nobr>porte-monnaie</nobr> et"}},
        {"\"ok\" dit-il", {"\"ok\" ", "dit-il"}, {"<nobr>\"ok\"</nobr> <nobr>dit-il</nobr>"}},
        {"a b", {"a b"}, {"a b"}},
        {"", {}, {}},
    };
    for (const auto& c : cases) {
        lecteur.Get<Text>()->SetText(c.texte);
        lecteur.Get<Text>()->LayOut(true, true);
        std::vector<std::string> mots;
        for (const WordInfo& mot : lecteur.Mots()) mots.push_back(mot.word);
        EXPECT_EQ(mots, c.mots) << c.texte;
        lecteur.PrepareText(c.texte, 0);
        EXPECT_EQ(lecteur.Morceaux(), c.morceaux) << c.texte;
    }
}

static Task<> Lire(Prompteur* lecteur, Signal fini) {
    co_await lecteur->PlayText("Un, deux, trois.");
    fini.Fire();
}

TEST_F(ParoleTest, ATextIsReadToItsEndInItsTime) {
    Prompteur& lecteur = Lecteur();
    Signal fini;
    Lire(&lecteur, fini);
    const float duree = lecteur.DureeTotale();
    Play(duree * 0.8f);
    EXPECT_FALSE(fini.HasFired());
    Play(duree * 0.4f);
    EXPECT_TRUE(fini.HasFired());
    lecteur.PlayText("Encore.");
    lecteur.StopText();
    EXPECT_EQ(lecteur.Get<Text>()->text, "");
}
