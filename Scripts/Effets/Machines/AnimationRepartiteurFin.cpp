/*
 * Shows the last distributor, whose exits lead to the money box, the way out or the bonus machine.
 * Monter finds those machines at the ends of the pipes. A ball coming in lights the screen,
 * SetSortie changes the frame and lights the pipe of the chosen machine, and Reset returns to the
 * state without an exit.
 */
#include "Scripts/Effets/Machines/AnimationRepartiteurFin.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/Machines/MachineTirelire.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(AnimationRepartiteurFin, AnimationRepartiteur) {
    REQUIRED(_niveauStaticSo);
    REQUIRED(_renderer);
    REQUIRED(ecran_renderer);
    REQUIRED(toScale);
    FIELD(repos);
    FIELD(grand);
    FIELD(machineTirelire);
    FIELD(machineSortie);
    FIELD(machineBonus);
    FIELD(tpsAnimationSortie);
}

// Sorts by the type of the machine, so the order of the pipes does not matter. If two pipes end at
// the same kind, the later one is kept; a kind not found keeps its earlier value.
void AnimationRepartiteurFin::Monter(const std::vector<Ref<TrajetBille>>& sorties) {
    for (const Ref<TrajetBille>& sortie : sorties) {
        if (auto machine = sortie->_idMachineFin.As<MachineTirelire>()) machineTirelire = machine;
        if (auto machine = sortie->_idMachineFin.As<MachineSortie>()) machineSortie = machine;
        if (auto machine = sortie->_idMachineFin.As<MachineBonus>()) machineBonus = machine;
    }
}

void AnimationRepartiteurFin::OnCompleteTrajetBilleEntree(int) {
    SFXManager::PlayFX(CommonSFX::PerleDistributeur);
    ecran_renderer->SetSprite(_niveauStaticSo->ecranAllume);
    Pulser(*toScale, grand, repos);
}

void AnimationRepartiteurFin::MajAffichage(int nbBilles) {
    if (nbBilles < 1) ecran_renderer->SetSprite(_niveauStaticSo->ecranEteint);
}

// Changes the frame without lighting a pipe, unlike SetSortie. From AUCUNE upwards the screen goes
// dark too; lower numbers leave it alone.
void AnimationRepartiteurFin::MajCadre(int sortie) {
    _renderer->SetSprite(_niveauStaticSo->GetWinBoxCadreSortie(sortie));
    if (sortie >= RepartiteurFin::AUCUNE) ecran_renderer->SetSprite(_niveauStaticSo->ecranEteint);
}

void AnimationRepartiteurFin::SetSortie(int sortie) {
    _renderer->SetSprite(_niveauStaticSo->GetWinBoxCadreSortie(sortie));
    // A machine the level does not have is null and skipped, while the frame still changes.
    if (sortie == RepartiteurFin::TIRELIRE && machineTirelire) machineTirelire->AllumerTuyau(true);
    if (sortie == RepartiteurFin::SORTIE && machineSortie) machineSortie->AllumerTuyau(true);
    if (sortie == RepartiteurFin::JACKPOT && machineBonus) machineBonus->AllumerTuyau(true);
}

void AnimationRepartiteurFin::Reset() {
    MajCadre(RepartiteurFin::AUCUNE);
    toScale->SetLocalScale(repos);
}

// Takes 0.5 s plus tpsAnimationSortie, even when emptying, as the hurry flag is ignored. The exit
// shows after the first wait.
Task<> AnimationRepartiteurFin::AnimationSortie(int sortie, bool) {
    co_await AsyncDelay(0.5f);
    SetSortie(sortie);
    co_await AsyncDelay(tpsAnimationSortie);
}
