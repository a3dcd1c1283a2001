/*
 * Runs the treasure map page: the mascot's arrival, his run along the stages, the opening of a
 * wall and the return from it, and the way down to the cave. The common button drives the cycle:
 * OffrirCourse leads to RunCochon, which ends in OffrirMur, then AfficherMur loads the wall. The
 * wall reports its last lock to EtapeOuverte, and CompleteEtape offers the next run or goes down.
 * isCochonAtEtape and cochonEntreEtape tell where he stands and so what is offered and how much of
 * the path he runs. Scrolling and popups are held back across several of these steps and must be
 * released at the end of each route.
 */
#include "Scripts/Caverne/MapCoinPusher.h"

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Caverne/CanonMap.h"
#include "Scripts/Caverne/CaverneCoinPusher.h"
#include "Scripts/Caverne/EtapeMap.h"
#include "Scripts/Caverne/EtapeMurMap.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/InfoNiveauPusher.h"
#include "Scripts/CoinPusher/NiveauBloquer.h"
#include "Scripts/CoinPusher/SautCochon.h"
#include "Scripts/Effets/Transitions.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MapCoinPusher, EcranTresor) {
    REQUIRED(infoNiveau);
    REQUIRED(etapesMap);
    REQUIRED(trajetEtapes);
    REQUIRED(canonMap);
    REQUIRED(hideEtapeMur);
    REQUIRED(_caverneCoinPusher);
    FIELD(buissonsCaverne);
    REQUIRED(_snapController);
    REQUIRED(sautCochon);
    FIELD(curveCochon);
    REQUIRED(posArrive);
    REQUIRED(positionCochonDepart);
    REQUIRED(_cochon);
    REQUIRED(porteFerme);
    REQUIRED(porteOuverte);
    FIELD(posMaxYCochonBullePicotBas);
    FIELD(scaleCochon);
    FIELD(tpsDescenteChariot);
}

constexpr float DUREE_ARRIVEE = 0.7f;

static bool VersCaverne() { return ModelTresor::is_caverne_ouverte() && ModelPrincipal::MayaOuvertureCaverne(); }

void MapCoinPusher::Created() {
    for (const auto& etape : etapesMap) etape->Object().SetActive(false);
    MontrerPorte();
    hideEtapeMur->SetActive(true);
}

void MapCoinPusher::MontrerPorte() {
    const bool ouverte = ModelTresor::is_caverne_ouverte();
    porteOuverte->SetActive(ouverte);
    porteFerme->SetActive(!ouverte);
    for (const auto& buisson : buissonsCaverne) buisson->SetActive(!ouverte);
}

void MapCoinPusher::InitMap() {
    infoNiveau->Init(Vue_CoinPusher::PAGE_MAP);
    for (size_t i = 0; i < etapesMap.size(); ++i) etapesMap[i]->InitEtape(int(i));
}

// The lock over the page

void MapCoinPusher::MajMap(int niveau, int skipNiveauDeblocage) {
    // The level passed as skipNiveauDeblocage keeps its lock as it is; a negative value skips
    // none. MajMap(4, 4) changes nothing, while MajMap(4, -1) locks the page if NiveauMax is 3 and
    // unlocks it if it is 4.
    if (skipNiveauDeblocage >= 0 && skipNiveauDeblocage == niveau) return;
    const bool verrouille = ModelPusher::NiveauMax < niveau;
    // Made at the first locked level and reused for later ones.
    if (verrouille && !niveauBloquer) niveauBloquer = Templates::Instantiate<NiveauBloquer>("NiveauBloquer", Object());
    if (!niveauBloquer) return;
    if (verrouille) niveauBloquer->Bloquer(niveau);
    else niveauBloquer->Debloquer();
}

Task<> MapCoinPusher::AnimationDeblocage(int niveau) {
    if (!niveauBloquer) co_return;
    co_await niveauBloquer->AnimationDeblocage(niveau);
    Scene::Destroy(Ref<SceneObject>(niveauBloquer->Object()));
    // Emptied so that MajMap makes a new lock if one is needed again.
    niveauBloquer = {};
    co_await GameController::UnloadUnusedAssetsAsync(true, 0);
}

// Arriving

