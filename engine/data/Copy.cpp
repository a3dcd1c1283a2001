/*
 * Copies an object with its children and components in two passes. The first builds the new tree
 * and notes in each original's Life which copy belongs to it; the second copies the described
 * fields and uses those notes to turn references within the tree towards the copies. The new root
 * stays inactive and without a parent until both are done.
 */
#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

namespace {

struct Copied {
    std::vector<std::pair<Component*, Component*>> components;  // original and copy
    std::vector<Life*> marked;
    // Also clears the marks when copying is broken off by an exception; after an explicit Unmark
    // the list is empty and this does nothing.
    ~Copied() { Unmark(); }
    void Unmark() {
        for (Life* life : std::exchange(marked, {})) life->copy = nullptr;
    }
    // What is left out stands as its own copy: references to it read none in the copy.
    void Mark(Tracked& original, Tracked* copy) {
        original.LifeOf()->copy = copy;
        marked.push_back(original.LifeOf());
    }
};

// An unmarked target lies outside the copied tree, so the copy goes on sharing it with the
// original.
Tracked* CopyOf(Tracked* target) {
    Tracked* copy = target->LifeOf()->copy;
    return !copy ? target : copy == target ? nullptr : copy;
}

}  // namespace

Ref<SceneObject> Scene::Copy(Ref<SceneObject> original, Ref<SceneObject> parent, std::initializer_list<const Type*> only) {
    if (!original) return {};
    Copied copied;
    auto copyTree = [&](auto&& self, SceneObject& from, SceneObject* above) -> SceneObject& {
        SceneObject& to = Create(from.name, above, above && from.activeSelf_);
        copied.Mark(from, &to);
        to.tag = from.tag;
        to.layer = from.layer;
        to.position_ = from.position_;
        to.rotation_ = from.rotation_;
        to.scale_ = from.scale_;
        for (Component* component : from.components_) {
            if (component->dying_) continue;
            const Type& type = component->TypeOf();
            bool wanted = only.size() == 0 || std::any_of(only.begin(), only.end(), [&](const Type* t) { return type.Is(*t); });
            if (wanted && !type.make) Log::Error(fmt::format("'{}' has a component that cannot be copied: {}", from.name, typeid(*component).name()));
            if (!wanted || !type.make) {
                copied.Mark(*component, component);
                continue;
            }
            auto* copy = static_cast<Component*>(type.make());
            copy->enabled_ = component->enabled_;
            to.Adopt(copy);
            copied.Mark(*component, copy);
            copied.components.emplace_back(component, copy);
        }
        for (SceneObject* child : from.children_)
            if (!child->dying_) self(self, *child, &to);
        return to;
    };
    Ref<SceneObject> root = copyTree(copyTree, *original, nullptr);

    // Waits until the whole tree stands, since a component on the root may refer to one on a child
    // made later.
    for (auto [from, to] : copied.components)
        from->TypeOf().ForEachField([from = static_cast<Tracked*>(from), to = static_cast<Tracked*>(to)](const Field& field) {
            field.type->Copy(field.In(to), field.In(from));
            if (field.type->refers) field.type->Redirect(field.In(to), CopyOf);
        });
    bool active = original->activeSelf_;
    // The marks must be gone before components wake: a Life has one slot for its copy, and a Copy
    // made by waking code would meet old marks.
    copied.Unmark();

    root->SetParent(parent, false);
    root->SetActive(active);  // here the components wake
    return root;
}
