/*
 * Plays one music at a time on three tracks and blends a new one into what is still heard.
 * PlayMusic notes what is wanted and starts a download; MusicLoaded takes the clip, or fetches it
 * again when it is unusable, and CrossFade gives it to a track. From then on FrameStep moves the
 * fades, and only there does a new track start and an old one let go of its clip. A clip that
 * arrives for another id than the last one asked for is dropped.
 */
#include "Scripts/ComportementByDevice/MusicManager_Mobile.h"

#include <algorithm>

#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(MusicManager_Mobile, Component) {}

Ref<MusicManager_Mobile> MusicManager_Mobile::Instance = AtLoad(Instance);

void MusicManager_Mobile::Created() {
    if (Instance) return Scene::Destroy(Ref<SceneObject>(Object()));
    Instance = this;
}

void MusicManager_Mobile::Init() {
    isPlaying = -1;
    urlPlaying.clear();
    retries.clear();
    loader.Clear();
    for (Piste& piste : pistes) {
        piste.source.SetClip(nullptr);
        piste.fade = {};
    }
}

void MusicManager_Mobile::SetVolume(float value) {
    _volume = value;
    Courante().source.SetVolume(_volume * _maxVolume);
}

bool MusicManager_Mobile::PlayMusic(int id, const std::string& url, float volume, const Lecture& lecture) {
    if (id == isPlaying || url == urlPlaying) return false;
    isPlaying = id;
    urlPlaying = url;
    // The timer of the music before would otherwise report an end while the new one plays.
    SetTimeout::Remove({this, &MusicManager_Mobile::OnComplete});
    Telecharger(id, url, volume, lecture, false);
    return true;
}

void MusicManager_Mobile::Telecharger(int id, const std::string& url, float volume, const Lecture& lecture, bool forceReload) {
    loader.AddToLoad(url, {this, [=, this](std::shared_ptr<const AudioClip> clip) { MusicLoaded(id, url, volume, lecture, clip); }},
                     forceReload);
    loader.Prioritize(url);
    loader.Start();
}

void MusicManager_Mobile::MusicLoaded(int id, const std::string& url, float volume, const Lecture& lecture,
                                      std::shared_ptr<const AudioClip> clip) {
    constexpr float TOO_SHORT = 2;  // a broken file rather than a music
    constexpr int RETRIES = 4;
    // Another music was asked for while this clip was on its way, or StopMusic has set the id to
    // -1.
    if (id != isPlaying) return;
    if (!clip || clip->Length() <= TOO_SHORT) {
        // Four forced reloads at most. At the fifth failure a missing clip counts as a music that
        // is over, while a short one is played after all.
        if (++retries[id] <= RETRIES) return Telecharger(id, url, volume, lecture, true);
        if (!clip) return lecture.onComplete();
    } else {
        retries[id] = 0;
    }
    CrossFade(clip, volume, lecture);
    if (!lecture.onComplete) return;
    OnMusicCompleteAction = lecture.onComplete;
    SetTimeout::Add({this, &MusicManager_Mobile::OnComplete}, clip->Length());
}

// A source that does not play counts as silent, whatever volume it was left at.
static float Entendu(const AudioSource& source) { return source.IsPlaying() ? source.Volume() : 0; }

void MusicManager_Mobile::CrossFade(std::shared_ptr<const AudioClip> clip, float volume, const Lecture& lecture) {
    _maxVolume = volume;
    Courante().fade = {Fade::OutForStop, 0, lecture.fadeTime, Courante().source.Volume()};
    courante = (courante + 1) % 3;
    // With track 0 current, track 1 is tried first and track 2 is taken only if it is quieter;
    // when both are equally loud, 1 stays.
    if (const int autre = (courante + 1) % 3; Entendu(pistes[autre].source) < Entendu(Courante().source)) courante = autre;
    AudioSource& source = Courante().source;
    source.Stop();
    source.SetClip(std::move(clip));
    source.SetLoop(lecture.loop);
    source.SetVolume(0);
    source.SetPosition(lecture.offset);
    // The chosen track was stopped above, so this asks about the other two: over silence the music
    // starts without a delay.
    const bool joue = std::ranges::any_of(pistes, [](const Piste& piste) { return piste.source.IsPlaying(); });
    Courante().fade = {Fade::In, joue ? lecture.fadeDelay : 0, lecture.fadeTime};
}

void MusicManager_Mobile::StopMusic() {
    isPlaying = -1;
    urlPlaying.clear();
    loader.Clear();
    _maxVolume = 0;
    Courante().source.SetClip(nullptr);
    Courante().fade = {};
}

void MusicManager_Mobile::FadeOutCurrentMusic() { Courante().fade = {Fade::Out, 0, 0.2f, Courante().source.Volume()}; }
void MusicManager_Mobile::FadeInCurrentMusic() { Courante().fade = {Fade::In, 0, 0.5f}; }

void MusicManager_Mobile::FrameStep() {
    // Fades run at double pace: the default fadeTime of 2 is over in one second, the fadeDelay of
    // 1 in half a second.
    constexpr float SPEED = 2;
    if (!DeepLinking::HasFocus) return;
    for (Piste& piste : pistes)
        if (piste.fade.kind != Fade::None) Avancer(piste, Time::Delta() * SPEED);
}

void MusicManager_Mobile::Avancer(Piste& piste, float delta) {
    auto& [source, fade] = piste;
    fade.delay -= delta;
    if (fade.delay > 0) return;
    // The clip starts once the delay is over. A source that plays already, as after
    // FadeOutCurrentMusic, is not started anew.
    if (fade.kind == Fade::In && !source.IsPlaying() && fade.elapsed == 0) source.Play();
    fade.elapsed += delta;
    float share = fade.time > 0 ? std::min(fade.elapsed / fade.time, 1.f) : 1;
    // A fade-in reads both volumes at each step and so follows SetVolume; a fade-out scales what
    // it began with. With time 2, elapsed 0.5, _volume 0.5 and _maxVolume 0.8, the share is 0.25
    // and the source gets 0.1.
    source.SetVolume(fade.kind == Fade::In ? share * _volume * _maxVolume : (1 - share) * fade.from);
    if (share < 1) return;
    if (fade.kind == Fade::OutForStop) source.SetClip(nullptr);
    fade = {};
}

// The loader belongs to this coroutine and not to the manager, so Init and StopMusic do not clear
// it. The arguments are taken by value because they must outlast the call that started it.
Task<> MusicManager_Mobile::PreloadMusics(std::vector<std::string> urls, Action<float> onPreloadProgress, Action<> onPreloadComplete) {
    Signal allLoaded;
    MusicLoader ahead(allLoaded, onPreloadProgress);
    for (const std::string& url : urls) ahead.AddToPreload(url);
    ahead.Start();
    co_await Until(allLoaded);
    co_await NextFrame();  // the loader must not end inside its own call
    onPreloadComplete();
}