Task<> MapCoinPusher::AffichageMap(bool sameNiveau, Action<> onComplete) {
    tokenAffichage.Cancel();
    tokenAffichage = CancelSource(*this);
    // A copy of its own: a later call replaces the member, and this run must still see that it was
    // cancelled.
    const CancelToken token = tokenAffichage;
    if (!sameNiveau) isCochonAtEtape = false;
    if (!isCochonAtEtape) {
        cochonEntreEtape = false;
        co_await CochonArrive(true);
        if (token.IsCancelled()) {
            // Cancelled on his way in: the walls stand at once, with neither greeting nor
            // onComplete.
            AffichageEtapes();
            co_return;
        }
        Accueillir();
    }
    if (!ModelTresor::is_caverne_ouverte()) {
        // Only the first visit lets the walls rise one by one; later they are shown at once and
        // the loop passes over the active ones.
        if (isEtapeAfficher) AffichageEtapes();
        isEtapeAfficher = true;
        // From the last stage back to the current one; those before it are already opened and stay
        // hidden. With 5 stages and num_etape_tresor 2, the order is 4, 3, 2.
        for (int k = int(etapesMap.size()) - 1; k >= ModelTresor::num_etape_tresor; --k) {
            if (etapesMap[k]->Object().IsActive()) continue;
            etapesMap[k]->AnimApparition();
            // The wait is over normally and the next wall follows. If it was cancelled, the
            // remaining walls are shown together and onComplete is not called.
            if (co_await AsyncDelay(0.3f).Unless(token)) continue;
            AffichageEtapes();
            co_return;
        }
    }
    onComplete();
}

void MapCoinPusher::AffichageMapDirect(bool sameNiveau, const Action<>& onComplete) {
    tokenAffichage.Cancel();
    if (!sameNiveau) isCochonAtEtape = cochonEntreEtape = false;
    if (!isCochonAtEtape) {
        // Without animation this reaches no wait, so he is in place before he speaks.
        CochonArrive(false);
        Accueillir();
    }
    if (!ModelTresor::is_caverne_ouverte()) AffichageEtapes();
    onComplete();
}

void MapCoinPusher::Accueillir() {
    _cochon->PlayAnimation(AnimeCochon::Iddle);
    SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(ModelTresor::is_caverne_ouverte() ? TypeSequenceDialogue::MayasBienvenueCaverneOuverte
                                                                                         : TypeSequenceDialogue::MayasBienvenue));
}

void MapCoinPusher::AffichageEtapes() {
    isEtapeAfficher = true;
    for (int k = int(etapesMap.size()) - 1; k >= ModelTresor::num_etape_tresor; --k) etapesMap[k]->ShowMur();
}

void MapCoinPusher::OnStopToken() {
    tokenSourceBulle.Cancel();
    // AffichageMap notices this at its next check and finishes by showing the walls at once.
    tokenAffichage.Cancel();
}

// The mascot

void MapCoinPusher::Regarder(bool droite) {
    // The absolute value makes the call repeatable: from -1 or from 1, looking right gives 1 and
    // looking left gives -1.
    scaleCochon.x = std::abs(scaleCochon.x) * (droite ? 1.f : -1.f);
    _cochon->Object().SetLocalScale(scaleCochon);
}

Task<> MapCoinPusher::CochonArrive(bool anim) {
    if (cochonIsArrived) co_return;
    SceneObject& corps = _cochon->Object();
    // A departure still under way would otherwise hide him when it ends.
    Tweens::Kill(Ref<SceneObject>(corps));
    corps.SetActive(true);
    Regarder(true);
    isCochonAtEtape = false;
    if (anim) {
        corps.SetPosition(positionCochonDepart->Position());
        _cochon->PlayAnimation(AnimeCochon::Marcher);
        // Not after the wait, which also ends when he is sent away on his way in
        co_await Tweens::MoveLocal(corps, corps.Parent()->ToLocal(posArrive->Position()), DUREE_ARRIVEE).OnEnd({this, [this] {
            cochonIsArrived = true;
        }});
    } else {
        corps.SetPosition(posArrive->Position());
        cochonIsArrived = true;
    }
}

