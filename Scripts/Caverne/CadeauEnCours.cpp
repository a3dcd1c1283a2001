/*
 * Plays the way of one gift: discovery, wrapping, the mascot's walk from lock to lock, the keys
 * put in, and the delivery. Init reads the gift and sets the view, then StartAnim picks the branch
 * to play. Entrer is the hub: each state is a row of SCENES that says which parts show and what
 * the common button does. Coroutines play the passages and enter the next state at their end.
 * After a server answer, OnNextAction compares etapeActu, the step on display, with the step in
 * the model to decide what follows.
 */
#include "Scripts/Caverne/CadeauEnCours.h"

#include <algorithm>

#include "Scripts/Actions/ActionsTresor.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Caverne/BoiteCleCaverne.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Caverne/PhotoCadeau.h"
#include "Scripts/CoinPusher/BulleCochonChoix.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Collections/AnimCleOffre.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CadeauEnCours, EcranTresor) {
    REQUIRED(photos);
    REQUIRED(btnInfo);
    REQUIRED(boitesCle);
    REQUIRED(animPoufBoite);
    REQUIRED(parentTitre);
    REQUIRED(trompettes);
    REQUIRED(nomsCadeau);
    REQUIRED(colonne);
    REQUIRED(trKDO);
    REQUIRED(glowKDO);
    REQUIRED(animKDO);
    REQUIRED(parentStart);
    REQUIRED(txtStart);
    REQUIRED(txtCamion);
    REQUIRED(titreGagne);
    REQUIRED(trBoite);
    REQUIRED(spBoite);
    REQUIRED(animBoite);
    REQUIRED(txtNomKdoBoite);
    REQUIRED(parentSmokes);
    REQUIRED(animSmokeBoite);
    REQUIRED(animSmokeCamion);
    REQUIRED(plumes);
    REQUIRED(parentCochon);
    REQUIRED(cochon);
    REQUIRED(cochonCamion);
    REQUIRED(cochonGagne);
    REQUIRED(trCamion);
    REQUIRED(flecheCamion);
    REQUIRED(confettiCamion);
    REQUIRED(animDepartCamion);
    REQUIRED(renderBlanc);
    REQUIRED(trajetEtapes);
    REQUIRED(parentGagne);
    REQUIRED(_bulleCochonChoix);
    REQUIRED(overlayGagne);
    REQUIRED(posBulleGagne);
    FIELD(posInitKDO);
    FIELD(posBoiteKDO);
    FIELD(offsetKDO);
    FIELD(positionDebutBoite);
    FIELD(positionArriveBoite);
    FIELD(positionBoiteCochon);
    FIELD(positionDepartCochon);
    FIELD(positionMilieuCochon);
    FIELD(positionArriveCochon);
    FIELD(positionCochonJump);
    FIELD(scaleCle);
    FIELD(offsetXBtnInfo);
}

// What each state shows, and where it leads

namespace {
// Bits that combine into the parts of a state: EN_ROUTE is 8 + 16 + 32 = 56, and CADEAU with
// CAMION is 33. A new part needs a free power of two and a line in PARTIES.
enum Partie : unsigned { CADEAU = 1, BOITE = 2, DEPART = 4, COCHON = 8, INFO = 16, CAMION = 32, GAGNE = 64 };
constexpr unsigned EN_ROUTE = COCHON | INFO | CAMION;
// Local height of the view when it is not zoomed. Init places it there and Courir brings it back.
constexpr float HAUTEUR_REPOS = -0.22f;
}  // namespace

// The text and the action go together: Entrer calls the action unchecked for a row with a text.
struct CadeauEnCours::Scene {
    unsigned parties;
    int texte = 0;  ///< of the common button; 0: there is none
    void (*action)(CadeauEnCours&) = nullptr;
};

