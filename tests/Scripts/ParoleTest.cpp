/*
 * Checks the spoken side of dialogues: turning letters into sounds, cutting a text into words and
 * pieces, reading it out in time, and fetching a voice over HTTP. The first tests work on a text
 * and a reader placed on one scene object and move time by playing frames. For the voices a small
 * web server runs in a thread of its own and answers with a short MP3, while the test thread steps
 * both the network and the frames until the answer is there.
 */
#include <gmock/gmock.h>
#include <httplib.h>
#include <sndfile.h>

#include <thread>

#include "Scripts/Audio/AnimaleseDialog.h"
#include "Scripts/Audio/Prompteur.h"
#include "Scripts/Utilities/Json.h"
#include "engine/audio/AudioClip.h"
#include "engine/net/Http.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/SansPartie.h"

using namespace testing;

struct ParoleTest : SansPartie {
    // The bar after each sound makes the borders visible: "th|e|" is two sounds, "t|h|e|" would be
    // three.
    static std::string Sons(const std::string& texte) {
        std::string sons;
        for (const std::string& son : AnimaleseDialog::ConvertTextToPhoneticSounds(texte)) sons += son + "|";
        return sons;
    }
    // Smallest and largest size are equal, so the text cannot shrink to fit its box. The line
    // breaks that the tests expect depend on this box and size. The reader finds the text through
    // their common object.
    Prompteur& Lecteur() {
        SceneObject& object = Scene::Create("lecteur");
        Text& texte = *object.Add<Text>();
        texte.box = {6, 1.5f}, texte.minSize = texte.maxSize = 4;
        return *object.Add<Prompteur>();
    }
};

TEST_F(ParoleTest, LettersBecomeSounds) {
    EXPECT_EQ(Sons("Hello, world!"), "h|e|l|l|o|.| |w|o|r|l|d|.|");
    // Groups of letters count as one sound: "tion" becomes o, and "ought" is reduced to o and t.
    EXPECT_EQ(Sons("The nation thought"), "th|e| |n|a|o| |th|o|t|");
    // Here "ck" gives k and "ch" gives sh. The colon and the digits have no sound, and only the
    // space between them remains.
    EXPECT_EQ(Sons("Quick check: 42"), "q|i|k| |sh|e|k| |");
    // Accents are dropped, and a question mark gives the same pause as a full stop.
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
    // A word keeps the space behind it, and punctuation set off by a space belongs to the word
    // before it, as in "va ?". In the pieces such a word is wrapped in nobr, so that the layout
    // cannot break it at its inner space or hyphen.
    for (const auto& c : cases) {
        lecteur.Get<Text>()->SetText(c.texte);
        // Mots() is asked after a layout and Morceaux() after PrepareText(), so each reads the
        // state of the current case and not of the one before.
        lecteur.Get<Text>()->LayOut(true, true);
        std::vector<std::string> mots;
        for (const WordInfo& mot : lecteur.Mots()) mots.push_back(mot.word);
        EXPECT_EQ(mots, c.mots) << c.texte;
        lecteur.PrepareText(c.texte, 0);
        EXPECT_EQ(lecteur.Morceaux(), c.morceaux) << c.texte;
    }
}

// Turns the end of a reading into something a test can ask for at any time. The signal is passed
// by value, and firing this copy is seen by the caller's one too. The reader comes as a pointer
// and must live until the text has ended.
static Task<> Lire(Prompteur* lecteur, Signal fini) {
    co_await lecteur->PlayText("Un, deux, trois.");
    fini.Fire();
}

TEST_F(ParoleTest, ATextIsReadToItsEndInItsTime) {
    Prompteur& lecteur = Lecteur();
    Signal fini;
    Lire(&lecteur, fini);
    const float duree = lecteur.DureeTotale();
    // At 0.8 of the duration the reading must still run; another 0.4 makes 1.2, by which it must
    // have ended. The margins leave room for the length of a frame.
    Play(duree * 0.8f);
    EXPECT_FALSE(fini.HasFired());
    Play(duree * 0.4f);
    EXPECT_TRUE(fini.HasFired());
    lecteur.PlayText("Encore.");
    // Stopping in the middle also empties the text shown.
    lecteur.StopText();
    EXPECT_EQ(lecteur.Get<Text>()->text, "");
}