void MapCoinPusher::CochonPart() {
    // Cleared even if he stays, so the next CochonArrive does not return at once.
    cochonIsArrived = false;
    // At a stage he keeps his place, and only a mascot at the entrance walks out.
    if (isCochonAtEtape) return;
    SceneObject& corps = _cochon->Object();
    Tweens::Kill(Ref<SceneObject>(corps));
    // He may still be on his way in, and the way out starts from the arrival point.
    corps.SetPosition(posArrive->Position());
    Regarder(false);
    _cochon->PlayAnimation(AnimeCochon::BackView);
    Tweens::MoveLocal(corps, corps.Parent()->ToLocal(positionCochonDepart->Position()), DUREE_ARRIVEE).OnEnd({this, [this] {
        _cochon->Object().SetActive(false);
    }});
}

void MapCoinPusher::AnimIncrementeBille() { canonMap->IncrementeBilles(); }
Task<> MapCoinPusher::AnimationBillesCochon(int nbBilles) {
    _cochon->PlayAnimation(AnimeCochon::OuvreBouche);
    co_await canonMap->AnimLanceBilles(nbBilles);
    // Not waited for: the task ends as the mouth begins to close, and the callback brings the idle
    // animation afterwards.
    _cochon->PlayAnimation(AnimeCochon::FermeBouche, {this, [this] { _cochon->PlayAnimation(AnimeCochon::Iddle); }});
}

OptionsParole MapCoinPusher::Parole() const {
    // With a limit of 1, a mascot at 0.8 gets HAUT and one at 1.2 gets BAS.
    const bool bas = _cochon->Object().Position().y <= posMaxYCochonBullePicotBas;
    return {.emplacement = bas ? EmplacementBulle::HAUT : EmplacementBulle::BAS, .cochonBulle = _cochon, .taille = {-1, -1}};
}

void MapCoinPusher::ResetSequenceDialogue() {
    // While a wall exists, the dialogue under way is the wall's and not the map's.
    if (etapeMur) etapeMur->ResetSequenceDialogue();
    else EcranTresor::ResetSequenceDialogue();
}

void MapCoinPusher::FrameStep() {
    // Inactivity counts only while he stands before a stage on the map with no wall open.
    if (ModelPrincipal::NoMayaInactivite || !Vue_CoinPusher::isOnMap() || !isCochonAtEtape || isEtape) return;
    CompterInactivite(ModelTresor::last_etape_tresor() ? 452 : 451);
}

// From stage to stage

void MapCoinPusher::SetBonBouton() {
    if (ModelTresor::is_caverne_ouverte() && ModelPrincipal::CaverneNoAffichage) return;
    // He has a way to go if he is not at a stage, has just opened one, or the cave is open.
    // Otherwise OnCompleteRun offers the wall again, without its dialogue, since he is already
    // there.
    if (!isCochonAtEtape || cochonEntreEtape || ModelTresor::is_caverne_ouverte()) OffrirCourse();
    else OnCompleteRun();
}

void MapCoinPusher::OffrirCourse() {
    constexpr int TEXTE_ETAPE = 487, TEXTE_GROTTE = 4235;
    // Stages count from 0 in the model and from 1 for the player: 2 is shown as 3.
    const std::string numero = Texte::ToSpacedString(ModelTresor::num_etape_tresor + 1);
    const int texte = ModelTresor::is_caverne_ouverte() ? TEXTE_GROTTE : TEXTE_ETAPE;
    Navigation::SetBtnCommunEtAfficher(Texte::Replace(ModelTexte::GetTexte(texte), {"{num}"}, {numero}),
        {this, &MapCoinPusher::LancerRunCochon}, CouleurTextClignote::Jaune, false);
}

void MapCoinPusher::OnCompleteRun() {
    // The dialogue belongs to the arrival, so only the change from false to true starts it.
    if (!std::exchange(isCochonAtEtape, true))
        SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(ModelTresor::last_etape_tresor() ? TypeSequenceDialogue::MayasDevantPorte
                                                                                             : TypeSequenceDialogue::MayasDevantObstacle));
    OffrirMur();
}

