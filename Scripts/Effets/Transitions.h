#pragma once
#include "Scripts/Effets/TranstitionCoin.h"
#include "engine/scene/Scene.h"

enum class TypeTransition { Glitch, Off, On, Coin };

/// Changes of screen as features ask for them. Whatever the kind, coins rain.
class Transitions {
public:
    static void DoTransition(TypeTransition, Action<> OnTransition, Action<> OnComplete = {}) {
        TranstitionCoin::DoTransition(std::move(OnTransition), std::move(OnComplete));
    }

    /// Loads a template with a T behind the coins; see TranstitionCoin.
    template <class T>
    static Task<Ref<T>> TransitionFromResources(TypeTransition, std::string name,
                                                Action<TranstitionCoin::Infos, Ref<T>> OnTransition,
                                                Action<Ref<T>> OnComplete = {}) {
        TranstitionCoin::Find find = [](const SceneObject& object) { return Ref<Component>(object.Get<T>()); };
        Action<TranstitionCoin::Infos, Ref<Component>> start =
            Unowned{[OnTransition](TranstitionCoin::Infos infos, Ref<Component> vue) { OnTransition(infos, vue.As<T>()); }};
        Action<Ref<Component>> end = Unowned{[OnComplete](Ref<Component> vue) { OnComplete(vue.As<T>()); }};
        Ref<Component> vue = co_await TranstitionCoin::TransitionFromResources(name, find, start, end);
        co_return vue.As<T>();
    }
};
