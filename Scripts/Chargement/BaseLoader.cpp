/*
 * Downloads files, a limited number at a time, and hands the decoded content to everyone who asked
 * for it. Add queues a request or joins an equal one; Start then launches Charger coroutines, each
 * of which takes requests until the queue is empty. Queue, running requests and counters live in a
 * File that the coroutines share, so it outlasts the loader if need be. Progress and the end of
 * all downloads are reported through two callbacks.
 */
#include "Scripts/Chargement/BaseLoader.h"

#include <algorithm>
#include <deque>

#include "Scripts/Utilities/Hey.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Background.h"
#include "engine/core/Guard.h"
#include "engine/draw/Texture.h"

// One download with all its receivers. A running one may have none left: it goes on, but tells
// nobody.
template <class T>
struct BaseLoader<T>::Demande {
    BaseLoaderItem item;
    std::vector<Action<T>> receveurs;
    float progress = 0;
};

/// Shared with the running downloads, so that the loader itself may go at any time.
template <class T>
struct BaseLoader<T>::File {
    int maxLoadings;
    Action<> allLoaded;
    Action<float> allProgress;

    std::deque<std::shared_ptr<Demande>> queue = {};
    std::vector<std::shared_ptr<Demande>> enCours = {};
    std::vector<Task<>> taches = {};
    int faits = 0;  ///< since nothing was left

    // Finished downloads count whole, running ones by their own share and waiting ones as nothing:
    // 2 finished, one at 0.5 and one waiting give 2.5 / 4 = 0.625.
    void DireProgress() const {
        float somme = float(faits);
        for (const auto& demande : enCours) somme += demande->progress;
        const float part = somme / float(faits + int(enCours.size() + queue.size()));
        Guarded("the progress of downloads", [&] { allProgress(part); });
    }
};

template <class T>
BaseLoader<T>::BaseLoader(int maxLoadings, Action<> allLoaded, Action<float> allProgress)
    : file(std::make_shared<File>(File{maxLoadings, std::move(allLoaded), std::move(allProgress)})) {}

template <class T>
BaseLoader<T>& BaseLoader<T>::operator=(BaseLoader&& o) {
    // Swapping leaves the former queue to o, whose destructor clears it.
    std::swap(file, o.file);
    return *this;
}

template <class T>
BaseLoader<T>::~BaseLoader() {
    // There is no file in a loader whose content was moved out.
    if (file) Clear();
}

template <class T>
void BaseLoader<T>::Add(const BaseLoaderItem& item, const Action<T>& onComplete) {
    // Tests and joins in one go: any_of stops at the first match, so the receiver is added once. A
    // forced request never joins, and a preload joins only another preload.
    auto joint = [&](const std::shared_ptr<Demande>& demande) {
        if (demande->item.url != item.url || item.forceLoading || item.forPreload != demande->item.forPreload) return false;
        demande->receveurs.push_back(onComplete);
        return true;
    };
    if (std::ranges::any_of(file->enCours, joint) || std::ranges::any_of(file->queue, joint)) return;
    file->queue.push_back(std::make_shared<Demande>(Demande{item, {onComplete}}));
}

template <class T>
void BaseLoader<T>::Start() {
    // Finished tasks are dropped first, because the size of taches is what is held against
    // maxLoadings.
    std::erase_if(file->taches, [](const Task<>& tache) { return !tache.IsRunning(); });
    while (!file->queue.empty() && int(file->taches.size()) < file->maxLoadings) file->taches.push_back(Charger(file));
}

template <class T>
void BaseLoader<T>::Prioritize(const std::string& url) {
    // Searches from the back, so the latest request for that address is moved. last.base() points
    // just behind it, and the rotation brings it to the front while the others keep their order:
    // a, b, c becomes c, a, b.
    auto last = std::find_if(file->queue.rbegin(), file->queue.rend(), [&](const auto& demande) { return demande->item.url == url; });
    if (last != file->queue.rend()) std::rotate(file->queue.begin(), last.base() - 1, last.base());
}

template <class T>
void BaseLoader<T>::Remove(const Action<T>& onComplete) {
    // Running downloads only lose the receiver, and a later Add can still join them; queued ones
    // without receivers are removed.
    for (auto& demande : file->enCours) std::erase(demande->receveurs, onComplete);
    for (auto& demande : file->queue) std::erase(demande->receveurs, onComplete);
    std::erase_if(file->queue, [](const auto& demande) { return demande->receveurs.empty(); });
}

template <class T>
void BaseLoader<T>::Remove(const std::string& url) {
    for (auto& demande : file->enCours)
        if (demande->item.url == url) demande->receveurs.clear();
    std::erase_if(file->queue, [&](const auto& demande) { return demande->item.url == url; });
}

