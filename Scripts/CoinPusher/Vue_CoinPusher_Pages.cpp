// The pages: leaving one, and arriving at another.
#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Caverne/CaverneCoinPusher.h"
#include "Scripts/Caverne/MapCoinPusher.h"
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/InfoNiveauPusher.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/Machines/Poussoir/PoussoirCoinPusher.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/VueInteractionCochon.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// OnScroll adds this to the page index to tell when the tutorial's drag has gone far enough;
// OnFinScrollCadeau adds it to the page's snap position to stop the scroller there. Changing it
// moves both the trigger and the stop.
constexpr float PREMIER_CADEAU = 4.7f;  ///< so far down the cave's page its gifts fill the screen

// Static, so it may be called before the view exists; it then does nothing.
void Vue_CoinPusher::EnableScroll(bool enable) {
    if (!InstanceVueCoinPusher) return;
    Vue_CoinPusher& vue = *InstanceVueCoinPusher;
    // Beneath a pop-up, "enable" is just remembered here, while "disable" is remembered and also
    // applied at once. The last wish made during the pop-up is the one that stays stored.
    if (vue.HasPopup) vue.ScrollerEnabledAvantPopup = enable;
    if (enable && vue.HasPopup) return;  // a swipe would turn the page below it
    if (enable) vue._snapController->Enable();
    else vue._snapController->Disable();
}

void Vue_CoinPusher::JouerMusiqueNiveau() const {
    // A negative index, or a page without an entry in the list, leaves the present music playing.
    if (indexNiveau >= 0 && indexNiveau < int(MusicManager::MUSICS_LEVELS.size()))
        MusicManager::PlayMusic(MusicManager::MUSICS_LEVELS[indexNiveau], 2, 1, 0);
}

// Leaving

void Vue_CoinPusher::OnPressedScroll() { _niveauStaticSo->CacherInfoBulle(); }

// t is the scroll position counted in pages, so 2.5 is halfway between pages 2 and 3. The first
// call that counts as a departure puts the page away and raises onScroll; later calls stop at that
// flag until NewOnChangeNiveau lowers it.
void Vue_CoinPusher::OnScroll(float t) {
    constexpr float QUITTE = 0.02f;
    const bool surCaverne = indexNiveau == niveauCaverneActu();
    // Has to stand before the onScroll return below: the gift is reached while onScroll is already
    // up, so further down this test would never succeed.
    if (isScrollTutoCadeau && onScroll && surCaverne && t >= float(indexNiveau) + PREMIER_CADEAU) OnFinScrollCadeau();
    else if (surCaverne && t > indexNiveau) _caverneCoinPusher->OnScrollCadeauTuto();
    if (onScroll) return;

    // Tiny moves and pulls beyond either end do not leave the page: on page 3, t = 3.01 stays and
    // t = 3.05 leaves. The current cave page is the exception, as its gifts lie further down than
    // its snap point.
    if (t < 0 || t > _snapController->GetNbItems() - 1 || std::abs(indexNiveau - t) <= QUITTE) {
        if (!surCaverne || t <= indexNiveau) return;
        CacheBulleCochon(true, true);  // on among the gifts, past the last page
        // Besides making this branch run once, the flag lets NewOnChangeNiveau go through a full
        // arrival when the scroll comes back to the same page; without it that call would return
        // early.
        onScroll = true;
        _caverneCoinPusher->OnScrollCadeau();
        return;
    }
    onScroll = true;
    _mapCoinPusher->OnStopToken();
    if (HasForceSens) RemoveForceSens();
    // Set here as well as in DesactiverLesBoutons, because the tutorial's scroll to the cave skips
    // that call.
    canPlayNiveau = false;
    // Stays up for the whole scroll; NewOnChangeNiveau lowers it, even when the page turns out to
    // be the old one.
    VariablesGlobales::animationEnCours = true;
    _niveauStaticSo->CacherInfoBulle();
    _niveauStaticSo->EnableAfficheBulle(false);
    Navigation::AfficherFooter(true, false, true);
    compteurBouclier->AfficherBoucliers(false);
    if (!isTutoScrollCaverne) {
        CacheBulleCochon(true, true);
        DesactiverLesBoutons();
        DisplayOverlay(true, 0.9f, true);
    }
    AfficherInfoNiveaux(isTutoScrollCaverne, isTutoScrollCaverne);
    // Pages beyond NiveauMax are left out: their arrival goes through ArriverBloque or
    // ArriverCaverne, neither of which calls ShowCochon or AffichageMap.
    if (indexNiveau <= ModelPusher::NiveauMax) {
        if (EstSurNiveau()) {
            HideCochon();
            _niveauActu->HideBulleMachine();
            _niveauActu->StopAnimationFleche();
            _niveauActu->CacherFleches();
        } else if (indexNiveau == PAGE_MAP) {
            _mapCoinPusher->CochonPart();
        }
    }
    if (surCaverne) _caverneCoinPusher->OnScroll();
}

