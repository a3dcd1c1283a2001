#pragma once
#include <string_view>

#include "engine/scene/SceneObject.h"

/// All scene objects, and the steps of a frame that concern them.
class Scene {
public:
    // Objects

    static SceneObject& Create(std::string name, Ref<SceneObject> parent = {}, bool active = true);

    /// A copy with all below it, with the values that their described fields have now. References and authored listeners
    /// inside it lead to the copy, others stay. Its components wake once all of it stands. With ONLY, components of other
    /// classes are left out. A template is copied the same way. None stays none.
    static Ref<SceneObject> Copy(Ref<SceneObject> original, Ref<SceneObject> parent = {}, std::initializer_list<const Type*> only = {});
    /// The same for the object of a component; returns the copy of that component.
    template <class T>
        requires std::is_base_of_v<Component, T>
    static Ref<T> Copy(const Ref<T>& original, Ref<SceneObject> parent = {});

    /// No more callbacks from now on but Destroyed, and look-ups pass it by; references read none from the end of the
    /// frame. Twice does nothing.
    static void Destroy(Ref<SceneObject> object);
    static void DestroyNow(Ref<SceneObject> object);  ///< for tools

    // Looking up, among active objects

    static Ref<SceneObject> Find(std::string_view name);
    template <class T>
    static Ref<T> FindFirst();
    template <class T>
    static std::vector<Ref<T>> FindAll();

    // The frame loop's side

    static void StartNew();
    static void FixedSteps();
    static void FrameSteps();
    static void LateSteps();
    static void TellParents();  ///< whose children were made or destroyed
    static void CarryOutDestructions();
    static const std::vector<SceneObject*>& Roots();
    /// Destroys everything at once: the program ends or starts again.
    static void Clear();
    /// Calls something on every running component.
    template <class F>
    static void ForEachRunning(F&& call);

private:
    friend class Component;
    friend class SceneObject;

    static std::vector<SceneObject*>& EditRoots();
    static void Update(Component& component);
    static void MarkDying(SceneObject& object);
    static void NoteChildren(SceneObject& parent);
    static void End(const std::vector<SceneObject*>& roots);
    template <class F>
    static void Visit(const SceneObject& object, bool inactiveToo, F&& call);
};

// What the templates above do

template <class T>
Ref<T> SceneObject::Get() const {
    for (Component* component : components_)
        if (auto* found = dynamic_cast<T*>(component); found && !component->dying_) return found;
    return {};
}

template <class T>
Ref<T> Component::Get() const {
    return Object().template Get<T>();
}

template <class T>
Ref<T> SceneObject::Add() {
    static_assert(NamedComponent<T>, "this class needs COMPONENT(Name) first thing, and DESCRIBE(Name, Base) in its source");
    auto* component = new T;
    Ref<T> ref = component;
    Adopt(component);
    return ref;
}

template <class T>
Ref<T> SceneObject::GetOrAdd() {
    Ref<T> found = Get<T>();
    return found ? found : Add<T>();
}

template <class T>
Ref<T> SceneObject::GetInParents() const {
    for (const SceneObject* object = this; object; object = object->parent_)
        if (Ref<T> found = object->Get<T>()) return found;
    return {};
}

template <class F>
void Scene::Visit(const SceneObject& object, bool inactiveToo, F&& call) {
    if (object.dying_ || (!inactiveToo && !object.activeInScene_)) return;
    for (Component* component : object.components_)
        if (!component->dying_) call(*component);
    for (const SceneObject* child : object.children_) Visit(*child, inactiveToo, call);
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAll(bool inactiveToo) const {
    std::vector<Ref<T>> all;
    Scene::Visit(*this, inactiveToo, [&](Component& component) {
        if (auto* found = dynamic_cast<T*>(&component)) all.push_back(found);
    });
    return all;
}

template <class T>
Ref<T> SceneObject::GetInChildren(bool inactiveToo) const {
    if (dying_ || (!inactiveToo && !activeInScene_)) return {};
    if (Ref<T> found = Get<T>()) return found;
    for (const SceneObject* child : children_)
        if (Ref<T> found = child->GetInChildren<T>(inactiveToo)) return found;
    return {};
}

template <class T>
    requires std::is_base_of_v<Component, T>
Ref<T> Scene::Copy(const Ref<T>& original, Ref<SceneObject> parent) {
    if (!original) return {};
    size_t index = 0;
    for (Component* component : original->Object().components_) {
        if (component == original.Get()) break;
        index += !component->dying_;
    }
    Ref<SceneObject> copy = Copy(Ref<SceneObject>(original->Object()), parent);
    return copy && index < copy->components_.size() ? dynamic_cast<T*>(copy->components_[index]) : nullptr;
}

template <class T>
Ref<T> Scene::FindFirst() {
    for (const SceneObject* root : Roots())
        if (Ref<T> found = root->GetInChildren<T>()) return found;
    return {};
}

template <class T>
std::vector<Ref<T>> Scene::FindAll() {
    std::vector<Ref<T>> all;
    for (const SceneObject* root : Roots())
        for (Ref<T>& found : root->GetAll<T>(false)) all.push_back(std::move(found));
    return all;
}

template <class F>
void Scene::ForEachRunning(F&& call) {
    std::vector<Ref<Component>> running;
    for (const SceneObject* root : Roots())
        Visit(*root, false, [&](Component& component) {
            if (component.running_) running.push_back(component);
        });
    for (const Ref<Component>& component : running)
        if (component) call(*component);
}