void MapCoinPusher::LancerRunCochon() {
    Taire();
    if (VersCaverne()) {
        Navigation::MasquerFooter(false);
        _caverneCoinPusher->SetChariotAnimFromMap();
    }
    Vue_CoinPusher::EnableScroll(false);
    Navigation::CacheBoutonCentral(true);
    // After opening a stage he runs just the next leg, else the whole path from the first jump.
    // With num_etape_tresor 2 that is leg 2 alone, or legs 0, 1 and 2. The exchange uses the flag
    // up.
    RunCochon(std::exchange(cochonEntreEtape, false) ? ModelTresor::num_etape_tresor : 0);
}

Task<> MapCoinPusher::RunCochon(int etape) {
    const RetientPopups court("RunCochon");  // what they bring would carry the page away
    const CacheBoutonsHeader sansBoutons;
    // With the cave open the run stops one leg earlier, because DescendreCaverne walks the last
    // path. For num_etape_tresor 5 and six paths, this gives 4 and leaves path 5. The cap keeps
    // the index inside the list.
    const int derniere = std::min(ModelTresor::num_etape_tresor - int(ModelTresor::is_caverne_ouverte()), int(trajetEtapes.size()) - 1);
    const Ref<SceneObject> corps(_cochon->Object());
    for (; etape <= derniere; ++etape) {
        // Path 0 is a jump, for which his shadow is hidden; the others are walked.
        if (etape > 0) {
            co_await Marcher(trajetEtapes[etape], corps, AnimeCochon::Marcher);
            continue;
        }
        _cochon->DisplayOmbre(false);
        co_await sautCochon->SauteCochon(trajetEtapes[0], curveCochon, vitesseCochon, corps);
        _cochon->DisplayOmbre(true);
        _cochon->PlayAnimation(AnimeCochon::Iddle);
    }
    if (VersCaverne()) {
        MusicManager::PlayMusic(MusicManager::MUSIC_CAVERNE);
        co_await DescendreCaverne();
        co_return;
    }
    OnCompleteRun();
    co_await WaitForNextFrame();
    Vue_CoinPusher::EnableScroll(true);
    BoutonSprite::ClearAutoriseClic();
}

Task<> MapCoinPusher::DescendreCaverne() {
    const CacheBoutonsHeader descend;
    cochonIsArrived = false;
    // Not waited for, so the page scrolls down while he walks to the cart.
    Tweens::MoveLocalY(*_snapController->GetScroller()->ToScroll, _snapController->GetPosSnapPositions(Vue_CoinPusher::PAGE_CAVERNE),
                       tpsDescenteChariot).Ease(Easing::Linear);
    co_await Marcher(trajetEtapes.back(), Ref<SceneObject>(_cochon->Object()), AnimeCochon::Marcher);
    // Hidden before the cart's animation begins, which goes on without this mascot.
    _cochon->Object().SetActive(false);
    co_await _caverneCoinPusher->AnimationChariot();
}

// The wall of a stage

void MapCoinPusher::OffrirMur() {
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(488), {this, [this] { AfficherMur(); }}, CouleurTextClignote::Jaune, false);
}

Task<> MapCoinPusher::AfficherMur() {
    Taire();
    Navigation::DisplayBoutonCommun(false, false);
    Vue_CoinPusher::EnableScroll(false);  // before the coins fall: a page that a finger holds would stay between two
    isEtape = true;
    // A member and not a local, since it must outlast this task: RetourMap or CompleteEtape lets
    // it go.
    if (!retient_) retient_.emplace("AfficherMur");
    const CouvreEcran couvre("AfficherMur", 0);
    // The wall is returned separately from the transition's last callback; this signal lets the
    // task wait for that callback before the wall offers its first action.
    Signal montre;
    etapeMur = co_await Transitions::TransitionFromResources<EtapeMurMap>(TypeTransition::Coin, "ParentEtapeMur",
        {this, [this](TranstitionCoin::Infos infos, Ref<EtapeMurMap> mur) {
            if (!mur) return;
            Navigation::ModeBoutonClose({this, [this] { RetourMap({}); }}, true, true);
            mur->Object().SetParent(Object());
            mur->Object().SetLocalScale(1);
            mur->Object().SetLocalPosition({});
            mur->InitMur({this, &MapCoinPusher::EtapeOuverte});
            ConsommableCommun::DisplayBoutonJetonPlus(false);
            Navigation::DisplayCleHeader(true);
            _cochon->Object().SetActive(false);
            hideEtapeMur->SetActive(false);
            infos->VueReady = true;
        }}, {this, [montre](Ref<EtapeMurMap>) mutable { montre.Fire(); }});
    // No wall could be made: everything taken above is given back and the same button is offered
    // again, so the player can retry.
    if (!etapeMur) {
        isEtape = false;
        retient_.reset();
        Vue_CoinPusher::EnableScroll(true);
        OffrirMur();
        co_return;
    }
    co_await Until(montre);
    etapeMur->OnNextAction();
}