void Vue_CoinPusher::DesactiverLesBoutons() {
    canPlayNiveau = false;
    Navigation::DisplayBoutonCommun(false, false);
    boutonInterrupteur->DesactiveBouton(true);
}

// Arriving

void Vue_CoinPusher::NewOnChangeNiveau(int niveau, Action<> onComplete) {
    // Done before the early return, like the animation flag below, so a drag that falls back on
    // its own page still leaves both settled.
    _snapController->SetPageActuValue(niveau);
    VariablesGlobales::animationEnCours = false;
    const bool sameNiveau = niveau == indexNiveau;
    // Nothing was put away, so nothing has to come back. onComplete is dropped in that case; a
    // caller that needs it on the same page must raise onScroll first, as DebloquageNiveau does.
    if (sameNiveau && !onScroll) return;
    onScroll = false;
    // Must precede FadeOverlays, which picks its alpha from indexNiveau.
    indexNiveau = niveau;
    FadeOverlays();
    SetNiveauActu(niveau);
    // ArriverCaverne raises this flag at its end. AffichageCaverne therefore receives false on the
    // first cave arrival after one of these pages, and true when going from one cave page to
    // another.
    if (niveau <= 6) isOnScrollCaverne = false;

    if (niveau != niveauCaverneActu()) caverneRetient_.reset();
    // Tested before the locked pages: a cave page above NiveauMax would otherwise be handled as a
    // locked level.
    if (niveau >= PAGE_CAVERNE) return ArriverCaverne(niveau);
    // While the tutorial scrolls to the cave, pages passed on the way start no arrival of their
    // own. ArriverCaverne ends this state.
    if (isTutoScrollCaverne) return;
    if (niveau > ModelPusher::NiveauMax) return ArriverBloque(niveau, sameNiveau);
    JouerMusiqueNiveau();
    if (niveau == PAGE_MAP) ArriverMap(sameNiveau, onComplete);
    else ArriverNiveau(niveau, sameNiveau, onComplete);
}

void Vue_CoinPusher::ArriverCaverne(int page) {
    MusicManager::PlayMusic(MusicManager::MUSIC_CAVERNE, 2, 1, 0);
    Navigation::SetSpriteBtnMenu(true);
    // Taken before FinPremiereArrivee gives up the hold of the first arrival, so no pop-up finds a
    // gap between the two. NewOnChangeNiveau releases it on any other page.
    if (page == niveauCaverneActu()) Retenir(caverneRetient_, "Caverne");
    BoutonSprite::ClearAutoriseClic();
    EnableScroll(true);
    PlacerCochonSous(_caverneCoinPusher->Object());
    StaticDisplayCochon(false);
    FinPremiereArrivee();
    if (tutoCaverneChasseTresor && page == niveauCaverneActu()) {
        Navigation::MasquerBoutonHeader(true);
        HideInfoNiveaux(-1, false, true, false);
        DisplayOverlay(true, 1, false);
        // Both flags drop together, so the next arrival takes the ordinary branch and
        // NewOnChangeNiveau handles the other pages again.
        isTutoScrollCaverne = tutoCaverneChasseTresor = false;
        _snapController->GetScroller()->ForceScrollVersLeBas = false;
        EnableScroll(false);
        OnCompleteScrollToCaverneTuto();
    } else {
        HideInfoNiveaux(-1, false, true, true);
        DisplayOverlay(false, 0.9f, true);
    }
    _caverneCoinPusher->AffichageCaverne(page, {this, &Vue_CoinPusher::ActionJouerNiveauAvecBilles}, isOnScrollCaverne);
    isOnScrollCaverne = true;
}

