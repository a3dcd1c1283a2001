/*
 * Runs the collections screen from opening to closing: it loads or reuses one view, slides it in,
 * lays out the shelf of keys and gives back what it took when it goes. AfficherCollections starts
 * the coroutine Ouvrir, which waits for both the data and the view, calls Init and then slides.
 * FermerVue undoes this in reverse and either keeps the hidden view for the next opening or
 * destroys it. CollectionActu points to the single live view and can become empty during a wait,
 * so Ouvrir tests it again after its waits. Destroyed releases what is still held, however the
 * view ends.
 */
#include "Scripts/Collections/Vue_Collections.h"

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Collections/AnimCleOffre.h"
#include "Scripts/Collections/AnimUpgradeCle.h"
#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/ListTypeCle.h"
#include "Scripts/Collections/ParentPuzzles.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/Text.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(Vue_Collections, AsyncBehaviour) {
    REQUIRED(titreHeader);
    REQUIRED(separationHeader);
    REQUIRED(cochon);
    REQUIRED(BulleParler);
    REQUIRED(parentPrincipale);
    REQUIRED(supportCle);
    REQUIRED(spSupportCle);
    REQUIRED(posXMaxCarteEtagere);
    REQUIRED(posXMinCarteEtagere);
    REQUIRED(posShowCarteBoite);
    REQUIRED(parentEtagere);
    REQUIRED(listeItemCles);
    REQUIRED(carteVolante);
    REQUIRED(parentPuzzles);
    REQUIRED(listTypeCle);
    REQUIRED(cleVolante);
    FIELD(offsetScaleAnim);
    REQUIRED(_animUpgradeCle);
    REQUIRED(overlay);
    REQUIRED(BtnAchatCle);
    REQUIRED(BtnEchange);
    REQUIRED(pastilleEchange);
    FIELD(baseScaleBtnEchange);
    FIELD(hasEtagere);
    REQUIRED(positionsAnimCle);
    FIELD(sizeSupportCle);
    FIELD(tpsAttenteFinDialogue);
}

Ref<Vue_Collections> Vue_Collections::CollectionActu = AtLoad(CollectionActu);
Action<> Vue_Collections::OnHiden = AtLoad(OnHiden);
// Besides blocking a second opening, it tells Created that the new copy was asked for.
static bool Loading = AtLoad(Loading);
static Action<> OnShowVue = AtLoad(OnShowVue);
static Action<> OnClose = AtLoad(OnClose);

// Empties the action before calling it, so it runs once at most and a new one set during the call
// is not wiped afterwards.
static void Appeler(Action<>& action) { std::exchange(action, {})(); }

// Coming

/// No other opening begins, and the screen takes no touch, until it is shown or has failed to.
struct Vue_Collections::Ouverture {
    // Bound to the life of the coroutine's local variable, so each early co_return in Ouvrir
    // clears the flag too.
    Ouverture() { Loading = true; }
    ~Ouverture() { Loading = false; }
    CouvreEcran couvre{"loadcollections", 0.3f, false};
};

// A call made during loading or while the view is active is dropped, and none of its actions run.
// A view that was closed without being destroyed is inactive, so it passes and is reused.
void Vue_Collections::AfficherCollections(const Action<>& onAffiched, const Action<>& onHiden, const Action<>& onClose, int typeCle,
                                          int modeleCle, int nbBesoin, bool forceUtilisation, const ActionUtiliserCle& onUtiliserCle,
                                          const Action<>& onShowVue) {
    if (Loading || (CollectionActu && CollectionActu->Object().IsActive())) return;
    Ouvrir(SessionDeJeu::Actuelle(), onAffiched, onHiden, onClose, {typeCle, modeleCle, nbBesoin}, forceUtilisation, onUtiliserCle, onShowVue);
}