// Indexed by the value of Etat, so the rows must stand in the order of that enum. A row without
// text removes the common button, which keeps the player from starting a passage twice while one
// is playing.
const CadeauEnCours::Scene CadeauEnCours::SCENES[] = {
    /* Decouverte  */ {CADEAU | CAMION, 545, [](CadeauEnCours& c) { c.EmballerCadeau(); }},
    /* Emballage   */ {CADEAU | BOITE | CAMION},
    /* Emballe     */ {BOITE | DEPART | CAMION, 546, [](CadeauEnCours& c) { c.PrendreCadeau(); }},
    /* Prise       */ {BOITE | DEPART | COCHON | CAMION},
    /* Pret        */ {EN_ROUTE, 549, [](CadeauEnCours& c) { c.Courir(); }},
    /* Course      */ {EN_ROUTE},
    /* AvecCle     */ {EN_ROUTE, 1153, [](CadeauEnCours& c) { c.OnInsertKey(); }},
    /* SansCle     */ {EN_ROUTE, 1154, [](CadeauEnCours& c) { c.AfficherCollections(); }},
    /* Collections */ {EN_ROUTE},
    /* CleEnvoyee  */ {EN_ROUTE},
    /* EtapeFinie  */ {EN_ROUTE, 549, [](CadeauEnCours& c) { c.CourirEtape(); }},
    /* Victoire    */ {COCHON | CAMION},
    /* Gagne       */ {GAGNE},
};

// Sets the state, then switches every listed part on or off and replaces the common button. Parts
// that a caller shows or hides by hand must therefore be set after this call, and the next state
// may undo them.
void CadeauEnCours::Entrer(Etat etat) {
    etat_ = etat;
    const Scene& scene = SCENES[size_t(etat)];
    // A bit may drive several objects: CADEAU moves the column and the gift together.
    const std::pair<Partie, SceneObject*> PARTIES[] = {
        {CADEAU, &*colonne}, {CADEAU, &*trKDO}, {BOITE, &*trBoite}, {DEPART, &*parentStart}, {COCHON, &*parentCochon},
        {INFO, &btnInfo->Object()}, {CAMION, &*trCamion}, {GAGNE, &*parentGagne}};
    for (const auto& [partie, objet] : PARTIES) objet->SetActive(scene.parties & partie);
    BoutonSprite::ClearAutoriseClic();
    if (!scene.texte) return Navigation::DisplayBoutonCommun(false, false);
    // The reference to the row may outlive this call because SCENES is static.
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(scene.texte), {this, [this, &scene] { scene.action(*this); }},
                                       CouleurTextClignote::Jaune, false);
}

// Looked up anew at each use instead of being kept, so callers see the current progress and have
// to handle null.
std::shared_ptr<ModelCadeauCaverne> CadeauEnCours::Cadeau() const { return ModelCaverne::GetCadeau(positionCadeau); }

// Opening and closing

void CadeauEnCours::Init(int position, bool forceDeblocage) {
    positionCadeau = position;
    const auto cadeau = Cadeau();
    if (!cadeau) return;
    for (const auto& nom : nomsCadeau) nom->SetText(cadeau->nom());
    txtStart->SetText(ModelTexte::GetTexte(1278));
    txtCamion->SetText(ModelTexte::GetTexte(525));
    titreGagne->SetText(ModelTexte::GetTexte(1277));
    for (const auto& photo : photos) photo->Montrer(cadeau->UrlImage_BIG());
    btnInfo->action = {this, &CadeauEnCours::AfficherInfoCadeau};
    // Keeps the close action found on arrival. The view leaves through it when the gift is gone or
    // given up, and the collections hand it back to the close button.
    ActionCloseAvant = Navigation::ActionClose();
    Navigation::AfficherFooter(false, false, true);

    etapeActu = cadeau->EtapeActuType;
    // True for a gift that is not yet under way, or when forced: it is then discovered and wrapped
    // before the walk.
    isZoomed = !cadeau->CadeauEnCours || forceDeblocage;
    for (const Ref<SceneObject>& cache : {cochonCamion, flecheCamion, confettiCamion, parentTitre, trompettes}) cache->SetActive(false);
    for (SceneObject* cache : {&renderBlanc->Object(), &txtNomKdoBoite->Object()}) cache->SetActive(false);
    parentCochon->SetLocalPosition(positionArriveCochon);
    trKDO->SetLocalPosition(posInitKDO);
    glowKDO->SetAlpha(0);
    Object().SetLocalPosition({0, HAUTEUR_REPOS, 0});
    Object().SetLocalScale(1);
    PlacerInfo();

    // None of these three states has a common button, so the player can do nothing with it until
    // StartAnim.
    Entrer(cadeau->CadeauGagne ? Etat::Gagne : isZoomed ? Etat::Emballage : Etat::Course);
    // Entrer has just shown the box or the won panel, depending on the state. Both are too early:
    // EmballerCadeau and GestionCadeauGagne enter those states again when they are due.
    trBoite->SetActive(false);
    parentGagne->SetActive(false);
    overlayGagne->SetAlpha(0);
    MajBoites(!isZoomed);
    if (cadeau->CadeauGagne) return;
    if (isZoomed) return animKDO->PlayAnime();
    cochon->PlayAnimation(AnimeCochon::BoiteIddle);
    Regarder(true);
}

