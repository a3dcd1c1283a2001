/*
 * Checks small helpers for scrambled text, seeded shuffles, amounts, durations, query strings,
 * plurals, logs and events, mostly by comparing results with literals. Culture, language and the
 * table of locale texts are set through static calls that outlast a statement, so a test sets the
 * one it depends on just before the expectations that need it.
 */
#include <gmock/gmock.h>

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/LocaleParser.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/CustomEvent.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/Utilities/UriExtensions.h"
#include "engine/core/Log.h"
#include "engine/locale/Culture.h"

using testing::HasSubstr, testing::Not;

TEST(Vigenere, GivesBackWhatItScrambled) {
    const BuildSettings& build = BuildSettings::Get();
    EXPECT_EQ(build.ALPHABET.size(), 166u);
    EXPECT_EQ(build.ALPHABET_LIMITE.size(), 60u);
    EXPECT_EQ(build.ALPHABET_LIMITE.find(build.ALPHABET[0]), std::u16string::npos)
        << "a request id that starts with it would leave a reply's first brace unscrambled";
    // Four texts, three keys and both modes make 24 round trips. They cover the empty text and an
    // emoji, which takes two units in UTF-16.
    for (const char* text : {"", "{\"a\":\"é 😀 ok\"}", "日本", "aaaa"})
        for (const char* key : {"k", "0pz3KF0a85", "日"})
            for (bool limited : {true, false}) {
                std::string scrambled = Vigenere::CrypteVigenere(text, key, limited);
                EXPECT_EQ(Vigenere::DecrypteVigenere(scrambled, key, limited), text);
            }
    EXPECT_EQ(Vigenere::CrypteVigenere("日本", "k", false), "日本");
    EXPECT_EQ(Vigenere::DecrypteVigenere("cut off", "", false), "cut off");
    // Short keys are filled up with zeros on the left.
    EXPECT_EQ(Vigenere::GetSecureKey("abc"), "0000000000000abc");
    EXPECT_EQ(Vigenere::GetXMLID(16).size(), 16u);
}

// The numbers are those of the .NET System.Random for seed 0. Another generator would change each
// shuffle that is rebuilt from a stored seed.
TEST(SeededRandom, ReplaysStoredSeeds) {
    SeededRandom random(0);
    for (int expected : {72, 81, 76, 55, 20}) EXPECT_EQ(random.Next(100), expected);
    // Both bounds belong to the shuffled range: -1 to 2 gives four values.
    EXPECT_EQ(LocaleParser::GetTableauMelange(-1, 2, 0), (std::vector{-1, 0, 2, 1}));
    EXPECT_EQ(LocaleParser::GetTableauMelange(-1, 2, 1), (std::vector{0, 1, 2, -1}));
}