// The actions are taken by value because the coroutine goes on after the caller's references may
// have ended.
Task<> Vue_Collections::Ouvrir(const SessionDeJeu&, Action<> onAffiched, Action<> onHiden, Action<> onClose, CleBesoin besoin,
                               bool forceUtilisation, ActionUtiliserCle onUtiliserCle, Action<> onShowVue) {
    Ouverture ouverture;
    // Held here until a view exists to own it. If the opening fails, it is released with the
    // coroutine.
    auto retient = std::make_unique<RetientPopups>("AfficherCollections");
    Signal aJour;
    // The update starts before the template loads and is awaited only after it, so the two waits
    // overlap.
    ActionsCollections::MajCollections(aJour, false, true);
    co_await NextFrame();
    if (!CollectionActu) {
        Ref<SceneObject> modele = co_await Templates::LoadAsync("Vues/Collections");
        // Created has set CollectionActu by the time this copy is used below; the copy stays
        // inactive until its turn to be filled.
        if (Ref<SceneObject> vue = Scene::Copy(modele)) vue->SetActive(false);
        co_await NextFrame();
    }
    co_await Until(aJour);
    if (!CollectionActu) co_return;

    Vue_Collections& vue = *CollectionActu;
    vue.retient = std::move(retient);
    OnHiden = onHiden;
    OnClose = onClose;
    OnShowVue = onShowVue;
    // Waits beside the screen while its content and atlases are prepared; the slide brings it to
    // 0.
    vue.Object().SetLocalX(10);
    vue.Object().SetActive(true);
    vue.Init(besoin, forceUtilisation, onUtiliserCle);
    ConsommableCommun::UpdateStaticTextGold(-1);
    MainTuto::PauseMainTuto();
    MainTuto::HideMain();
    vue.ResetActionsBoutique();
    ConsommableCommun::DisplayBoutonJetonPlus(true);
    Navigation::ModeBoutonClose({&vue, &Vue_Collections::Fermer}, true, true);
    // Without a header on screen the view is lifted to the front for its slide, then put back in
    // its usual layer below.
    vue.PasserDevant(!Navigation::HeaderAffiche);
    co_await AtlasLoader::Preparer(vue.Object());
    if (!CollectionActu) co_return;
    SFXManager::PlayFX(CommonSFX::ApparitionPopup);
    co_await Tweens::MoveLocalX(vue.Object(), 0, 0.3f).Ease(Easing::OutBack, 1);
    if (!CollectionActu) co_return;

    vue.PasserDevant(false);
    vue.AfficherBulle(true, -1);
    vue.SetBoutonAchat(true);
    // Comes before OnAffichedCollections, so the header and footer states recorded there are those
    // the callback leaves.
    onAffiched();
    vue.OnAffichedCollections();
    // Taken only after the slide has ended; FermerVue gives it back before sliding out.
    vue.cacheVue = std::make_unique<CacheVue>("collections");
}

void Vue_Collections::Created() {
    // A copy that no opening asked for removes itself and never becomes CollectionActu, which is
    // why Destroyed checks the pointer first.
    if (!Loading) return Scene::Destroy(Ref<SceneObject>(Object()));
    CollectionActu = this;
    for (BoutonSprite* bouton : {&*BtnAchatCle, &*BtnEchange}) {
        bouton->SetBaseScale(baseScaleBtnEchange);
        // Scale 0 and no collider keep the buttons out of sight and touch until DisplayBtn raises
        // them.
        bouton->Object().SetLocalScale(0);
        bouton->DisableCollider();
    }
    StaticManager::AddResetStaticAction(&Vue_Collections::DestroyCollections);
}

// Runs at each opening, also on a reused view, so it must reset whatever the last visit left:
// flags, positions, panels and running tweens.
void Vue_Collections::Init(const CleBesoin& cleBesoin, bool forceUtilisation, const ActionUtiliserCle& onUtiliserCle) {
    seFerme = hadHeader = hadFooter = gainRecompenseUseDirect = false;
    parentPuzzles->InstancierLesPuzzles({this, [this] { SetBoutonAchat(false); }}, true, {}, {this, &Vue_Collections::CheckTroquerPiece},
                                        false, true);
    besoin = cleBesoin;
    _forceUtilisation = forceUtilisation;
    OnUtiliserCle = onUtiliserCle;
    titreHeader->SetText(ModelTexte::GetTexte(1099));
    listTypeCle->InitListingCle({this, &Vue_Collections::UpgradeCle}, {this, &Vue_Collections::UtiliserCle});
    cochon->PlayAnimation(AnimeCochon::IddleForge);
    AfficherListeItemCle();
    openTypeCleOpen = false;
    // A tween left over from the last visit would otherwise go on moving the panel after it is set
    // to 0.
    Tweens::Kill(parentPrincipale);
    parentPrincipale->SetLocalX(0);
    parentPrincipale->SetActive(true);
    Tweens::Kill(listTypeCle->Object());
    listTypeCle->Object().SetActive(false);
    listTypeCle->Object().SetLocalX(7);
    _animUpgradeCle->Object().SetActive(false);
    // Opens on an album that is ready to collect, if there is one; -1 means none.
    if (int plein = ModelCollections::PuzzleRecoltable(); plein != -1) parentPuzzles->AfficherBonPuzzle(plein, false, true, false);
    // Applies the current setting again, mainly for the GestionScale call that comes with it.
    DisplayEtagere(hasEtagere);
    DisplayOverlay(true);
    MusicManager::PlayMusic(MusicManager::MUSIC_FORGE, 2, 1, 0);
}