// Goes on from what Init left, isZoomed above all, so Init must come first. A gift already under
// way waits in Pret for the button.
void CadeauEnCours::StartAnim() {
    const auto cadeau = Cadeau();
    if (!cadeau) return ActionCloseAvant();
    if (cadeau->CadeauGagne) GestionCadeauGagne();
    else if (isZoomed) Decouvrir();
    else Entrer(Etat::Pret);
}

void CadeauEnCours::Cancel() {
    tokenAffichageBulle.Cancel();
    Taire();
}

// Wrapping

Task<> CadeauEnCours::Decouvrir() {
    constexpr float ZOOM = 1;
    SFXCadeauManager::PlayFX(CadeauSFX::CadeauDeboque);
    // Not awaited: the scale runs beside the move below, over the same second. CADRAGE_ZOOM holds
    // the height in x and the scale in y.
    Tweens::Scale(Object(), CADRAGE_ZOOM.y, ZOOM).Ease(Easing::InOutQuad);
    co_await Tweens::MoveLocalY(Object(), CADRAGE_ZOOM.x, ZOOM).Ease(Easing::InOutQuad);
    Navigation::PlayFlash();
    glowKDO->SetAlpha(1);
    trompettes->SetActive(true);
    parentTitre->SetActive(true);
    parentTitre->SetLocalScale(0.2f);
    co_await Tweens::Scale(*parentTitre, 1.2f, 0.2f);
    co_await Tweens::Scale(*parentTitre, 1, 0.2f).Ease(Easing::OutBack);
    co_await AsyncDelay(0.5f);
    Entrer(Etat::Decouverte);
}

