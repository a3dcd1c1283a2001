/*
 * Holds the scene's shared lists and runs the lives of objects and components over them. Update
 * creates a component, lists it for the steps it answers and switches it on or off; one that
 * begins to run is queued, and the step passes skip it until StartNew has started it. Destruction
 * has two stages: MarkDying flags a whole subtree at once, then End gives the last callbacks,
 * unlinks the objects and hands them to Limbo.
 */
#include "engine/scene/Scene.h"

#include <algorithm>
#include <unordered_set>

#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"

namespace {

struct State {
    std::vector<SceneObject*> roots;
    std::vector<Ref<Component>> toStart;
    std::vector<Component*> fixed, frame, late;  // who answers these steps, by creation; null where one is gone
    std::vector<Ref<SceneObject>> parentsToTell;
    std::vector<SceneObject*> dyingObjects;
    int passes = 0;  // step passes under way
} scene;

// Goes by index, since a step that creates components may grow the list and move its storage.
template <class Step>
void Pass(std::vector<Component*>& components, const char* where, Step&& step) {
    ++scene.passes;
    size_t count = components.size();  // those created meanwhile wait for the next pass
    for (size_t i = 0; i < count; ++i)
        if (Component* component = components[i]) Guarded(where, [&] { step(*component); });
    --scene.passes;
}

}  // namespace

std::vector<SceneObject*>& Scene::EditRoots() { return scene.roots; }
const std::vector<SceneObject*>& Scene::Roots() { return scene.roots; }

SceneObject& Scene::Create(std::string name, Ref<SceneObject> parent, bool active) {
    auto* object = new SceneObject;
    object->name = std::move(name);
    object->activeSelf_ = active;
    object->parent_ = parent.Get();
    (parent ? parent->children_ : scene.roots).push_back(object);
    // An object made active below an inactive parent keeps its own flag but is inactive in the
    // scene, so components added to it wait uncreated.
    object->activeInScene_ = active && (!parent || parent->activeInScene_);
    if (parent && parent->activeInScene_) NoteChildren(*parent);
    return *object;
}

void Scene::NoteChildren(SceneObject& parent) {
    if (!std::exchange(parent.childrenChanged_, true)) scene.parentsToTell.push_back(parent);
}

void Scene::TellParents() {
    for (const Ref<SceneObject>& parent : std::exchange(scene.parentsToTell, {})) {
        if (!parent) continue;
        // Cleared before the callbacks, so that a child made in one of them queues the parent
        // again for the next call.
        parent->childrenChanged_ = false;
        parent->Tell(&Component::ChildrenChanged);
    }
}

// Creates, enables or disables a component as its object's state now demands.
void Scene::Update(Component& component) {
    const SceneObject& object = component.Object();
    if (!component.created_) {
        if (!object.activeInScene_ || component.dying_) return;
        // Set before Created runs: if that calls SetEnabled, the nested Update must not create the
        // component twice.
        component.created_ = true;
        // Hooks of 5, Fixed and Late, put it on those two lists but not on frame. It stays listed
        // while disabled; the passes check.
        std::uint32_t hooks = component.TypeOf().hooks;
        if (hooks & Component::Fixed) scene.fixed.push_back(&component);
        if (hooks & Component::Frame) scene.frame.push_back(&component);
        if (hooks & Component::Late) scene.late.push_back(&component);
        Guarded("a component's creation", [&] { component.Created(); });
    }
    // Worked out after Created, which may have disabled the component, destroyed its object or
    // switched it already through a nested Update; then the next line returns.
    bool running = component.enabled_ && object.activeInScene_ && !component.dying_;
    if (running == component.running_) return;
    component.running_ = running;
    if (running && !component.started_) scene.toStart.push_back(component);
    component.Switched(running);
    Guarded("a component's activation", [&] { running ? component.Enabled() : component.Disabled(); });
}

void Scene::StartNew() {
    while (!scene.toStart.empty())
        for (const Ref<Component>& component : std::exchange(scene.toStart, {})) {
            // One switched off before its start is dropped here, and Update queues it again when
            // it next runs. Off and on before this call queues it twice; started_ stops the
            // second.
            if (!component || !component->running_ || component->started_ || component->dying_) continue;
            component->started_ = true;
            Guarded("a component's start", [&] { component->Started(); });
        }
}

