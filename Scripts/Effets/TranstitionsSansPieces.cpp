/*
 * Runs transitions without coins, one at a time for each component. StartTransition first forces
 * the current one to its end, then Suivre runs the virtual Jouer, hides everything and calls
 * OnComplete. A Jouer covers the screen, calls Couvrir to make the change, waits for VueLoaded and
 * uncovers again. _currentInfo names the running transition, and Couvrir uses it to notice that
 * another has taken over.
 */
#include "Scripts/Effets/TranstitionsSansPieces.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScreenImage.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(TranstitionSansPieces, AsyncBehaviour) {
    FIELD(durationBase);
    FIELD(easeBase);
}

void TranstitionSansPieces::StartTransition(Infos infos, float duration, std::optional<Easing> ease) {
    ForceCompleteCurrent();
    _currentInfo = infos;
    ease_ = ease.value_or(easeBase);
    // A negative duration stands for the configured one.
    Suivre(infos, duration < 0 ? durationBase : duration);
}

TranstitionSansPieces::Infos TranstitionSansPieces::DoTransition(Action<> OnTransition, Action<> OnComplete, float duration,
                                                                  std::optional<Easing> ease) {
    auto infos = std::make_shared<AnimTransitionInfo>();
    infos->OnTransition = std::move(OnTransition);
    infos->OnComplete = std::move(OnComplete);
    // The change is complete when OnTransition returns, so AttendreVue has nothing to wait for.
    infos->VueLoaded = true;
    StartTransition(infos, duration, ease);
    return infos;
}

void TranstitionSansPieces::ForceCompleteCurrent() {
    // Emptied before the callbacks below, so one that starts another transition does not end this
    // one a second time.
    const Infos infos = std::exchange(_currentInfo, {});
    if (!infos) return;
    Tasks::StopAllOf(*this);
    Cacher();
    infos->CallOnTransition();
    // The flag is set as it is read: OnCancel comes only when OnComplete has not been called yet.
    if (!std::exchange(infos->OnCompleteCalled, true)) infos->OnCancel();
}

Task<> TranstitionSansPieces::Suivre(Infos infos, float duration) {
    co_await Jouer(infos, duration);
    Cacher();
    // Cleared first, so a transition started from OnComplete does not find this one still running.
    _currentInfo = {};
    infos->CallOnComplete();
}

Task<> TranstitionSansPieces::Passer(float duration, Action<float> montrer) {
    // Halfway through 0.5 seconds, t / duration is 0.5. With a duration of 0 the loop is skipped,
    // so nothing is divided by zero.
    for (float t = 0; t < duration; t += Time::Delta()) {
        montrer(Ease(ease_, t / duration));
        co_await WaitForNextFrame();
    }
    // The last frame seldom falls exactly on the end, so the final state is shown explicitly.
    montrer(1);
}

void TranstitionSansPieces::Couvrir(Infos infos) {
    infos->CallOnTransition();
    if (infos != _currentInfo) throw Cancelled();  // whoever was told began another one
}

Task<> TranstitionSansPieces::AttendreVue(Infos infos) {
    while (!infos->VueLoaded) co_await WaitForNextFrame();
}

// Glitch

DESCRIBE(TranstitionGlitch, TranstitionSansPieces) {
    REQUIRED(cameraScreenshot);
    REQUIRED(transition);
}

/// The middle of the screen, where the game's own picture lies.
static Rect Bande() {
    constexpr float HAUTEUR = 990, LARGEUR_BANDE = 352, HAUTEUR_BANDE = 650, BAS = 203;
    const Vec2 ecran = Screen::Size();
    // On a screen 1000 wide and 1980 high, k is 2: the band is 704 by 1300 at x 148 and y 406. A
    // screen only 600 wide limits it to 600 at x 0.
    const float k = ecran.y / HAUTEUR;
    const float largeur = std::min(std::floor(k * LARGEUR_BANDE), ecran.x), hauteur = std::min(std::floor(k * HAUTEUR_BANDE), ecran.y);
    return {std::floor((ecran.x - largeur) / 2), std::floor(k * BAS), largeur, hauteur};
}