Task<> CadeauEnCours::EmballerCadeau() {
    constexpr float CHUTE = 0.5f, ECRASE = 0.2f, SAUT = 0.4f;
    // Entered first, to take away the button that led here and to show the box before it is
    // placed.
    Entrer(Etat::Emballage);
    trBoite->SetLocalPosition(positionDebutBoite);
    trBoite->SetLocalScale(1);
    trBoite->SetLocalAngle(0);
    animBoite->Stop(0);
    spBoite->SetAlpha(0.3f);
    Tweens::Fade(*spBoite, 1, CHUTE);
    // Starts at 0.5 - 0.2 / 2 = 0.4 s, so the box begins to flatten 0.1 s before it lands.
    Tweens::ScaleY(*trBoite, 0.5f, ECRASE).Delay(CHUTE - ECRASE / 2);
    co_await Tweens::MoveLocal(*trBoite, positionArriveBoite, CHUTE).Ease(Easing::InQuad);
    SFXDiceManager::PlayFX(DiceSFX::Explosion);
    Navigation::PlayFlash();
    // Hidden by hand, since the CADEAU bit would take the gift away too, and the gift has yet to
    // jump into the box.
    colonne->SetActive(false);
    trompettes->SetActive(false);
    co_await Tweens::ScaleY(*trBoite, 1, 0.2f).Ease(Easing::OutBack);
    animBoite->PlayWithOptions({.frame = 0, .reverse = false});
    Fumer(trBoite->LocalPosition(), 1);
    co_await AsyncDelay(0.7f);

    animKDO->StopAnime();
    // Read before the jump, because both sizes are shares of the first one: a gift at scale 2
    // grows to 3 and then shrinks to 0.8.
    const Vec3 plein = trKDO->LocalScale();
    SFXManager::PlayFX(CommonSFX::Swoosh);
    Tweens::Scale(*trKDO, plein.x * 1.5f, SAUT);
    co_await Tweens::MoveLocal(*trKDO, posInitKDO + offsetKDO, SAUT).Ease(Easing::OutQuad);
    Tweens::Scale(*trKDO, plein.x * 0.4f, SAUT);
    co_await Tweens::MoveLocal(*trKDO, posBoiteKDO, SAUT).Ease(Easing::InBack);
    trKDO->SetActive(false);
    // The opening played backwards from its last frame closes the box over the gift. The name
    // waits for the end of it.
    animBoite->PlayWithOptions({.frame = animBoite->EndFrame(), .reverse = true});
    while (animBoite->isPlaying()) co_await WaitForNextFrame();
    SceneObject& nom = txtNomKdoBoite->Object();
    nom.SetActive(true);
    nom.SetLocalScale(0.5f);
    co_await Tweens::Scale(nom, 1, 0.2f).Ease(Easing::OutBack);
    SFXManager::PlayFX(CommonSFX::Ting);
    Entrer(Etat::Emballe);
}

Task<> CadeauEnCours::PrendreCadeau() {
    constexpr float DESCENTE = 0.4f, BASCULE = 0.7f;
    // Shows the mascot at the place Init gave it. It is moved to its start below with no wait in
    // between.
    Entrer(Etat::Prise);
    Regarder(true);
    cochon->PlayAnimation(AnimeCochon::Iddle, {}, {.hasAiles = true});
    parentCochon->SetLocalPosition(positionDepartCochon);
    co_await Tweens::MoveLocal(*parentCochon, positionMilieuCochon, DESCENTE).Ease(Easing::OutQuad);
    cochon->PlayAnimation(AnimeCochon::Tombe);
    plumes->Play();
    co_await AsyncDelay(1.0f);
    plumes->Stop();
    // Tilts the box while it falls to the mascot; both take 0.7 s, and just the move is awaited.
    Tweens::RotateLocal(*trBoite, {0, 0, 70}, BASCULE);
    co_await Tweens::MoveLocal(*trBoite, positionBoiteCochon, BASCULE).Ease(Easing::InQuad);
    co_await Tweens::MoveLocal(*parentCochon, positionArriveCochon, 0.2f);
    Fumer(parentCochon->LocalPosition(), 0.6f);
    cochon->PlayAnimation(AnimeCochon::BoiteIddle);
    MajBoites(true);
    // The zoom has changed the view's height and scale since Init placed the information button,
    // and Pret is about to show it.
    PlacerInfo();
    // Also puts away the separate box and the start sign, whose bits are not in EN_ROUTE.
    Entrer(Etat::Pret);
}

// SOL is the middle of what lands, and the smoke goes below it in proportion to its size: at scale
// 0.6 it is lowered by 0.42.
void CadeauEnCours::Fumer(const Vec3& sol, float echelle) {
    constexpr float PIEDS = 0.7f;  // below the middle of what lands
    parentSmokes->SetLocalPosition(sol - Vec3(0, PIEDS * echelle, 0));
    parentSmokes->SetLocalScale(echelle);
    for (const auto& fumee : animSmokeBoite) fumee->Play(0);
}

// From lock to lock

void CadeauEnCours::MajBoites(bool afficheFleche) {
    // The index of a lock is both its key type and its step. At step 1 of three locks, lock 0
    // disappears, 1 and 2 stay, and 1 alone may have the arrow. A missing or won gift hides them
    // all.
    const auto cadeau = Cadeau();
    for (int type = 0; type < int(boitesCle.size()); ++type) {
        const bool reste = cadeau && !cadeau->CadeauGagne && type >= cadeau->EtapeActuType;
        boitesCle[type]->Object().SetActive(reste);
        if (reste) boitesCle[type]->Init(cadeau->GetNbCleUtilise(type), afficheFleche && cadeau->CadeauEnCours && type == cadeau->EtapeActuType);
    }
}

