#pragma once
#include <string>

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/core/Task.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/SceneObject.h"

// What a feature takes while it works, and gives back whatever becomes of it: as a local of a method that waits, or as a
// member of the object that works.

/// Pop-ups that others push on the player wait.
class RetientPopups {
public:
    /// SHOWPOPUPIFNEEDED: one that waits shows at the end.
    explicit RetientPopups(std::string nom, bool showPopupIfNeeded = true) : nom_(std::move(nom)), montre_(showPopupIfNeeded) {
        PopupsInterActions::PreventInterruptions(nom_);
    }
    ~RetientPopups() { PopupsInterActions::StopPreventInterruptions(nom_, montre_); }
    RetientPopups(const RetientPopups&) = delete;

private:
    std::string nom_;
    bool montre_;
};

/// An overlay takes every touch.
class CouvreEcran {
public:
    explicit CouvreEcran(std::string id, float alpha = 0.3f, bool sansLogo = true) : id_(std::move(id)) {
        ScreenLoader::ShowOverlay(false, id_, sansLogo, true, alpha);
    }
    ~CouvreEcran() { ScreenLoader::HideOverlay(id_); }
    CouvreEcran(const CouvreEcran&) = delete;

private:
    std::string id_;
};

/// What answers, buys or sells comes for ARRIVEE seconds, or shows at once as a window over it closes. It takes no touch until
/// it has stood a moment and the finger has rested: taps that were meant for what stood there before would spend something.
Task<> RetenirDoigtHatif(float arrivee);

/// Something flies over the whole screen: no pop-up opens below it, also none that a reward brings.
class RetientFile {
public:
    RetientFile() { PopupManager::Retenir(); }
    ~RetientFile() { PopupManager::Relacher(); }
    RetientFile(const RetientFile&) = delete;
};

/// The same, and no button answers but those on SAUF itself.
class RetientClics {
public:
    explicit RetientClics(const Component& sauf) : sauf_(sauf.Object()) { BoutonSprite::AutoriseClicOn(std::vector{sauf_}); }
    ~RetientClics() {
        if (sauf_) BoutonSprite::RemoveGoAutoriseClic(*sauf_);
    }
    RetientClics(const RetientClics&) = delete;

private:
    RetientFile file_;
    Ref<SceneObject> sauf_;
};

/// The header's menu and its "+" would open nothing, and are away.
class CacheBoutonsHeader {
public:
    CacheBoutonsHeader() { Navigation::DisplayMenuEtPlus(false); }
    ~CacheBoutonsHeader() { Navigation::DisplayMenuEtPlus(true); }
    CacheBoutonsHeader(const CacheBoutonsHeader&) = delete;
};

/// The view behind a screen that covers all of it is not drawn, and rests.
class CacheVue {
public:
    explicit CacheVue(std::string nom) : nom_(std::move(nom)) { GameController::HideCurrentView(nom_, false); }
    ~CacheVue() { GameController::ShowCurrentView(nom_); }
    CacheVue(const CacheVue&) = delete;

private:
    std::string nom_;
    PicturesKept images_;
};
