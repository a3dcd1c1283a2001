#pragma once
#include <string>
#include <string_view>

#include "engine/scene/Scene.h"

/// Object templates: `assets/templates/NAME.template`, written as assets/templates/README.md tells. A loaded one is an
/// object that is never active: it is copied, and fields of other objects may refer to it.
class Templates {
public:
    /// None when there is no such template.
    static Ref<SceneObject> Load(std::string_view name);
    /// The same over some frames.
    static Task<Ref<SceneObject>> LoadAsync(std::string name);

    /// One that is written in the program itself, for tests and tools.
    static Ref<SceneObject> Define(std::string_view name, std::string_view text);

    /// A new object of it. Its components wake inside this call, once the whole of it is filled.
    static Ref<SceneObject> Instantiate(std::string_view name, Ref<SceneObject> parent = {}) {
        return Scene::Copy(Load(name), parent);
    }
    /// The component T of the new object; none, and no object, when the template has none.
    template <class T>
    static Ref<T> Instantiate(std::string_view name, Ref<SceneObject> parent = {}) {
        Ref<SceneObject> root = Load(name);
        return root ? Scene::Copy(root->Get<T>(), parent) : nullptr;
    }

    /// Reads every template and shared asset there is. Each fault is logged with its file and line; returns their number.
    static int Check();

    static void Reset();

private:
    friend class Assets;
    static int ReleaseUnused();
};