Task<> CadeauEnCours::Courir() {
    constexpr float RECUL = 1;
    Entrer(Etat::Course);
    // The zoom out is needed once, after the wrapping. A gift already under way on arrival skips
    // it.
    if (std::exchange(isZoomed, false)) {
        Tweens::Scale(*parentTitre, 0, 0.2f).Ease(Easing::InBack);
        Tweens::Scale(Object(), 1, RECUL).Ease(Easing::InOutQuad);
        // The button is placed again at each step, or it would drift and shrink with the view that
        // carries it.
        co_await Tweens::MoveLocalY(Object(), HAUTEUR_REPOS, RECUL).Ease(Easing::InOutQuad).OnStep({this, &CadeauEnCours::PlacerInfo});
    }
    cochon->PlayAnimation(AnimeCochon::BoiteJump);
    co_await AsyncDelay(0.3f);
    co_await Tweens::JumpLocal(*parentCochon, positionCochonJump, 0.6f, 1, 0.3f);
    Fumer(parentCochon->LocalPosition(), 0.6f);
    // Read after the waits, as the gift may have changed or gone during them.
    const auto cadeau = Cadeau();
    // Walks from the start past the locks already open: at step 2 it takes paths 0, 1 and 2.
    if (cadeau) co_await RunCochon(0, cadeau->EtapeActuType);
}

// One path is enough here, because OnNextAction has already moved etapeActu on to the new lock.
void CadeauEnCours::CourirEtape() {
    Entrer(Etat::Course);
    RunCochon(etapeActu, etapeActu);
}

Task<> CadeauEnCours::RunCochon(int etape, int etapeFinal) {
    // Paths are walked one after another, and a step beyond the last path ends the loop.
    // OnNextAction follows even if no path was walked.
    for (; etape <= etapeFinal && etape < int(trajetEtapes.size()); ++etape) co_await Marcher(trajetEtapes[etape], parentCochon, AnimeCochon::BoiteRun);
    OnNextAction(true);
}

void CadeauEnCours::Regarder(bool droite) {
    parentCochon->SetLocalScale({droite ? 1.f : -1.f, 1, 1});
}

Task<> CadeauEnCours::OnNextAction(bool afficheDirectBulle) {
    if (!Object().IsActiveInScene()) co_return;
    // Each call replaces the pending talk of the one before. The local copy of the token matters:
    // the member may belong to a later call by the time the waits end.
    tokenAffichageBulle.Cancel();
    tokenAffichageBulle = CancelSource(*this);
    const CancelToken token = tokenAffichageBulle;
    const auto cadeau = Cadeau();
    if (!cadeau) co_return;
    // The model is ahead of the display, so the last key has opened this lock. The key must land
    // before the lock disappears, hence the wait.
    if (cadeau->EtapeActuType != etapeActu) {
        Entrer(Etat::CleEnvoyee);
        co_await FinDesVols();
        SceneObject& pouf = animPoufBoite->Object();
        // Uses the old etapeActu, to put the puff on the lock that MajBoites is about to hide. The
        // new step is stored after that.
        pouf.SetPosition(boitesCle[etapeActu]->Object().Position());
        animPoufBoite->Play(0);
        MajBoites(true);
        etapeActu = cadeau->EtapeActuType;
        Entrer(Etat::EtapeFinie);
        co_return;
    }
    // Entered before the wait for the flights, so the player can already put in the next key.
    Entrer(ModelCollections::GetNbCle(etapeActu) > 0 ? Etat::AvecCle : Etat::SansCle);
    co_await FinDesVols();
    // False means that a newer call, a key or the collections cancelled the talk during the two
    // seconds.
    if (!afficheDirectBulle && !co_await AsyncDelay(2.0f).Unless(token)) co_return;
    if (!token.IsCancelled() && Object().IsActiveInScene()) StartSequence();
}

