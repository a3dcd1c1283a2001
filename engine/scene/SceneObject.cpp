/*
 * Keeps an object's place in the tree, its activity and its transform in step. Activity flows
 * downwards: ActivityChanged combines the parent's state with the object's own flag and lets
 * Scene::Update wake or stop the components. Transforms are stored locally; the setters for world
 * values convert to local ones, Moved marks the subtree's matrices stale, and World rebuilds them
 * when read. World rotation is gathered from the chain of local rotations, so that mirrored scales
 * can be taken into account.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/core/Failure.h"
#include "engine/core/Guard.h"
#include "engine/scene/Scene.h"

namespace {

// A rotation seen through a mirrored scale.
Quat Mirrored(const Quat& q, const Vec3& scale) {
    // A scale of (-1, 1, 1) keeps q.x and negates q.y and q.z, so a turn of 30 degrees about z
    // becomes -30. Doing it twice restores q, which SetRotation relies on. Zero counts as
    // positive.
    float x = scale.x < 0 ? -1 : 1, y = scale.y < 0 ? -1 : 1, z = scale.z < 0 ? -1 : 1;
    return {q.x * y * z, q.y * x * z, q.z * x * y, q.w};
}

// A place that is no number would make the object vanish without a word.
bool IsPlace(const SceneObject& object, float x, float y, float z, float w = 0) {
    if (std::isfinite(x) && std::isfinite(y) && std::isfinite(z) && std::isfinite(w)) return true;
    Log::Error("'" + object.name + "' stays as it is: its new position, rotation or scale is no number");
    return false;
}

// Gives 0 for a flat axis, where a real division would yield a value that IsPlace refuses.
float Divided(float a, float b) { return b == 0 ? 0 : a / b; }

}  // namespace

SceneObject::~SceneObject() = default;

void SceneObject::Tell(void (Component::*change)()) const {
    for (Component* component : Components())
        if (component->IsRunning()) Guarded("a change notice", [&] { (component->*change)(); });
}

void SceneObject::SetActive(bool active) {
    if (activeSelf_ == active || dying_) return;
    activeSelf_ = active;
    // Below an inactive parent only the flag changes; the components wake when the parent does.
    ActivityChanged(!parent_ || parent_->activeInScene_);
}

// Callbacks may change activity, components and children while this walks them: it goes over copies, and each step
// reads the state as it is then.
void SceneObject::ActivityChanged(bool parentActive) {
    bool active = parentActive && activeSelf_ && !dying_;
    // Ends the walk early: a child whose own flag is off stays inactive, and nothing below it
    // needs a visit.
    if (active == activeInScene_) return;
    activeInScene_ = active;
    for (Component* component : Components()) Scene::Update(*component);
    // A callback may have moved the child elsewhere, and SetParent has then already updated it.
    for (SceneObject* child : Children())
        if (child->parent_ == this) child->ActivityChanged(activeInScene_);
}

void SceneObject::SetParent(Ref<SceneObject> to, bool keepPlace) {
    SceneObject* parent = to.Get();
    if (parent == parent_) return;
    if (parent && parent->IsBelow(*this)) throw Failure("'" + name + "' cannot be put below itself");
    // Clearing the flag first lets Destroy accept the object, mark it again and queue it in its
    // own right.
    if (std::exchange(dying_, false)) Scene::Destroy(*this);  // destroyed with its parent: it must go without it, too

    // Read before the relinking, since all three are worked out through parent_.
    Vec3 position = Position(), scale = WorldScale();
    Quat rotation = Rotation();
    SceneObject* before = parent_;
    auto& from = parent_ ? parent_->children_ : Scene::EditRoots();
    from.erase(std::find(from.begin(), from.end(), this));
    parent_ = parent;
    ++treeVersion_;
    (parent ? parent->children_ : Scene::EditRoots()).push_back(this);
    // Reading the position made this object fresh, so the mark now reaches its children too, even
    // if the new parent is stale.
    Moved();
    if (keepPlace) {
        SetPosition(position);
        SetRotation(rotation);
        // Comes after the rotation, because WorldScale measures along the object's rotated axes.
        SetWorldScale(scale);
    }

    ActivityChanged(!parent_ || parent_->activeInScene_);
    Tell(&Component::ParentChanged);
    // Told at once, whereas creation and destruction go through NoteChildren.
    if (before) before->Tell(&Component::ChildrenChanged);
    if (parent_) parent_->Tell(&Component::ChildrenChanged);
}

Ref<SceneObject> SceneObject::Child(int index) const {
    return index >= 0 && index < ChildCount() ? Ref<SceneObject>(children_[index]) : nullptr;
}

Ref<SceneObject> SceneObject::FindChild(std::string_view path) const {
    // For "Arm/Hand" this is "Arm", and the search goes on below it with "Hand". If that fails,
    // the next child named "Arm" is tried. Inactive children are found too.
    std::string_view first = path.substr(0, path.find('/'));
    for (SceneObject* child : children_) {
        if (child->name != first || child->dying_) continue;
        if (first.size() == path.size()) return child;
        if (Ref<SceneObject> found = child->FindChild(path.substr(first.size() + 1))) return found;
    }
    return {};
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = parent_ ? parent_->children_ : Scene::Roots();
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->parent_)
        if (object == &other) return true;
    return false;
}

Ref<Component> SceneObject::Add(const Type& type) {
    if (type.kind != Type::Kind::Component || !type.make) throw Failure("'" + std::string(type.name) + "' is no component that can be made");
    auto* component = static_cast<Component*>(type.make());
    // Taken before Adopt, which may run Created, and that may destroy the object.
    Ref<Component> ref = component;
    Adopt(component);
    return ref;
}

void SceneObject::Adopt(Component* component) {
    component->object_ = this;
    // A component added to a dying object is dying from the start, so Update never creates it.
    component->dying_ = dying_;
    components_.push_back(component);
    Scene::Update(*component);
}

// A stale object's children are stale too: whoever reads a place makes the whole way up fresh.
void SceneObject::Moved() {
    // Many moves without a read between them walk the subtree only once.
    if (worldStale_) return;
    worldStale_ = true;
    for (SceneObject* child : children_) child->Moved();
}

const Affine& SceneObject::World() const {
    if (worldStale_) {
        world_ = Affine::Of(position_, rotation_, scale_);
        // The parent's matrix goes on the left: a child at local x 3, below a parent at x 10 with
        // scale 2, lands at 16.
        if (parent_) world_ = parent_->World() * world_;
        worldStale_ = false;
    }
    return world_;
}

void SceneObject::SetPosition(const Vec3& world) { SetLocalPosition(parent_ ? parent_->ToLocal(world) : world); }
void SceneObject::SetX(float x) { SetPosition({x, Position().y, Position().z}); }
void SceneObject::SetY(float y) { SetPosition({Position().x, y, Position().z}); }
void SceneObject::SetZ(float z) { SetPosition({Position().x, Position().y, z}); }

void SceneObject::SetLocalPosition(const Vec3& local) {
    if (!IsPlace(*this, local.x, local.y, local.z)) return;
    position_ = local;
    Moved();
}
void SceneObject::SetLocalX(float x) { SetLocalPosition({x, position_.y, position_.z}); }
void SceneObject::SetLocalY(float y) { SetLocalPosition({position_.x, y, position_.z}); }
void SceneObject::SetLocalZ(float z) { SetLocalPosition({position_.x, position_.y, z}); }

Quat SceneObject::Rotation() const {
    Quat rotation = rotation_;
    // Works upwards; each parent's mirroring applies to the rotation gathered so far, before its
    // own rotation is put in front.
    for (const SceneObject* parent = parent_; parent; parent = parent->parent_)
        rotation = parent->rotation_ * Mirrored(rotation, parent->scale_);
    return rotation;
}

void SceneObject::SetRotation(const Quat& world) {
    auto below = [&](auto&& self, const SceneObject* parent) -> Quat {
        if (!parent) return world;
        // Undoes Rotation from the topmost parent down. With a parent turned 90 degrees about z
        // and 120 wanted, the local angle is 30, or -30 if that parent is mirrored in x.
        return Mirrored(parent->rotation_.Inverse() * self(self, parent->parent_), parent->scale_);
    };
    SetLocalRotation(below(below, parent_));
}

void SceneObject::SetLocalRotation(const Quat& local) {
    if (!IsPlace(*this, local.x, local.y, local.z, local.w)) return;
    rotation_ = local;
    Moved();
}

void SceneObject::SetLocalScale(const Vec3& local) {
    if (!IsPlace(*this, local.x, local.y, local.z)) return;
    scale_ = local;
    Moved();
}

Vec3 SceneObject::WorldScale() const {
    if (!parent_) return scale_;
    const Affine& world = World();
    Quat rotation = Rotation();
    // The dot product keeps the sign that a plain length would lose: an unrotated axis of (-2, 0,
    // 0) gives -2.
    return {Dot(rotation * Vec3{1, 0, 0}, world.x), Dot(rotation * Vec3{0, 1, 0}, world.y),
            Dot(rotation * Vec3{0, 0, 1}, world.z)};
}

void SceneObject::SetWorldScale(const Vec3& world) {
    // With a local scale of 1, WorldScale shows what the parents contribute. If that is 2 and 6 is
    // wanted, the local scale becomes 3.
    SetLocalScale({1, 1, 1});
    Vec3 now = WorldScale();
    SetLocalScale({Divided(world.x, now.x), Divided(world.y, now.y), Divided(world.z, now.z)});
}
