/*
 * Holds three lists of static actions, for resets, the overlay and loss of focus, and the session
 * that waiting static methods belong to. A reset runs the registered actions first, then ends the
 * session's tasks, then the waits bound to nothing. The flags of VariablesGlobales are brought
 * back by an action registered at program load.
 */
#include "Scripts/Utilities/StaticManager.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/core/Declarations.h"
#include "engine/core/Failure.h"
#include "engine/core/Statics.h"
#include "engine/scene/Scene.h"

namespace {

template <class... A>
class Registry {
public:
    void Add(const Action<A...>& action) {
        // An action that is already listed returns before the check, so registering it again is
        // allowed even while the list runs. Removing one that is not listed is likewise harmless.
        if (std::find(actions_.begin(), actions_.end(), action) != actions_.end()) return;
        Check();
        actions_.push_back(action);
    }
    void Remove(const Action<A...>& action) {
        auto found = std::find(actions_.begin(), actions_.end(), action);
        if (found == actions_.end()) return;
        Check();
        actions_.erase(found);
    }
    void Run(A... a) {
        struct Pass {
            int& depth;
            // Counts depth instead of setting a flag, because an action may run the same list
            // again; the inner end must not unlock the outer loop. The destructor also lowers it
            // when an action throws.
            explicit Pass(int& depth) : depth(++depth) {}
            ~Pass() { --depth; }
        } pass(running_);
        for (const Action<A...>& action : actions_) action(a...);
    }

private:
    // Screens unregister when their destruction takes effect, after the pass that asked for it.
    void Check() const {
        // Adding or erasing would invalidate the iterators of the loop in Run.
        if (running_) throw Failure("a list of static actions was changed while it was being run");
    }
    std::vector<Action<A...>> actions_;
    int running_ = 0;
};

struct Registries {
    Registry<> resets, focusOut;
    Registry<bool> overlay;
} registries = AtLoad(registries);

}  // namespace

bool VariablesGlobales::MiniJeuEnCours = AtLoad(MiniJeuEnCours, false);
bool VariablesGlobales::attaqueEnCours = AtLoad(attaqueEnCours, false);
bool VariablesGlobales::animationEnCours = AtLoad(animationEnCours, false);

PROGRAM_LOAD(VariablesGlobales) {
    StaticManager::AddResetStaticAction([] {
        VariablesGlobales::MiniJeuEnCours = VariablesGlobales::attaqueEnCours = VariablesGlobales::animationEnCours = false;
    });
}

static std::shared_ptr<SessionDeJeu> session = AtLoad(session);

const SessionDeJeu& SessionDeJeu::Actuelle() {
    // Made on first request, so after a reset the next caller gets a new session.
    if (!session) session = std::make_shared<SessionDeJeu>();
    return *session;
}
void SessionDeJeu::Finir() {
    // Methods that begin while these end belong to the next one; one that stands nowhere, for it has asked for the reset,
    // ends at its next wait
    if (const std::shared_ptr<SessionDeJeu> finie = std::exchange(session, nullptr)) Tasks::StopAllOf(*finie);
}

void VariablesGlobales::SetBGCameraActive(bool actif) {
    // Does nothing while there is no instance or it has no background camera.
    if (auto ecran = ResolutionUtils::Instance; ecran && ecran->BGCam) ecran->BGCam->SetActive(actif);
}

void StaticManager::AddResetStaticAction(const Action<>& action) { registries.resets.Add(action); }
void StaticManager::RemoveResetStaticAction(const Action<>& action) { registries.resets.Remove(action); }
void StaticManager::ResetStatics() {
    // Actions come first, so the state is already back when the tasks are stopped. If one throws,
    // neither of the following steps is reached.
    registries.resets.Run();
    SessionDeJeu::Finir();
    Waits::EndUnbound();
}

void StaticManager::AddOnOverlayShowHideAction(const Action<bool>& listener) { registries.overlay.Add(listener); }
void StaticManager::OnOverlayShowHide(bool visible) { registries.overlay.Run(visible); }

void StaticManager::AddOnFocusOutActionAction(const Action<>& action) { registries.focusOut.Add(action); }
void StaticManager::OnFocusOut() { registries.focusOut.Run(); }
