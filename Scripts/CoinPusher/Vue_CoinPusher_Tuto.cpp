// The tutorial's steps on the home view.
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Navigation/Navigation.h"

void Vue_CoinPusher::AfficherTuto(const EtapeTuto& sequenceTuto, const Action<>& onComplete, int niveauRemonte, float delay) {
    sequenceTuto->SkipEtape();
    typeTutoActu = TypeTuto::STD;
    onComplete();
}

void Vue_CoinPusher::StaticAfficherTuto(const EtapeTuto& sequenceTuto, const Action<>& onComplete, int niveauRemonte, float delay,
                                        TypeTuto typeTuto) {
    if (!InstanceVueCoinPusher) return onComplete();
    if (typeTuto != TypeTuto::STD) InstanceVueCoinPusher->typeTutoActu = typeTuto;
    InstanceVueCoinPusher->AfficherTuto(sequenceTuto, onComplete, niveauRemonte, delay);
}

void Vue_CoinPusher::ActionJouerBilleForceOnComplete() {
    TutoPusher::CacherOverlayTuto();
    Navigation::FooterSorting(false);
    JouerBille(2);
}

void Vue_CoinPusher::RemoveForceSens() {
    HasForceSens = false;
    Navigation::FooterSorting(false);
    boutonInterrupteur->SetSortingGroup(false);
    boutonInterrupteur->ReafficheBtnTutoSens();
    StaticActiveSortingGroupCochon(false, SortingLayer::SurFX);
    StaticActiveSortingGroupBulle(false);
    TutoPusher::CacherOverlayTuto();
}

void Vue_CoinPusher::OnCompleteScrollToCaverneTuto() {}
void Vue_CoinPusher::FinForceClickCadeau() {}
void Vue_CoinPusher::StopCacheInfoBulle() {}
void Vue_CoinPusher::HideOverlayTutoBoutique() {
    if (InstanceVueCoinPusher) InstanceVueCoinPusher->tutoPusher->HideOverlayForceAchatPerles();
}