void Vue_CoinPusher::ArriverBloque(int page, bool sameNiveau) {
    if (sameNiveau) {
        HideInfoNiveaux(-1, false, true, true);
        DisplayOverlay(false, 0.9f, true);
        ActionJouerNiveauAvecBilles({});
        return;
    }
    const bool map = page == PAGE_MAP;
    // Runs when the banner ends, after this method has returned, hence the captures by value. The
    // same action serves as both ends of SurNiveau.
    const Action<> fin(this, [this, page, map] {
        HideInfoNiveaux(map ? -1 : page, map, false, true);
        ActionJouerNiveauAvecBilles({});
    });
    if (map) {
        _mapCoinPusher->infoNiveau->SurNiveau(fin, fin, true);
    } else {
        // Needs a real level index: the map is dealt with above, and NewOnChangeNiveau has already
        // sent cave pages elsewhere.
        _niveauActu = listNiveaux[page];
        _niveauActu->SurNiveau(fin, fin, true);
    }
}

void Vue_CoinPusher::ArriverMap(bool sameNiveau, const Action<>& onComplete) {
    Navigation::SetSpriteBtnMenu(true);
    FinPremiereArrivee();
    PlacerCochonSous(_mapCoinPusher->Object());
    cochon->DisplayOmbre(true);
    // A caller's onComplete replaces OnAfficheMap altogether. The scroll, the header and
    // lancerRetient_, which OnAfficheMap restores, are then up to that caller.
    const Action<> fin = onComplete ? onComplete : Action<>(this, &Vue_CoinPusher::OnAfficheMap);
    if (sameNiveau) {
        HideInfoNiveaux(-1, false, true, true);
        DisplayOverlay(false, 0.9f, true);
        _mapCoinPusher->AffichageMap(true, fin);
        return;
    }
    // The two ends differ in one call, AffichageMap or AffichageMapDirect; either way the level
    // banners go, the map's own stays, and fin follows.
    _mapCoinPusher->infoNiveau->SurNiveau({this, [this, fin] {
        HideInfoNiveaux(-1, true, false, true);
        _mapCoinPusher->AffichageMap(false, fin);
    }}, {this, [this, fin] {
        HideInfoNiveaux(-1, true, false, true);
        _mapCoinPusher->AffichageMapDirect(false, fin);
    }}, true);
}

void Vue_CoinPusher::OnAfficheMap() {
    BoutonSprite::ClearAutoriseClic();
    EnableScroll(true);
    MontrerCadre();  // balls of a launch may have led here, and a mini-game of it has hidden the header's buttons
    _mapCoinPusher->SetBonBouton();
    lancerRetient_.reset();
}

void Vue_CoinPusher::ArriverNiveau(int niveau, bool sameNiveau, const Action<>& onComplete) {
    Navigation::SetSpriteBtnMenu(false);
    compteurBouclier->AfficherBoucliers(true);
    cochon->DisplayOmbre(false);
    _niveauActu = listNiveaux[niveau];
    _niveauStaticSo->ResetNiveau();
    const EtapeTuto etape = ModelTuto::GetTutoActu();
    if (etape) _niveauActu->CacherFleches();
    PlacerCochonSous(_niveauActu->Object());

    // OnAffichePusher goes through what is pending and finally brings the level to rest. A
    // caller's onComplete takes its place, so none of that happens unless the caller sees to it.
    const Action<> arriver = onComplete ? onComplete : Action<>(this, [this, sameNiveau] { OnAffichePusher(sameNiveau); });
    // With the mascot already here there is no banner to wait for. The overlay is left alone when
    // a caller goes on with something of its own.
    if (cochonIsArrived) {
        if (!onComplete) DisplayOverlay(false, 0.9f, true);
        return arriver();
    }
    if (sameNiveau || etape) {
        HideInfoNiveaux(-1, false, true, true);
        // Read and reset in one go, so an attack marks a single arrival. The overlay stays in that
        // case, and also when the tutorial step is a fullscreen one that needs it.
        if (std::exchange(isFromAttaque, false)) Navigation::CacheBoutonCentral(false);
        else if (!etape || etape->action_user != InteractionTuto::overlay_fullscreen) DisplayOverlay(false, 0.9f, true);
        return ShowCochon(arriver, true);
    }
    if (typeTutoActu == TypeTuto::STD) BoutonSprite::ClearAutoriseClic();
    auto alors = [&](bool anim) {
        // The outer lambda may capture by reference because it is called right here. This inner
        // one runs after the method has returned and must own its copies.
        return Action<>(this, [this, niveau, arriver, anim] {
            HideInfoNiveaux(niveau, false, false, false);
            if (cochonIsArrived) arriver();  // something else has brought him meanwhile
            else ShowCochon(arriver, anim);
        });
    };
    _niveauActu->SurNiveau(alors(true), alors(false), !isStartVue);
}

