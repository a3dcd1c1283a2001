/*
 * Runs the start screen as one set of objects that changes between loading, the terms and the ways
 * into the game. The static calls go to Instance and do nothing when there is none. ModeLoading,
 * ModeLogin and ModeCGU go on only for a view with IsLoadingView. While IsModeCGU is set, a change
 * to loading or login first closes the terms through MasquerCGU, which goes on from its end
 * callback. Objects move by tweens, so a method that takes one over has to reckon with a tween
 * still running.
 */
#include "Scripts/Mains/VueLogin.h"

#include <fmt/format.h>

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Caverne/DefilementGagnants.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/ComportementByDevice/ConnectWithApple.h"
#include "Scripts/ComportementByDevice/ConnectWithGoogle.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/SpriteProgressBar.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/locale/Culture.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(VueLogin, Abs_vue) {
    FIELD(IsLoadingView);
    REQUIRED(LoadingSGroup);
    REQUIRED(OverlayFadeOut);
    REQUIRED(progressBar);
    REQUIRED(ImgLogo);
    REQUIRED(BoutonConnectGoogle);
    REQUIRED(BoutonConnectApple);
    REQUIRED(BoutonConnectGuest);
    REQUIRED(TxtConnectGoogle);
    REQUIRED(TxtConnectApple);
    REQUIRED(TxtConnectGuest);
    REQUIRED(BoutonPlay);
    FIELD(Drapeaux);
    REQUIRED(DrapeauSelection);
    REQUIRED(ParentDrapeaux);
    FIELD(AfficheDrapeaux);
    REQUIRED(GroupeGagnants);
    REQUIRED(DefilementGagnants);
    REQUIRED(txtGagnant);
    REQUIRED(GroupeCGU);
    REQUIRED(TxtCGU);
    REQUIRED(BtnCGUReglement);
    REQUIRED(BtnCGUReglement2);
    REQUIRED(BtnCGUAccepter);
    REQUIRED(patternCGU);
}

Ref<VueLogin> VueLogin::Instance = AtLoad(Instance);

static constexpr float LOGO_CHARGEMENT = 1.1f, LOGO_ENTREE = 4, LOGO_CGU = 4.67f;  // its height

void VueLogin::AfficheModeLoading() {
    if (Instance) Instance->ModeLoading();
}
void VueLogin::AfficheModeLogin() {
    if (Instance) Instance->ModeLogin();
}
void VueLogin::AfficheModeCGU(const Action<>& onAccepte) {
    if (Instance) Instance->ModeCGU(onAccepte);
}
void VueLogin::MasquerLoading() {
    if (Instance) Instance->Hide();
}
// Null also when the current view is not the loading view, so SetLoading needs this one test and
// drops the progress otherwise.
Ref<VueLogin> VueLogin::GetVueLoading() { return Instance && Instance->IsLoadingView ? Instance : nullptr; }
void VueLogin::SetLoading(float progression) {
    if (GetVueLoading()) Instance->progressBar->SetProgression(progression);
}

// Coming and going

void VueLogin::OnViewAwake() {
    Instance = this;
    // Only the loading view listens for resizes and static resets. Destroyed removes both with the
    // same pairs of object and method.
    if (IsLoadingView) {
        StaticManager::AddResetStaticAction({this, &VueLogin::ResetStatics});
        ResolutionUtils::OnResolutionChangeSimple.Add({this, &VueLogin::OnResize});
    } else {
        progressBar->Object().SetActive(false);
    }
    GroupeCGU->SetActive(false);
    GroupeGagnants->SetActive(false);
    // Read before anything moves the group: AfficherListGagnants ends its rise here, and a later
    // reading could catch it halfway.
    placeGagnants = GroupeGagnants->LocalPosition().y;
}

void VueLogin::Destroyed() {
    Instance = {};
    ResolutionUtils::OnResolutionChangeSimple.Remove({this, &VueLogin::OnResize});
    StaticManager::RemoveResetStaticAction({this, &VueLogin::ResetStatics});
}

