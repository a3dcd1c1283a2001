/*
 * Carries out a change from one view to the next and keeps track of which view stands. ChangeDeVue
 * cancels the change under way and starts the coroutine Changer, which tells the old view that it
 * is left, starts the coin transition, obtains the new view, waits until it is ready and then
 * releases the screen. Several frames pass in between, so Changer looks at its token after each
 * wait and stops before it touches shared state on behalf of a change that has been replaced.
 * ResetNavigation and DoDeco bring that shared state back to the start.
 */
#include "Scripts/Navigation/Navigation.h"

#include <fmt/format.h>

#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Chargement/TchouTchou.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Effets/TranstitionCoin.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Mains/VueLogin.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"

Ref<Navigation> Navigation::instance = AtLoad(instance);

// The number of a TypeVue is the index into this table, so the order must follow that enum: value
// 3 loads the template "Vues/Caverne".
static constexpr const char* NOMS_VUES[] = {"Vues", "Reglages", "Login", "Caverne", "CoinPusher"};
static constexpr char CHANGEMENT[] = "changeVue";

static CancelSource enCours = AtLoad(enCours);  // the change of view that is under way

PROGRAM_LOAD(Navigation) {
    StaticManager::AddResetStaticAction([] { enCours.Cancel(); });
}

// The order matters: ResetNavigation goes through static methods that need the instance, and
// hiding header and footer works only after CreerCadre has marked both as shown.
void Navigation::Created() {
    instance = this;
    StaticManager::AddResetStaticAction({this, &Navigation::ResetNavigation});
    CreerCadre();
    ResetNavigation();
}

void Navigation::ResetNavigation() {
    HudAffiche = false;
    FirstLoadingVue = true;
    ResetCadre();
}

// The login view is kept, as Changer takes it from VueLogin again instead of loading it. With
// typeActu back at vide, ChangeToHome works even if Home was the last view.
void Navigation::DoDeco() {
    if (!instance) return;
    PopupManager::PreventPopup();
    BoutonSprite::ClearAutoriseClic();
    Ref<Abs_vue>& vue = instance->vueActu;
    if (vue && !vue.As<VueLogin>()) Scene::Destroy(Ref<SceneObject>(vue->Object()));
    instance->ResetNavigation();
    instance->typeActu = TypeVue::vide;
}

void Navigation::OnResize() {
    if (instance) instance->GestionScale();
}

Ref<Abs_vue> Navigation::VueActu() { return instance ? instance->vueActu : nullptr; }

// Changing the view

void Navigation::ChangeToLogin() { ChangeDeVue(TypeVue::Login); }
void Navigation::ChangeToHome() {
    if (instance && instance->typeActu != TypeVue::Home) ChangeDeVue(TypeVue::Home);
}

void Navigation::ChangeDeVue(TypeVue typeVue) {
    if (!instance) return;
    // Cancelled before it is replaced: afterwards nothing here could reach the older change's
    // token.
    enCours.Cancel();
    enCours = CancelSource();
    instance->Changer(typeVue, enCours);
}

Task<Ref<Abs_vue>> Navigation::GetVue(TypeVue typeVue) {
    // As size_t a negative value becomes huge, so one comparison rejects both ends of the range.
    if (size_t(typeVue) >= std::size(NOMS_VUES)) co_return nullptr;
    Ref<SceneObject> modele = co_await Templates::LoadAsync(std::string("Vues/") + NOMS_VUES[int(typeVue)]);
    co_return modele ? modele->Get<Abs_vue>() : Ref<Abs_vue>();
}

