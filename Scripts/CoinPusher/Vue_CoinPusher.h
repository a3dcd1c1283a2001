#pragma once
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "engine/core/Task.h"

class BulleParlerCochon;
class CochonCoinPusher;

/// The home screen. Its mascot welcomes the player.
class Vue_CoinPusher : public Abs_vue {
    COMPONENT(Vue_CoinPusher)
public:
    static Ref<Vue_CoinPusher> InstanceVueCoinPusher;
    static bool BilleEnCours;  ///< a ball is on its way
    static void HideOverlayTutoBoutique() {}  ///< the tutorial led the player to the shop

    void StartVue() override;
    void UpdateVue() override;

    void Enabled() override { InstanceVueCoinPusher = this; }
    void Destroyed() override;

private:
    /// Says the steps of a dialogue one after the other.
    Task<> SequenceDialogue(EtapesTuto sequence);

    Ref<CochonCoinPusher> cochon;
    Ref<BulleParlerCochon> bulleCochon;
    float tpsAttenteMultipleDialogue = 1.5f, tpsAttenteFinDialogue = 3;  ///< seconds after a step, and after the last
};