void VueLogin::Started() {
    Abs_vue::Started();
    BoutonConnectGuest->action = &GameController::AfficheVueStart;
    BoutonConnectApple->action = {this, &VueLogin::PlayWithApple};
    BoutonConnectGoogle->action = {this, &VueLogin::PlayWithGoogle};
    BoutonPlay->action = &GameController::AfficheVueStart;
    Init();
    OnResize();
}

// It may have hidden itself behind another view.
void VueLogin::PrepareVue() {
    // A veil from Hide may still be closing, and its end would switch off the view that is coming
    // back.
    Tweens::Kill(OverlayFadeOut);
    OverlayFadeOut->SetAlpha(0);
    // Hide only takes the touch from the buttons and leaves their size, so after it they must be
    // put away before the view is seen again.
    if (!Object().IsActive()) MasquerBoutons();
    Object().SetActive(true);
    Abs_vue::PrepareVue();
}

void VueLogin::StartVue() {
    Abs_vue::StartVue();
    if (ModelPrincipal::PreloadAssetsSideLoad) AtlasLoader::LoadAssetSideLoad();
    MusicManager::PreloadMusics({MusicManager::MUSIC_HOME, MusicManager::MUSICS_LEVELS[1], MusicManager::MUSICS_LEVELS[8],
                                 MusicManager::MUSIC_CAVERNE});
    ModeLogin();
}

bool VueLogin::OnResize() {
    const float largeur = ResolutionUtils::SpriteViewWidth();
    // The flags start half a unit in from the left edge, and the bar is half a unit shorter than
    // the view: a width of 10 gives x = -4.5 and a length of 9.5.
    ParentDrapeaux->SetPosition({0.5f - largeur / 2, 5.36f, 0});
    progressBar->SetSize(largeur - 0.5f);
    return true;
}

void VueLogin::Hide() {
    if (!IsLoadingView) return ResetItemsGagnants();
    if (IsModeCGU) GroupeCGU->SetActive(false);
    // Until the veil has closed all stands there, and nothing answers any more.
    for (const Ref<BoutonSprite>& bouton : {BoutonConnectGoogle, BoutonConnectApple, BoutonConnectGuest, BoutonPlay}) {
        Tweens::Kill(bouton->Object());
        bouton->DisableCollider();
    }
    for (const Ref<BoutonSprite>& drapeau : Drapeaux) drapeau->DisableCollider();
    OverlayFadeOut->SetAlpha(0);
    Tweens::Kill(OverlayFadeOut);
    // Winners and object go only once the veil is opaque, so the player does not see them vanish.
    Tweens::Fade(*OverlayFadeOut, 1, 0.25f).Ease(Easing::InCubic).OnEnd({this, [this] {
        ResetItemsGagnants();
        Object().SetActive(false);
    }});
}

// Loading, and the ways into the game

void VueLogin::DeplacerLogo(float y) const {
    Tweens::Kill(ImgLogo->Object());
    Tweens::MoveLocalY(ImgLogo->Object(), y, 0.35f).Ease(Easing::InCubic);
}

void VueLogin::Apparaitre(BoutonSprite& bouton, float scale, float delai) {
    bouton.Object().SetActive(true);
    bouton.DisableCollider();
    bouton.Surgir(scale, 0.25f, delai);
}

void VueLogin::Montrer(SceneObject& object, bool visible) {
    constexpr float DUREE = 0.25f;
    if (!visible) return Tweens::Vanish(object, DUREE);
    Tweens::Kill(object);
    // Only a hidden object starts from nothing. One caught while vanishing grows back from the
    // size it has, without a jump.
    if (!object.IsActive()) object.SetLocalScale(0);
    object.SetActive(true);
    Tweens::Scale(object, 1, DUREE).Ease(Easing::OutCubic);
}