template <class T>
void BaseLoader<T>::RemoveAll() {
    for (auto& demande : file->enCours) demande->receveurs.clear();
    file->queue.clear();
}

template <class T>
void BaseLoader<T>::Clear() {
    // The loader gets a fresh File before anything is stopped, with the same limit and callbacks,
    // so it can be used again at once. The old one is emptied of callbacks and receivers, so that
    // nothing still running on it reports.
    auto ancienne = std::exchange(file, std::make_shared<File>(File{file->maxLoadings, file->allLoaded, file->allProgress}));
    ancienne->allLoaded = {};
    ancienne->allProgress = {};
    ancienne->queue.clear();
    for (auto& demande : ancienne->enCours) demande->receveurs.clear();
    // Goes through a copy, so the list may change while tasks stop.
    for (const Task<>& tache : std::vector(ancienne->taches)) tache.Stop();
}

// What a file holds

using Bytes = std::shared_ptr<const std::string>;
// The last parameter only picks the overload for T. The lambda shares ownership of the bytes,
// which keeps them alive until decoding in the background ends.
static Task<Shared<Texture>> Lire(std::string, Bytes bytes, Shared<Texture>) {
    return InBackground([bytes] { return Texture::Decode(*bytes); });
}
static Task<std::shared_ptr<const AudioClip>> Lire(std::string url, Bytes bytes, std::shared_ptr<const AudioClip>) {
    return InBackground([url, bytes] { return AudioClip::FromBytes(url, *bytes); });
}

// Only pictures are answered for when there is no file.
static bool Repond(const WWWLoad::Reponse&, const Shared<Texture>&) { return true; }
// Sounds that could not be fetched call no receiver; bytes that arrive but can't be decoded still
// do, with a null clip.
static bool Repond(const WWWLoad::Reponse& reponse, const std::shared_ptr<const AudioClip>&) { return bool(reponse.bytes); }

// Takes the File by value: the coroutine's own share keeps it alive after the loader is gone.
template <class T>
Task<> BaseLoader<T>::Charger(std::shared_ptr<File> file) {
    while (!file->queue.empty()) {
        auto demande = file->queue.front();
        file->queue.pop_front();
        file->enCours.push_back(demande);
        Action<float> onProgress = Unowned{[file, demande](float progress) {
            demande->progress = progress;
            file->DireProgress();
        }};

        WWWLoad::Reponse reponse;
        T contenu{};
        // Works on a copy, so forcing the second try leaves the request as it was for Keep.
        for (BaseLoaderItem item = demande->item; !contenu; item.forceLoading = true) {
            Task<WWWLoad::Reponse> chargement = WWWLoad::Load(item, onProgress);
            // Stops the download too if this coroutine ends while waiting for it.
            AtExit arreter([&] { chargement.Stop(); });
            reponse = co_await chargement;
            if (reponse.bytes) contenu = co_await Lire(item.url, reponse.bytes, T());
            if (reponse.bytes && !contenu) Hey::LOGError("LOADING FAILED - url:" + item.url);
            if (!reponse.bytes || !reponse.loadedFromCache) break;  // else the cache held something broken: once more from the web
        }
        // Only content that came from the web and could be decoded is kept, so broken bytes don't
        // enter the cache here.
        if (contenu && !reponse.loadedFromCache) co_await WWWLoad::Keep(demande->item, *reponse.bytes);

        // Removed before the receivers run: a receiver that adds the same address gets a new
        // request instead of joining one that is over.
        std::erase(file->enCours, demande);
        ++file->faits;
        // The receivers are taken out of the request before the calls, so one that calls Remove
        // can't alter the list being walked. Owners are checked just before each call, since an
        // earlier receiver may have destroyed a later one's.
        if (Repond(reponse, contenu))
            for (const Action<T>& receveur : std::exchange(demande->receveurs, {}))
                if (receveur.OwnerExists()) Guarded("the receiver of a download", [&] { receveur(contenu); });
        file->DireProgress();
        // With an empty queue this ends the coroutine, and the last one still running reports the
        // end.
        if (!file->queue.empty() || !file->enCours.empty()) continue;
        // Reset before the callback, so that progress starts from zero for what it adds; the loop
        // then picks that up without another Start.
        file->faits = 0;
        Guarded("the end of downloads", [&] { file->allLoaded(); });  // more may be wanted then
    }
}

// The template bodies are in this file, so each content type has to be instantiated here, and
// needs its own Lire and Repond.
template class BaseLoader<Shared<Texture>>;
template class BaseLoader<std::shared_ptr<const AudioClip>>;