/// A service that speaks: half a second of sound, and what it was asked for.
struct ServiceParole : ParoleTest {
    void SetUp() override {
        ParoleTest::SetUp();
        const std::string fichier = testing::TempDir() + "parole.mp3";
        // Mono at 44100 samples a second, so the 22050 samples written below last half a second.
        SF_INFO forme{.samplerate = 44100, .channels = 1, .format = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III};
        SNDFILE* son = sf_open(fichier.c_str(), SFM_WRITE, &forme);
        ASSERT_TRUE(son) << sf_strerror(nullptr);
        sf_write_float(son, std::vector<float>(22050, 0.5f).data(), 22050);
        // Closing writes out the rest of the MP3, so it has to come before the file is read.
        sf_close(son);
        std::ostringstream mp3;
        mp3 << std::ifstream(fichier, std::ios::binary).rdbuf();

        // A connection serves one request only, so none stays open and idle when the site is
        // stopped.
        site.set_keep_alive_max_count(1);
        // The system picks a free port. It is bound before the thread starts, so the address is
        // known and a request cannot arrive too early.
        parole.hote = "http://127.0.0.1:" + std::to_string(site.bind_to_any_port("127.0.0.1"));
        parole.cle = "secret";
        auto parler = [this, mp3 = mp3.str()](const httplib::Request& demande, httplib::Response& reponse) {
            // Path, authorization and the first member of the JSON body, in one line for the tests
            // to compare. The request for the file has no body, so nothing is parsed there.
            recu = demande.path + " " + demande.get_header_value("Authorization") + " " + (demande.body.empty() ? "" : Json::Read(demande.body).Members()[0].second.Text());
            reponse.set_content(mp3, "audio/mpeg");
        };
        site.Post("/v1/audio/speech", parler);
        site.Post("/stream", parler);
        site.Get("/fichier", parler);
        // This way takes two steps: the answer holds only an address, and the sound is fetched
        // from there. A text with "rien" gets an empty list instead, an answer without an address.
        site.Post("/speech", [this](const httplib::Request& demande, httplib::Response& reponse) {
            const bool vide = demande.body.find("rien") != std::string::npos;
            reponse.set_content(vide ? "[]" : "{\"OutputUri\": \"" + parole.hote + "/fichier\"}", "application/json");
        });
        fil = std::thread([this] { site.listen_after_bind(); });
    }
    // The server must stop first, as join() waits for listening to end. A thread that is still
    // joinable when it is destroyed would end the whole program.
    void TearDown() override {
        site.stop();
        fil.join();
        ParoleTest::TearDown();
    }
    static Task<> Garder(Task<ParolePrompteur::Clip> demande, std::optional<ParolePrompteur::Clip>* reponse) { *reponse = co_await demande; }
    static ParolePrompteur::Clip Attendre(Task<ParolePrompteur::Clip> demande) {
        // The optional tells "no answer yet" from an answer without a clip. For the caller both
        // end as null, the first after 1000 frames.
        std::optional<ParolePrompteur::Clip> reponse;
        Garder(demande, &reponse);
        for (int frame = 0; frame < 1000 && !reponse; ++frame) {
            // The network and the frames are both moved here, in the thread of the test; nothing
            // else drives the request on.
            Http::Update(5);
            Frame::StepSteadily();
        }
        return reponse.value_or(nullptr);
    }

    httplib::Server site;
    std::thread fil;
    std::string recu;
    ParolePrompteur parole;
};

TEST_F(ServiceParole, EachWayToAskForAVoiceBringsItsSound) {
    auto duree = [](const ParolePrompteur::Clip& clip) { return clip ? clip->Length() : 0; };
    // MP3 pads a sound to whole frames, so the length is only close to half a second.
    EXPECT_NEAR(duree(Attendre(parole.GetSoundStream("Bonjour", {}))), 0.5, 0.1);
    EXPECT_EQ(recu, "/v1/audio/speech Bearer secret Bonjour");
    parole.tts_engine = TTSEndpoint::UNREAL;
    EXPECT_NEAR(duree(Attendre(parole.GetSoundStream("Bonjour", {}))), 0.5, 0.1);
    EXPECT_EQ(recu, "/stream Bearer secret Bonjour");
    EXPECT_NEAR(duree(Attendre(parole.GetSoundNOStream("Bonjour", {}))), 0.5, 0.1);

    EXPECT_FALSE(Attendre(parole.GetSoundNOStream("rien", {})));
    CancelSource arret;
    // Cancelled before the request begins: the answer must still come, as null, and not be left
    // open.
    arret.Cancel();
    EXPECT_FALSE(Attendre(parole.GetSoundStream("Bonjour", arret)));
    // The server knows no path below this one and answers with an error status, which must give
    // null as well.
    parole.hote += "/nulle-part";
    EXPECT_FALSE(Attendre(parole.GetSoundStream("Bonjour", {})));
}
