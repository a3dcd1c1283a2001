/*
 * Gets the bytes of an address from the disk cache or the network. WWWLoadElement turns the
 * address into a cache folder and a version; the files in that folder are named by version number
 * alone. Load looks there first, otherwise deletes the old versions and downloads, with several
 * tries. It does not write: Keep does that, under the same folder and version. ERRORED_URL is
 * shared by the downloads and cuts the tries for addresses that failed before.
 */
#include "Scripts/Chargement/WWWLoad.h"

#include <algorithm>
#include <charconv>
#include <set>

#include <fmt/format.h>

#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/Utilities/UriExtensions.h"
#include "engine/core/Background.h"
#include "engine/core/Failure.h"
#include "engine/core/Statics.h"
#include "engine/core/Utf.h"
#include "engine/files/Files.h"
#include "engine/net/Http.h"

static std::multiset<std::string> ERRORED_URL = AtLoad(ERRORED_URL);  // downloads given up, less those that succeeded since

// The cache

static std::optional<int> Version(std::string_view digits) {
    int version = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), version);
    // The whole text must be a number from 0 up: "12" counts, while "12a", "-3", an empty text and
    // a number too big for an int do not.
    bool number = error == std::errc() && end == digits.data() + digits.size() && version >= 0;
    return number ? std::optional(version) : std::nullopt;
}

static std::string Rogner(std::string text, const char* signs) {
    // If the text holds nothing but such signs, the search finds none, and npos + 1 is 0, so
    // everything is erased.
    text.erase(text.find_last_not_of(signs) + 1);
    return text;
}

/// Addresses come from outside: none may name a place outside the cache, nor the cache itself.
static bool IsBelow(const std::string& path) {
    // The path passed in ends with a slash, so a last ".." is found as well. The third test
    // refuses paths of only slashes and dots.
    return path.starts_with('/') && path.find("/../") == path.npos && path.find_first_not_of("/.") != path.npos;
}

WWWLoadElement::WWWLoadElement(const std::string& url, bool fmr) : url(url) {
    const BuildSettings& build = BuildSettings::Get();
    Http::Address address;
    UriExtensions::Pairs query;
    try {
        address = Http::Read(url);
        query = UriExtensions::ParseQueryString(address.path + "?" + address.query);
    } catch (const std::exception& e) {
        // filePath stays empty. GetCachedPath then finds nothing, RemoveFromCache and Keep do
        // nothing, and Load still tries the download.
        Hey::LOGError("[WWWLoadElement] GetCachePathFromUrl url invalide " + url + " " + e.what());
        return;
    }
    if (address.host == build.HOTE_STOCKAGE_EXPIRANT) cacheMaxDays = 7;

    // "/a/pic.png?w=100&h=50" becomes "/a/pic/w_100__h_50.png/".
    const size_t slash = address.path.rfind('/') + 1, dot = std::min(address.path.find('.', slash), address.path.size());
    // Split at the first dot after the last slash: "a.tar.gz" gives "a" and ".tar.gz". Without a
    // dot the extension is empty.
    std::string name = address.path.substr(slash, dot - slash), extension = address.path.substr(dot);
    std::optional<int> found;
    if (!name.empty()) name += '/';
    bool first = true;
    for (const auto& [key, value] : query) {
        if (key == "v") found = TypeFromServer::GetInt(Json(value));
        // The version stays out of the folder name, so that all versions of a picture share one
        // folder and an old one can be found and replaced.
        if (key == "v" || (address.host == build.HOTE_IMAGES_CDN && (key == "hash" || key == "ext"))) continue;
        // Cut by characters, not bytes, so that no UTF-8 sequence is split.
        auto cut = [](const std::string& text) { return Utf::FromCharacters(Utf::ToCharacters(text).substr(0, 30)); };
        name += (std::exchange(first, false) ? "" : "__") + cut(key) + "_" + cut(value);
    }
    if (!name.ends_with('/')) name += '/';
    // Without a usable "v" the name may carry the version: "pic_E12/" gives 12 and leaves "pic".
    // The 3 takes off "_E" and the last slash.
    if (size_t at = name.rfind("_E"); (!found || *found < 0) && at != name.npos) {
        found = Version(std::string_view(name).substr(at + 2, name.size() - at - 3));
        if (found) name.resize(at);
    }
    version = std::max(found.value_or(0), 0);

    std::string below = Rogner(address.path.substr(0, slash) + name, "/\\ ") + Rogner(extension, "/\\ ") + "/";
    below = Texte::Replace(below, {"?", "=", "&", "//"}, {"", "", "", "/"});
    // The original path is tested too, because trimming can hide a climb: "/a/.." would become
    // "/a../", which IsBelow accepts.
    const bool climbs = (address.path + "/").find("/../") != address.path.npos;
    if (!climbs && IsBelow(below)) filePath = (fmr ? ParamServeur::CachePathFMR() : ParamServeur::CachePath()) + below;
}

