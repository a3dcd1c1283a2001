/*
 * Shows and hides what covers the screen during waits, and fills the login bar. Each key that asks
 * for an overlay has one entry in voiles; FrameStep blends them through Assombrir, and the overlay
 * goes when the last entry does. DireChangement merges these entries with the network overlay into
 * one visible state for the listeners. The bar is kept apart in barre: its calls end in
 * SetProgress, which writes to the panel and, if chosen, to the login view. The static calls reach
 * the scene through instance, which Created sets.
 */
#include "Scripts/Chargement/ScreenLoader.h"

#include <algorithm>

#include "Scripts/Chargement/CoinFall.h"
#include "Scripts/Chargement/LoadingMain.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/ScreenImage.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ScreenLoader, Component) {
    REQUIRED(LoadingMain);
    REQUIRED(OverlayLoading);
    REQUIRED(LogoLoading);
    REQUIRED(OverlayReseau);
}

bool ScreenLoader::HasOverlayReseau = AtLoad(HasOverlayReseau);
bool ScreenLoader::FakeLoading = AtLoad(FakeLoading);
bool ScreenLoader::USE_LOGIN_AS_LOADING = AtLoad(USE_LOGIN_AS_LOADING, true);

namespace {

Ref<ScreenLoader> instance = AtLoad(instance);
bool hasOverlay = AtLoad(hasOverlay);  // as last told to the listeners

// The wish of one key. There is at most one entry for each, because ShowOverlay replaces an entry
// whose key it already finds.
struct Voile {
    std::string cle;            // who holds the overlay
    float alpha = 0, logo = 0;  // how dark he wants it once it is there
    float depuis = 0;           // seconds
};
std::vector<Voile> voiles = AtLoad(voiles);
constexpr float DUREE_FONDU = 0.15f;

struct Barre {
    bool enCours = false;
    int nbSteps = 1, step = 0;
    // With four steps, a step that is half done gives 0.125 here, not 0.5.
    float part = 0;  // of the whole bar, filled inside the current step
    float temps = 0, tempsMax = 20;
} barre = AtLoad(barre);

}  // namespace

void ScreenLoader::Created() {
    // Set first, because UpdateTextes does nothing without an instance.
    instance = this;
    UpdateTextes();
}

// Overlays

void ScreenLoader::ShowOverlay(bool transparent, const std::string& idOverlay, bool logoTransparent, bool blockClick, float alpha) {
    Hey::LOGSTD("[ScreenLoader] ShowOverlay " + idOverlay);
    if (!instance) return;
    ScreenImage& overlay = *instance->OverlayLoading;
    // Coming up from hidden, it starts clear, so that the darkness of an earlier use does not
    // flash up.
    if (!overlay.Object().IsActive()) {
        overlay.SetEnabled(blockClick);
        overlay.SetAlpha(0);
        instance->LogoLoading->SetAlpha(0);
    }
    if (!idOverlay.empty()) {
        const Voile voulu{idOverlay, transparent ? 0 : alpha, transparent || logoTransparent ? 0.f : 1.f};
        // The same wish repeated keeps its entry and the time already waited. A changed one starts
        // its wait again at 0, as depuis is replaced too.
        const auto tenu = std::find_if(voiles.begin(), voiles.end(), [&](const Voile& voile) { return voile.cle == idOverlay; });
        if (tenu == voiles.end()) voiles.push_back(voulu);
        else if (tenu->alpha != voulu.alpha || tenu->logo != voulu.logo) *tenu = voulu;
    }
    // No time passes here, so nothing fades, but a wish of 0.5 or more is dark before the overlay
    // becomes active.
    instance->Assombrir(0);
    overlay.Object().SetActive(true);
    DireChangement();
}

// Most requests are answered at once: the screen does not blink for them. What shall hide the screen does it from the start.
void ScreenLoader::Assombrir(float secondes) {
    constexpr float ATTENTE = 0.25f, CACHE = 0.5f;
    float alpha = 0, logo = 0;
    for (Voile& voile : voiles) {
        voile.depuis += secondes;
        // A wish of 0.3 stays invisible for 0.25 s, is at 0.15 after 0.325 s and full after 0.4 s.
        // One of 0.5 or more is full at once, and so is its logo.
        const float part = voile.alpha >= CACHE ? 1 : Clamp01((voile.depuis - ATTENTE) / DUREE_FONDU);
        // The strongest wish counts, not the sum: 0.3 and 0.5 together give 0.5.
        alpha = std::max(alpha, voile.alpha * part);
        logo = std::max(logo, voile.logo * part);
    }
    // After 0.05 s about 37% is left, whatever the frame rate. If a holder of 0.8 goes while one
    // of 0.5 stays, the screen eases down to 0.5 and stops there.
    const float reste = std::exp(-secondes / 0.05f);  // what was darker fades
    OverlayLoading->SetAlpha(std::max(alpha, OverlayLoading->color.a * reste));
    LogoLoading->SetAlpha(std::max(logo, LogoLoading->color.a * reste));
}