// The mascot's talk

OptionsParole CadeauEnCours::Parole() const {
    // Above the middle of the world the bubble goes below the mascot, otherwise over it.
    return {.emplacement = parentCochon->Position().y > 0 ? EmplacementBulle::BAS : EmplacementBulle::HAUT, .cochonBulle = cochon, .taille = {3.5f, 1.5f}};
}

void CadeauEnCours::StartSequence() {
    const auto cadeau = Cadeau();
    if (!cadeau) return;
    // With 5 keys required and 2 put in, the mascot asks for 3.
    const int reste = cadeau->EtapeActuNbObjectif - cadeau->EtapeActuNbActu;
    // The question follows etat_, so AvecCle or SansCle must be set before. StartSequence hands
    // itself on, so a repeat counts the missing keys anew.
    SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(etat_ == Etat::AvecCle ? TypeSequenceDialogue::CaverneCadeauxEnCoursAvecCle
                                                                              : TypeSequenceDialogue::CaverneCadeauxEnCoursSansCle),
                     Texte::ToSpacedString(reste) + " " + ModelTexte::GetTexteCles(etapeActu, reste), {this, &CadeauEnCours::StartSequence});
}

// A key

void CadeauEnCours::OnInsertKey() {
    // Takes the first model that the player owns: with counts 0, 0 and 4 it stops at 2. The
    // AvecCle state was entered with at least one key of this type.
    int modele = 0;
    while (modele < ParamsCollections::GetNbModele(etapeActu) && ModelCollections::GetNbCle(etapeActu, modele) <= 0) ++modele;
    ActionUseKey(etapeActu, modele, Navigation::GetPosBtnCommun(), scaleCle);
}

void CadeauEnCours::AfficherCollections() {
    const auto cadeau = Cadeau();
    if (!cadeau) return;
    Entrer(Etat::Collections);
    tokenAffichageBulle.Cancel();
    Taire();
    Navigation::DisplayCleHeader(false);
    Vue_Collections::AfficherCollections({}, {this, [this] {
        ConsommableCommun::DisplayBoutonJetonPlus(false);
        Navigation::DisplayCleHeader(true);
        if (etat_ == Etat::Collections) OnNextAction(true);  // not while a key that was picked there is on its way
    }}, {this, [this] {
        Navigation::DisplayCleHeader(true);
        // Gives the close button back the action saved by Init.
        Navigation::ModeBoutonClose(ActionCloseAvant, true, true);
    }}, etapeActu, -1, cadeau->EtapeActuNbObjectif - cadeau->EtapeActuNbActu, false,
    {this, [this](Ref<SceneObject> cle, int type, int modele) {
        // Without an object for the key, it starts from the common button at the default size.
        ActionUseKey(type, modele, cle ? cle->Position() : Navigation::GetPosBtnCommun(), cle ? cle->WorldScale().x : scaleCle);
    }}, {this, [this] { cochon->PlayAnimation(AnimeCochon::BoiteIddle); }});
}

// Common path of the button and of the collections. The state changes before the request, which
// removes the button until the answer.
void CadeauEnCours::ActionUseKey(int typeCle, int modeleCle, const Vec3& depart, float echelle) {
    if (etat_ == Etat::Collections) Vue_Collections::FermerCollections(true);
    // Ends a talk that would still name the count from before this key.
    Cancel();
    Entrer(Etat::CleEnvoyee);
    // Held in a member because the request outlives this function; OnCompleteAvanceCadeau lets it
    // go.
    envoi_ = std::make_unique<CouvreEcran>("UtiliserCleCadeau", 0);
    if (!ActionsTresor::UtiliserCleCadeau(positionCadeau, typeCle, modeleCle, 1, {this, &CadeauEnCours::OnCompleteAvanceCadeau})) return;
    AnimationInsertKey(typeCle, modeleCle, depart, echelle);
}