std::string WWWLoadElement::GetCachedPath() const {
    constexpr double DAY = 86'400;
    int newest = -1;
    for (const std::string& name : filePath.empty() ? std::vector<std::string>() : Files::Names(filePath))
        newest = std::max(newest, Version(name).value_or(-1));
    // A newer version than the one asked for will do: with 2 and 5 on disk, asking for 3 gives 5.
    // An empty folder leaves -1, below any version.
    if (newest < version) return {};
    std::string path = filePath + std::to_string(newest);
    // Days are cut to whole ones, so a limit of 7 ends after 8 full days. A file of unknown age
    // counts as too old; a limit of 0 means none.
    if (cacheMaxDays > 0 && int(Files::Age(path).value_or(1e9) / DAY) > cacheMaxDays) return {};
    return path;
}

void WWWLoadElement::RemoveFromCache() const {
    if (filePath.empty()) return;
    try {
        // Folders of longer addresses may stand beside the versions.
        for (const std::string& name : Files::Names(filePath))
            if (Version(name)) Files::Delete(filePath + name);
    } catch (const std::exception& e) {
        Hey::LOGError("[WWWLoadElement] RemoveFromCache " + url + " erreur suppression " + e.what());
    }
}

// The download

Task<WWWLoad::Reponse> WWWLoad::Load(BaseLoaderItem item, Action<float> onProgress) {
    constexpr int MAX_RETRY = 4;
    Loading loading;
    const WWWLoadElement element(item.url, item.fmr);
    for (int retries = 0;;) {
        co_await NextFrame();
        const std::string cached = item.forceLoading ? "" : element.GetCachedPath();
        if (!cached.empty()) {
            // A preload only needs the file to be there, so it is not read.
            if (item.forPreload) {
                onProgress(1);
                co_return Reponse{{}, true};
            }
            auto bytes = co_await InBackground([cached] { return std::make_shared<const std::string>(Files::Read(cached).value_or("")); });
            if (!bytes->empty()) co_return Reponse{bytes, true};
            // The file was empty or unreadable: later tries must not go back to it.
            item.forceLoading = true;
        }
        element.RemoveFromCache();
        HttpRequest request(item.url);
        request.Send();
        while (!request.Done()) {
            onProgress(request.Downloaded());
            co_await NextFrame();
        }
        // An empty answer counts as a failure, even without an error.
        if (request.Error().empty() && !request.Body().empty()) {
            // Erases one entry, not all equal ones: an address given up twice needs two successes
            // to get its full tries back.
            if (auto found = ERRORED_URL.find(item.url); found != ERRORED_URL.end()) ERRORED_URL.erase(found);
            co_return Reponse{std::make_shared<const std::string>(request.Body()), false};
        }
        // An address without a past failure gets four tries, one that is listed only one.
        if (++retries >= (ERRORED_URL.contains(item.url) ? 1 : MAX_RETRY)) {
            ERRORED_URL.insert(item.url);
            Hey::LOGError("[WWWLoad] Error loading file " + item.url + " " + (request.Error().empty() ? "datas null" : request.Error()));
            co_return Reponse();
        }
    }
}

// Takes both values by copy, since the task runs on over several frames after its caller has moved
// on.
Task<> WWWLoad::Keep(BaseLoaderItem item, std::string bytes) {
    Loading loading;
    const WWWLoadElement element(item.url, item.fmr);
    if (!item.saveToDisk || element.filePath.empty()) co_return;
    // The version is the file name, which is what GetCachedPath looks for.
    Files::Writing writing = Files::WriteInBackground(element.filePath + std::to_string(element.version), std::move(bytes));
    while (!writing.Done()) co_await NextFrame();
    if (!writing.Error().empty())
        Hey::LOGError(fmt::format("[WWWLoad] ERROR COPYING FILE {0}, {1}, {2}, {3}", item.url, element.filePath, element.version,
                                  writing.Error()));
}
