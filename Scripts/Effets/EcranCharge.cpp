/*
 * Loads a template while a transition covers the old screen, and copies it once the cover is
 * closed. Both sides meet in the shared record: the transition reports through OnTransition and
 * OnComplete, and this side answers with VueLoaded. Cancelling the source ends either wait, and
 * the result is then null.
 */
#include "Scripts/Effets/EcranCharge.h"

#include "Scripts/Comportements/ComportementErreurs.h"
#include "engine/core/Guard.h"
#include "engine/data/Templates.h"

Task<Ref<Component>> EcranCharge::ChargerVue(Action<Infos> couvrir, CancelSource source, std::string name, Find find,
                                             Action<Infos, Ref<Component>> OnTransition, Action<Ref<Component>> OnComplete) {
    const CancelToken token = source;
    const Infos infos = std::make_shared<AnimTransitionInfo>();
    Signal couvert, fini, remplacee;
    infos->OnTransition = couvert;
    infos->OnComplete = fini;
    infos->OnCancel = Unowned{[remplacee, fini]() mutable {
        // Fired before the end, so that the check after the last wait finds it and leaves
        // OnComplete out; the screen is still returned.
        remplacee.Fire();
        fini.Fire();
    }};
    couvrir(infos);

    const Ref<SceneObject> modele = co_await Templates::LoadAsync(name);
    if (!modele || !find(*modele)) {
        ComportementErreurs::ResetGameFromError("Erreur du chargement de l'asset " + name + " depuis les Resources");
        infos->VueLoaded = true;  // nothing comes: the cover may go
        // Makes the next wait give up, so a failed load yields null.
        source.Cancel();
    }
    if (!co_await Until(couvert).Unless(token)) co_return nullptr;

    const Ref<SceneObject> object = Scene::Copy(modele);
    const Ref<Component> vue = find(*object);
    Guarded("the start of a screen behind a transition", [&] { OnTransition(infos, vue); });
    while (!infos->VueReady && !token.IsCancelled()) co_await NextFrame();
    infos->VueLoaded = true;
    if (!co_await Until(fini).Unless(token)) {
        Scene::Destroy(object);
        co_return nullptr;
    }
    if (!remplacee.HasFired()) OnComplete(vue);
    co_return vue;
}