// On a level: what is pending first, each with this check as its end. Until nothing is, the page stays.

void Vue_CoinPusher::OnAffichePusher(bool sameNiveau) {
    // Passing the whole check on, rather than a next step, lets each pass read fresh state. With a
    // mini-game and a full win box waiting, the first pass starts the game, the second empties the
    // box, and the third goes on below.
    const Action<> encore(this, [this, sameNiveau] { OnAffichePusher(sameNiveau); });
    // Comes first because it settles machineSortie, which the test below relies on.
    NewCheckRecolteEnAttente(indexNiveau);
    SetNiveauActu(indexNiveau);

    const bool miniJeu = ParamsMiniJeux::MinijeuEnCours(), winBox = _niveauActu->HasToCollecteWinBox();
    // The flag only has meaning during a mini-game. Left up, it would make a later, ordinary one
    // start as a jackpot.
    if (!miniJeu) vidageWinBoxEnCours = false;
    if (miniJeu || VariablesGlobales::attaqueEnCours || winBox || machineSortie || ModelPusher::DeblocageNiveauEnAttente()) {
        showBienvenue = false;
        EnableScroll(false);
        if (miniJeu) {
            // ActionLancerMiniJeuEnAttente takes no end action, so the way back here is stored
            // beforehand.
            onFinMiniJeu = encore;
            if (vidageWinBoxEnCours) ActionLancerMiniJeuJackpot(encore);
            else ActionLancerMiniJeuEnAttente();
        } else if (VariablesGlobales::attaqueEnCours) {
            OuRecommencer(GainAttaque(encore));
        } else if (winBox) {
            OnVidageWinBox(encore);
        } else if (machineSortie) {
            HasToCollecteMachineSortie(encore);
        } else {
            // The one branch without encore: DebloquageNiveau leads on to a new arrival instead,
            // which runs this check again if it ends on a level.
            ResetApresRecolte(false);
            ActionDeblocageNiveau(ModelPusher::NiveauMax, ModelPusher::NiveauMaxApres);
        }
        return;
    }
    JouerMusiqueNiveau();

    const EtapeTuto etape = typeTutoActu == TypeTuto::STD ? ModelTuto::GetTutoActu() : ModelTuto::GetTutoActu(typeTutoActu);
    // The overlay stays for a welcome or a fullscreen step about to use it. With PusherBienvenue
    // off it goes in either case.
    if ((!showBienvenue && (!etape || etape->action_user != InteractionTuto::overlay_fullscreen)) || !ModelPrincipal::PusherBienvenue)
        DisplayOverlay(false, 0.9f, true);
    const auto offres = isPusherAfficher && CanAffichePopupInstantNiv1() ? ModelAchatBilles::GetOffresInstant() : ModelAchatBilles::Instant();
    const bool minute = ModelMinuteGrumbo::HasMinuteGrumboDispo();
    // The way out of the loop: PretAJouer starts the welcome or goes to AuRepos, which gives the
    // scroll back.
    if (!etape && !minute && offres.empty()) return PretAJouer();
    EnableScroll(false);
    // One thing per pass, in this order: tutorial step, minute, offers. What is left over gets its
    // turn when encore comes back.
    if (etape) {
        if (etape->IsFullscreenDialog()) vueInteractionCochon->Open(etape, encore);
        else AfficherTuto(etape, encore, typeTutoActu == TypeTuto::RemonteeNiveau ? ChercheNiveauAvecBille() : -1, -1);
    } else if (minute) {
        AfficherMinuteGrumbo(encore);
    } else {
        AfficherPopUpInstant(offres, encore);
    }
    _niveauActu->CacherFleches();
    _niveauActu->ResetNiveau(true);
    if (!_niveauStaticSo->isBulleAfficher && sequenceDialogueActu.empty() && !etape) StaticActiveSortingGroupCochon(false, SortingLayer::FX);
    _niveauActu->DisplayMachinesOverlay(false, true, !etape);
    MajNiveaux(-1);
    // AuRepos clears this too, but this path does not reach it.
    onCompleteRecolteEnAttente = {};
}