TEST(Texte, FormatsAmountsInTwoCultures) {
    // The separators come from the current culture, so it is set before the table below is built.
    Culture::SetCurrent("en-US");
    // Cut or rounded depends on the method: 2.9 without decimals gives 2, while 12500 gives 13K.
    // ToTextCent drops the cents of 1234567 but keeps those of 20000001 when the third argument
    // raises the limit. ToMString picks its unit before it rounds, so 999999 stays in thousands as
    // 1000.0K.
    const struct {
        std::string got, expected;
    } cases[] = {
        {Texte::ToSpacedString(1234567), "1,234,567"},
        {Texte::ToSpacedString(2.9f, 0), "2"},
        {Texte::ToTextCent(123456), "1,234.56"},
        {Texte::ToTextCent(1234567), "12,345"},
        {Texte::ToTextCent(250, false), "2"},
        {Texte::ToTextCent(20000001, true, 99999999), "200,000.01"},
        {Texte::ToTextGoldWithSprite(250), "<sprite=2>\u20092.50"},
        {Texte::ToKString(9999), "9,999"},
        {Texte::ToKString(12500), "13K"},
        {Texte::ToKString(12345, 1), "12.3K"},
        {Texte::ToMString(1000), "1.0K"},
        {Texte::ToMString(999999), "1000.0K"},
        {Texte::ToMString(2340000), "2.3M"},
        {Texte::ToSpacedStringWithCurrency(1234.5f, "£", 2), "£1,234.50"},
        {Texte::ToNom("JEAN-paul"), "Jean-Paul"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.got, c.expected);
    // French groups digits with the thin space U+2009 and puts a comma before the cents.
    Culture::SetCurrent("fr-FR");
    EXPECT_EQ(Texte::ToSpacedString(1234567), "1\u2009234\u2009567");
    EXPECT_EQ(Texte::ToTextCent(123456), "1\u2009234,56");
}

TEST(Texte, WritesDurations) {
    // The unit letters are read from this table, under the keys 2 to 5, so the durations below
    // depend on it.
    LocaleParser::FromJSON(R"({"2":"d","3":"h","4":"m","5":"s","10":"","11":"","12":"","13":"","14":"","15":"","16":""})");
    // max is the number of units shown, and what is left over is cut: 90061 is 1 day, 1 hour, 1
    // minute and 1 second, and gives "01d 01h" for 2. maxMinutes is the last full count of minutes
    // before hours take over: 5400 seconds are still "90m 00s", 5401 are "01h 30m". With 0, 4000
    // seconds stay in minutes.
    const struct {
        int time, max, maxMinutes;
        const char* expected;
    } cases[] = {{125, 2, 90, "02m 05s"}, {5400, 2, 90, "90m 00s"}, {5401, 2, 90, "01h 30m"},  {7200, 2, 90, "02h 00m"},
                 {90061, 2, 90, "01d 01h"}, {90061, 3, 90, "01d 01h 01m"}, {90061, 1, 90, "01d"}, {30, 2, 0, "30s"},
                 {4000, 2, 0, "66m 40s"},   {0, 2, 90, "0s"}};
    for (const auto& c : cases) EXPECT_EQ(Texte::ToCoCTime(c.time, c.max, c.maxMinutes), c.expected) << c.time;
    // Minutes run on past the hour: 3725 is 62 times 60 plus 5.
    EXPECT_EQ(Texte::ToTime2Points(3725), "62:05");
    EXPECT_EQ(Texte::ToTime2Points(45, false), "45");
}

TEST(UriExtensions, ReadsQueriesAsTheyStand) {
    // Five assignments stand here and two pairs come out. The empty value, the name with a hyphen
    // and the part after # are left out; were that last one read, the second ami would throw as
    // the repeated name does below. Percent escapes stay as they are.
    auto pairs = UriExtensions::ParseQueryString("gz://x/?ami=12&code=A%20B&empty=&bad-name=1#ami=3");
    ASSERT_EQ(pairs.size(), 2u);
    EXPECT_EQ(UriExtensions::Value(pairs, "code"), "A%20B");
    EXPECT_THROW(UriExtensions::ParseQueryString("?a=1&a=2"), std::exception);
}

TEST(ExtensionsMethods, CountsWordsOfTaggedTexts) {
    // Each word counts 0.5 and the tags count nothing: four words give 2, three give 1.5. The
    // second argument limits the result, so four words give 1.5 with it.
    EXPECT_FLOAT_EQ(ExtensionsMethods::GetTpsLecture("un <b>deux</b> trois quatre"), 2);
    EXPECT_FLOAT_EQ(ExtensionsMethods::GetTpsLecture("un deux trois"), 1.5f);
    EXPECT_FLOAT_EQ(ExtensionsMethods::GetTpsLecture("un deux trois quatre", 1.5f), 1.5f);
    // An empty entry gives 0, a fraction is cut, and a letter does not throw.
    EXPECT_EQ(ExtensionsList::ToListInt("1,,2.9,x"), (std::vector{1, 0, 2, 72}));
}

TEST(Hey, ErrorsNameTheCallsThatLedToThem) {
    Hey::Init();
    Hey::LOGSTD("fine");
    // TestBody is the method that the TEST macro makes, so its name shows up where a call stack is
    // written: with an error, not with a plain line.
    EXPECT_THAT(Log::Recent(), Not(HasSubstr("::TestBody()")));
    Hey::LOGError("broken");
    EXPECT_THAT(Log::Recent(), HasSubstr("::TestBody()"));
}

TEST(Hey, WhatFailsInEveryFramePushesNothingOut) {
    Log::Info("what led to it");
    // The two steps alternate, so repeats have to be counted per step and not just against the
    // previous line. The 200 reports become two entries of 100, and the older line stays.
    for (int frame = 0; frame < 100; ++frame)
        for (const char* step : {"one step", "another step"}) Log::Unhandled(step, "broken");
    EXPECT_THAT(Log::Recent(), AllOf(HasSubstr("what led to it"), HasSubstr("one step: broken"), HasSubstr("(100 times)")));
}

// Once removes itself and invokes the event again while the event is calling it.
TEST(CustomEvent, MayChangeWhileItIsCalled) {
    struct Listener : Tracked {
        CustomEvent& event;
        int calls = 0;
        explicit Listener(CustomEvent& event) : event(event) {}
        void Once() {
            ++calls;
            event.RemoveListener({this, &Listener::Once});
            event.Invoke();  // ignored inside the pass
        }
        void Always() { ++calls; }
    };
    CustomEvent event;
    Listener a(event), b(event);
    event.AddListener({&a, &Listener::Once});
    event.AddListener({&a, &Listener::Once});
    event.AddListener({&b, &Listener::Always});
    // Once was added twice but is called a single time over both passes. Always runs once in each
    // pass: the removal before it does not make the pass skip it, and the nested call adds none.
    event.Invoke();
    event.Invoke();
    EXPECT_EQ(a.calls, 1);
    EXPECT_EQ(b.calls, 2);
}

TEST(ModelTexte, PicksPluralsAndOrdinals) {
    ModelJoueur::SetLangue("en");
    // The text holds singular and plural around "||". Zero takes the plural in English and the
    // singular in French, where -1 takes the plural.
    EXPECT_EQ(ModelTexte::GetTexteNombre(0, "pearl||pearls"), "pearls");
    ModelJoueur::SetLangue("fr");
    EXPECT_EQ(ModelTexte::GetTexteNombre(0, "perle||perles"), "perle");
    EXPECT_EQ(ModelTexte::GetTexteNombre(2, "perle||perles"), "perles");
    EXPECT_EQ(ModelTexte::GetTexteNombre(-1, "perle||perles"), "perles");
    EXPECT_EQ(ModelTexte::GetOrdinalSuffix(1, "fr", true, true), "<sup>ère</sup>");
    EXPECT_EQ(ModelTexte::GetOrdinalSuffix(111, "en", false, true), "<sup>st</sup>");
    // The Swedish ending has a colon and no sup tags, and the language code may come in capitals.
    EXPECT_EQ(ModelTexte::GetOrdinalSuffix(2, "SV", false, true), ":a");
}
