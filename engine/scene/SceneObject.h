#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/math/Matrix.h"
#include "engine/scene/Component.h"

/// The children or components that an object had when it was asked, for loops that may add, move and destroy them, and
/// may wait: they pass by what is gone by then.
template <class T>
class Listed {
public:
    explicit Listed(const std::vector<T*>& things) : things_(things.begin(), things.end()) {}

    class Iterator {
    public:
        using value_type = T*;
        using reference = T*;
        using pointer = void;
        using difference_type = std::ptrdiff_t;
        using iterator_category = std::forward_iterator_tag;
        Iterator() = default;
        Iterator(const Ref<T>* at, const Ref<T>* end) : at_(at), end_(end) { PassGone(); }
        T* operator*() const { return at_->Get(); }
        Iterator& operator++() {
            ++at_;
            PassGone();
            return *this;
        }
        Iterator operator++(int) {
            Iterator before = *this;
            ++*this;
            return before;
        }
        /// The ends of any two lists are equal.
        bool operator==(const Iterator& o) const { return at_ == end_ ? o.at_ == o.end_ : at_ == o.at_; }

    private:
        void PassGone() {
            while (at_ != end_ && !*at_) ++at_;
        }
        const Ref<T>*at_ = nullptr, *end_ = nullptr;
    };
    Iterator begin() const { return {things_.data(), things_.data() + things_.size()}; }
    Iterator end() const { return {}; }
    size_t size() const { return things_.size(); }
    bool empty() const { return things_.empty(); }
    T* operator[](size_t index) const { return things_[index].Get(); }

private:
    std::vector<Ref<T>> things_;
};

/// A named place in the scene with children and components.
/// It carries its own transform: tweens of place, scale and rotation have the object itself as their target.
class SceneObject final : public Tracked {
public:
    std::string name;
    std::string tag;
    int layer = 0;  ///< for cameras and rays, 0 to 31

    // Activity

    bool IsActive() const { return activeSelf_; }          ///< its own flag
    bool IsActiveInScene() const { return activeInScene_; }  ///< its own and all its parents'
    void SetActive(bool active);

    // Tree

    Ref<SceneObject> Parent() const { return parent_; }
    /// With KEEPPLACE it stays where it is in the world; otherwise it keeps its local place. None: no parent.
    void SetParent(Ref<SceneObject> parent, bool keepPlace = true);
    Listed<SceneObject> Children() const { return Listed(children_); }  ///< in order
    /// The list itself, for loops that run often and call nothing that could change it.
    const std::vector<SceneObject*>& ChildList() const { return children_; }
    int ChildCount() const { return int(children_.size()); }
    Ref<SceneObject> Child(int index) const;                 ///< none outside the list
    Ref<SceneObject> FindChild(std::string_view path) const;  ///< "Name" of a child, or "Name/Name"
    int SiblingIndex() const;
    bool IsBelow(const SceneObject& other) const;  ///< other, or below it
    static unsigned TreeVersion() { return treeVersion_; }  ///< grows whenever any object gets another parent

    // Components

    template <class T>
    Ref<T> Add();
    Ref<Component> Add(const Type& type);
    template <class T>
    Ref<T> Get() const;  ///< the first of that class, or none
    template <class T>
    Ref<T> GetOrAdd();
    template <class T>
    Ref<T> GetInParents() const;  ///< on this object or the nearest parent that has one
    template <class T>
    Ref<T> GetInChildren(bool inactiveToo = false) const;  ///< on this object or below, in order
    template <class T>
    std::vector<Ref<T>> GetAll(bool inactiveToo = true) const;  ///< of this object and all below
    Listed<Component> Components() const { return Listed(components_); }
    const std::vector<Component*>& ComponentList() const { return components_; }  ///< like ChildList

    // Place. Angles are degrees, read back from 0 up to 360. Scales may be negative: mirrored.

    Vec3 Position() const { return World().origin; }
    void SetPosition(const Vec3& world);
    void SetX(float x), SetY(float y), SetZ(float z);
    const Vec3& LocalPosition() const { return position_; }
    void SetLocalPosition(const Vec3& local);
    void SetLocalX(float x), SetLocalY(float y), SetLocalZ(float z);

    Quat Rotation() const;
    void SetRotation(const Quat& world);
    const Quat& LocalRotation() const { return rotation_; }
    void SetLocalRotation(const Quat& local);
    Vec3 Angles() const { return Rotation().Euler(); }
    void SetAngles(const Vec3& world) { SetRotation(Quat::Euler(world)); }
    Vec3 LocalAngles() const { return rotation_.Euler(); }
    void SetLocalAngles(const Vec3& local) { SetLocalRotation(Quat::Euler(local)); }
    float LocalAngle() const { return LocalAngles().z; }
    void SetLocalAngle(float z) { SetLocalRotation(Quat::AngleZ(z)); }

    const Vec3& LocalScale() const { return scale_; }
    void SetLocalScale(const Vec3& local);
    void SetLocalScale(float uniform) { SetLocalScale(Vec3(uniform, uniform, uniform)); }
    Vec3 WorldScale() const;
    void SetWorldScale(const Vec3& world);

    const Affine& World() const;  ///< from this object's space to the world
    Vec3 ToWorld(const Vec3& local) const { return World().Point(local); }
    Vec3 ToLocal(const Vec3& world) const { return World().Inverse().Point(world); }
    Vec3 Right() const { return World().x.Unit(); }
    Vec3 Up() const { return World().y.Unit(); }

    ~SceneObject() override;

private:
    friend class Scene;
    friend class Component;
    SceneObject() = default;
    void Moved();
    void ActivityChanged(bool parentActive);
    void Adopt(Component* component);
    void Tell(void (Component::*change)()) const;

    static inline unsigned treeVersion_ = 0;

    SceneObject* parent_ = nullptr;
    std::vector<SceneObject*> children_;
    std::vector<Component*> components_;
    bool activeSelf_ = true, activeInScene_ = false, dying_ = false;
    bool childrenChanged_ = false;  ///< ChildrenChanged is due

    Vec3 position_, scale_{1, 1, 1};
    Quat rotation_;
    mutable Affine world_;
    mutable bool worldStale_ = true;
};
