#include "Scripts/CoinPusher/Vue_CoinPusher.h"

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"

DESCRIBE(Vue_CoinPusher, Abs_vue) {
    REQUIRED(cochon);
    REQUIRED(bulleCochon);
    FIELD(tpsAttenteMultipleDialogue);
    FIELD(tpsAttenteFinDialogue);
}

Ref<Vue_CoinPusher> Vue_CoinPusher::InstanceVueCoinPusher = AtLoad(InstanceVueCoinPusher);
bool Vue_CoinPusher::BilleEnCours = AtLoad(BilleEnCours);
bool Vue_CoinPusher::canDetectInactivite = AtLoad(canDetectInactivite);
Ref<MachineSortie> Vue_CoinPusher::machineSortie = AtLoad(machineSortie);

void Vue_CoinPusher::AfficherPopUpTirelireReview(const Action<>& onClose) {
    FromServicesPusher::AffichePopupTirelire = false;
    onClose();
}

Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBonusBille(int nb) { return {}; }
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBonus(int type) { return {}; }
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainBouclier() { return {}; }
Ref<AnimationGainBonus> Vue_CoinPusher::GetPrefabGainAttaque() { return {}; }

void Vue_CoinPusher::StartVue() {
    Abs_vue::StartVue();
    UpdateVue();
    ConsommableCommun::DisplayBoutonJetonPlus(true);
    MusicManager::PlayMusic(MusicManager::MUSICS_LEVELS[0]);
    SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(TypeSequenceDialogue::ParcoursBienvenue));
}

void Vue_CoinPusher::Destroyed() {
    InstanceVueCoinPusher = {};
    BilleEnCours = false;
}

void Vue_CoinPusher::UpdateVue() {
    ConsommableCommun::UpdateStaticJetonText(-1, true);
    ConsommableCommun::UpdateStaticTextGold(-1);
    Navigation::MajPastilleNotifStatic();
}

Task<> Vue_CoinPusher::SequenceDialogue(EtapesTuto sequence) {
    for (const EtapeTuto& etape : sequence) {
        if (etape != sequence.front()) co_await Seconds(tpsAttenteMultipleDialogue);
        Signal dit;
        cochon->RunPlaySequenceAnimation(etape->sequences_anime);
        bulleCochon->AfficherBulleCochon(etape->Texte(), cochon->GetPosBulleHaut(), Unowned{[dit]() mutable { dit.Fire(); }},
                                         {.cochon = cochon});
        co_await Until(dit);
    }
    if (sequence.empty()) co_return;
    co_await Seconds(tpsAttenteFinDialogue);
    bulleCochon->DisappearBulleParlerCochon();
    cochon->PlayAnimation(AnimeCochon::Iddle);
}
