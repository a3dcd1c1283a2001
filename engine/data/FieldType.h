#pragma once
#include <array>
#include <memory>
#include <span>
#include <typeinfo>

#include "engine/core/EnumNames.h"
#include "engine/core/Shared.h"
#include "engine/data/Event.h"
#include "engine/data/Notation.h"
#include "engine/data/Type.h"

class SceneObject;

/// Where a value is written: the objects that its references can name.
struct Scope {
    SceneObject* at = nullptr;   ///< the object it belongs to
    SceneObject* top = nullptr;  ///< the template's root

    /// The nearest object of that name: below AT, then below its parent, and so on up to the top. "A/B" is the nearest A
    /// that has a B below it; "." is AT itself. Throws an Error when there is none, or more than one equally near.
    SceneObject& Find(std::string_view path, const Notation::Place& place) const;
};

/// The nearest object of that name below ROOT, or null; TWICE tells that others are equally near.
SceneObject* FindBelow(SceneObject& root, std::string_view path, bool& twice);

/// What is written for one field, or for one element of a list.
struct Written {
    std::span<const Notation::Value> values;
    std::span<const Notation::Entry> entries;
    Notation::Place place;

    Written(const Notation::Entry& entry, size_t first)
        : values(std::span(entry.values).subspan(std::min(first, entry.values.size()))), entries(entry.entries), place(entry.place) {}
    explicit Written(const Notation::Value& value) : values(&value, 1), place(value.place) {}

    /// The only value; throws an Error when there are others or none.
    const Notation::Value& Single() const;
    /// The same without the parentheses around all of it.
    Written Unwrapped() const;
};

/// Writes the fields that ENTRIES name. What does not fit is reported, and the others are written.
void ReadFields(Tracked& thing, const Type& type, std::span<const Notation::Entry> entries, const Scope& scope);
/// Reports each required field that is open.
void CheckRequired(Tracked& thing, const Type& type, const Notation::Place& place);

/// What the program can do with fields of one C++ type: one object for each type, shared by all its fields.
class FieldType {
public:
    bool single = true;       ///< written as one value, so that lists of it need no parentheses
    bool refers = false;      ///< may refer to scene objects
    int numbers = 0;          ///< of how many it is made, when an animation can blend it

    virtual ~FieldType() = default;
    virtual void Read(void* field, const Written& written, const Scope& scope) const = 0;
    virtual void Copy(void* to, const void* from) const = 0;
    /// Turns each reference in it to what CHANGED answers for its target.
    virtual void Redirect(void* field, Tracked* (*changed)(Tracked*)) const {}
    /// A required reference in it reads none.
    virtual bool IsOpen(const void* field, bool required) const { return false; }
    virtual void GetNumbers(const void* field, float* numbers) const {}
    virtual void SetNumbers(void* field, const float* numbers) const {}
    /// A value by itself: an animation's key, an argument.
    std::shared_ptr<void> Make() const;
    /// False when it holds no reference to such a thing.
    virtual bool Refer(void* field, Tracked* thing) const { return false; }

protected:
    virtual void* New() const = 0;
    virtual void Delete(void* value) const = 0;
};

/// What every kind does in the same way.
template <class F, class Kind = FieldType>
class FieldTypeFor : public Kind {
public:
    using Kind::Kind;
    void Copy(void* to, const void* from) const override { *static_cast<F*>(to) = *static_cast<const F*>(from); }

protected:
    void* New() const override { return new F; }
    void Delete(void* value) const override { delete static_cast<F*>(value); }
};

/// The descriptor of a C++ type, made when it is first asked for.
template <class F>
const FieldType& FieldTypeOf();

// The usual ones stand in FieldType.cpp.

#define FIELD_TYPES(X) \
    X(bool) X(signed char) X(unsigned char) X(short) X(unsigned short) X(int) X(unsigned) X(long) X(unsigned long) \
    X(float) X(double) X(std::string) X(Vec2) X(Vec3) X(Rect) X(Color) X(Curve) X(Gradient) X(Ref<SceneObject>) \
    X(Event<>) X(std::vector<bool>) X(std::vector<int>) X(std::vector<float>) X(std::vector<std::string>) \
    X(std::vector<Vec2>) X(std::vector<Vec3>) X(std::vector<Ref<SceneObject>>)
#define DECLARE(T) template <> const FieldType& FieldTypeOf<T>();
struct Vec2;
struct Vec3;
struct Rect;
struct Color;
struct Curve;
struct Gradient;
FIELD_TYPES(DECLARE)
#undef DECLARE

// The others: what differs from type to type is thin, and the work is done once in FieldType.cpp.

class EnumFieldType final : public FieldType {
public:
    EnumFieldType(const EnumNames::Names& names, size_t size) : names_(names), size_(size) {}
    void Read(void* field, const Written& written, const Scope& scope) const override;
    void Copy(void* to, const void* from) const override;

private:
    void* New() const override;
    void Delete(void* value) const override;
    const EnumNames::Names& names_;
    size_t size_;
};

/// A reference to an object or a component of the same template, or to another template.
class ReferenceFieldType : public FieldType {
public:
    ReferenceFieldType() { refers = true; }
    void Read(void* field, const Written& written, const Scope& scope) const override;
    void Redirect(void* field, Tracked* (*changed)(Tracked*)) const override;
    bool IsOpen(const void* field, bool required) const override { return required && !Target(field); }
    virtual Tracked* Target(const void* field) const = 0;
};

