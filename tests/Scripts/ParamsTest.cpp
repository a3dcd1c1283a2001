/*
 * Checks how the game takes in parameters from the server, reports their versions, caches them in
 * a file and gets them back after a restart. The fixture empties the data folder and loads the
 * program before a test; calling Start() again within a test stands for a restart on the same
 * files. Most tests push one shared JSON delivery through ParamsJeu and then question the
 * parameter classes through static calls. The dialogue tests build small deliveries of their own
 * and read the sequences back as numbers. One test starts this same program a second time and
 * kills it while it writes.
 */
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include "Scripts/Merge/MiniJeux/Miner/ParamsMiner.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/Params/ParamsAnimsGains.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/Params/ParamsJeu.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/files/Files.h"
#include "engine/locale/Culture.h"

using namespace testing;
using T = TypeSequenceDialogue;

class ParamsTest : public Test {
protected:
    // The folder is emptied before Start(), because Start() reads the local cache. In the other
    // order a cache left by an earlier test would decide the starting state.
    void SetUp() override {
        Files::Empty(Files::DataFolder());
        Start();
    }
    void TearDown() override { Program::Unload(); }

    // The client version has to be set before FromLocalFile(), since a cache written under another
    // version is not taken over. Tests call this a second time without unloading, so what they see
    // afterwards comes from the files and not from the values they set before.
    static void Start() {
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamClient::SetVersion("1.4.2");
        ParamsJeu::FromLocalFile();
    }
    // Parsed once and shared by the tests, so it must stay unchanged. The path is relative: the
    // tests have to run from the folder that holds the assets.
    static const Json& Delivery() {
        static const Json delivery = Json::Read(Files::Read("assets/serveur/params.json").value_or(""));
        return delivery;
    }
    static std::string CachePath() { return ParamServeur::ParamPath() + "/params_jeu.af"; }
    // Writes finish in the background, so this polls once a millisecond until none is pending;
    // otherwise a test could read an old or absent file. Call it only after something has been
    // cached, because the result of the read is dereferenced directly.
    static std::string Cache() {
        while (!Files::AllWritten()) usleep(1'000);
        return *Files::Read(CachePath());
    }
    static std::string Versions() { return ParamsJeu::GetInfosVersions(true); }
};

// What is reported before anything was delivered: thirteen sections with null, and a list for the
// dialogues. It is compared as text, so the order of the keys counts as well.
static const char* const NO_VERSIONS =
    R"({"global":null,"miner":null,"collections":null,"anims_gains":null,"achat_billes":null,"achat_jetons":null,)"
    R"("achat_boucliers":null,"achat_medailles":null,"coin_pusher":null,"jetons_gratuits":null,"caverne":null,"ranking":null,)"
    R"("cashmode":null,"dialogues":["a"]})";

// The digest of what the server sends is the version that the client reports, so the server knows what to send again.
TEST_F(ParamsTest, EverySectionOfTheServerKeepsItsForm) {
    EXPECT_EQ(Versions(), NO_VERSIONS);
    ParamsJeu::FromDictionary(Delivery(), false);
    Json versions = ParamsJeu::GetDicoVersions(false);
    // The delivery has one member more than there are versions. The loop below therefore walks the
    // versions and looks each one up in the delivery, not the other way round.
    EXPECT_EQ(versions.Members().size() + 1, Delivery().Members().size());
    // The digest is taken of the member as Write() puts it out again, so a section that changed a
    // number's form or the order of its fields would get another digest. Lowering with a fixed
    // culture keeps the hex letters independent of the machine's language.
    for (const auto& [nom, version] : versions.Members())
        EXPECT_EQ(version.Text(), Culture("en-US").Lower(ExtensionsMethods::MD5(Delivery()[nom].Write()))) << nom;
}

TEST_F(ParamsTest, CacheGivesTheSameVersionsAfterARestart) {
    ParamsJeu::FromDictionary(Delivery(), false);
    // Cache() also waits for the file to be complete, which the restart below depends on.
    std::string versions = Versions(), file = Cache();
    int etape = ParamsCollections::GetParamPuzzle(7).etapeTresorDeblocage;
    Start();
    EXPECT_EQ(Versions(), versions);
    EXPECT_EQ(ParamsCollections::GetParamPuzzle(7).etapeTresorDeblocage, etape);
    // Writing the state that was just read must give the same file, byte for byte. A field that is
    // lost or changed in either direction shows up here even if no getter is tested for it.
    ParamsJeu::ToLocalFile();
    EXPECT_EQ(Cache(), file) << "what was read back is written as before";

    // Only the version changes here, the file stays as it was. FromLocalFile() must then leave the
    // sections without versions, so that the server sends them again.
    ParamClient::SetVersion("1.5.0");
    ParamsJeu::FromLocalFile();
    EXPECT_THAT(Versions(), HasSubstr("\"global\":null")) << "another version of the game does not trust the cache";
}

TEST_F(ParamsTest, SectionsThatNeverCameAreKeptAsTheyAre) {
    // Three kinds of input at once: a number given as text, a section that is no object, and an
    // empty list of dialogues. The text "12" is stored as the number 12, and the digest is taken
    // of the stored form {"nb_etapes_tresor":12}, not of what was received.
    ParamsJeu::FromDictionary(Json::Read(R"({"caverne":{"nb_etapes_tresor":"12"},"global":7,"dialogues":[]})"), false);
    EXPECT_EQ(ParamsJeu::GetDicoVersions(false)["caverne"].Text(),
              Culture("en-US").Lower(ExtensionsMethods::MD5(R"({"nb_etapes_tresor":12})")));
    // The 7 cannot be read as a section, so it counts as not delivered and gets no version.
    EXPECT_FALSE(ParamsJeu::GetDicoVersions(false)["global"]);
    Start();
    // The cache holds this section too, with the values it had without a delivery. Read back from
    // there it does have a version, unlike before the restart.
    EXPECT_TRUE(ParamsJeu::GetDicoVersions(false)["global"]);
    ParamsJeu::ResetVersion();
    EXPECT_TRUE(ParamsJeu::GetDicoVersions(false)["caverne"]) << "kept by a reset";
    EXPECT_FALSE(ParamsJeu::GetDicoVersions(false)["global"]);
}

TEST_F(ParamsTest, DamagedCacheResetsTheVersions) {
    ParamsJeu::FromDictionary(Delivery(), false);
    // Three copies of one good file, so that each kind of damage starts from the same state. Index
    // 1000 needs a cache of more than 1000 bytes.
    std::string file = Cache(), changed = file, key = file;
    changed[1000] ^= 1;
    // Only the last character is replaced, by one that surely differs: '0' becomes '1', anything
    // else becomes '0'. The content before it stays intact, so the end of the file has to be
    // checked too.
    key.back() = key.back() == '0' ? '1' : '0';
    // Six damages: one flipped bit, a changed last character, the first half only, nothing after
    // the last separator, the separator alone, and an empty file. Each must lead back to the state
    // without versions, not to a part of the old one.
    for (const std::string& damaged : {changed, key, file.substr(0, file.size() / 2), file.substr(0, file.rfind("!|!") + 3),
                                       std::string("!|!"), std::string()}) {
        Files::Write(CachePath(), damaged);
        Start();
        EXPECT_EQ(Versions(), NO_VERSIONS) << damaged.size() << " bytes";
    }
}

/// Runs in a program of its own, until that is killed.
TEST(ParamsWriter, DISABLED_WritesWithoutEnd) {
    // No fixture here: the data folder is not emptied and nothing is unloaded, because this
    // process ends by being killed. The prefix DISABLED_ keeps it out of a normal run, which it
    // would never let finish.
    Program::Load({&engineDeclarations, &gameDeclarations});
    ParamClient::SetVersion("1.4.2");
    Json delivery = Json::Read(Files::Read("assets/serveur/params.json").value_or(""));
    for (int round = 0;; ++round) {
        // The value goes 9, 8, 9, 8, so a delivery always differs from the one before it and there
        // is something new to store in each round.
        delivery.Set("caverne", Json::Object({{"nb_etapes_tresor", round % 2 ? 8 : 9}}));
        ParamsJeu::FromDictionary(delivery, false);
    }
}

TEST_F(ParamsTest, ProgramKilledWhileWritingLeavesTheOldOrTheNewState) {
    for (int life = 0; life < 4; ++life) {
        // Without the old file, its reappearance tells the loop below that the child has started
        // to write.
        Files::Delete(CachePath());
        pid_t child = fork();
        // The child replaces itself at once with a fresh start of this program, filtered down to
        // the writer. It does not go on with the copied state, in which only the thread that
        // called fork() exists.
        if (child == 0) {
            freopen("/dev/null", "w", stdout);
            execl("/proc/self/exe", "game-tests", "--gtest_filter=ParamsWriter.DISABLED_WritesWithoutEnd",
                  "--gtest_also_run_disabled_tests", nullptr);
            // Reached only if execl() failed. _exit() ends the child without running the exit
            // handlers and keeps it from going on with the tests as a second copy.
            _exit(1);
        }
        // Waits at most 10,000 times a millisecond, about ten seconds, for the first cache to
        // appear.
        for (int wait = 0; wait < 10'000 && !Files::Read(CachePath()); ++wait) usleep(1'000);
        // The kill comes 20, 27, 34 and 41 milliseconds after that, so the four lives are cut at
        // different points of the writing.
        usleep(20'000 + 7'000 * life);
        kill(child, SIGKILL);
        // After this the child is surely gone and can no longer touch the file that Start() reads.
        waitpid(child, nullptr, 0);
        Start();
        // A version for this section means the cache was accepted. A half-written file would have
        // been refused and would have left null here.
        EXPECT_TRUE(ParamsJeu::GetDicoVersions(false)["cashmode"]) << "life " << life;
    }
}

// The shop

TEST_F(ParamsTest, SpecialTokenPackTakesItsPlaceWhileItRuns) {
    ParamsJeu::FromDictionary(Delivery(), false);
    // Zero is passed on as zero, which stands for no end time; other values become a time that
    // many seconds from now.
    auto shown = [](int seconds) {
        std::vector<int> nums;
        for (const auto& offre : ParamsAchatsJetons::GetOffres(seconds ? ModelPrincipal::GetTimeStamp() + seconds : 0))
            nums.push_back(offre->num);
        return nums;
    };
    // With a minute left pack 3 stands where pack 2 was. With four seconds left the regular pack
    // is already back, so an offer is withdrawn a little before its end. Pack 1 is in neither
    // list: it comes only through GetOffreWelcome().
    EXPECT_THAT(shown(60), ElementsAre(0, 3, 4, 5));
    EXPECT_THAT(shown(4), ElementsAre(0, 2, 4, 5));
    EXPECT_THAT(shown(0), ElementsAre(0, 2, 4, 5));
    EXPECT_EQ(ParamsAchatsJetons::GetOffreWelcome(ModelPrincipal::GetTimeStamp() + 60)->num, 1);
    EXPECT_FALSE(ParamsAchatsJetons::GetOffreWelcome(0));

    // A delivery without the two: no regular pack is hidden or sold as one of them.
    ParamsAchatsJetons::section.FromDictionary(Json::Read(R"({"liste_offres":[[0,20,"a","a",0,0],[1,50,"b",7,0,0]]})"));
    // Numbers 0 and 1 are both listed here, although 1 was the welcome pack before. What makes a
    // pack special is therefore not its number alone.
    EXPECT_THAT(shown(60), ElementsAre(0, 1));
    EXPECT_FALSE(ParamsAchatsJetons::GetOffreWelcome(ModelPrincipal::GetTimeStamp() + 60));
}

TEST_F(ParamsTest, BallOffersKeepWhatTheStoreSaid) {
    ParamsJeu::FromDictionary(Delivery(), false);
    EXPECT_EQ(ParamsAchatsBilles::GetAllOffresInstant().size(), 21u) << "each level has two";
    // 1 + 1 + 2 + 8 = 12. The eight levels are numbered 0 to 7, so 7 is the last one with an offer
    // and 8 gives null.
    EXPECT_EQ(ParamsAchatsBilles::GetAllOffresInstantReview().size(), 12u) << "welcome, special, two tiers, eight levels";
    EXPECT_EQ(ParamsAchatsBilles::GetOffreInstantNiv(7, 0)->niveau, 7);
    EXPECT_FALSE(ParamsAchatsBilles::GetOffreInstantNiv(8, 0));

    // The store's answer is kept by product and not just in the offer object, because the next
    // delivery reads the offers anew. The count below shows that this delivery replaces the list
    // and does not add to it.
    ParamsAchatsBilles::UpdatePaiement("billes.grand", {"9,99 €", "Perles", "", "EUR", 9.99});
    ParamsJeu::FromDictionary(Delivery(), false);
    EXPECT_EQ(ParamsAchatsBilles::GetOffreInstantNormale(2)->prix, "9,99 €") << "also for offers that are read later";
    EXPECT_EQ(ParamsAchatsBilles::GetAllOffresInstant().size(), 21u);
}

// Small rules

TEST_F(ParamsTest, ValuesThatDependOnLists) {
    // Before a delivery the lists are empty, and the getters have to answer with fixed values
    // instead of reaching into them.
    EXPECT_EQ(ParamsAnimsGains::GetNumAnimForGainGold(5), -1);
    EXPECT_EQ(ParamsMiner::GetTempsAvantAide(0), 10);
    EXPECT_EQ(ParamsCollections::GetInfosCartePuzzle(13), std::pair(0, 0)) << "no cards are known yet";
    ParamsJeu::FromDictionary(Delivery(), false);
    // A step begins at its exact amount: 4999 still gives 0, 5000 gives 1. A negative gain falls
    // into the first step.
    const std::pair<int, int> anims[] = {{-5, 0}, {4999, 0}, {5000, 1}, {499999, 2}, {9999999, 3}};
    for (auto [gain, num] : anims) EXPECT_EQ(ParamsAnimsGains::GetNumAnimForGainGold(gain), num) << gain;
    EXPECT_EQ(ParamsMiner::GetTempsAvantAide(1), 12);
    // An index far past the end still gets a usable value.
    EXPECT_EQ(ParamsMiner::GetTempsAvantAide(99), 20);
    EXPECT_GT(ParamsMiner::GetPoidsGold(0), 0);
    EXPECT_GT(ParamsMiner::GetPoidsGold(99), 0) << "a nugget without a weight would fly up";
    // Splits a card number into puzzle and piece and puts it together again. 9 and 10 are
    // neighbours and would show an error of one in either direction.
    for (int carte : {1, 9, 10, 72}) {
        auto [puzzle, piece] = ParamsCollections::GetInfosCartePuzzle(carte);
        EXPECT_EQ(ParamsCollections::GetIdCartePuzzle(puzzle, piece), carte);
    }
}

// The mascot's dialogues

class DialoguesTest : public ParamsTest {
protected:
    // Each variant is one step, or as many as given; a step's text is its type, variant and place.
    static void Deliver(T type, int variants, int steps = 1) {
        // The text number is type * 100 + variant * 10 + step, so step 1 of variant 2 of type 27
        // is 2721. This stays unambiguous for at most ten variants of at most ten steps.
        Json datas = Json::List();
        for (int v = 0; v < variants; ++v) {
            Json variant = Json::List();
            for (int s = 0; s < steps; ++s)
                variant.Add(Json::List({s, 0, Json::List(), int(type) * 100 + v * 10 + s, Json::List()}));
            datas.Add(variant);
        }
        ParamsDialoguesGrumbo::FromServerDatas(Json::List({Json::Object({{"type", int(type)}, {"datas", datas}})}));
    }
    // Not a plain read: GetSequence() moves on to another variant with each call, so two calls in
    // a row may differ.
    static std::vector<int> Texts(T type) {
        std::vector<int> texts;
        for (const EtapeTuto& etape : ParamsDialoguesGrumbo::GetSequence(type)) texts.push_back(etape->numTexte);
        return texts;
    }
    // Gives the first text without its type: variant 3 gives 30. -1 means an empty sequence and
    // cannot be mistaken for variant 0.
    static int Next(T type) {
        auto texts = Texts(type);
        return texts.empty() ? -1 : texts[0] - int(type) * 100;
    }
};

TEST_F(DialoguesTest, EachVariantComesOnceAlsoOverARestart) {
    Deliver(T::MinijeuLoup, 4);
    std::vector<int> seen = {Next(T::MinijeuLoup), Next(T::MinijeuLoup)};
    // The order in which variants come is part of the player's preferences. It must be saved
    // before the restart, or the two already seen could come again.
    PreferencesJoueur::Save();
    Start();
    Deliver(T::MinijeuLoup, 6);  // the old order runs to its end, then the new variants come too
    seen.push_back(Next(T::MinijeuLoup));
    seen.push_back(Next(T::MinijeuLoup));
    EXPECT_THAT(seen, UnorderedElementsAre(0, 10, 20, 30));
    seen.clear();
    // The first round of four is used up, so the next six calls form a round over all six
    // variants. The order within a round is not fixed, hence the unordered comparison.
    for (int i = 0; i < 6; ++i) seen.push_back(Next(T::MinijeuLoup));
    EXPECT_THAT(seen, UnorderedElementsAre(0, 10, 20, 30, 40, 50));

    // Opens another round over six variants, so the delivery of a single one meets an order that
    // still names places which are gone.
    Next(T::MinijeuLoup);
    Deliver(T::MinijeuLoup, 1);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Next(T::MinijeuLoup), 0) << "fewer variants than the order knows";
    Deliver(T::MinijeuLoup, 0);
    EXPECT_EQ(Next(T::MinijeuLoup), -1);
    EXPECT_EQ(Next(T::MinijeuVictoire), -1) << "never delivered";
}