// A change that a newer one or a logout has ended leaves the overlay and the pop-ups to that.
Task<> Navigation::Changer(TypeVue typeVue, CancelToken token) {
    const bool versLogin = typeVue == TypeVue::Login;
    PopupsInterActions::PreventInterruptions(CHANGEMENT);
    ScreenLoader::ShowOverlay(true, CHANGEMENT, true, true, 0.3f);
    DisplayBoutonCommun(false, false);
    AfficheCompteurJetonsAuto();
    Ref<Abs_vue> vueAvant = vueActu;
    if (vueAvant) Guarded("a view that is left", [&] { vueAvant->OnChangeVue(); });

    std::shared_ptr<AnimTransitionInfo> transition;
    if (!std::exchange(FirstLoadingVue, false)) {
        transition = std::make_shared<AnimTransitionInfo>();
        // Holds the old view itself, because vueActu may already name the new one when this runs.
        // The login view is only hidden; another view is destroyed.
        transition->OnTransition = Unowned{[vueAvant] {
            if (vueAvant.As<VueLogin>()) VueLogin::MasquerLoading();
            else if (vueAvant) Scene::Destroy(Ref<SceneObject>(vueAvant->Object()));
        }};
        TranstitionCoin::StartTransition(transition);
    }
    co_await GameController::OnBeforeLoadView();
    if (token.IsCancelled()) co_return;
    DisplayBtnFleche(!versLogin);

    if (typeVue == TypeVue::Caverne) {
        Signal recus;
        ModelCarouselGagnants::Get(recus);
        // Ends on the data or on the cancellation, whichever comes first; the check below tells
        // them apart.
        co_await Until(recus).Unless(token);
        if (token.IsCancelled()) co_return;
    }
    typeActu = typeVue;
    GestionScale();

    Ref<Abs_vue> vue = versLogin ? Ref<Abs_vue>(VueLogin::GetVueLoading()) : nullptr;
    const bool aMoi = !vue;  // made here: goes when the change is ended before it stands
    if (aMoi) {
        Ref<Abs_vue> modele = co_await GetVue(typeVue);
        if (token.IsCancelled()) co_return;
        vue = Scene::Copy(modele);
        if (!vue) {
            Hey::LOGError(fmt::format("The view {} cannot be loaded", EnumName(typeVue)));
            GameController::ResetGame();
            co_return;
        }
    }
    vueActu = vue;
    // Ends a cancelled change after the view exists: a copy made here is destroyed, while a login
    // view that was already there stays.
    auto finie = [&] {
        if (!token.IsCancelled()) return false;
        if (aMoi && vue) Scene::Destroy(Ref<SceneObject>(vue->Object()));
        return true;
    };
    // The loop below goes on as soon as either LoadingDone or StartedOK is set, and also stops if
    // the view disappears.
    Guarded("a view that prepares itself", [&] { vue->PrepareVue(); });
    while (vue && !vue->LoadingDone && !vue->StartedOK && !token.IsCancelled()) co_await NextFrame();
    if (finie()) co_return;

    if (!versLogin) {
        // Header and footer slide in only with the first view after the login; later changes find
        // the flag set.
        if (!std::exchange(HudAffiche, true)) {
            AfficherHeader(true, false);
            AfficherFooter(true, false, true);
            GestionScale();
        }
        if (ModelPusher::NiveauMax > 1 && AtlasLoader::IsSideLoadLoading) {
            ScreenLoader::ShowOverlaySansLogo("loadingassets", 0.7f);
            TchouTchou::ShowLoader();
            // Tied to the block, so overlay and loader also go when the wait ends by cancellation.
            AtExit cacher([] {
                ScreenLoader::HideOverlay("loadingassets");
                TchouTchou::HideLoader();
            });
            while (AtlasLoader::IsSideLoadLoading && !token.IsCancelled()) {
                TchouTchou::SetProgress(AtlasLoader::LoadingProgress);
                co_await NextFrame();
            }
        }
        if (finie()) co_return;
    } else if (std::exchange(HudAffiche, false)) {
        MasquerHeader(true);
        MasquerFooter(true);
    }
    // A handshake with the coins: wait until they have called OnTransition, report the new view
    // through VueLoaded, then wait for their end. On the first change there is no transition and
    // all this is skipped.
    if (transition) {
        while (!transition->OnTransitionCalled && !token.IsCancelled()) co_await NextFrame();
        if (finie()) co_return;
        transition->VueLoaded = true;
        while (!transition->OnCompleteCalled && !token.IsCancelled()) co_await NextFrame();
        if (finie()) co_return;
    }
    GestionScale();
    co_await GameController::OnAfterLoadView(vue);
    if (token.IsCancelled()) co_return;  // a newer change takes this view away once its coins cover the screen
    ScreenLoader::HideOverlay(CHANGEMENT);
    PopupsInterActions::StopPreventInterruptions(CHANGEMENT, true);
}
