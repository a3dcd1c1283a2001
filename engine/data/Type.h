#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class Argument;
class FieldType;
class Tracked;
class Type;
template <class T>
class Description;

struct Field {
    std::string_view name;
    const FieldType* type;
    std::ptrdiff_t offset;  ///< from the thing's start as a Tracked, or from a record's start
    bool required;
    void* In(void* thing) const { return static_cast<char*>(thing) + offset; }
};

struct Method {
    std::string_view name;
    const FieldType* takes;  ///< its parameter's type, or null when it has none
    void (*run)(Tracked& target, const Method& method, const Argument& argument);
    std::array<unsigned char, 16> pointer;  ///< to the member function, for RUN
};

/// What the program knows at run time of a class that templates may use: a component, a record or a shared asset.
///
/// A component says COMPONENT(Name) first thing in its class, a shared asset ASSET(Name), and in its source:
///
///     DESCRIBE(Coffre, Component) {
///         FIELD(duree);             // may be written in a template; its default stands in the class
///         REQUIRED(couvercle);      // a reference that every template must set
///         METHOD(Ouvrir);           // can be called by name, from clips and authored listeners
///     }
///
/// A record is a plain struct, a value of fields and lists. Its source, or that of the class that uses it, says:
///
///     RECORD(EtatCanon) {
///         FIELD(niveau);
///     }
///
/// The same description serves templates, copies of objects, animation tracks and calls by name.
class Type {
public:
    enum class Kind { Component, Record, Asset };

    std::string_view name;
    Kind kind = Kind::Component;
    const Type* base = nullptr;
    std::uint32_t hooks = 0;           ///< which callbacks the class answers, see Component::Hook
    Tracked* (*make)() = nullptr;      ///< a new component or asset, or null for an abstract class
    std::vector<Field> fields;         ///< its own; the base's stand there
    std::vector<Method> methods;

    bool Is(const Type& other) const;
    const Field* FindField(std::string_view name) const;    ///< here or in a base
    const Method* FindMethod(std::string_view name) const;  ///< here or in a base
    template <class F>
    void ForEachField(F&& call) const {  ///< the base's first
        if (base) base->ForEachField(call);
        for (const Field& field : fields) call(field);
    }

    static const Type* Find(std::string_view name);
    static void Register(Type& type);

    // For Description

    void Begin(const char* name, Kind kind, const Type* base);
    void Add(const Field& field);
    void Add(const Method& method);
};

#define COMPONENT(Class)                                           \
public:                                                            \
    static Type type;                                              \
    const Type& TypeOf() const override { return type; }           \
    using Self = Class;                                            \
    static void DescribeFields(Description<Class>& description);   \
                                                                   \
private:

#define ASSET(Class) COMPONENT(Class)