// Remembers whether header and footer were there before showing them, so that FermerVue knows
// which to keep and which to hide.
void Vue_Collections::OnAffichedCollections() {
    hadHeader = Navigation::HeaderAffiche;
    hadFooter = Navigation::FooterAffiche;
    if (!hadHeader) Navigation::AfficherHeader(true, false);
    if (!hadFooter) Navigation::AfficherFooter(true, false, true);
}

// Layout

void Vue_Collections::GestionScale() {
    const float largeur = ResolutionUtils::SpriteViewWidth();
    // The width is in local units, so the view's width is divided by the object's scale: a view 6
    // wide at scale 0.5 gives 12.3.
    separationHeader->SetWidth(largeur / separationHeader->Object().LocalScale().x + 0.3f);
    // Shelf length for n types: n times 0.88, 0.08 between neighbours and 0.24 extra. Five types
    // give 4.4 + 0.32 + 0.24 = 4.96, so without hasEtagere the support starts at -2.48; with it,
    // at the left edge of the view.
    const float n = float(NbTypesVisibles()), etagere = n * 0.88f + (n - 1) * 0.08f + 0.24f;
    supportCle->SetLocalX(-(hasEtagere ? largeur : etagere) / 2);
    spSupportCle->Object().SetLocalX(etagere / 2);
    posXMinCarteEtagere->SetLocalX(0.7f - largeur / 2);
    posXMaxCarteEtagere->SetLocalX(largeur / 2 - 0.7f);
}

void Vue_Collections::OnResize() {
    // A hidden view needs no layout now, since Init lays it out again at the next opening.
    if (!CollectionActu || !CollectionActu->Object().IsActive()) return;
    CollectionActu->GestionScale();
    CollectionActu->parentPuzzles->OnResize();
}

// The shelf of keys

int Vue_Collections::NbTypesVisibles() const {
    // type_cle_max is an index, hence the + 1. With 3 as the highest type, 8 types and 6 items, 4
    // are shown; with 9 it stops at 6, and with -1 one still shows.
    return std::clamp(ModelTresor::type_cle_max + 1, 1, std::min(ParamsCollections::nb_type_cles, int(listeItemCles.size())));
}

void Vue_Collections::AfficherListeItemCle() {
    const int visibles = NbTypesVisibles();
    for (int type = 0; type < int(listeItemCles.size()); ++type) {
        listeItemCles[type]->Object().SetActive(type < visibles);
        if (type < visibles)
            listeItemCles[type]->Init(type, ModelCollections::GetNbCle(type), besoin, {this, &Vue_Collections::OuvrirTypeCle},
                                      {this, &Vue_Collections::UtiliserCle});
    }
    // One width per number of visible types: 3 types use index 2. Beyond the end of the list the
    // last width is kept.
    spSupportCle->SetWidth(sizeSupportCle[std::min(visibles, int(sizeSupportCle.size())) - 1]);
}

void Vue_Collections::MajBoutonItemCleCollection() {
    // Only the visible items, as AfficherListeItemCle does not initialise the others.
    for (int type = 0; type < NbTypesVisibles(); ++type) listeItemCles[type]->MajBouton();
}
void Vue_Collections::DesactiveBtnItemCleCollection() {
    for (int type = 0; type < NbTypesVisibles(); ++type) listeItemCles[type]->DesactiveBtn();
}
// The shelf shows when active is true and hides when it is false; without a view nothing happens.
void Vue_Collections::HideListeCleCollection(bool active) {
    if (CollectionActu) CollectionActu->supportCle->SetActive(active);
}

// Buttons and backdrop