void VueLogin::ModeLoading() {
    ResetItemsGagnants();
    if (!IsLoadingView) return;
    if (IsModeCGU) return MasquerCGU({}, true);
    OnResize();
    Tweens::Kill(OverlayFadeOut);
    OverlayFadeOut->SetAlpha(1);
    Tweens::Fade(*OverlayFadeOut, 0, 0.25f).Ease(Easing::OutCubic);
    Object().SetActive(true);
    Montrer(progressBar->Object(), true);
    LoadingSGroup->SetEnabled(true);
    Tweens::Kill(ImgLogo->Object());
    ImgLogo->Object().SetLocalY(LOGO_CHARGEMENT);
    MasquerBoutons();
    GroupeCGU->SetActive(false);
    Tweens::Kill(ParentDrapeaux);
    ParentDrapeaux->SetActive(false);
}

void VueLogin::MasquerBoutons() {
    for (const Ref<BoutonSprite>& bouton : {BoutonConnectGoogle, BoutonConnectApple, BoutonConnectGuest, BoutonPlay}) {
        Tweens::Kill(bouton->Object());
        bouton->DisableColliderAndSetScale(1, 0);
        bouton->Object().SetActive(false);
    }
}

void VueLogin::ModeLogin() {
    ResetItemsGagnants();
    if (!IsLoadingView) return;
    if (IsModeCGU) return MasquerCGU({this, &VueLogin::ModeLoading}, false);
    LoadingSGroup->SetEnabled(false);
    Init();
    OnResize();
    Montrer(progressBar->Object(), false);
    // A linked account leads to the single play button. ModePlay does the logo, winners and music
    // itself, so a change to those belongs in both methods.
    if (ModelJoueur::CompteUGC()) return ModePlay();
    DeplacerLogo(LOGO_ENTREE);
    Apparaitre(*BoutonConnectGuest, 1, 0.25f);
    Apparaitre(*BoutonConnectGoogle, 1, 0.35f);
    Apparaitre(*BoutonConnectApple, 1, 0.45f);
    AfficherListGagnants();
    MusicManager::PlayMusic(MusicManager::MUSIC_HOME, 2, 1, 0);
}

void VueLogin::ModePlay() {
    DeplacerLogo(LOGO_ENTREE);
    Apparaitre(*BoutonPlay, 1, 0.5f);
    AfficherListGagnants();
    MusicManager::PlayMusic(MusicManager::MUSIC_HOME, 2, 1, 0);
}

void VueLogin::PlayWithApple() {
    Hey::LOGSTD("[VueLogin] PlayWithApple");
    ScreenLoader::ShowOverlay("signinwith", 0.3f);
    ConnectWithApple::Connect([] {
        Hey::LOGSTD(fmt::format("[VueLogin] DoPlayWithApple {} {}", ConnectWithApple::IsSupported(), ConnectWithApple::IsConnected));
        SignInComplete();
    });
}

void VueLogin::PlayWithGoogle() {
    Hey::LOGSTD("[VueLogin] PlayWithGoogle");
    ScreenLoader::ShowOverlay("signinwith", 0.3f);
    ConnectWithGoogle::SignIn([] {
        Hey::LOGSTD(fmt::format("[VueLogin] DoPlayWithGoogle {} {}", ConnectWithGoogle::IsConnected, ModelJoueur::CompteUGC()));
        SignInComplete();
    });
}

// Both sign-ins end here. The overlay goes whatever the result, under the key it was shown with,
// but without a linked account the player stays on this screen.
void VueLogin::SignInComplete() {
    ScreenLoader::HideOverlay("signinwith");
    if (ModelJoueur::CompteUGC()) GameController::AfficheVueStart();
}

// Texts and languages

void VueLogin::Init() {
    BoutonConnectApple->SetText(107);
    BoutonConnectGoogle->SetText(108);
    BoutonConnectGuest->SetText(106);
    Texte::FitTextsSize({TxtConnectApple, TxtConnectGoogle, TxtConnectGuest});
    txtGagnant->SetText(ModelTexte::GetTexte(1241));
    // Each refresh of the texts hides the winners' title again; AfficherListGagnants brings it
    // back, so it has to run after Init.
    txtGagnant->Object().SetActive(false);
    DisplayLangues();
}

