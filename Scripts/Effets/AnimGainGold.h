#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/anim/StateMachine.h"
#include "engine/core/Action.h"
#include "engine/data/Asset.h"
#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Easing.h"

class AnimFxGold;
class Animator;
class Sprite;
class SpriteRenderer;
class Text;

/// The panel that celebrates a large gain of gold. Whoever needs one makes it, awaits StartAnimation, and destroys it.
class AnimGainGold : public AsyncBehaviour {
    COMPONENT(AnimGainGold)
public:
    /// MONTANT: in cents. SLOTS: what a slot machine's reels show; empty for other gains.
    Task<> StartAnimation(int montant, std::vector<int> slots = {});

    // For clips: the light along the screen's edges

    void AfficheContours();
    void HideContours();

    void Created() override;
    void Destroyed() override;

protected:
    virtual void SetAnimation(int montant, const std::vector<int>& slots);
    NameId animGainGoldID = "animGainGold";  ///< played first

private:
    Task<> ContinuerAnim();  ///< not used yet
    void Detruire();
    Action<> Reset() { return {this, &AnimGainGold::Detruire}; }

    Ref<Text> texteMontant;
    Ref<Animator> _animator;
    Ref<AnimFxGold> animFxGold;
    Color colorVert{0, 0.9f, 0, 0.4f};
};

/// The same; it also shows the symbols that a slot machine has won with.
class AnimGainGoldJackpot : public AnimGainGold {
    COMPONENT(AnimGainGoldJackpot)
public:
    /// The reels that won: those that show the first symbol that two of them share; the last one when all differ.
    static std::vector<int> Gagnants(const std::vector<int>& symboles);

protected:
    void SetAnimation(int montant, const std::vector<int>& slots) override;

private:
    std::vector<Ref<SceneObject>> slotsPiece;              ///< one a reel
    std::vector<Ref<SpriteRenderer>> spritesRenderPiece;   ///< the same
    std::vector<Shared<Sprite>> spritesPiece;              ///< by symbol
};

/// Coins that fly from the panel to the gold counter.
class AnimFxGold : public Component {
    COMPONENT(AnimFxGold)
public:
    void AnimationFxGold(const Action<>& onComplete, int montant);  ///< told when the first one lands

private:
    Ref<SceneObject> posDepartPiece;
    float scaleDepartPiece = 0.3f, dureeScaleFin = 0.7f;
    Easing easeScaleFin = Easing::InBack;
};

// Curves for those who design these shows; no template uses them yet

class CurvesJackpotTirelire : public Asset {
    ASSET(CurvesJackpotTirelire)
public:
    Curve curvePosY_parentMove, curvePosY_parentMove_1, curvePosY_parentMove_2;
};

class TestCurves : public Asset {
    ASSET(TestCurves)
public:
    void AddCurve(const Curve& curve) { Curves.push_back(curve); }
    std::vector<Curve> Curves;
};
