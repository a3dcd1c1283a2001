/*
 * Plays the opening animation and shows a loading bar over it. Play resets the scene through
 * Preparer and then runs Jouer, a task that waits for each stage in turn: sound, first logo away,
 * second logo in, then out, background gone. The task is held in sequence, so that a new Prepare
 * or Play can stop it. The bar is independent of these stages and is driven by the static calls,
 * which have no effect on the scene before Created has set instance.
 */
#include "Scripts/Chargement/TchouTchou.h"

#include <fmt/format.h>

#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/ScreenImage.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(TchouTchou, Component) {
    REQUIRED(tchoutchou_clip);
    REQUIRED(Parent);
    REQUIRED(LogoAndroid);
    REQUIRED(LogoTavrin);
    REQUIRED(Fond);
    REQUIRED(LoadingBarre);
    REQUIRED(ProgressBar);
    REQUIRED(ProgressText);
    FIELD(EaseFade);
    FIELD(FadeDuration);
    FIELD(FadeDelay);
    FIELD(FinalFadeDuration);
    FIELD(FinalFadeDelay);
    FIELD(EaseScale);
    FIELD(logoScale);
    FIELD(ScaleDuration);
    FIELD(ScaleDelay);
}

static Ref<TchouTchou> instance = AtLoad(instance);

void TchouTchou::Created() {
    instance = this;
    tchoutchou_src.SetClip(AudioClip::Load("sounds/" + tchoutchou_clip));
}

void TchouTchou::Prepare() {
    if (instance) instance->Preparer();
}

void TchouTchou::Preparer() {
    // Stopped first, or the old run would go on changing the logos that are reset below.
    sequence.Stop();
    TxtLoading = ModelJoueur::Langue() == "fr" ? "CHARGEMENT DES ÉLÉMENTS DU JEU " : "LOADING GAME ASSETS ";
    HideLoader();
    ProgressText->SetText("");
    ProgressBar->fill = 0;
    Tweens::Kill(Parent);
    Parent->SetLocalScale(1);
    for (const Ref<ScreenImage>& image : {LogoAndroid, LogoTavrin, Fond}) {
        // Fades run on the image and scalings on its object, so both are ended; otherwise they
        // would overwrite the values set here.
        Tweens::Kill(image);
        Tweens::Kill(image->Object());
        image->Object().SetLocalScale(1);
        // The second logo starts invisible because Jouer fades it in after the first has gone.
        image->SetAlpha(image == LogoTavrin ? 0 : 1);
    }
    Parent->SetActive(true);
}

// The loading bar

void TchouTchou::ShowLoader() {
    if (instance) instance->LoadingBarre->SetActive(true);
}
void TchouTchou::ShowLoaderDelayed() { SetTimeout::Add(&TchouTchou::ShowLoader, 1); }
void TchouTchou::HideLoader() {
    // Also cancels a delayed ShowLoader, which would otherwise bring the bar back up to a second
    // later.
    SetTimeout::Remove(&TchouTchou::ShowLoader);
    if (instance) instance->LoadingBarre->SetActive(false);
}

void TchouTchou::SetProgress(float progress) {
    if (!instance) return;
    progress = Clamp01(progress);
    instance->ProgressBar->fill = progress;
    // Cut, not rounded: 0.996 shows 99%, and 100% appears only at 1.
    instance->ProgressText->SetText(fmt::format("{}{}%", instance->TxtLoading, int(progress * 100)));
}

// The sequence

void TchouTchou::Play(const Action<>& onTchouSoundOK, const Action<>& onComplete) {
    // Without an instance neither callback is called.
    if (!instance) return;
    instance->Preparer();
    instance->sequence = instance->Jouer(onTchouSoundOK, onComplete);
}

Task<> TchouTchou::Jouer(Action<> onTchouSoundOK, Action<> onComplete) {
    tchoutchou_src.Stop();
    co_await Seconds(ScaleDelay);
    // Read at each run, so a changed sound setting counts the next time.
    tchoutchou_src.SetVolume(GameController::VOLUME_MULTIPLICATOR_SFX() * 0.3f * PreferencesJoueur::Pref_Son());
    tchoutchou_src.Play();
    // Without a clip there is no wait, and the logo leaves at once.
    if (auto clip = tchoutchou_src.Clip()) co_await Seconds(clip->Length());

    co_await EnvolerLogo(LogoAndroid);
    co_await Tweens::Fade(*LogoTavrin, 1, FadeDuration);
    onTchouSoundOK();

    co_await Seconds(ScaleDelay);
    co_await EnvolerLogo(LogoTavrin);
    // With the preset times this waits 1.2 - 0.6 = 0.6 s before the background fades.
    co_await Seconds(FinalFadeDelay - FadeDelay);
    co_await Tweens::Fade(*Fond, 0, FinalFadeDuration);
    // Hidden before the callback, so whoever is told finds the splash already gone.
    Parent->SetActive(false);
    onComplete();
}

Task<> TchouTchou::EnvolerLogo(Ref<ScreenImage> logo) {
    // Not awaited, so it runs beside the scaling. With the preset times it starts after 0.1 s and
    // ends at 0.45 s, just before the logo has finished growing at 0.5 s.
    Tweens::Fade(*logo, 0, FadeDuration).Delay(FadeDelay - ScaleDelay).Ease(EaseFade);
    co_await Tweens::Scale(logo->Object(), logoScale, ScaleDuration).Ease(EaseScale);
}