void VueLogin::DisplayLangues() {
    constexpr float ECART = 0.65f;
    Montrer(*ParentDrapeaux, AfficheDrapeaux);
    float x = 0;
    for (const Ref<BoutonSprite>& drapeau : Drapeaux) {
        SceneObject& object = drapeau->Object();
        const std::string langue = Culture("en-US").Lower(object.name);
        object.SetActive(ModelLangue::IsLangueDispo(langue));
        // An unavailable language takes no place, so the row has no gaps: three available flags
        // stand at 0, 0.65 and 1.3.
        if (!object.IsActive()) continue;
        drapeau->EnableCollider();
        drapeau->STR = langue;
        drapeau->actionSTR = {this, &VueLogin::ChangeLangue};
        object.SetLocalX(x);
        x += ECART;
        if (langue != ModelJoueur::Langue()) continue;
        Tweens::Kill(DrapeauSelection);
        if (FirstAffichage) DrapeauSelection->SetLocalPosition(object.LocalPosition());
        else Tweens::MoveLocal(*DrapeauSelection, object.LocalPosition(), 0.2f);
    }
    FirstAffichage = false;
}

void VueLogin::ChangeLangue(std::string langue) { ModelLangue::SetLangueActuelle(langue, {this, &VueLogin::LangueChangee}); }

void VueLogin::LangueChangee() {
    Init();
    if (!GroupeGagnants->IsActive()) return;
    ModelCarouselGagnants::Get({this, [this] {  // what they won has another name now
        // Tested again because the winners may have been hidden while the list was on its way, and
        // must not come back by themselves.
        if (GroupeGagnants->IsActive()) AfficherListGagnants();
    }});
}

// The terms

void VueLogin::ModeCGU(const Action<>& onAccepte) {
    // A second call while the terms are open is ignored, its callback included; the first callback
    // stays in charge.
    if (!IsLoadingView || IsModeCGU) return;
    CGUOK = false;
    IsModeCGU = true;
    OnAccepteCGU = onAccepte;
    TxtCGU->SetText(ModelTexte::GetTexte(44));
    BtnCGUReglement->SetText(39);
    BtnCGUReglement2->SetText(40);
    BtnCGUAccepter->SetText(46);
    Texte::FitTextsSize({BtnCGUReglement->texte(), BtnCGUReglement2->texte()});
    BtnCGUReglement->action = &ComportementsPlateforme::OpenLegal;
    BtnCGUReglement2->action = &ComportementsPlateforme::OpenPrivacyPolicies;
    BtnCGUAccepter->action = {this, &VueLogin::AccepteCGU};
    Montrer(progressBar->Object(), false);
    GroupeCGU->SetActive(true);
    Tweens::Kill(patternCGU);
    patternCGU->SetAlpha(0);
    Tweens::Fade(*patternCGU, 1, 0.25f);
    DeplacerLogo(LOGO_CGU);

    // MasquerCGU clears IsModeCGU before its fades end, so the terms can open again while the old
    // fade runs. It has to stop first, or it would go on lowering the alpha.
    Tweens::Kill(TxtCGU);
    TxtCGU->SetAlpha(1);
    ApparitionTexte apparition;
    apparition.zStart = 0.5f;
    apparition.delaiDepart = 0.5f;
    apparition.delaiInter = 0.001f;
    apparition.duration = 0.025f;
    apparitionCGU = Texte::ShowTextCharByCharAlphaScaled(*TxtCGU, apparition);

    constexpr float TAILLE = 0.85f;
    float delai = 0.9f;
    for (const Ref<BoutonSprite>& bouton : {BtnCGUReglement, BtnCGUReglement2, BtnCGUAccepter}) {
        bouton->DisableColliderAndSetScale(TAILLE, 0);
        Apparaitre(*bouton, TAILLE, delai);
        delai += 0.1f;
    }
}

void VueLogin::AccepteCGU() {
    // Only the first tap passes, since CGUOK is already true for the next one. The callback is
    // moved out of its member before use, so nothing is left there to run again.
    if (std::exchange(CGUOK, true)) return;
    MasquerCGU(std::exchange(OnAccepteCGU, {}), true);
}

