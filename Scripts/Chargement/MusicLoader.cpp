/*
 * Downloads queued music one file at a time. Adding only fills the queue; Start runs Charger,
 * which takes from the front until nothing is left and then calls allLoaded. Clear empties the
 * queue and stops the running download.
 */
#include "Scripts/Chargement/MusicLoader.h"

#include "Scripts/Utilities/Hey.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Wait.h"
#include "engine/net/Http.h"

MusicLoader::MusicLoader(Action<> allLoaded, Action<float> allProgress)
    : allLoaded(std::move(allLoaded)), allProgress(std::move(allProgress)) {}
MusicLoader::~MusicLoader() { Clear(); }

void MusicLoader::AddToLoad(const std::string& url, const Action<std::shared_ptr<const AudioClip>>& onComplete, bool) {
    file.push_back({url, onComplete});
}
void MusicLoader::AddToPreload(const std::string& url) { file.push_back({url}); }

void MusicLoader::Prioritize(const std::string& url) {
    // Looks from the back, so of equal addresses the last one moves. With a, b, c queued, asking
    // for c gives c, a, b.
    auto last = std::ranges::find(file.rbegin(), file.rend(), url, &MusicToLoad::url);
    if (last != file.rend()) std::rotate(file.begin(), last.base() - 1, last.base());
}

void MusicLoader::Start() {
    // A second Start changes nothing while Charger runs, since it also takes up files added
    // meanwhile.
    if (!enCours.IsRunning() && !file.empty()) enCours = Charger();
}

void MusicLoader::Clear() {
    file.clear();
    faits = 0;
    enCours.Stop();
}

Task<> MusicLoader::Charger() {
    while (!file.empty()) {
        // Taken out before the wait, so Prioritize can reorder the queue without touching this
        // file.
        MusicToLoad item = std::move(file.front());
        file.pop_front();
        HttpRequest request(item.url);
        request.Send();
        while (!request.Done()) co_await NextFrame();
        // Failed files count too. After the first of four the share is 1 / (1 + 3) = 0.25; files
        // added later lower it.
        ++faits;
        if (allProgress) allProgress(float(faits) / float(faits + int(file.size())));
        if (request.Error().empty()) item.onMusicLoaded(AudioClip::FromBytes(item.url, request.Body()));
        else Hey::LOGError("No music " + item.url + ": " + request.Error());
    }
    faits = 0;
    allLoaded();
}
