#pragma once
#include "engine/core/Action.h"
#include "engine/scene/Component.h"

/// Runs an action once after a delay. Actions are their own key: adding an equal one again re-arms it. An action whose
/// screen object was destroyed meanwhile is dropped. Scheduled actions survive game resets.
class SetTimeout : public Component {
    COMPONENT(SetTimeout)
public:
    /// Runs METHOD when DELAY seconds have passed on the scaled or the unscaled clock, at the earliest after MINFRAMES
    /// passes that saw it due; with MOUSEUPONLY only once no key, touch or primary button is down.
    static void Add(const Action<>& method, float delay, int minFrames = 1, bool unscaled = false, bool mouseUpOnly = false);
    static void AddUnscaled(const Action<>& method, float delay, int minFrames = 1) { Add(method, delay, minFrames, true); }
    static void Remove(const Action<>& method);
    /// The next pass only reads the clock: what passed in the background does not count.
    static void ResetStatic();

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    static void MakeSureOfHost();
};
