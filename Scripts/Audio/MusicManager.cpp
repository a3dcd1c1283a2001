/*
 * Maps music numbers to addresses and volumes and leaves the playing to MusicManager_Mobile.
 * boucle remembers the looping music and LastPlaying the loop before it; a music played once
 * changes neither, which lets ReplayLoop return to what it interrupted. Without a player instance
 * nothing is played.
 */
#include "Scripts/Audio/MusicManager.h"

#include "Scripts/ComportementByDevice/MusicManager_Mobile.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/core/Statics.h"

using Volumes = std::array<float, 18>;
// Indexed by music number; Adresse refuses 0, so the first entry belongs to no music.
static Volumes volumes = AtLoad(volumes, Volumes{0, 1, 1, 1, 1, 1, 1, 1.5f, 1, 1, 1, 1, 4, 1, 5, 3, 2, 5});
static float volumeJoueur = AtLoad(volumeJoueur);
static int LastPlaying = AtLoad(LastPlaying, -1);
static int boucle = AtLoad(boucle, -1);  // also while another one interrupts it

static Ref<MusicManager_Mobile> Lecteur() { return MusicManager_Mobile::Instance; }

/// Empty for a number that is no music.
static std::string Adresse(int id) {
    const std::vector<std::string>& urls = ParamServeur::URL_MUSIQUES;
    // urls[0] is the common start of the addresses. A number needs both an address and a volume:
    // with 12 entries in urls, 1 to 11 are valid.
    return id > 0 && id < int(std::min(urls.size(), volumes.size())) ? urls[0] + urls[id] : "";
}

static bool Jouer(int id, const MusicManager_Mobile::Lecture& lecture) {
    std::string url = Adresse(id);
    return !url.empty() && Lecteur() && Lecteur()->PlayMusic(id, url, volumes[id], lecture);
}

void MusicManager::PlayMusic(int id, float fadeTime, float fadeDelay, float offset) {
    if (!Jouer(id, {true, {}, fadeTime, fadeDelay, offset})) return;
    // With 1 looping, PlayMusic(12) leaves boucle at 12 and LastPlaying at 1, and ReplayLast then
    // swaps them. Asking for the current loop again keeps LastPlaying.
    if (const int avant = std::exchange(boucle, id); avant != id) LastPlaying = avant;
}
void MusicManager::PlayMusicOnce(int id, const Action<>& onComplete, float fadeTime, float fadeDelay, float offset) {
    Jouer(id, {false, onComplete, fadeTime, fadeDelay, offset});
}
void MusicManager::ReplayLast() {
    if (LastPlaying != -1) PlayMusic(LastPlaying);
}
void MusicManager::ReplayLoop() {
    if (boucle != -1) PlayMusic(boucle);
}
int MusicManager::CurrentLoop() { return boucle; }

void MusicManager::StopMusic() {
    // The next loop then sets LastPlaying to -1 too, after which ReplayLast does nothing.
    boucle = -1;
    if (Lecteur()) Lecteur()->StopMusic();
}
void MusicManager::PauseMusic() {
    if (Lecteur()) Lecteur()->PauseMusic();
}
void MusicManager::ResumeMusic() {
    if (Lecteur()) Lecteur()->ResumeMusic();
}
void MusicManager::FadeOutCurrentMusic() {
    if (Lecteur()) Lecteur()->FadeOutCurrentMusic();
}
void MusicManager::FadeInCurrentMusic() {
    if (Lecteur()) Lecteur()->FadeInCurrentMusic();
}
int MusicManager::CurrentPlayingMusic() { return Lecteur() ? Lecteur()->GetCurrentPlaying() : -1; }

void MusicManager::PreloadMusics(const std::vector<int>& ids, const Action<float>& onPreloadProgress,
                                 const Action<>& onPreloadComplete) {
    std::vector<std::string> urls;
    for (int id : ids)
        if (std::string url = Adresse(id); !url.empty()) urls.push_back(url);
    // With nothing to fetch, the completion runs at once, so that whoever waits for it goes on.
    if (Lecteur() && !urls.empty()) Lecteur()->PreloadMusics(urls, onPreloadProgress, onPreloadComplete);
    else onPreloadComplete();
}

static void Regler(float volume) {
    if (Lecteur()) Lecteur()->SetVolume(volume * GameController::VOLUME_MULTIPLICATOR_MUSIC());
}
void MusicManager::SetVolume(float volume) { Regler(volumeJoueur = volume); }
float MusicManager::Volume() { return volumeJoueur; }
// volumeJoueur keeps its value, from which Unmute restores the sound.
void MusicManager::Mute() { Regler(0); }
void MusicManager::Unmute() { Regler(volumeJoueur); }

void MusicManager::SetVolumesMusiques(const std::vector<int>& pourcents) {
    // 150 becomes 1.5; a list that is too short leaves the remaining volumes as they were.
    for (size_t i = 0; i < std::min(pourcents.size(), volumes.size()); ++i) volumes[i] = float(pourcents[i]) / 100;
}

void MusicManager::Init() {
    boucle = -1;
    // In the initial table the loudest is 5, so 1 becomes 0.2 and 5 becomes 1. The floor of 1
    // keeps a quieter table unchanged, and a second Init too changes no volume. Percentages set
    // afterwards need another Init to be brought into range.
    float loudest = std::max(1.f, std::ranges::max(volumes));
    for (float& volume : volumes) volume /= loudest;
    if (Lecteur()) Lecteur()->Init();
}