// Touches count again at once; what was dark fades.
void ScreenLoader::Eclaircir() {
    if (!OverlayLoading->IsRunning() || OverlayLoading->color.a <= 0) return;
    // The real overlay is switched off right after this, so a copy does the fading. It takes no
    // touches and is destroyed at the end; the real one can be shown again meanwhile.
    const Ref<SceneObject> reste = Scene::Copy(OverlayLoading->Object(), OverlayLoading->Object().Parent());
    for (const Ref<ScreenImage>& image : reste->GetAll<ScreenImage>()) {
        image->catchesTouches = false;
        Tweens::Fade(*image, 0, DUREE_FONDU).OnEnd({reste.Get(), [reste] { Scene::Destroy(reste); }});
    }
}

void ScreenLoader::HideOverlay(const std::string& idOverlay) {
    Hey::LOGSTD("[ScreenLoader] HideOverlay " + idOverlay);
    // An empty key drops every holder. While one is left the overlay stays up, and only its
    // darkness changes.
    std::erase_if(voiles, [&](const Voile& voile) { return idOverlay.empty() || voile.cle == idOverlay; });
    if (!instance || !voiles.empty()) return;
    // Before SetActive, because Eclaircir copies the overlay as it is shown and does nothing when
    // it is not running.
    instance->Eclaircir();
    instance->OverlayLoading->Object().SetActive(false);
    DireChangement();
}

void ScreenLoader::ShowOverlayReseau() {
    if (!instance) return;
    instance->OverlayReseau->SetActive(true);
    HasOverlayReseau = true;
    DireChangement();
}

void ScreenLoader::HideOverlayReseau() {
    if (instance) instance->OverlayReseau->SetActive(false);
    HasOverlayReseau = false;
    DireChangement();
}

void ScreenLoader::DireChangement() {
    bool visible = HasOverlayReseau || !voiles.empty();
    // The new state is stored before the listeners hear of it, and they hear only of changes: a
    // second key on top of the first tells them nothing.
    if (std::exchange(hasOverlay, visible) != visible) StaticManager::OnOverlayShowHide(visible);
}

// The loading of a login

void ScreenLoader::ShowLoadingMain(bool fast) {
    barre.enCours = true;
    MontrerPanneau();
    if (fast) RemoveLoaders();
}

void ScreenLoader::HideLoadingMain() {
    barre.enCours = false;
    MontrerPanneau();
}

void ScreenLoader::MontrerPanneau() {
    // Depends on two values, so both ShowLoadingMain and HideLoadingMain come through here after
    // changing enCours.
    if (instance) instance->LoadingMain->Object().SetActive(barre.enCours && !USE_LOGIN_AS_LOADING);
}

void ScreenLoader::RemoveLoaders() {
    HideOverlay();
    HideOverlayReseau();
    HideLoadingMain();
}

void ScreenLoader::PrepareInit() {
    FakeLoading = true;
    SetProgressActu(0);
    barre.temps = 0;
    barre.tempsMax = 10;
    barre.step = 0;
    barre.nbSteps = 4;
}

void ScreenLoader::FrameStep() {
    // Overlays follow unscaled time, the bar below game time.
    if (!voiles.empty()) Assombrir(Time::UnscaledDelta());
    if (!barre.enCours) return;
    barre.temps += Time::Delta();
    // After 4 of 10 seconds the step is 0.4 full. SetProgressActu limits the share to 1, so the
    // bar waits at the end of the step for the next one.
    if (FakeLoading) SetProgressActu(barre.temps / barre.tempsMax);
}

int ScreenLoader::StepActuLoading() { return barre.step; }

void ScreenLoader::SetStepActuLoading(int step) {
    barre.step = step;
    // Time starts anew, so that FakeLoading fills the new step from its beginning.
    barre.temps = 0;
    SetProgressActu(barre.part);
}

void ScreenLoader::SetProgressActu(float progress) {
    // With four steps, step 2 and progress 0.5: part is 0.125 and the whole bar 0.25 * 2 + 0.125 =
    // 0.625.
    float step = 1.f / float(barre.nbSteps);
    barre.part = Clamp01(progress) * step;
    SetProgress(step * float(barre.step) + barre.part);
}

void ScreenLoader::SetProgress(float progress) {
    // The bar is drawn from 0.03 to 0.98, so it looks neither empty at the start nor full before
    // the loading is gone.
    const float plein = Clamp01(progress) * 0.95f + 0.03f;
    if (instance) instance->LoadingMain->LoadingBarre->fill = plein;
    if (USE_LOGIN_AS_LOADING) VueLogin::SetLoading(plein);
}

// The panel

void ScreenLoader::UpdateTextes() {
    if (!instance) return;
    instance->LoadingMain->Texte->SetText(ModelTexte::GetTexte(30));
    instance->LoadingMain->TxtVersion->SetText(ParamClient::VERSION_CLIENT_COMPLETE);
}

void ScreenLoader::DesactiverRaycaster() {
    if (instance) instance->LoadingMain->Raycaster->catchesTouches = false;
}
void ScreenLoader::ActiverRaycaster() {
    if (instance) instance->LoadingMain->Raycaster->catchesTouches = true;
}

float ScreenLoader::TempAnim() { return CoinFall::GetTempsRestant(); }
