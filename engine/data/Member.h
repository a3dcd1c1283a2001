#pragma once
#include <memory>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/data/FieldType.h"
#include "engine/scene/Component.h"

/// One value of an object or of a component, found by its path, for animations.
///
///     Corps/Pince.position       the place of an object: position, angles, angle, scale, active; also position.x
///     Corps:SpriteRenderer.color a field of a component; also color.a
///     .color                     of the object itself; the class may be left out, the first that has the field counts
class Member {
public:
    Member() = default;
    /// Empty when there is no such value; the reason is in WHY.
    static Member Find(SceneObject& root, std::string_view path, std::string* why = nullptr);
    explicit operator bool() const { return target_ && (place_ || field_); }

    /// Of how many numbers it is made: 1 to 4, or 0 when it cannot be blended (sprites, enumerations, texts).
    int Numbers() const { return numbers_; }
    void Get(float* numbers) const;
    void Set(const float* numbers) const;

    /// For what cannot be blended: a value read once, and set often. Throws a Notation::Error when it does not fit.
    std::shared_ptr<const void> Read(const Notation::Value& written) const;
    std::shared_ptr<const void> Value() const;  ///< a copy of what stands there now
    void Set(const void* value) const;

    /// Calls FieldsAnimated on each component that Set has written since. Once a frame, after all animations.
    static void TellWritten();

    struct Place;  ///< a value of the object itself

private:
    void Written() const;

    Ref<Tracked> target_;
    const Place* place_ = nullptr;
    const Field* field_ = nullptr;
    int numbers_ = 0, channel_ = -1;  ///< one number of the value, or all
};

/// A value of an object that is no component's.
struct Member::Place {
    std::string_view name;
    int numbers;
    void (*get)(const SceneObject& object, float* numbers);
    void (*set)(SceneObject& object, const float* numbers);
    static const Place* Named(std::string_view name);
};