TEST_F(DialoguesTest, TreasureHuntBorrowsFromItsCommonDialogue) {
    // Turns on the display of these two groups only. The welcome dialogue is delivered below but
    // has no flag here, so it must stay empty.
    ModelPrincipal::ConditionsAffichageFromServer(
        Json::Read(R"({"m_affiche_dialogues_chasse":1,"m_affiche_dialogues_caverne":1})"));
    Deliver(T::ChasseAuTresorCOMMON, 1, 5);
    Deliver(T::ChasseAuTresorCAS2, 1);
    Deliver(T::ChasseAuTresorCAS3, 1);
    Deliver(T::CaverneCadeauxEnCoursAvecCle, 1, 2);
    Deliver(T::CaverneCadeauxEnCoursSuite, 1, 3);
    Deliver(T::ParcoursBienvenue, 1);
    // After its own step 2700 this case borrows steps 1 to 3 of the common dialogue. Step 0,
    // number 2200, joins only for an eligible country, as the second half shows; step 4 is not
    // borrowed in either state.
    EXPECT_THAT(Texts(T::ChasseAuTresorCAS2), ElementsAre(2700, 2201, 2202, 2203));
    EXPECT_THAT(Texts(T::ChasseAuTresorCAS3), ElementsAre(2800));
    ModelJoueur::PaysEligible = true;
    EXPECT_THAT(Texts(T::ChasseAuTresorCAS2), ElementsAre(2700, 2200, 2201, 2202, 2203));
    EXPECT_THAT(Texts(T::ChasseAuTresorCAS3), ElementsAre(2800, 2200));
    // Here a whole second dialogue follows: the two steps of its own, then the three of the
    // continuation.
    EXPECT_THAT(Texts(T::CaverneCadeauxEnCoursAvecCle), ElementsAre(3800, 3801, 4000, 4001, 4002));
    EXPECT_THAT(Texts(T::ParcoursBienvenue), IsEmpty()) << "its condition of display is off";
}