Task<> TranstitionGlitch::TakeScreenshot() {
    const Vec2 ecran = Screen::Size();
    const Shared<Texture> photo = cameraScreenshot->target = Texture::Target(int(ecran.x), int(ecran.y));
    Signal prise;
    const Action<> dire = prise;
    // Listening starts before the camera is switched on, so its first picture is not missed.
    cameraScreenshot->drawn.Add(dire);
    cameraScreenshot->SetEnabled(true);
    // Runs however the coroutine ends, also when it is stopped while waiting. The camera may be
    // gone by then, hence the test.
    const AtExit ranger([&] {
        if (!cameraScreenshot) return;
        cameraScreenshot->drawn.Remove(dire);
        cameraScreenshot->SetEnabled(false);
        cameraScreenshot->target = {};
    });
    co_await Until(prise);
    const Rect bande = Bande();
    transition->share = {bande.x / ecran.x, bande.y / ecran.y, bande.width / ecran.x, bande.height / ecran.y};
    // The photo's rows are counted from the opposite edge: in a height of 1980, a band whose top
    // is at 1706 starts at 274.
    transition->sprite = Sprite::Of(photo, Rect{bande.x, ecran.y - bande.Top(), bande.width, bande.height});
    transition->Object().SetActive(true);
}

Task<> TranstitionGlitch::Jouer(Infos infos, float duration) {
    co_await TakeScreenshot();
    const Shared<Material> matGlitch = Material::Of("Shaders/GlitchTransition");
    transition->material = matGlitch;
    matGlitch->properties.Set("_glitchMoveY", float(Random::Range(-10, 10)));
    matGlitch->properties.Set("_glitchPower", Random::Range(0.5f, 1.2f));
    auto troubler = [this, matGlitch](float sens) {
        matGlitch->properties.Set("_sens", sens);
        // The first half runs _transition from 0 to 1, the second from 1 back to 0.
        return Action<float>(this, [matGlitch, sens](float part) { matGlitch->properties.Set("_transition", sens > 0 ? part : 1 - part); });
    };
    co_await Passer(duration / 2, troubler(1));
    Couvrir(infos);
    co_await AttendreVue(infos);
    // Taken only after the new view is loaded, so the second half dissolves a picture of the new
    // screen.
    co_await TakeScreenshot();
    infos->ScreenshotReady = true;
    co_await Passer(duration / 2, troubler(-1));
}

void TranstitionGlitch::Cacher() {
    transition->Object().SetActive(false);
    // Lets go of the sprite made from the screenshot, which would otherwise be held until the next
    // transition.
    transition->sprite = {};
}

// Off and on

DESCRIBE(TranstitionOnOff, TranstitionSansPieces) {
    FIELD(reversed);
    REQUIRED(_parent);
    REQUIRED(_line);
    REQUIRED(_tr);
    REQUIRED(_fond);
    FIELD(scaleBase);
}

Task<> TranstitionOnOff::Jouer(Infos infos, float duration) {
    constexpr float FONDU = 0.1f, REPOS = 0.25f;
    _parent->SetActive(true);
    _line->SetActive(true);
    // Reversed, the picture grows over a background that fades in, and the change comes when it is
    // full size. Otherwise the background is opaque at once, the change is made and the picture
    // then shrinks.
    _tr->SetLocalScale(reversed ? 0 : scaleBase);
    _fond->SetAlpha(reversed ? 0.f : 1.f);
    if (reversed) co_await Tweens::Fade(*_fond, 1, FONDU);
    else Couvrir(infos);

    co_await Passer(duration, {this, [this](float part) { _tr->SetLocalScale(scaleBase * (reversed ? part : 1 - part)); }});
    Couvrir(infos);
    co_await AttendreVue(infos);
    _line->SetActive(false);
    _tr->SetLocalScale(0);
    co_await Tweens::Fade(*_fond, 0, FONDU);
    // Suivre hides the parent and calls OnComplete only after this pause.
    co_await AsyncDelay(REPOS);
}

void TranstitionOnOff::Cacher() { _parent->SetActive(false); }