// DEPART is a copy: the coroutine goes on after the caller's value is gone.
Task<> CadeauEnCours::AnimationInsertKey(int typeCle, int modeleCle, Vec3 depart, float echelle) {
    if (typeCle < 0 || typeCle >= int(boitesCle.size())) co_return;
    const Ref<BoiteCleCaverne> boite = boitesCle[typeCle];
    // Keys that have landed are inactive and serve again. A new one is made when the whole list is
    // in flight.
    auto libre = std::find_if(listeAnimCle.begin(), listeAnimCle.end(), [](const auto& cle) { return !cle->Object().IsActive(); });
    if (libre == listeAnimCle.end()) {
        const auto nouvelle = Templates::Instantiate<AnimCleOffre>("cle", Object());
        if (!nouvelle) co_return;
        libre = listeAnimCle.insert(listeAnimCle.end(), nouvelle);
    }
    const Ref<AnimCleOffre> cle = *libre;
    ++finAnimInsertKey;
    // Counts down however the coroutine ends, or FinDesVols would wait forever.
    const AtExit arrivee([this] { --finAnimInsertKey; });
    cle->InitCle(typeCle, modeleCle, 20, false, true);
    co_await VolCle(Ref<SceneObject>(cle->Object()), depart, echelle, boite->GetTrCle());
    SFXManager::PlayFX(CommonSFX::CleSerrure);
    boite->PlayExplosion();
    cle->Object().SetActive(false);
}

// Returns at once with no key in the air, otherwise looks again each frame. The server may answer
// before the key has landed.
Task<> CadeauEnCours::FinDesVols() {
    while (finAnimInsertKey > 0) co_await WaitForNextFrame();
}

void CadeauEnCours::OnCompleteAvanceCadeau(ResultatAvanceCadeau resultat) {
    // Comes first, so the cover is lifted whatever the result.
    envoi_.reset();
    switch (resultat) {
        case ResultatAvanceCadeau::GAGNE:
            Navigation::MajCleHeader();
            GainCadeau();
            break;
        case ResultatAvanceCadeau::OK:
            Navigation::MajCleHeader();
            // False leaves two seconds before the mascot speaks, time to put in another key.
            OnNextAction(false);
            break;
        case ResultatAvanceCadeau::PAS_ASSEZ_DE_CLE:
        case ResultatAvanceCadeau::MAUVAIS_TYPE_DE_CLE:
            AffichageTexte::AfficheMessage(resultat == ResultatAvanceCadeau::PAS_ASSEZ_DE_CLE ? 1098 : 1096);
            Refuser();
            break;
        // An unexpected result leaves the progress unknown, so the game is reset.
        default:
            ComportementErreurs::ResetGameFromError(RetourServeur::ERREUR, "OnCompleteAvanceCadeau " + std::string(EnumName(resultat)), 10001);
    }
}

Task<> CadeauEnCours::Refuser() {
    // The counts must be read again first, since OnNextAction chooses between AvecCle and SansCle
    // by them.
    co_await RelireCles();
    OnNextAction(true);
}

// Won, and delivered

Task<> CadeauEnCours::GainCadeau() {
    // Lives as long as the coroutine, so it covers the whole departure.
    const CouvreEcran couvre("GainCadeau", 0);
    Entrer(Etat::Victoire);
    flecheCamion->SetActive(true);
    co_await FinDesVols();
    MajBoites(false);
    // The last path leads to the truck, and back() requires that there is at least one.
    co_await Marcher(trajetEtapes.back(), parentCochon, AnimeCochon::BoiteRun);
    // The walking mascot gives way to the one in the truck, and the white flash and smoke hide the
    // exchange.
    parentCochon->SetActive(false);
    flecheCamion->SetActive(false);
    confettiCamion->SetActive(true);
    SFXManager::PlayFX(CommonSFX::FeuxArtifice);
    cochonCamion->SetActive(true);
    renderBlanc->Object().SetActive(true);
    renderBlanc->SetAlpha(1);
    Tweens::Fade(*renderBlanc, 0, 0.2f);
    animSmokeCamion->Play(0);
    // Read before the bounce, which goes to 1.2 and 0.8 of it and returns to exactly this height.
    const float echelle = trCamion->LocalScale().y;
    Tweens::MoveLocalY(*trCamion, trCamion->LocalPosition().y + 0.3f, 0.2f).Ease(Easing::OutQuad).BackAndForth(2);
    co_await Tweens::ScaleY(*trCamion, echelle * 1.2f, 0.2f);
    co_await Tweens::ScaleY(*trCamion, echelle * 0.8f, 0.2f);
    co_await Tweens::ScaleY(*trCamion, echelle, 0.15f).Ease(Easing::OutBack);
    co_await AsyncDelay(1.0f);
    co_await AnimatorExtensions::PlayAsync(animDepartCamion, "camion_part");
    confettiCamion->SetActive(false);
    SFXCadeauManager::PlayFX(CadeauSFX::CadeauRemporte);
    GestionCadeauGagne();
}