void Scene::FixedSteps() {
    Pass(scene.fixed, "a fixed step", [](Component& component) {
        if (component.running_ && component.started_ && !component.dying_) component.FixedStep();
    });
}

void Scene::FrameSteps() {
    Pass(scene.frame, "a frame step", [](Component& component) {
        if (component.running_ && component.started_ && !component.dying_) component.FrameStep();
    });
}

void Scene::LateSteps() {
    Pass(scene.late, "a late step", [](Component& component) {
        if (component.running_ && component.started_ && !component.dying_) component.LateStep();
    });
}

// Leaves running_ alone: End reads it to know who is still owed Disabled.
void Scene::MarkDying(SceneObject& object) {
    object.dying_ = true;
    for (Component* component : object.components_) component->dying_ = true;
    for (SceneObject* child : object.children_) MarkDying(*child);
}

void Scene::Destroy(Ref<SceneObject> object) {
    if (!object || object->dying_) return;
    MarkDying(*object);
    scene.dyingObjects.push_back(object.Get());
}

void Scene::DestroyNow(Ref<SceneObject> object) {
    if (!object || object->dying_) return;  // it goes anyway, perhaps just now: whoever ends with it may ask for this
    MarkDying(*object);
    End({object.Get()});
}

void Scene::CarryOutDestructions() {
    // What a destruction callback destroys goes in the same frame.
    while (!scene.dyingObjects.empty()) End(std::exchange(scene.dyingObjects, {}));
}

void Scene::End(const std::vector<SceneObject*>& roots) {
    // An object may have been destroyed by itself and again as a part of its parent.
    std::unordered_set<const SceneObject*> seen;
    std::vector<SceneObject*> objects;
    std::vector<Component*> components;
    auto collect = [&](auto&& self, SceneObject& object) -> void {
        if (!seen.insert(&object).second) return;
        objects.push_back(&object);
        components.insert(components.end(), object.components_.begin(), object.components_.end());
        for (SceneObject* child : object.children_) self(self, *child);
    };
    for (SceneObject* root : roots) collect(collect, *root);

    // All these callbacks come before the first MarkGone, so they can still read the other objects
    // that end with theirs.
    for (Component* component : components) {
        if (std::exchange(component->running_, false)) {
            component->Switched(false);
            Guarded("a component's end", [&] { component->Disabled(); });
        }
        if (component->created_) Guarded("a component's end", [&] { component->Destroyed(); });
    }

    for (SceneObject* object : objects) object->MarkGone();
    for (Component* component : components) component->MarkGone();
    for (auto* list : {&scene.fixed, &scene.frame, &scene.late}) {
        for (Component*& component : *list)
            if (component && component->IsGone()) component = nullptr;
        // During a pass the nulls stay, because erasing them would shift later entries under its
        // index.
        if (scene.passes == 0) std::erase(*list, nullptr);
    }
    for (SceneObject* root : roots) {
        // When a child and then its parent were destroyed, both are roots here; the child is
        // skipped, as its parent's list is cleared below.
        if (root->parent_ && root->parent_->IsGone()) continue;
        std::erase(root->parent_ ? root->parent_->children_ : scene.roots, root);
        if (root->parent_) NoteChildren(*root->parent_);
    }
    Waits::EndOrphans();

    for (Component* component : components) Limbo::Add(component);
    for (SceneObject* object : objects) {
        object->children_.clear();
        object->components_.clear();
        Limbo::Add(object);
    }
}

// Searches depth first, so a match below the first root wins over a second root of that name. An
// inactive object hides all below it.
Ref<SceneObject> Scene::Find(std::string_view name) {
    auto find = [&](auto&& self, const std::vector<SceneObject*>& objects) -> SceneObject* {
        for (SceneObject* object : objects) {
            if (!object->activeInScene_ || object->dying_) continue;
            if (object->name == name) return object;
            if (SceneObject* found = self(self, object->children_)) return found;
        }
        return nullptr;
    };
    return find(find, scene.roots);
}

void Scene::Clear() {
    // Callbacks may create new roots while the old ones end, so this repeats until none is left.
    while (!scene.roots.empty()) {
        for (SceneObject* root : std::vector(scene.roots)) Destroy(*root);
        CarryOutDestructions();
    }
    Tasks::StopAll();
    Limbo::Finalise();
    scene = {};
}
