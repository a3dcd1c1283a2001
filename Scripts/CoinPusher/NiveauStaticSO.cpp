/*
 * Keeps what the machines of a level hand to each other during a launch, and sees to it that
 * opening an info bubble closes the one before. Closing takes two steps: what has to go is noted
 * in infobulleacacher or infobullejackpotacacher, then _CacherInfobulle takes the notes, at once
 * or through SetTimeout. AfficherInfoBulle and BulleGainsJackpot first remove a closing that still
 * waits, so that it cannot hit the bubble they are about to open.
 */
#include "Scripts/CoinPusher/NiveauStaticSO.h"

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/CoinPusher/InfoBulleGainsJackpot.h"
#include "Scripts/CoinPusher/InfoBulleMachine.h"
#include "Scripts/CoinPusher/Machines/MachineMultiplicateur.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

DESCRIBE(NiveauStaticSO, Asset) {
    FIELD(multiplicateurVitesseVidage);
    REQUIRED(winBoxCadreSortie);
    REQUIRED(canonSprite);
    REQUIRED(distributeurEteint);
    REQUIRED(distributeurAllume);
    REQUIRED(ecranEteint);
    REQUIRED(ecranAllume);
}

// Between machines

void NiveauStaticSO::ResetNiveau() {
    vidageEnAttente = {};
    multiplicateurEnAttente = {};
}

// An empty SEQUENCE ends the emptying. Without ISFETE neither the music nor the mascot is touched,
// so a celebration begun with it must also be ended with it.
void NiveauStaticSO::SetVidageEnAttente(EtapeBille sequence, bool isFete) {
    vidageEnAttente = std::move(sequence);
    if (!isFete) return;
    // Asked of the member, because SEQUENCE has just been moved from.
    const bool commence = bool(vidageEnAttente);
    if (commence) MusicManager::PlayMusic(MusicManager::MUSIC_VIDAGE, 2, 1, 0);
    Vue_CoinPusher::StaticPlayAnimCochon(commence ? AnimeCochon::Dance : AnimeCochon::Iddle);
    Vue_CoinPusher::StaticActiveSortingGroupCochon(commence, SortingLayer::FX);
}

// With three sprites, numbers 0 to 2 give their own, while -1 or 3 give the first. An empty list
// gives an empty reference.
static Shared<Sprite> Parmi(const std::vector<Shared<Sprite>>& sprites, int index) {
    if (sprites.empty()) return {};
    return index >= 0 && index < int(sprites.size()) ? sprites[index] : sprites.front();
}
Shared<Sprite> NiveauStaticSO::GetWinBoxCadreSortie(int index) const { return Parmi(winBoxCadreSortie, index); }
Shared<Sprite> NiveauStaticSO::GetCanonSprite(int index) const { return Parmi(canonSprite, index); }

// Info bubbles

void NiveauStaticSO::ResetStatic() {
    // Bubbles stay refused after this until EnableAfficheBulle(true) is called.
    canAfficheBulle = bulleGainsJackpotActive = isBulleAfficher = false;
    _infoBulleTuto = _infoBulleActu = {};
    _infoBulleGains = {};
    InfoPilier = {};
}

void NiveauStaticSO::AfficherInfoBulle(const Ref<InfoBulleMachine>& info) {
    if (VariablesGlobales::animationEnCours || VariablesGlobales::MiniJeuEnCours || VariablesGlobales::attaqueEnCours) return;
    if (!canAfficheBulle) return;

    infobulleacacher = {};
    infobullejackpotacacher = {};
    SetTimeout::Remove({this, &NiveauStaticSO::_CacherInfobulle});
    if (bulleGainsJackpotActive) {
        infobullejackpotacacher = _infoBulleGains;
        _CacherInfobulle();
    }

    const bool tuto = bool(_infoBulleTuto);
    // _infoBulleTuto only serves as a flag here: it is not compared with INFO, so whichever bubble
    // is asked for next goes on with the tutorial.
    if (tuto) {
        MainTuto::HideMain();
        Navigation::CacheBoutonCentral(false);  // no button takes clicks until the tutorial goes on
        _infoBulleTuto = {};
    }
    // A second call for the open bubble closes it. It returns before the counter below, which
    // therefore counts openings only.
    if (info == _infoBulleActu) {
        infobulleacacher = info;
        _CacherInfobulle();
        return;
    }
    PreferencesJoueur::nbClicInfobullesPusher = PreferencesJoueur::nbClicInfobullesPusher + 1;
    if (_infoBulleActu) _infoBulleActu->HideBulleInfo();
    _infoBulleActu = info;
    isBulleAfficher = true;
    info->AfficherBulleInfo(tuto ? onClickTuto : Action<>());
}

void NiveauStaticSO::_CacherInfobulle() {
    SetTimeout::Remove({this, &NiveauStaticSO::_CacherInfobulle});
    if (Ref<InfoBulleMachine> machine = std::exchange(infobulleacacher, {})) {
        // The noted bubble may no longer be the current one, for instance after BulleGainsJackpot.
        // It is still hidden, but the state of the current one is then left alone.
        if (machine == _infoBulleActu) {
            _infoBulleActu = {};
            isBulleAfficher = false;
        }
        machine->HideBulleInfo();
    }
    // The note is emptied even when the jackpot's bubble is no longer active, so an old one cannot
    // come back at the next closing.
    if (Ref<InfoBulleGainsJackpot> jackpot = std::exchange(infobullejackpotacacher, {}); jackpot && bulleGainsJackpotActive) {
        if (jackpot == _infoBulleGains) {
            _infoBulleGains = {};
            bulleGainsJackpotActive = false;
        }
        jackpot->CacherBulleInfo();
    }
}

void NiveauStaticSO::CacherInfoBulle() {
    Vue_CoinPusher::StopCacheInfoBulle();
    isBulleAfficher = false;
    // _infoBulleActu stays set until the closing runs. A call for the same bubble in the meantime
    // thus finds it open and closes it, where it would otherwise open it again.
    if (_infoBulleActu) infobulleacacher = _infoBulleActu;
    if (bulleGainsJackpotActive) infobullejackpotacacher = _infoBulleGains;
    if (infobulleacacher || infobullejackpotacacher)
        SetTimeout::Add({this, &NiveauStaticSO::_CacherInfobulle}, 0, 1, false, true);
}

void NiveauStaticSO::BulleGainsJackpot(bool active, const Ref<InfoBulleGainsJackpot>& infoBulleGains) {
    _infoBulleGains = infoBulleGains;
    bulleGainsJackpotActive = active;
    SetTimeout::Remove({this, &NiveauStaticSO::_CacherInfobulle});
    isBulleAfficher = active;
    if (active)
        if (Ref<InfoBulleMachine> machine = std::exchange(_infoBulleActu, {})) machine->HideBulleInfo();
}

void NiveauStaticSO::InfoBulleTuto(const Ref<InfoBulleMachine>& info, const Action<>& onClick) {
    _infoBulleTuto = info;
    onClickTuto = onClick;
}
