#pragma once
#include <type_traits>

#include "engine/scene/Component.h"

/// For sources only: what stands inside DESCRIBE(Class, Base) { ... }, see Type.h.
#define DESCRIBE(Class, Base)                                     \
    Type Class::type;                                             \
    void Describe_##Class() { Describe<Class, Base>(#Class); }    \
    void Class::DescribeFields([[maybe_unused]] Description<Class>& description)

#define FIELD(field) description.AddField(#field, &Self::field, false)
#define REQUIRED(field) description.AddField(#field, &Self::field, true)
#define METHOD(method) description.AddMethod(#method, &Self::method)

template <class T>
class Description {
public:
    explicit Description(Type& type) : type_(type) {}
    template <class F, class Owner>
    void AddField(const char* name, F Owner::*field, bool required) {}
    template <class M>
    void AddMethod(const char* name, M method) {}

private:
    Type& type_;
};

template <class T>
constexpr std::uint32_t HooksOf() {
    auto own = [](auto hook, std::uint32_t bit) {
        return std::is_same_v<decltype(hook), void (Component::*)()> ? 0 : bit;
    };
    return own(&T::FixedStep, Component::Fixed) | own(&T::FrameStep, Component::Frame) | own(&T::LateStep, Component::Late);
}

template <class T, class Base>
void Describe(const char* name) {
    Type& type = T::type;
    type.name = name;
    type.base = &Base::type;
    type.hooks = HooksOf<T>();
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) type.make = []() -> Tracked* { return new T; };
    type.fields.clear();
    type.methods.clear();
    Description<T> description(type);
    T::DescribeFields(description);
    Type::Register(type);
}
