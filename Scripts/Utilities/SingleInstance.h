#pragma once
#include <string_view>

#include "engine/scene/Scene.h"

/// The one component of a type, found or made on a shared object that lives for the whole run.
class SingleInstance {
public:
    static constexpr std::string_view UTILS = "[Tavrin-Utils]";

    template <class T>
    static Ref<T> Get(std::string_view objectName) {
        if (Ref<T> existing = Scene::FindFirst<T>()) return existing;
        Ref<SceneObject> host = Scene::Find(objectName);
        if (!host) host = Scene::Create(std::string(objectName));
        return host->Add<T>();
    }
};
