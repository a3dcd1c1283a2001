#pragma once
#include <memory>
#include <optional>

#include "engine/core/Action.h"

/// The store that the program came from: newer versions, and reviews. This one is a machine whose system brings programs.
class AppStore {
public:
    enum class Update { Unknown, Pending, Downloading, Downloaded, Installing, Installed, Failed, Canceled };

    struct News {
        bool available = false;
        int version = 0;
        // Whether it may be fetched while the player plays, or installed at once; WITHPACKS: if asset packs may go for it
        bool mayFetch = false, mayFetchWithPacks = false, mayInstall = false, mayInstallWithPacks = false;
    };

    virtual ~AppStore() = default;
    virtual void Ask(const Action<std::optional<News>>& answered) { answered(News()); }  ///< none: it could not be reached
    virtual Update Present() { return Update::Unknown; }  ///< how far an update is, at this moment
    virtual void Fetch(bool packsMayGo, const Action<Update>& ended) { ended(Update::Failed); }
    virtual void InstallNow(bool packsMayGo, const Action<Update>& ended) { ended(Update::Failed); }
    virtual void InstallFetched(const Action<bool>& ended) { ended(false); }  ///< then the program starts again
    virtual void AskForReview(const Action<bool>& ended) { ended(false); }

    static std::shared_ptr<AppStore> Device;  ///< stand-ins and tests put another here
};
