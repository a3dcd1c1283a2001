#pragma once
#include <optional>

#include "Scripts/UI/SpriteScrollController.h"

/// Turns the free scrolling of its object's SpriteScrollController into paging along one axis: let go, the content slides
/// to a page, at once or when a long flick has glided out.
///
/// Let presses take over from the slides (killTweenOnScroll of the scroller), or the finger waits for their end.
class Abs_SnapScroll : public Component {
    COMPONENT(Abs_SnapScroll)
public:
    using SnapDirection = SpriteScrollController::Axe;

    // Pages

    int GetPageActu() const { return SnapActu; }  ///< -1 until it is known
    virtual float GetPageActuRT() const = 0;      ///< where the content is between them
    int GetPageInt() const;
    int GetNbPages() const { return int(_SnapPositions.size()); }
    float GetPosSnapPositions(int index) const;   ///< where the content shows a page
    /// To the nearest page that there is; DURATION 0: at once.
    void SetPageActu(int page, float duration = 0, Easing ease = Easing::OutBack, Action<> onComplete = {});

    bool IsEnabled() const { return isEnabled_; }
    void Enable();  ///< pages that were stopped on their way go on to theirs
    virtual void Disable();
    const Ref<SpriteScrollController>& GetScroller() const { return scroller; }
    bool IsScrollStarted() const { return isScrollStarted_; }  ///< the player drags, or his flick glides on; not used yet

    // Who is told

    Event<int> OnSnapEvent;          ///< a slide to a page has ended
    Event<float> OnScrollEvent;      ///< each move, with the place between the pages
    Event<float> OnSetScrollEvent;   ///< each move that the player does not make
    Event<> OnStartScrollEvent;      ///< the player touched the pages

    // How it feels

    SnapDirection _SnapDirection = SnapDirection::X;
    bool scrollYHautVersLeBas = false;  ///< later pages lie at greater positions of the content
    float _SnapVelocity = 0;            ///< slower than this, a flick slides to a page at once
    float _ForceSnapVelocity = 0;       ///< slower than this, a glide ends at a page that is near enough
    float ForceSnapLimitMin = 0.15f, ForceSnapLimitMax = 0.5f;  ///< which shares of the way to it are near enough
    float _ForceNextVelocity = 0;       ///< from this speed on a flick turns one page at least
    float _ForceSnapDistance = 0;       ///< and so does a drag of this length; 0: however long
    float DistanceMinForFreeScroll = 0.5f;  ///< centimetres of the finger, for a flick that glides
    float VeloMinForFreeScroll = 0.5f;      ///< inches a second
    Easing SnapEasing = Easing::OutBack;
    float SnapDuration = 0.25f;         ///< seconds
    bool SnapDurationIsSpeed = false;   ///< it is units a second instead

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    virtual void MajSnapPositions() = 0;
    virtual void Brancher();  ///< listens to the scroller
    virtual void OnScroll();
    virtual void OnSetScroll();
    virtual void SnapToClosest();
    virtual void OnPointerDownScrool();
    virtual void SnapComplete();
    virtual bool EstDansPageLibre() const { return false; }  ///< the content may stay anywhere in it
    virtual int SensDuGeste() const;  ///< sign of the content's movement that decides about one page more

    /// The page that appears when the content moves down its axis, counted from the current one.
    int PasSuivant() const { return scrollYHautVersLeBas ? -1 : 1; }
    void SuivreGeste();
    virtual void NoterVitesse(float velocite);
    void ForcerParDistance(int& page) const;
    void SnapToPage(int id);
    void Glisser(float duration, Easing ease, Action<> onComplete, Action<> onCanceled = {});
    void SetEtendue(float bout);  ///< from the first page to there

    bool EnY() const { return _SnapDirection == SnapDirection::Y; }
    float ScrollPosition() const;
    float ScrollVelocity() const;
    bool EstTenu() const { return scroller->IsDown() || scroller->IsMouseWheelScrolling(); }
    void PlacerPage(Ref<SceneObject> item, float position) const;

    Ref<SpriteScrollController> scroller;
    std::vector<float> _SnapPositions;
    float _PosStart = 0;
    int SnapActu = -1;
    int FramesStall = 0;  ///< since the last move
    float maxVelo = 0;    ///< of the gesture
    bool Snapping = false, mustSnapNext = false, isScrollStarted_ = false, isEnabled_ = true;

private:
    std::optional<float> interrompu_;  ///< where Disable has stopped the content between two pages
};