// Moves by the program

Tween Vue_CoinPusher::DeplacerContenu(float y, float duree) {
    // The running tween is handed back so that callers can await it or give it an easing and an
    // end.
    return Tweens::MoveLocalY(*_snapController->GetScroller()->ToScroll, y, duree);
}

void Vue_CoinPusher::GoToNiveau(int niveau, const Deplacement& deplacement) {
    if (!InstanceVueCoinPusher) return;
    Vue_CoinPusher& vue = *InstanceVueCoinPusher;
    vue.InterrompreCochon(true);
    Navigation::DisplayBoutonCommun(false, false);
    vue.compteurBouclier->AfficherBoucliers(false);
    EnableScroll(false);
    // The forced start is for content that no longer stands on indexNiveau, as after an unlocking
    // show. A negative index counts as page 0.
    const int depart = deplacement.niveauActuForce >= 0 ? deplacement.niveauActuForce : std::max(vue.indexNiveau, 0);
    if (depart != niveau && deplacement.hideCochon) vue.HideCochon();

    // Called after the move, so deplacement is copied. Its onComplete runs before the arrival,
    // whose own end is onCompleteChangeNiveau.
    const Action<> fin(&vue, [&vue, niveau, deplacement] {
        deplacement.onComplete();
        if (deplacement.changeNiveau) vue.NewOnChangeNiveau(niveau, deplacement.onCompleteChangeNiveau);
    });
    const float but = vue._snapController->GetPosSnapPositions(niveau);
    if (deplacement.direct) {
        const auto& contenu = vue._snapController->GetScroller()->ToScroll;
        Tweens::Kill(contenu);  // a move still under way would lead the page off again
        contenu->SetLocalY(but);
        return fin();
    }
    constexpr float AU_PLUS = 0.8f;
    const float distance = std::abs(but - vue._snapController->GetPosSnapPositions(depart));
    // Any tpsMove above -1 is taken as given, 0 included. Otherwise the distance decides, up to
    // the limit: at a speed of 20, 10 units take 0.5 s, while 30 units would need 1.5 s and get
    // 0.8.
    const float duree = deplacement.tpsMove > -1 ? deplacement.tpsMove : std::min(distance / vue.vitesse, AU_PLUS);
    vue.DeplacerContenu(but, duree).Ease(Easing::Linear).OnEnd(fin);
}

// Levels, banners and lands

void Vue_CoinPusher::MajNiveaux(int skipNiveauDeblocage) {
    for (int i = 0; i < NB_NIVEAUX; ++i) listNiveaux[i]->InitNiveau(ModelPusher::GetNiveau(i), skipNiveauDeblocage);
    _mapCoinPusher->MajMap(PAGE_MAP, skipNiveauDeblocage);
}

void Vue_CoinPusher::AfficherInfoNiveaux(bool start, bool isTuto) {
    for (const Ref<NiveauCoinPusher>& niveau : listNiveaux) niveau->AfficherInfo(start, isTuto);
    _mapCoinPusher->infoNiveau->AffichageInfo(start, isTuto);
}