void Vue_Collections::DisplayBtn(BoutonSprite& bouton, bool active) {
    if (active) bouton.Surgir(baseScaleBtnEchange, 0.2f, 0.3f);
    else bouton.Rentrer(0.2f);
}
void Vue_Collections::DisplayBoutons(bool achat, bool echange) {
    DisplayBtn(*BtnAchatCle, achat);
    DisplayBtn(*BtnEchange, echange);
}
void Vue_Collections::DisplayOverlay(bool active) {
    // Stops a fade still under way, so that two do not pull the same alpha in opposite directions.
    Tweens::Kill(overlay);
    Tweens::Fade(*overlay, active ? 0.85f : 0, 0.2f);
}
void Vue_Collections::PasserDevant(bool devant) {
    constexpr int PANNEAU = 10;
    const auto trier = [devant](SceneObject& objet, int plus, SortingLayer layer, int order) {
        const Ref<SortingGroup> tri = objet.Get<SortingGroup>();
        tri->sortingLayer = devant ? SortingLayer::SurFX : layer;
        tri->order = devant ? PANNEAU + plus : order;
    };
    // In front, the view gets order 11 and its buttons 13. FermerVue places header and footer at
    // 12, between the two, so these numbers must change together.
    trier(Object(), 1, SortingLayer::FX, 0);
    for (const auto& bouton : {BtnAchatCle, BtnEchange}) trier(bouton->Object(), 3, SortingLayer::HUD, 4);
}
void Vue_Collections::DisplayEtagere(bool active) {
    parentEtagere->SetActive(active);
    hasEtagere = active;
    GestionScale();
}

// Going

void Vue_Collections::FermerCollections(bool destroy) {
    if (CollectionActu) CollectionActu->FermerVue(destroy);
}

Task<> Vue_Collections::FermerVue(bool destroy) {
    // Only the first call closes; later ones end here until Init clears the flag.
    if (std::exchange(seFerme, true)) co_return;
    ScreenLoader::ShowOverlay(true, "fermercollections", true, true, 0.3f);
    MusicManager::ReplayLast();
    // The three stored actions have their moments: OnClose at once, OnShowVue when cacheVue has
    // been released, OnHiden when the slide is over.
    Appeler(OnClose);
    CacheBulleCochon();
    BoutonSprite::ClearAutoriseClic();
    parentPuzzles->HideOtherPuzzles();
    Navigation::DisplayBoutonCommun(false, false);
    DisplayOverlay(false);
    DisplayBoutons(false, false);
    cacheVue.reset();
    Appeler(OnShowVue);
    // The bars were brought by this view and leave with it, so all are raised together to stay in
    // front of what returns behind.
    if (!hadHeader) {
        PasserDevant(true);
        Navigation::HeaderSorting(true, SortingLayer::SurFX, 12);  // until they have gone
        Navigation::FooterSorting(true, SortingLayer::SurFX, 12, false);
    }
    if (hadHeader) Navigation::AfficherHeader(true, false);
    else Navigation::MasquerHeader(true);
    if (hadFooter) Navigation::AfficherFooter(true, false, true);
    else Navigation::MasquerFooter(true);

    // The opening slide may still be running if the view is closed early.
    Tweens::Kill(Object());
    co_await Tweens::MoveLocalX(Object(), -10, 0.3f).Ease(Easing::InBack);
    Appeler(OnHiden);
    Object().SetActive(false);
    retient.reset();
    ScreenLoader::HideOverlay("fermercollections");
    // Kept inactive, the view spares the next opening the template load.
    if (!destroy) co_return;
    Scene::Destroy(Ref<SceneObject>(Object()));
    GameController::UnloadUnusedAssets(false, 0);
}

// For a reset of the game: no slide and none of the stored actions, only the cleanup in Destroyed.
void Vue_Collections::DestroyCollections() {
    if (CollectionActu) Scene::Destroy(Ref<SceneObject>(CollectionActu->Object()));
}

/// Also when the view behind changes or the game starts anew: what it took is given back.
void Vue_Collections::Destroyed() {
    // A copy refused by Created also ends here and must not release what the live view holds.
    if (CollectionActu != Ref<Vue_Collections>(this)) return;
    CollectionActu = {};
    // FermerVue may have been cut off during its slide, before it could hide its own overlay.
    if (seFerme) ScreenLoader::HideOverlay("fermercollections");
    // These requests may still be waiting for an answer, and their overlays would stay on after
    // the view has gone.
    for (const char* demande : {"RecolterPuzzle", "UpgradeCle", "ChangerMotifPuzzle"}) ScreenLoader::HideOverlay(demande);
    BoutonSprite::ClearAutoriseClic();
    cacheVue.reset();
    retient.reset();
    retientDemandes.reset();
    forge.reset();
    Trocs::DestroyPopups();
    // Pairs with the registration in Created.
    StaticManager::RemoveResetStaticAction(&Vue_Collections::DestroyCollections);
    GameController::UnloadUnusedAssets(false, 0);
}
