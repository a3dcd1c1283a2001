/*
 * Hides a change of screen behind falling coins and reports through a shared record.
 * StartTransition lets the coins in, calls OnTransition once they cover the screen, and Decouvrir
 * then waits for VueLoaded before letting them out. The static instance is the component enabled
 * last, and chargement belongs to the load in progress.
 */
#include "Scripts/Effets/TranstitionCoin.h"

#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(TranstitionCoin, Component) {
    REQUIRED(coinFall);
}

static Ref<TranstitionCoin> instance = AtLoad(instance);
static CancelSource chargement = AtLoad(chargement);  // of the screen that is being loaded

void TranstitionCoin::Created() { StaticManager::AddResetStaticAction(&TranstitionCoin::ResetGame); }
void TranstitionCoin::Enabled() { instance = this; }

void TranstitionCoin::ResetGame() {
    if (instance) instance->coinFall->ResetAndHide();
    chargement.Cancel();
}

void TranstitionCoin::StartTransition(const Infos& infos, CancelToken token) {
    // Without a component there is nothing to cover with, so both callbacks come at once and the
    // change still happens.
    if (!instance) {
        infos->CallOnTransition();
        return infos->CallOnComplete();
    }
    instance->dernier = infos;
    instance->Object().SetLocalScale(1);
    instance->coinFall->In({instance.Get(), [infos, token] {
        infos->CallOnTransition();
        instance->Decouvrir(infos, token);
    }});
}

Task<> TranstitionCoin::Decouvrir(Infos infos, CancelToken token) {
    while (!infos->VueLoaded && !token.IsCancelled()) co_await NextFrame();
    // What is drawn for the first time asks for its pictures then.
    constexpr double PATIENCE = 2;
    // Unscaled time lets the two seconds run out even when the game's time is slowed or stopped.
    const double fin = Time::UnscaledNow() + PATIENCE;
    do co_await NextFrame();
    while (AtlasLoader::Loading() && Time::UnscaledNow() < fin && !token.IsCancelled());
    // If a newer transition has taken the coins, this one only reports its end and does not move
    // them.
    const bool aMoi = infos == dernier;
    if (!token.IsCancelled()) aMoi ? coinFall->Out(Unowned{[infos] { infos->CallOnComplete(); }}) : infos->CallOnComplete();
    else if (aMoi) coinFall->ResetAndHide();
}

Task<> TranstitionCoin::DoTransition(Action<> OnTransition, Action<> OnComplete) {
    const Infos infos = std::make_shared<AnimTransitionInfo>();
    Signal couvert, fini;
    infos->OnTransition = couvert;
    infos->OnComplete = fini;
    StartTransition(infos);
    co_await Until(couvert).Unbound();
    Guarded("the change behind a transition", [&] { OnTransition(); });
    // Decouvrir waits for this flag, so the coins stay until the change has been made.
    infos->VueLoaded = true;
    co_await Until(fini).Unbound();
    OnComplete();
}

CancelSource TranstitionCoin::NouveauChargement() {
    // The older load is cancelled before its source is replaced; afterwards nothing here could
    // reach it.
    chargement.Cancel();
    return chargement = CancelSource();
}
