/*
 * Turns the FIELD, REQUIRED and METHOD lines of a source into a Type that can be read, copied and
 * called at run time. Describe begins the Type, sets hooks and make, lets DescribeFields add to it
 * through a Description, and registers it last, when it is complete. DescribeRecord does the same
 * for a plain struct, without hooks or make, and files it under its typeid.
 */
#pragma once
#include <bit>
#include <type_traits>

#include "engine/data/Asset.h"
#include "engine/data/FieldType.h"
#include "engine/scene/Component.h"

/// For sources only: what stands inside DESCRIBE(Class, Base) { ... } and RECORD(Struct) { ... }, see Type.h.
#define DESCRIBE(Class, Base)                                     \
    Type Class::type;                                             \
    void Describe_##Class() { Describe<Class, Base>(#Class); }    \
    void Class::DescribeFields([[maybe_unused]] Description<Class>& description)

// RecordOf_ supplies the Self that FIELD needs, so the struct itself has to declare nothing.
#define RECORD(Struct)                                                                        \
    struct RecordOf_##Struct {                                                                \
        using Self = Struct;                                                                  \
        static void DescribeFields(Description<Struct>& description);                         \
    };                                                                                        \
    void Describe_##Struct() { DescribeRecord<Struct>(#Struct, RecordOf_##Struct::DescribeFields); } \
    void RecordOf_##Struct::DescribeFields([[maybe_unused]] Description<Struct>& description)

#define FIELD(field) description.AddField(#field, &Self::field, false)
#define REQUIRED(field) description.AddField(#field, &Self::field, true)
#define METHOD(method) description.AddMethod(#method, &Self::method)

template <class T>
class Description {
public:
    // start_ leads from the Tracked base back to the start of T. If Tracked lies 8 bytes into T,
    // start_ is -8, and a field at 24 in T is 16 from the Tracked. The pointer must not be null,
    // because a cast keeps null as null and the distance would be lost.
    explicit Description(Type& type) : type_(type) {
        if constexpr (std::is_base_of_v<Tracked, T>) {
            T* some = reinterpret_cast<T*>(0x10000);  // only to see where the Tracked lies in it
            start_ = reinterpret_cast<char*>(some) - reinterpret_cast<char*>(static_cast<Tracked*>(some));
        }
    }

    template <class F, class Owner>
    void AddField(const char* name, F Owner::*field, bool required) {
        // A field inherited from Owner gets its place within T here; bit_cast then takes the
        // member pointer for a plain offset.
        F T::*own = field;
        type_.Add({name, &FieldTypeOf<F>(), start_ + std::bit_cast<std::ptrdiff_t>(own), required});
    }

    template <class R, class Owner, class... P>
    void AddMethod(const char* name, R (Owner::*method)(P...)) {
        type_.Add(MethodOf<Owner, P...>(name, method));
    }
    template <class R, class Owner, class... P>
    void AddMethod(const char* name, R (Owner::*method)(P...) const) {
        type_.Add(MethodOf<const Owner, P...>(name, method));
    }

private:
    template <class Owner, class... P, class M>
    static Method MethodOf(const char* name, M method) {
        static_assert(sizeof...(P) <= 1, "a method that is called by name takes one argument at most");
        // The lambda captures nothing: the method pointer travels as bytes in the Method and is
        // cast back to M here, which compiles only where such a pointer has 16 bytes.
        Method described{name, nullptr, [](Tracked& target, const Method& self, const Argument& argument) {
            Owner& owner = static_cast<Owner&>(target);
            (owner.*std::bit_cast<M>(self.pointer))(As<std::remove_cvref_t<P>>(argument, *self.takes)...);
        }, std::bit_cast<std::array<unsigned char, 16>>(method)};
        ((described.takes = &FieldTypeOf<std::remove_cvref_t<P>>()), ...);
        return described;
    }
    template <class P>
    static P As(const Argument& argument, const FieldType& type) {
        // An empty argument leaves the value as it is, so it must start defined: an int is then 0,
        // a bool false.
        P value{};
        ReadArgument(&value, type, argument);
        return value;
    }

    Type& type_;
    std::ptrdiff_t start_ = 0;
};

/// Sets a parameter from what a call by name hands over; throws a Failure when it does not fit.
void ReadArgument(void* parameter, const FieldType& type, const Argument& argument);

// A hook that T does not override keeps the type of Component's own member and yields no bit; a
// class that overrides only FrameStep gets Component::Frame alone.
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
    type.Begin(name, std::is_base_of_v<Component, T> ? Type::Kind::Component : Type::Kind::Asset, &Base::type);
    if constexpr (std::is_base_of_v<Component, T>) type.hooks = HooksOf<T>();
    // An abstract class gets no make: Assets::Load refuses it by name, and Scene::Copy leaves such
    // a component out with an error.
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) type.make = []() -> Tracked* { return new T; };
    Description<T> description(type);
    T::DescribeFields(description);
    Type::Register(type);
}

template <class T>
void DescribeRecord(const char* name, void (*describe)(Description<T>&)) {
    static Type type;
    type.Begin(name, Type::Kind::Record, nullptr);
    Description<T> description(type);
    describe(description);
    RecordFieldType::Register(typeid(T), type);
}