void MapCoinPusher::RetourMap(const Action<>& onCompleteMur) {
    if (!std::exchange(isEtape, false)) return;  // tapped again while the coins fall
    _inactiveTime = 0;
    // Silences the wall before the transition, whose first callback destroys it.
    if (etapeMur) etapeMur->OnCloseEtape();
    Navigation::DisplayBoutonCommun(false, false);
    Transitions::DoTransition(TypeTransition::Coin, {this, [this] {
        Navigation::DisplayCleHeader(false);
        Vue_CoinPusher::CacheBulleCochon(true, true);
        Vue_CoinPusher::StaticResetActionsBoutique();
        Navigation::ModeBoutonFleche(true, true);
        _cochon->Object().SetActive(true);
        hideEtapeMur->SetActive(true);
        ConsommableCommun::DisplayBoutonJetonPlus(true);
        if (etapeMur) Scene::Destroy(Ref<SceneObject>(etapeMur->Object()));
        etapeMur = {};
        GameController::UnloadUnusedAssets(false, 0);
    }}, {this, [this, onCompleteMur] {
        // After a success the scroll lock and the popup hold stay in place; CompleteEtape releases
        // them once its animation is over.
        if (onCompleteMur) return onCompleteMur();
        Vue_CoinPusher::StaticActiveDetectInactive(true);
        Vue_CoinPusher::EnableScroll(true);
        OffrirMur();
        retient_.reset();
    }});
}

void MapCoinPusher::EtapeOuverte() {
    VariablesGlobales::animationEnCours = true;
    // Taken before the return to the map and kept in members, because CompleteEtape, which starts
    // from a later callback, has to release them.
    couvre_.emplace("AnimEtapeTerminee", 0);
    file_.emplace();
    RetourMap({this, [this] { CompleteEtape(); }});
}

Task<> MapCoinPusher::CompleteEtape() {
    // The model has already moved on to the next stage, so the opened one is just before it: at
    // num_etape_tresor 3, wall 2 falls.
    const int ouverte = ModelTresor::num_etape_tresor - 1;
    if (!ModelTresor::is_caverne_ouverte()) {
        co_await AsyncDelay(0.8f);  // until the coins have uncovered it
        if (ouverte >= 0 && ouverte < int(etapesMap.size())) co_await etapesMap[ouverte]->AnimDisparition();
        // He now stands at an opened stage, which makes OffrirCourse the right offer and limits
        // the next run to one leg.
        isCochonAtEtape = false;
        cochonEntreEtape = true;
        OffrirCourse();
        Vue_CoinPusher::EnableScroll(true);
        Vue_CoinPusher::StaticActiveDetectInactive(true);
    } else {
        // With the cave open no stage remains to be shown, whatever its number.
        for (const auto& etape : etapesMap) etape->Object().SetActive(false);
        if (VersCaverne()) {
            Navigation::MasquerFooter(false);
            _caverneCoinPusher->OuvertureCaverne();
        }
        MontrerPorte();
        // Scrolling is freed here only if he does not go down; on the way down the page is moved
        // by DescendreCaverne.
        if (VersCaverne()) co_await DescendreCaverne();
        else Vue_CoinPusher::EnableScroll(true);
    }
    // Both branches end here, after their animations, so the screen stays covered and popups wait
    // until the map or the cave is ready.
    VariablesGlobales::animationEnCours = false;
    couvre_.reset();
    file_.reset();
    retient_.reset();
}

void MapCoinPusher::Destroyed() {  // its memory may outlive it
    couvre_.reset();
    file_.reset();
    retient_.reset();
}
