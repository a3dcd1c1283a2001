#include "Scripts/Effets/TranstitionCoin.h"

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"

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
    const bool aMoi = infos == dernier;
    if (!token.IsCancelled()) aMoi ? coinFall->Out(Unowned{[infos] { infos->CallOnComplete(); }}) : infos->CallOnComplete();
    else if (aMoi) coinFall->ResetAndHide();
}

namespace {

/// A transition whose steps can be waited for.
struct Etapes {
    TranstitionCoin::Infos infos = std::make_shared<AnimTransitionInfo>();
    Signal couvert, fini;

    explicit Etapes(const CancelToken& token = {}) {
        infos->OnTransition = couvert;
        infos->OnComplete = fini;
        TranstitionCoin::StartTransition(infos, token);
    }
};

}  // namespace

Task<> TranstitionCoin::DoTransition(Action<> OnTransition, Action<> OnComplete) {
    Etapes etapes;
    co_await Until(etapes.couvert).Unbound();
    Guarded("the change behind a transition", [&] { OnTransition(); });
    etapes.infos->VueLoaded = true;
    co_await Until(etapes.fini).Unbound();
    OnComplete();
}

Task<Ref<Component>> TranstitionCoin::TransitionFromResources(std::string name, Find find,
                                                              Action<Infos, Ref<Component>> OnTransition,
                                                              Action<Ref<Component>> OnComplete) {
    chargement.Cancel();
    CancelSource source = chargement = CancelSource();
    CancelToken token = source;
    Etapes etapes(token);
    Ref<SceneObject> modele = co_await Templates::LoadAsync(name);
    if (!modele || !find(*modele)) {
        ComportementErreurs::ResetGameFromError("Erreur du chargement de l'asset " + name + " depuis les Resources");
        source.Cancel();
    }
    if (!co_await Until(etapes.couvert).Unless(token)) co_return nullptr;

    Ref<SceneObject> object = Scene::Copy(modele);
    Ref<Component> vue = find(*object);
    Guarded("the start of a screen behind a transition", [&] { OnTransition(etapes.infos, vue); });
    while (!etapes.infos->VueReady && !token.IsCancelled()) co_await NextFrame();
    etapes.infos->VueLoaded = true;
    if (!co_await Until(etapes.fini).Unless(token)) {
        Scene::Destroy(object);
        co_return nullptr;
    }
    OnComplete(vue);
    co_return vue;
}
