#pragma once
#include <memory>

#include "Scripts/Effets/AnimTransitionInfo.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"
#include "engine/math/Easing.h"

class Material;
class ScreenImage;
class Sprite;
class SpriteRendererColorHelper;
class Texture;

/// Covers a change of screen without coins. One runs at a time: a newer one takes over, and the older one's OnCancel comes
/// instead of its OnComplete. The game itself lets coins rain, see Transitions.
class TranstitionSansPieces : public AsyncBehaviour {
    COMPONENT(TranstitionSansPieces)
public:
    using Infos = std::shared_ptr<AnimTransitionInfo>;

    void StartTransition(Infos infos, float duration = -1);  ///< below 0: its own duration
    Infos DoTransition(Action<> OnTransition, Action<> OnComplete = {}, float duration = -1);  ///< the screen is there at once
    void ForceCompleteCurrent();

protected:
    virtual Task<> Jouer(Infos infos, float duration) = 0;
    virtual void Cacher() = 0;
    /// Calls MONTRER with the share that has passed, eased, once a frame.
    Task<> Passer(float duration, Action<float> montrer);
    Task<> AttendreVue(Infos infos);

    float durationBase = 0.8f;
    Easing easeBase = Easing::Linear;

private:
    Task<> Suivre(Infos infos, float duration);
    Infos _currentInfo;
    Task<> joue_;
};

/// The picture of the old screen breaks up, and that of the new one comes together.
class TranstitionGlitch : public TranstitionSansPieces {
    COMPONENT(TranstitionGlitch)
protected:
    Task<> Jouer(Infos infos, float duration) override;
    void Cacher() override;

private:
    Task<> TakeScreenshot();  ///< shows the world as it is now
    Ref<ScreenImage> transition;
    Shared<Texture> photo_;
};

/// Like a screen that is switched off, or on: all shrinks into a line, or grows out of it.
class TranstitionOnOff : public TranstitionSansPieces {
    COMPONENT(TranstitionOnOff)
public:
    bool reversed = false;  ///< the cover grows before the change, instead of shrinking after it

protected:
    Task<> Jouer(Infos infos, float duration) override;
    void Cacher() override;

private:
    Ref<SceneObject> _parent, _line, _tr;  ///< all of it; the line; what grows and shrinks
    Ref<ScreenImage> _fond;
    float scaleBase = 1;
};