// Shows the won gift at its current stage. It is also the callback of its own button, so the
// animation, text and button are built again from the new status.
void CadeauEnCours::GestionCadeauGagne() {
    constexpr int CHARGE = 7, EN_CHEMIN = 8;
    const auto cadeau = Cadeau();
    if (!cadeau) return ActionCloseAvant();
    Fondu::Enchainer();
    if (etat_ != Etat::Gagne) overlayGagne->SetAlpha(0);  // also called from step to step of the delivery
    Entrer(Etat::Gagne);
    Tweens::Fade(*overlayGagne, 0.9f, 0.2f);
    // Status 8 gives Photo, 7 gives Livreur and the others Dance.
    cochonGagne->PlayAnimation(cadeau->statusGain == EN_CHEMIN ? AnimeCochon::Photo : cadeau->statusGain == CHARGE ? AnimeCochon::Livreur
                                                                                                                 : AnimeCochon::Dance);
    std::vector<InfoBoutonChoix> boutons;
    // A stage without a button text shows the bubble alone.
    if (const std::string texte = cadeau->GetBoutonEtatCadeau(); !texte.empty())
        boutons.push_back({.txtBtn = texte, .onClick = {this, [this] {
            // Looks the gift up at the click, as it may be gone since the bubble was shown.
            if (const auto gagne = Cadeau()) gagne->ActionEtatCadeau({this, &CadeauEnCours::GestionCadeauGagne});
        }}});
    _bulleCochonChoix->AfficherBulleChoix(cadeau->GetTexteEtatCadeau(), boutons, posBulleGagne->Position(),
                                          {.forcePosPicot = cochonGagne->GetPosBulle(EmplacementBulle::BAS), .taille = Vec2{4, 1.5f}});
}

// The information pop-up

void CadeauEnCours::PlacerInfo() {
    const float hauteur = Object().LocalPosition().y, echelle = Object().LocalScale().x;
    // Undoes the view's own height and scale, to hold the button at one place and size on the
    // screen. With half a width of 5, an offset of 1 and a scale of 2, x is (5 - 1) / 2 = 2, which
    // shows at 4.
    btnInfo->Object().SetLocalPosition(Vec3(ResolutionUtils::SpriteViewWidth() / 2 - offsetXBtnInfo, HAUTEUR_INFO - hauteur, 0) / echelle);
    btnInfo->SetBaseScale(1 / echelle);
    btnInfo->Object().SetLocalScale(1 / echelle);
}

void CadeauEnCours::AfficherInfoCadeau() {
    const auto cadeau = Cadeau();
    if (!cadeau) return;
    MainTuto::PauseMainTuto();
    // Shared by two callbacks that outlive this function: giving up sets it, and the closing reads
    // it.
    const auto abandonne = std::make_shared<bool>(false);
    const auto data = std::make_shared<Data_InfoCadeau>(cadeau, Action<>(Unowned{[abandonne] { *abandonne = true; }}));
    data->OnClosed = {this, [this, abandonne] {
        // Resumed before a possible exit, to match the pause above in both cases.
        MainTuto::ResumeMainTuto();
        if (*abandonne) ActionCloseAvant();  // there is nothing left to play here
    }};
    PopupManager::AffichePopup(data);
}