template <class T>
class RefFieldType : public FieldTypeFor<Ref<T>, ReferenceFieldType> {
public:
    Tracked* Target(const void* field) const override { return dynamic_cast<Tracked*>(static_cast<const Ref<T>*>(field)->Get()); }
    bool Refer(void* field, Tracked* thing) const override {
        T* found = dynamic_cast<T*>(thing);
        *static_cast<Ref<T>*>(field) = found;
        return found;
    }
};

/// An asset by name: T::Named, or a shared data asset.
std::shared_ptr<Tracked> SharedAssetNamed(const Notation::Value& name);
[[noreturn]] void FailNoSuch(const Notation::Value& name);

template <class T, class Holder = Shared<T>>
class SharedFieldType : public FieldTypeFor<Holder> {
public:
    void Read(void* field, const Written& written, const Scope&) const override {
        const Notation::Value& name = written.Single();
        Holder& shared = *static_cast<Holder*>(field);
        if (name.Is("none")) shared = nullptr;
        else if constexpr (requires { Holder(T::Named(std::string_view())); }) shared = T::Named(name.Text());
        else if constexpr (std::is_base_of_v<Tracked, T>) shared = std::dynamic_pointer_cast<T>(SharedAssetNamed(name));
        else throw Notation::Error(name.place, "only the program can set this");
        if (!shared && !name.Is("none")) FailNoSuch(name);
    }
    bool IsOpen(const void* field, bool required) const override {
        return required && !*static_cast<const Holder*>(field);
    }
};

class ListFieldType : public FieldType {
public:
    explicit ListFieldType(const FieldType& element) : element_(element) { single = false, refers = element.refers; }
    void Read(void* field, const Written& written, const Scope& scope) const override;
    void Redirect(void* field, Tracked* (*changed)(Tracked*)) const override;
    bool IsOpen(const void* field, bool required) const override;
    virtual size_t Size(const void* field) const = 0;
    virtual bool Resize(void* field, size_t size) const = 0;  ///< false when it cannot have that size
    virtual void* At(void* field, size_t index) const = 0;

private:
    const FieldType& element_;
};

template <class List>
class ListFieldTypeOf : public FieldTypeFor<List, ListFieldType> {
public:
    ListFieldTypeOf() : FieldTypeFor<List, ListFieldType>(FieldTypeOf<typename List::value_type>()) {}
    size_t Size(const void* field) const override { return static_cast<const List*>(field)->size(); }
    bool Resize(void* field, size_t size) const override {
        List& list = *static_cast<List*>(field);
        if constexpr (requires { list.resize(size); }) list.clear(), list.resize(size);
        return list.size() >= size;
    }
    void* At(void* field, size_t index) const override { return &(*static_cast<List*>(field))[index]; }
};

class EventFieldType : public FieldType {
public:
    EventFieldType() { single = false, refers = true; }
    void Read(void* field, const Written& written, const Scope& scope) const override;
    void Copy(void* to, const void* from) const override;
    void Redirect(void* field, Tracked* (*changed)(Tracked*)) const override;
    virtual std::vector<Call>& Calls(void* event) const = 0;
};

template <class E>
class EventFieldTypeOf : public EventFieldType {
public:
    std::vector<Call>& Calls(void* event) const override { return static_cast<E*>(event)->Authored(); }

private:
    void* New() const override { return new E; }
    void Delete(void* value) const override { delete static_cast<E*>(value); }
};

/// A struct that a source describes with RECORD.
class RecordFieldType : public FieldType {
public:
    explicit RecordFieldType(const std::type_info& record) : info_(record) { single = false, refers = true; }
    void Read(void* field, const Written& written, const Scope& scope) const override;
    void Redirect(void* field, Tracked* (*changed)(Tracked*)) const override;
    bool IsOpen(const void* field, bool required) const override;
    static void Register(const std::type_info& record, Type& type);

private:
    const Type& Described() const;
    const std::type_info& info_;
    mutable const Type* type_ = nullptr;
};

template <class F>
struct ChosenFieldType : FieldTypeFor<F, RecordFieldType> {
    static_assert(std::is_class_v<F>, "fields of this type cannot be described");
    ChosenFieldType() : FieldTypeFor<F, RecordFieldType>(typeid(F)) {}
};
template <class T>
struct ChosenFieldType<Ref<T>> : RefFieldType<T> {};
template <class T>
struct ChosenFieldType<Shared<T>> : SharedFieldType<T> {};
template <class T>
struct ChosenFieldType<std::shared_ptr<T>> : SharedFieldType<T, std::shared_ptr<T>> {};
template <class T>
struct ChosenFieldType<std::vector<T>> : ListFieldTypeOf<std::vector<T>> {};
template <class T, size_t N>
struct ChosenFieldType<std::array<T, N>> : ListFieldTypeOf<std::array<T, N>> {};
template <class... A>
struct ChosenFieldType<Event<A...>> : EventFieldTypeOf<Event<A...>> {};

template <class F>
const FieldType& FieldTypeOf() {
    if constexpr (std::is_enum_v<F>) {
        static const EnumFieldType type(EnumNames::Of<F>(), sizeof(F));
        return type;
    } else {
        static const ChosenFieldType<F> type;
        return type;
    }
}
