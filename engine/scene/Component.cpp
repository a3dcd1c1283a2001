/*
 * Passes a change of the component's own switch to the scene, once it is created.
 */
#include "engine/scene/Component.h"

#include "engine/scene/Scene.h"

Type Component::type;

SceneObject& Component::Object() const { return *object_; }

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    if (created_) Scene::Update(*this);
}