// (3, false, false) keeps the banner of level 3 and hides the others and the map's; (-1, true,
// false) keeps only the map's; hideAll hides every one, whatever the first two say.
void Vue_CoinPusher::HideInfoNiveaux(int niveauToSkip, bool isMap, bool hideAll, bool desactiveOverlay) {
    for (int i = 0; i < NB_NIVEAUX; ++i)
        if (i != niveauToSkip || isMap || hideAll) listNiveaux[i]->HideInfo(desactiveOverlay);
    if (!isMap || hideAll) _mapCoinPusher->infoNiveau->DisappearInfo(desactiveOverlay);
}

void Vue_CoinPusher::StopAffichageInfo() {
    if (EstSurNiveau()) return _niveauActu->StopAffichageInfo();
    // Cave pages have no banner to stop here.
    if (indexNiveau != PAGE_MAP) return;
    _mapCoinPusher->OnStopToken();
    _mapCoinPusher->infoNiveau->StopAffichage();
}

void Vue_CoinPusher::FadeOverlays() {
    constexpr int OCEAN = 4;
    // Pages from NB_NIVEAUX on, the map and the cave alike, share one alpha.
    const float alpha = indexNiveau == OCEAN ? fadeNiveauOcean : indexNiveau >= NB_NIVEAUX ? fadeNiveauMap : fadeNiveauNormal;
    for (const Ref<SpriteRenderer>& overlay : overlays) {
        // A fade still running from the previous page would pull the alpha its own way.
        Tweens::Kill(overlay);
        Tweens::Fade(*overlay, alpha, 0.15f);
    }
}

void Vue_CoinPusher::CacherPages() {
    // Taken before the pages vanish and given back in MontrerPages after they show again, so it
    // spans the whole time they are hidden.
    imagesPages_.emplace();
    toHide->SetActive(false);
}

void Vue_CoinPusher::MontrerPages() {
    toHide->SetActive(true);
    imagesPages_.reset();
}

// Trays that nobody sees stand still

void Vue_CoinPusher::GetListePoussoirsParNiv() {
    ListePoussoirParNiv.clear();
    for (const Ref<NiveauCoinPusher>& niveau : listNiveaux) {
        // A level without trays still adds an empty list, which keeps the position in this list
        // equal to the level number.
        ListePoussoirParNiv.push_back(niveau->Object().GetAll<PoussoirCoinPusher>());
        for (const Ref<PoussoirCoinPusher>& poussoir : ListePoussoirParNiv.back()) poussoir->StopAnimationPoussoir();
    }
}

void Vue_CoinPusher::SetNiveauActu(int niv) {
    // Arrivals and each pass of OnAffichePusher call this; repeats for the same page must not
    // restart the trays.
    if (niv == PrevNiv) return;
    auto poussoirs = [this](int niveau) {
        // The map, the cave and a negative number have no entry and yield an empty list. Going
        // from level 2 to the map thus stops the trays of level 2 and starts none.
        return niveau >= 0 && niveau < int(ListePoussoirParNiv.size()) ? ListePoussoirParNiv[niveau] : std::vector<Ref<PoussoirCoinPusher>>();
    };
    for (const Ref<PoussoirCoinPusher>& poussoir : poussoirs(PrevNiv)) poussoir->StopAnimationPoussoir();
    for (const Ref<PoussoirCoinPusher>& poussoir : poussoirs(niv)) poussoir->StartAnimationPoussoir();
    PrevNiv = niv;
}

// The tutorial drags the player to the cave's first gift

void Vue_CoinPusher::OnFinScrollCadeau() {
    // Lowered first, so that a scroll event caused by the moves below cannot enter here again.
    isScrollTutoCadeau = false;
    const float caverne = _snapController->GetPosSnapPositions(indexNiveau);
    const Ref<SpriteScrollController>& scroller = _snapController->GetScroller();
    // Pulls an overshoot back: at 5.2 past the page's snap position it returns to 4.7, while a
    // shorter scroll stays where it is.
    scroller->SetScrollPositionYUnit(std::min(scroller->ToScroll->LocalPosition().y, caverne + PREMIER_CADEAU), 0);  // it stops there
    _snapController->LimitScrollArea(caverne + PREMIER_CADEAU, scroller->OverflowYMax());
    scroller->ForceScrollVersLeBas = false;
    _caverneCoinPusher->ForceClickCaverne({this, &Vue_CoinPusher::FinForceClickCadeau});
}
