#pragma once
#include <string_view>
#include <vector>

#include "engine/core/Shared.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"

class Texture;

/// The name of a value that a shader reads: "_TintColor". Keep it where it is used often.
struct PropertyName {
    int id;
    PropertyName(std::string_view name);
    PropertyName(const char* name) : PropertyName(std::string_view(name)) {}
};

/// Values for a shader, by name. A material has its own; a renderer may override some for itself.
class Properties {
public:
    struct Value {
        int id;
        float v[4];
        Shared<Texture> texture;
        bool operator==(const Value&) const = default;
    };

    void Set(PropertyName name, float value) { Put(name, {value, 0, 0, 0}); }
    void Set(PropertyName name, const Color& c) { Put(name, {c.r, c.g, c.b, c.a}); }
    void Set(PropertyName name, Vec2 v) { Put(name, {v.x, v.y, 0, 0}); }
    void Set(PropertyName name, float x, float y, float z, float w) { Put(name, {x, y, z, w}); }
    void Set(PropertyName name, Shared<Texture> texture);

    bool Has(PropertyName name) const { return Find(name.id); }
    float GetFloat(PropertyName name) const;
    Color GetColor(PropertyName name) const;  ///< also for four plain numbers
    Vec2 GetVec2(PropertyName name) const;

    void Clear() { values_.clear(); }
    bool IsEmpty() const { return values_.empty(); }
    bool operator==(const Properties&) const = default;

    const Value* Find(int id) const;
    const std::vector<Value>& Values() const { return values_; }

private:
    struct Four { float x, y, z, w; };
    void Put(PropertyName name, Four four);
    Value& Edit(int id);
    std::vector<Value> values_;  ///< by id
};
