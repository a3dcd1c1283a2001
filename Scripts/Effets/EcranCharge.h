#pragma once
#include <memory>
#include <string>

#include "Scripts/Effets/AnimTransitionInfo.h"
#include "engine/core/Wait.h"
#include "engine/scene/Scene.h"

/// A screen that is made of a template behind a transition, whatever that covers the old one with.
class EcranCharge {
public:
    using Infos = std::shared_ptr<AnimTransitionInfo>;

    /// COUVRIR starts the transition. Yields the T of the template. A screen that needs more time sets the record's VueReady
    /// false until then. None when the source was cancelled meanwhile; the screen is gone then.
    template <class T>
    static Task<Ref<T>> Charger(Action<Infos> couvrir, CancelSource source, std::string name,
                                Action<Infos, Ref<T>> OnTransition, Action<Ref<T>> OnComplete) {
        const Find find = [](const SceneObject& object) { return Ref<Component>(object.Get<T>()); };
        const Action<Infos, Ref<Component>> start =
            Unowned{[OnTransition](Infos infos, Ref<Component> vue) { OnTransition(infos, vue.As<T>()); }};
        const Action<Ref<Component>> end = Unowned{[OnComplete](Ref<Component> vue) { OnComplete(vue.As<T>()); }};
        const Ref<Component> vue = co_await ChargerVue(couvrir, source, name, find, start, end);
        co_return vue.As<T>();
    }

private:
    using Find = Ref<Component> (*)(const SceneObject&);
    static Task<Ref<Component>> ChargerVue(Action<Infos> couvrir, CancelSource source, std::string name, Find find,
                                           Action<Infos, Ref<Component>> OnTransition, Action<Ref<Component>> OnComplete);
};