void VueLogin::MasquerCGU(const Action<>& OnComplete, bool forModeLoading) {
    // When the terms are not open, OnComplete is not called at all, so a caller cannot count on
    // it.
    if (!std::exchange(IsModeCGU, false)) return;
    // The delays run backwards, 0.2, 0.1 and about 0, so the last button leaves first. The slowest
    // is gone at 0.45 seconds, before the text's fade ends at 0.65 and switches the group off.
    float delai = 0.2f;
    for (const Ref<BoutonSprite>& bouton : {BtnCGUReglement, BtnCGUReglement2, BtnCGUAccepter}) {
        bouton->DisableCollider();
        Tweens::Kill(bouton->Object());
        Tweens::Scale(bouton->Object(), 0, 0.25f).Ease(Easing::InBack).Delay(delai);
        delai -= 0.1f;
    }
    Tweens::Fade(*patternCGU, 0, 0.35f).Delay(0.3f);
    // The letters may still be appearing. The reveal must stop and the text stand complete before
    // it can fade as a whole.
    apparitionCGU.Stop();
    TxtCGU->SetAlpha(1);
    TxtCGU->LayOut();
    // OnComplete is captured as a copy, because AccepteCGU passes a temporary that is gone when
    // the fade ends.
    Tweens::Fade(*TxtCGU, 0, 0.35f).Delay(0.3f).OnEnd({this, [this, OnComplete, forModeLoading] {
        GroupeCGU->SetActive(false);
        if (!forModeLoading) return OnComplete();
        LoadingSGroup->SetEnabled(true);
        Montrer(progressBar->Object(), true);
        Tweens::Kill(ImgLogo->Object());
        // Tied to OnKill and not to OnEnd, because DeplacerLogo and ModeLoading kill the logo's
        // tweens and may cut this move short.
        Tweens::MoveLocalY(ImgLogo->Object(), LOGO_CHARGEMENT, 0.35f).Ease(Easing::InCubic).OnKill(OnComplete);
    }});
}

// Drops the waiting callback without running it. With IsModeCGU cleared, the next ModeCGU opens
// the terms afresh.
void VueLogin::ResetStatics() {
    IsModeCGU = CGUOK = false;
    OnAccepteCGU = {};
}

// The winners

static constexpr float GAGNANTS_DEHORS = 8.5f;  // where their title waits

void VueLogin::AfficherListGagnants() {
    Tweens::Kill(txtGagnant->Object());
    txtGagnant->Object().SetLocalX(GAGNANTS_DEHORS);
    const bool affiche = ModelPrincipal::affiche_gagnants_home && ModelCarouselGagnants::Gagnants.size() >= 60;
    // Must be read before SetActive changes the answer. The group rises only when it was hidden; a
    // refresh after a change of language leaves it where it is.
    const bool monte = affiche && !GroupeGagnants->IsActive();
    GroupeGagnants->SetActive(affiche);
    if (!affiche) return;
    if (monte) {
        Tweens::Kill(GroupeGagnants);
        GroupeGagnants->SetLocalY(placeGagnants - 2);
        Tweens::MoveLocalY(*GroupeGagnants, placeGagnants, 0.35f).Ease(Easing::OutCubic);
    }
    // Slow on purpose of reading: 8.5 units in 12 seconds is about 0.7 a second, and after the
    // delay it arrives 14 seconds from now.
    Tweens::MoveLocalX(txtGagnant->Object(), 0, 12).Ease(Easing::Linear).Delay(2);
    txtGagnant->Object().SetActive(true);
    DefilementGagnants->Init();
}

void VueLogin::ResetItemsGagnants() {
    DefilementGagnants->ResetItems();
    Tweens::Kill(txtGagnant->Object());
    txtGagnant->Object().SetLocalX(GAGNANTS_DEHORS);
    GroupeGagnants->SetActive(false);
    // The play button goes with the winners, so each mode that resets them starts without it;
    // ModePlay shows it again.
    BoutonPlay->Object().SetActive(false);
}
