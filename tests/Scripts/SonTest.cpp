/*
 * Plays effects and music through the game's managers and checks what the audio engine holds:
 * which clips sound, how loud, and when they end. Son reads that state as a map from clip name to
 * volume. Musique adds a local server with seventeen pieces, where downloads finish in Arrive and
 * fades advance in Play, so loading time does not blur the fade times. Another test measures the
 * sound files themselves, to compare effects with music.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/ComportementByDevice/MusicManager_Mobile.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioReader.h"
#include "engine/core/Background.h"
#include "engine/core/Declarations.h"
#include "engine/scene/Scene.h"
#include "server/ServeurLocal.h"
#include "tests/EnJeu.h"

using testing::ElementsAre, testing::FloatNear, testing::IsEmpty, testing::Key, testing::Pair, testing::SizeIs;

class Son : public testing::Test {
protected:
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }

    static void Play(float seconds) {
        // Rounds to whole frames, so that 0.45 seconds are 27 frames whatever the float error.
        for (int frame = 0; frame < std::lround(seconds * 60); ++frame) Frame::Step();
    }
    /// What sounds, by the last part of its name, and how loud.
    static std::map<std::string, float> Sounding() {
        std::map<std::string, float> sounding;
        for (const AudioSource* source : Audio::Playing()) {
            const std::string& name = source->Clip()->Name();
            // A clip that sounds twice gives one entry, the first found; count Audio::Playing() to
            // see doubles. A name without a slash is kept whole, because npos + 1 is 0.
            sounding.emplace(name.substr(name.rfind('/') + 1), source->Volume());
        }
        return sounding;
    }
    // A fade over one second moves about 0.017 per frame, so this allows for roughly one frame.
    static auto IsAbout(float volume) { return FloatNear(volume, 0.02f); }
};

// Delayed effects are stopped by the number they were given, before or after they begin; the
// others by their kind, which stops all that sound.
TEST_F(Son, AnEffectIsDelayedCancelledAndNotDoubled) {
    int ting = SFXManager::PlayFXDelayed(CommonSFX::Ting, 0.5f);
    EXPECT_EQ(ting, 0);
    int chimes = SFXManager::PlayFXDelayed(CommonSFX::Chimes, 0.5f);
    Play(0.4f);
    EXPECT_THAT(Sounding(), IsEmpty());
    SFXManager::StopSFX(ting);
    Play(0.2f);
    EXPECT_THAT(Sounding(), ElementsAre(Key("Chimes")));
    SFXManager::StopSFX(chimes);
    EXPECT_THAT(Sounding(), IsEmpty());

    // The first call plays, the second is refused because the effect already sounds, and the third
    // plays beside it: two sources.
    for (bool onlyOne : {true, true, false}) SFXManager::PlayFX(CommonSFX::FxBigWin, onlyOne);
    EXPECT_EQ(Audio::Playing().size(), 2);
    SFXManager::StopSFX(CommonSFX::FxBigWin);
    EXPECT_THAT(Sounding(), IsEmpty());

    SFXSpinManager::PlayFX(SpinSFX::SpinLoop, true, 1, true);
    Play(3);
    EXPECT_THAT(Sounding(), ElementsAre(Key("SpinLoop")));
    StaticManager::ResetStatics();
    EXPECT_THAT(Sounding(), IsEmpty());
}

// Ids outside the list give -1, and stopping them, an unused number or a choice from an empty list
// does no harm.
TEST_F(Son, WhatIsNoEffectIsSilent) {
    for (int id : {-2, -1, 45, 1000}) {
        EXPECT_EQ(SFXManager::PlayFX(CommonSFX(id)), -1);
        SFXManager::StopSFX(CommonSFX(id));
    }
    SFXManager::PlayFXRandom({});
    SFXManager::StopSFX(12);
    EXPECT_EQ(SFXManager::PlayFX(CommonSFX::Perdu), 0) << "refused calls take no number";
}

// The common and the dice effects must both sound at half the player's volume: 0.4 gives 0.2. At 0
// they are still listed, with volume 0.
TEST_F(Son, EveryAreaFollowsThePlayersVolume) {
    for (float volume : {1.f, 0.4f, 0.f}) {
        PreferencesJoueur::SetPrefSon(volume);
        SFXManager::PlayFX(CommonSFX::Perdu);
        SFXDiceManager::PlayFX(DiceSFX::Explosion);
        EXPECT_THAT(Sounding(), ElementsAre(Pair("Explosion", IsAbout(volume / 2)), Pair("Perdu", IsAbout(volume / 2))));
    }
}

/// How loud the beginning of a clip is: all of it, and its strongest twentieth of a second.
struct Force {
    double moyenne = 0, moment = 0;
    explicit Force(const std::string& name) {
        constexpr int SECONDS = 15;
        const auto clip = AudioClip::Load(name);
        const std::vector<float> samples = AudioReader(*clip).Read(SECONDS * clip->Rate());
        // Samples of all channels in a twentieth of a second: 44100 per second in stereo give
        // 4410.
        const size_t part = size_t(clip->Rate() * clip->Channels() / 20);
        double total = 0, power = 0;
        for (size_t i = 0; i < samples.size(); ++i) {
            // Each part starts its sum afresh, and the largest sum reached is kept in moment.
            if (i % part == 0) power = 0;
            power += samples[i] * samples[i];
            total += samples[i] * samples[i];
            moment = std::max(moment, power);
        }
        // From sums of squares to root mean squares, so both values are on the scale of the
        // samples and can be compared.
        moment = std::sqrt(moment / double(part));
        moyenne = std::sqrt(total / double(samples.size()));
    }
};

using SonEnJeu = EnJeu;

// The strongest moment of each effect must reach more than 1.4 times the average of the loudest
// music, both at the volumes a player hears. Sound files are found on disk, so a new one is
// checked without being listed here. The path is relative, so the test must run where the build
// folder lies.
TEST_F(SonEnJeu, EffectsStandOutFromTheMusic) {
    Scene::Create("Jeu").Add<GameController>();  // which keeps the server's volumes
    ASSERT_TRUE(Envoyer(std::make_shared<PHP_Base>(ActionsServeur::INIT)));
    const double volumeMusique = PreferencesJoueur::Pref_Music() * GameController::VOLUME_MULTIPLICATOR_MUSIC(),
                 volumeEffets = PreferencesJoueur::Pref_Son() * GameController::VOLUME_MULTIPLICATOR_SFX();
    EXPECT_GT(volumeMusique, 0.3) << "the game is as loud as others";
    double musique = 0;
    // The loudest of the seventeen sets the bar for all effects.
    for (int n = 1; n <= 17; ++n) musique = std::max(musique, Force("music/" + std::to_string(n)).moyenne * volumeMusique);
    for (const auto& file : std::filesystem::recursive_directory_iterator("build/assets/sounds")) {
        const std::string family = file.path().parent_path().filename(), name = file.path().stem();
        if (!file.is_regular_file() || family == "Lettres") continue;  // letters are parts of a sound
        const Force force("sounds/" + family + "/" + name);
        EXPECT_GT(force.moment * volumeEffets, 1.4 * musique) << family << " " << name;
    }
}

/// Musics 1 to 17 of the local server.
class Musique : public Son {
protected:
    ServeurLocal serveur;
    // The base set-up comes first, since it loads the program that the scene and the settings
    // below belong to.
    void SetUp() override {
        Son::SetUp();
        Scene::Create("Musique").Add<MusicManager_Mobile>();
        // The first entry is the server's address and the paths follow, so a music's number is its
        // index. The volumes have 18 entries for the same reason.
        ParamServeur::URL_MUSIQUES = {serveur.Adresse()};
        for (int n = 1; n <= 17; ++n) ParamServeur::URL_MUSIQUES.push_back("musiques/" + std::to_string(n) + ".ogg");
        MusicManager::SetVolumesMusiques(std::vector(18, 100));
        MusicManager::Init();
        MusicManager::SetVolume(10);  // without a game a tenth of it is heard
    }
    // Steps frames of no length until nothing is loading: downloads complete while fades and
    // delays stand still. The short sleep leaves time to the threads that load.
    static void Arrive() {
        for (; Loading::Count() > 0; std::this_thread::sleep_for(std::chrono::milliseconds(1))) Frame::Step(0);
    }
};

// A fade takes one second. 0.45 seconds after the change the old piece is at 0.55 and the new one
// silent; at 0.95 they are at 0.05 and 0.45.
TEST_F(Musique, FadesFromOneToTheNext) {
    MusicManager::PlayMusic(1);
    Arrive();
    Play(0.5f);
    EXPECT_THAT(Sounding(), ElementsAre(Pair("1.ogg", IsAbout(0.5f))));
    Play(1);
    MusicManager::PlayMusic(2);
    // The new piece counts as current as soon as it is asked for, before its file has arrived.
    EXPECT_EQ(MusicManager::CurrentPlayingMusic(), 2);
    Arrive();
    Play(0.45f);
    EXPECT_THAT(Sounding(), ElementsAre(Pair("1.ogg", IsAbout(0.55f)))) << "the next one waits half a second";
    Play(0.5f);
    EXPECT_THAT(Sounding(), ElementsAre(Pair("1.ogg", IsAbout(0.05f)), Pair("2.ogg", IsAbout(0.45f))));
    Play(1);
    EXPECT_THAT(Sounding(), ElementsAre(Pair("2.ogg", IsAbout(1))));

    MusicManager::ReplayLast();
    EXPECT_EQ(MusicManager::CurrentPlayingMusic(), 1);
    MusicManager::StopMusic();
    Play(0.1f);
    EXPECT_THAT(Sounding(), IsEmpty());
}

// Piece 1 falls to 0.9 while 2 is wanted and to 0.8 in the tenth after it is wanted again, then
// climbs back from there. Piece 2 is replaced within its half second of waiting and is not heard.
TEST_F(Musique, ChangesInQuickSuccessionCutNothingOff) {
    MusicManager::PlayMusic(1);
    Arrive();
    Play(1.5f);
    for (int id : {2, 1}) {
        MusicManager::PlayMusic(id);
        Arrive();
        Play(0.1f);
    }
    EXPECT_THAT(Sounding(), ElementsAre(Pair("1.ogg", IsAbout(0.8f))));
    Play(3);
    EXPECT_THAT(Sounding(), ElementsAre(Pair("1.ogg", IsAbout(1))));
}

TEST_F(Musique, TellsItsEndUnlessAnotherTookItsPlace) {
    int ends = 0;
    Action<> end = Unowned{[&ends] { ++ends; }};
    MusicManager::PlayMusicOnce(MusicManager::MUSIC_RANKING, end);
    Arrive();
    Play(0.1f);
    ASSERT_THAT(Sounding(), SizeIs(1));
    float length = Audio::Playing()[0]->Clip()->Length();
    // Together with the tenth above this stops 0.9 seconds before the end; the next second passes
    // it.
    Play(length - 1);
    EXPECT_EQ(ends, 0);
    Play(1);
    EXPECT_EQ(ends, 1);

    MusicManager::PlayMusic(1);
    MusicManager::PlayMusicOnce(MusicManager::MUSIC_RANKING, end);
    Arrive();
    // The ranking music is replaced before it could finish, so its callback must stay silent even
    // after its full length.
    MusicManager::PlayMusic(1);
    Arrive();
    Play(length + 1);
    EXPECT_EQ(ends, 1);
}

// A piece played once is not remembered as a place to return to. ReplayLoop goes back to the
// forge, and ReplayLast, called during the fanfare, goes to piece 3, the one before the forge.
TEST_F(Musique, AFanfareGivesWayToWhatItInterrupted) {
    MusicManager::PlayMusic(3);
    MusicManager::PlayMusic(MusicManager::MUSIC_FORGE);
    MusicManager::PlayMusicOnce(MusicManager::MUSIC_RANKING, &MusicManager::ReplayLoop);
    Arrive();
    Play(0.1f);
    ASSERT_THAT(Sounding(), SizeIs(1));
    Play(Audio::Playing()[0]->Clip()->Length());
    EXPECT_EQ(MusicManager::CurrentPlayingMusic(), MusicManager::MUSIC_FORGE);
    MusicManager::PlayMusicOnce(MusicManager::MUSIC_RANKING, &MusicManager::ReplayLoop);
    MusicManager::ReplayLast();
    EXPECT_EQ(MusicManager::CurrentPlayingMusic(), 3) << "the forge is left while the fanfare plays";
    MusicManager::ReplayLast();
    EXPECT_EQ(MusicManager::CurrentPlayingMusic(), MusicManager::MUSIC_FORGE);
}

// A file that cannot be played must still call its end, and only once, or whoever waits for it
// would be stuck.
TEST_F(Musique, FilesThatHoldNoMusicEndAtOnceAfterAFewTries) {
    ParamServeur::URL_MUSIQUES[3] = "controle";
    int ends = 0;
    MusicManager::PlayMusicOnce(3, Unowned{[&ends] { ++ends; }});
    // Each round lets a pending download finish and gives a tenth of a second for another try to
    // begin.
    for (int i = 0; i < 10; ++i) {
        Arrive();
        Play(0.1f);
    }
    EXPECT_EQ(ends, 1);
    // 0 is the server's address and 18 lies past the last piece: neither these nor the other two
    // change the current music.
    for (int id : {-1, 0, 18, 99}) MusicManager::PlayMusic(id);
    EXPECT_EQ(MusicManager::CurrentPlayingMusic(), 3);

    float share = 0;
    // Number 0 is no music, yet the progress must reach 1 and the end be told once, which brings
    // ends from 1 to 2.
    MusicManager::PreloadMusics({0, 2, 9}, Unowned{[&share](float progress) { share = progress; }}, Unowned{[&ends] { ++ends; }});
    for (int i = 0; i < 3; ++i) Arrive(), Play(0.1f);
    EXPECT_EQ(share, 1);
    EXPECT_EQ(ends, 2);
}
