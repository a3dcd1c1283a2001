/*
 * Reads what a template or asset file says into the fields of objects. ReadFields finds each
 * entry's Field and hands the written values to its FieldType, whose Read converts them; lists,
 * records and events pass their parts on to other field types in turn. Names of objects are looked
 * up through the Scope, which knows where in the tree the text stands. Errors are thrown with a
 * place and reported by ReadFields entry by entry; CheckRequired then asks which fields are still
 * open.
 */
#include "engine/data/FieldType.h"

#include <fmt/format.h>

#include <typeindex>

#include "engine/core/Log.h"
#include "engine/data/Asset.h"
#include "engine/data/Templates.h"
#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/math/Vector.h"
#include "engine/scene/SceneObject.h"

using Notation::Entry;
using Notation::Value;

// What is written

const Value& Written::Single() const {
    // The error stands at the surplus value itself: for "3 4" it names the 4.
    if (values.empty()) throw Notation::Error(place, "a value is missing here");
    if (values.size() > 1) throw Notation::Error(values[1].place, fmt::format("'{}' is one too many", values[1].text));
    if (!entries.empty()) throw Notation::Error(entries[0].place, "nothing more can stand here");
    return values[0];
}

// Takes off one pair of brackets: "(1 2 3)" becomes the values 1 2 3, and a group of several
// entries becomes entries without values. Anything else comes back as it is, so a caller may
// unwrap without asking first. The result views the same values and does not own them.
Written Written::Unwrapped() const {
    if (values.size() != 1 || !entries.empty() || values[0].kind != Value::Group) return *this;
    const Value& group = values[0];
    if (group.entries.size() == 1) return Written(group.entries[0], 0);
    Written inner = *this;
    inner.values = {};
    inner.entries = group.entries;
    return inner;
}

// Each entry has its own try, so that a wrong field is reported and the rest are still read. The 1
// given to Written skips the field's name.
void ReadFields(Tracked& thing, const Type& type, std::span<const Entry> entries, const Scope& scope) {
    for (const Entry& entry : entries) {
        try {
            const Field* field = type.FindField(entry.Name());
            if (!field) entry.Fail(fmt::format("{} has no field '{}'", type.name, entry.Name()));
            field->type->Read(field->In(&thing), Written(entry, 1), scope);
        } catch (const Notation::Error& error) {
            Notation::Report(error);
        } catch (const Failure& failure) {
            Notation::Report({entry.place, failure.what()});
        }
    }
}

void CheckRequired(Tracked& thing, const Type& type, const Notation::Place& place) {
    // The flag goes to IsOpen instead of being tested here, because a record ignores it and
    // answers for its own required fields: one that is not required itself can still be open.
    type.ForEachField([&](const Field& field) {
        if (field.type->IsOpen(field.In(&thing), field.required))
            Notation::Report({place, fmt::format("{} needs its field '{}'", type.name, field.name)});
    });
}

// Objects by name

static void Level(const std::vector<SceneObject*>& objects, std::string_view first, std::string_view rest,
                  std::vector<SceneObject*>& found) {
    for (SceneObject* object : objects) {
        if (object->name != first) continue;
        if (rest.empty()) found.push_back(object);
        else if (Ref<SceneObject> below = object->FindChild(rest)) found.push_back(below.Get());
    }
}

// Searches level by level, so the objects nearest to the root win and a namesake further down does
// not make the path ambiguous. The root itself is not tested, only what lies below it. twice tells
// of a second match on the same level, and is set on each way out.
SceneObject* FindBelow(SceneObject& root, std::string_view path, bool& twice) {
    size_t slash = path.find('/');
    std::string_view first = path.substr(0, slash), rest = slash == path.npos ? std::string_view() : path.substr(slash + 1);
    std::vector<SceneObject*> level{&root}, found;
    while (!level.empty()) {
        std::vector<SceneObject*> next;
        for (SceneObject* object : level) {
            Level(object->ChildList(), first, rest, found);
            next.insert(next.end(), object->ChildList().begin(), object->ChildList().end());
        }
        if (!found.empty()) {
            twice = found.size() > 1;
            return found[0];
        }
        level = std::move(next);
    }
    twice = false;
    return nullptr;
}

// Looks below the object where the text stands, then at its own name, then does the same from each
// parent up to top, so a near object hides a far one. "." is the object itself. Two matches on one
// level are an error at once, without a look further up.
SceneObject& Scope::Find(std::string_view path, const Notation::Place& place) const {
    if (!at) throw Notation::Error(place, fmt::format("'{}' cannot stand here: there are no objects", path));
    if (path == ".") return *at;
    bool twice;
    for (SceneObject* object = at; object; object = object->Parent().Get()) {
        if (SceneObject* found = FindBelow(*object, path, twice)) {
            if (!twice) return *found;
            throw Notation::Error(place, fmt::format("there are several objects '{}': write more of the path", path));
        }
        if (object->name == path) return *object;
        if (object == top) break;
    }
    throw Notation::Error(place, fmt::format("there is no object '{}'", path));
}

// Numbers

namespace {

// Accepts from least to numbers.size() values. Those left out are not written, so the caller fills
// the array beforehand: ColorType sets the alpha to 1, and "1 0 0" keeps it.
void ReadNumbers(const Written& written, std::span<float> numbers, size_t least) {
    Written all = written.Unwrapped();
    if (!all.entries.empty()) throw Notation::Error(all.entries[0].place, "only numbers stand here");
    if (all.values.size() < least || all.values.size() > numbers.size())
        throw Notation::Error(written.place, fmt::format("{} numbers are expected here, not {}", least, all.values.size()));
    for (size_t i = 0; i < all.values.size(); ++i) numbers[i] = all.values[i].Float();
}

template <class T>
class NumberType final : public FieldTypeFor<T> {
public:
    NumberType() { this->numbers = 1; }
    void Read(void* field, const Written& written, const Scope&) const override {
        const Value& value = written.Single();
        if constexpr (std::is_floating_point_v<T>) {
            *static_cast<T*>(field) = T(value.Number());
        } else {
            double number = value.Number();
            // This also turns away NaN, which equals nothing. The range is tested before the cast
            // because a double outside T's range has no defined conversion.
            if (number != std::trunc(number)) throw Notation::Error(value.place, value.text + " is no whole number");
            if (number < double(std::numeric_limits<T>::min()) || number > double(std::numeric_limits<T>::max()))
                throw Notation::Error(value.place, value.text + " is too large or too small here");
            *static_cast<T*>(field) = T(number);
        }
    }
    void GetNumbers(const void* field, float* numbers) const override { *numbers = float(*static_cast<const T*>(field)); }
    // Whole numbers are rounded, not cut off: 2.6 becomes 3.
    void SetNumbers(void* field, const float* numbers) const override {
        if constexpr (std::is_floating_point_v<T>) *static_cast<T*>(field) = *numbers;
        else *static_cast<T*>(field) = T(std::lround(*numbers));
    }
};

class BoolType final : public FieldTypeFor<bool> {
public:
    BoolType() { numbers = 1; }
    // A field that stands with its name alone is true.
    void Read(void* field, const Written& written, const Scope&) const override {
        *static_cast<bool*>(field) = (written.values.empty() && written.entries.empty()) || written.Single().Bool();
    }
    void GetNumbers(const void* field, float* numbers) const override { *numbers = *static_cast<const bool*>(field); }
    void SetNumbers(void* field, const float* numbers) const override { *static_cast<bool*>(field) = *numbers >= 0.5f; }
};

// std::vector<bool> packs its elements into bits, which have no address of their own, so
// ListFieldType, which reads each element through a pointer, cannot serve it.
class BoolListType final : public FieldTypeFor<std::vector<bool>> {
public:
    BoolListType() { single = false; }
    void Read(void* field, const Written& written, const Scope&) const override {
        std::vector<bool> all;
        for (const Value& value : written.Unwrapped().values) all.push_back(value.Bool());
        *static_cast<std::vector<bool>*>(field) = std::move(all);
    }
};

class TextType final : public FieldTypeFor<std::string> {
public:
    void Read(void* field, const Written& written, const Scope&) const override {
        *static_cast<std::string*>(field) = written.Single().Text();
    }
    bool IsOpen(const void* field, bool required) const override {
        return required && static_cast<const std::string*>(field)->empty();
    }
};

// Types that are some numbers one behind the other.
template <class T, int N, int Least = N>
class VectorType : public FieldTypeFor<T> {
public:
    // single is false because one value is several numbers long; ListFieldType goes by it to take
    // "1 2 3" as one element. T must start with N floats without gaps, as memcpy moves them in one
    // piece.
    VectorType() { this->single = false, this->numbers = N; }
    void Read(void* field, const Written& written, const Scope&) const override {
        float read[N];
        // Vec3 needs only 2 numbers: "4 5" over (1, 2, 3) gives (4, 5, 3).
        GetNumbers(field, read);  // a last number that is left out stays as it is
        ReadNumbers(written, read, Least);
        SetNumbers(field, read);
    }
    void GetNumbers(const void* field, float* numbers) const override { memcpy(numbers, field, N * sizeof(float)); }
    void SetNumbers(void* field, const float* numbers) const override { memcpy(field, numbers, N * sizeof(float)); }
};

class ColorType final : public VectorType<Color, 4, 3> {
public:
    ColorType() { single = true; }
    void Read(void* field, const Written& written, const Scope& scope) const override {
        Written all = written.Unwrapped();
        Color& color = *static_cast<Color*>(field);
        // No values at all also goes this way, so that ReadNumbers reports the error.
        if (all.values.empty() || all.values[0].kind == Value::Numeric) {
            float read[4] = {0, 0, 0, 1};
            ReadNumbers(all, read, 3);
            color = {read[0], read[1], read[2], read[3]};
            return;
        }
        auto named = Color::Parse(all.values[0].Text());
        if (!named) throw Notation::Error(all.values[0].place, fmt::format("'{}' is no colour", all.values[0].text));
        if (all.values.size() == 2) named->a = all.values[1].Float();
        else all.Single();
        color = *named;
    }
};

// Lines or groups of a curve or gradient.
template <class F>
void ForEachKey(const Written& written, F&& read) {
    // Starts below every finite time, so the first key may be negative. Equal times are refused as
    // well as falling ones, and the order runs on from the values into the entries.
    float last = -INFINITY;
    auto key = [&](const Written& one) {
        Written all = one.Unwrapped();
        if (all.values.empty()) throw Notation::Error(one.place, "a key starts with a number");
        float at = all.values[0].Float();
        if (at <= last) throw Notation::Error(one.place, "keys stand in order of time");
        last = at;
        read(at, all);
    };
    for (const Value& value : written.values) key(Written(value));
    for (const Entry& entry : written.entries) key(Written(entry, 0));
}

class CurveType final : public FieldTypeFor<Curve> {
public:
    CurveType() { single = false; }
    void Read(void* field, const Written& written, const Scope&) const override {
        Curve curve;
        // Holds indices, since push_back may move the keys; the smoothing waits until all keys are
        // in.
        std::vector<size_t> smooth;
        ForEachKey(written, [&](float time, const Written& key) {
            if (key.values.size() == 2) smooth.push_back(curve.keys.size());
            else if (key.values.size() < 2 || key.values.size() > 4)
                throw Notation::Error(key.place, "a key is a time, a value and, where it is not smooth, one slope or two");
            auto slope = [&](size_t i) { return key.values[i].Is("hold") ? INFINITY : key.values[i].Float(); };
            Curve::Key read{time, key.values[1].Float()};
            // With 3 values both sides read value 2, the one slope; with 4, in is value 2 and out
            // is value 3.
            if (key.values.size() > 2) read.in = slope(2), read.out = slope(key.values.size() - 1);
            curve.keys.push_back(read);
        });
        for (size_t key : smooth) curve.Smooth(key);
        *static_cast<Curve*>(field) = std::move(curve);
    }
    bool IsOpen(const void* field, bool required) const override { return required && static_cast<const Curve*>(field)->IsEmpty(); }
};

class GradientType final : public FieldTypeFor<Gradient> {
public:
    GradientType() { single = false; }
    void Read(void* field, const Written& written, const Scope& scope) const override {
        Gradient gradient;
        ForEachKey(written, [&](float at, Written key) {
            // Without its time the rest is read as a colour: from "0.5 1 0 0" remains "1 0 0". A
            // key with a time alone fails in ColorType.
            key.values = key.values.subspan(1);
            Color color;
            FieldTypeOf<Color>().Read(&color, key, scope);
            gradient.keys.push_back({at, color});
        });
        *static_cast<Gradient*>(field) = std::move(gradient);
    }
};

template <class F>
struct Usual {
    using Of = std::conditional_t<std::is_arithmetic_v<F>, NumberType<F>, ChosenFieldType<F>>;
};
// bool is arithmetic and would get NumberType without this line.
template <> struct Usual<bool> { using Of = BoolType; };
template <> struct Usual<std::string> { using Of = TextType; };
template <> struct Usual<Vec2> { using Of = VectorType<Vec2, 2>; };
template <> struct Usual<Vec3> { using Of = VectorType<Vec3, 3, 2>; };
template <> struct Usual<Rect> { using Of = VectorType<Rect, 4>; };
template <> struct Usual<Color> { using Of = ColorType; };
template <> struct Usual<Curve> { using Of = CurveType; };
template <> struct Usual<Gradient> { using Of = GradientType; };
template <> struct Usual<std::vector<bool>> { using Of = BoolListType; };

}  // namespace

// Each type in FIELD_TYPES gets one FieldType object, made at the first call and kept to the end
// of the program; a Field is given its address, so it must not move or go.
#define DEFINE(T)                                  \
    template <> const FieldType& FieldTypeOf<T>() { \
        static const Usual<T>::Of type;            \
        return type;                               \
    }
FIELD_TYPES(DEFINE)

std::shared_ptr<void> FieldType::Make() const {
    return {New(), [this](void* value) { Delete(value); }};
}

// Enumerations

void EnumFieldType::Read(void* field, const Written& written, const Scope&) const {
    const Value& value = written.Single();
    // Names without text are gaps among the members; the test for an empty value.text keeps it
    // from matching one. Positions count from FIRST, so the third name is FIRST + 2. A number that
    // is no name is taken as the member's value.
    auto found = std::find(names_.begin(), names_.end(), value.Text());
    int member;
    if (!value.text.empty() && found != names_.end()) {
        member = int(found - names_.begin()) + EnumNames::FIRST;
    } else if (value.kind == Value::Numeric) {
        member = value.Int();
    } else {
        std::string known;
        for (std::string_view name : names_)
            if (!name.empty()) known += (known.empty() ? "" : ", ") + std::string(name);
        throw Notation::Error(value.place, fmt::format("'{}' is none of {}", value.text, known));
    }
    // An enum of 1 byte takes the lowest byte of the int: of 3, stored as 03 00 00 00, only 03 is
    // copied.
    memcpy(field, &member, std::min(size_, sizeof member));  // least significant bytes first
}

void EnumFieldType::Copy(void* to, const void* from) const { memcpy(to, from, size_); }
void* EnumFieldType::New() const { return calloc(1, size_); }
void EnumFieldType::Delete(void* value) const { free(value); }

// References

void ReferenceFieldType::Redirect(void* field, Tracked* (*changed)(Tracked*)) const {
    Tracked* target = Target(field);
    if (!target) return;
    if (Tracked* now = changed(target); now != target) Refer(field, now);
}

/// Splits "Porte:Machine" and finds the object and the class.
static std::pair<SceneObject*, std::string_view> FindObject(const Value& value, const Scope& scope) {
    // ":Machine" names no object and means the component Machine of the object itself. Without a
    // colon the class is empty, and whatever fits first will do.
    std::string_view path = value.Text();
    size_t colon = path.find(':');
    std::string_view object = path.substr(0, colon);
    return {&scope.Find(object.empty() ? "." : object, value.place),
            colon == std::string_view::npos ? std::string_view() : path.substr(colon + 1)};
}

static const Type& FindType(std::string_view name, const Notation::Place& place) {
    if (const Type* type = Type::Find(name)) return *type;
    throw Notation::Error(place, fmt::format("there is no class '{}'", name));
}

// Refer tells whether the thing fits the field. Without a class the object itself is tried first,
// then its components in their order; with a class only components of that class are tried. The
// first that fits is taken.
static void ReferTo(const FieldType& type, void* field, SceneObject& object, std::string_view className, const Value& value) {
    const Type* wanted = className.empty() ? nullptr : &FindType(className, value.place);
    if (!wanted && type.Refer(field, &object)) return;
    for (Component* component : object.ComponentList())
        if ((!wanted || component->TypeOf().Is(*wanted)) && type.Refer(field, component)) return;
    throw Notation::Error(value.place, fmt::format("'{}' has no component that fits here", value.text));
}

void ReferenceFieldType::Read(void* field, const Written& written, const Scope& scope) const {
    Written all = written.Unwrapped();
    // A template is written "= Name", two values, or "=Name", one: the first loses its sign here,
    // the second further below. "none" and the path of an object return from within this chain.
    if (all.values.size() == 2 && all.values[0].Is("=")) all.values = all.values.subspan(1);
    else if (all.Single().Is("none")) return void(Refer(field, nullptr));
    else if (!all.values[0].Text().starts_with('=')) {
        auto [object, className] = FindObject(all.values[0], scope);
        return ReferTo(*this, field, *object, className, all.values[0]);
    }
    const Value& name = all.Single();
    std::string_view text = name.Text();
    if (text.starts_with('=')) text.remove_prefix(1);
    Ref<SceneObject> other = Templates::Load(text);
    if (!other) throw Notation::Error(name.place, fmt::format("there is no template '{}'", text));
    ReferTo(*this, field, *other, {}, name);
}

std::shared_ptr<Tracked> SharedAssetNamed(const Value& name) { return Assets::Load(name.Text()); }

void FailNoSuch(const Value& name) {
    throw Notation::Error(name.place, fmt::format("there is nothing named '{}' that fits here", name.text));
}

// Lists

void ListFieldType::Read(void* field, const Written& written, const Scope& scope) const {
    struct One { Written written; Tracked* thing = nullptr; };
    std::vector<One> all;
    // A scratch element for trying which thing fits; the list itself is not touched until all is
    // collected.
    std::shared_ptr<void> probe;
    Written inner = written;
    // "(1 2 3)" is unwrapped for a list of numbers and gives 3 elements. For elements of several
    // numbers the brackets stay, since they hold one element: "(1 0 0)" is one colour, not three.
    if (element_.single && element_.numbers < 2) inner = written.Unwrapped();
    bool groups = std::any_of(inner.values.begin(), inner.values.end(), [](const Value& value) { return value.kind == Value::Group; });
    // Without groups the whole line is one element: "1 2 3" in a list of Vec3 is one vector.
    if (!element_.single && !groups && !inner.values.empty()) {
        Written one = inner;
        one.entries = {};
        all.push_back({one});
    } else {
        for (const Value& value : inner.values) {
            if (!element_.refers || value.kind != Value::Word || !value.text.ends_with("/*")) {
                all.push_back({Written(value)});
                continue;
            }
            // "Etoiles/*": each child that fits
            if (!probe) probe = element_.Make();
            std::string_view path = std::string_view(value.text).substr(0, value.text.size() - 2);
            for (SceneObject* child : scope.Find(path, value.place).ChildList()) {
                // The child comes before its components, so a list of objects takes the child
                // itself. A child with nothing that fits is skipped: 3 children of which 2 fit
                // give 2 elements.
                std::vector<Tracked*> things{child};
                things.insert(things.end(), child->ComponentList().begin(), child->ComponentList().end());
                auto fits = std::find_if(things.begin(), things.end(), [&](Tracked* thing) { return element_.Refer(probe.get(), thing); });
                if (fits != things.end()) all.push_back({Written(value), *fits});
            }
        }
    }
    for (const Entry& entry : inner.entries) all.push_back({Written(entry, 0)});

    if (!Resize(field, all.size())) throw Notation::Error(written.place, fmt::format("{} values are too many here", all.size()));
    for (size_t i = 0; i < all.size(); ++i) {
        if (all[i].thing) element_.Refer(At(field, i), all[i].thing);
        else element_.Read(At(field, i), all[i].written, scope);
    }
}

void ListFieldType::Redirect(void* field, Tracked* (*changed)(Tracked*)) const {
    if (!element_.refers) return;
    for (size_t i = 0; i < Size(field); ++i) element_.Redirect(At(field, i), changed);
}

// One open element makes the whole list open: of 3 required texts, one empty is enough. The
// const_cast is there because At takes a plain pointer.
bool ListFieldType::IsOpen(const void* field, bool required) const {
    size_t size = Size(field);
    for (size_t i = 0; i < size; ++i)
        if (element_.IsOpen(At(const_cast<void*>(field), i), required)) return true;
    return required && size == 0;
}

// Listeners

// "Porte:Machine.Ouvrir 3", "Porte.Ouvrir", or "Ouvrir" of the object itself or the nearest of its parents.
static Call ReadCall(const Written& written, const Scope& scope) {
    Written all = written.Unwrapped();
    if (all.values.empty()) throw Notation::Error(written.place, "a method is missing here");
    const Value& value = all.values[0];
    std::string_view path = value.Text();
    size_t dot = path.rfind('.');
    std::string_view name = dot == std::string_view::npos ? path : path.substr(dot + 1);

    Call call;
    // Takes the first component in order that has the method. After a failed search call.method is
    // null, which the test below the search relies on.
    auto look = [&](SceneObject& object, const Type* wanted) {
        for (Component* component : object.ComponentList()) {
            if (wanted && !component->TypeOf().Is(*wanted)) continue;
            call.method = component->TypeOf().FindMethod(name);
            if (!call.method) continue;
            call.target = component;
            return true;
        }
        return false;
    };
    if (dot == std::string_view::npos) {
        // Goes up from the object to its parents until one has the method; top is the last one
        // asked.
        for (Ref<SceneObject> object = scope.at; object && !look(*object, nullptr); object = object->Parent())
            if (object == scope.top) break;
    } else {
        Value target = value;
        target.text = path.substr(0, dot);
        auto [found, className] = FindObject(target, scope);
        look(*found, className.empty() ? nullptr : &FindType(className, value.place));
    }
    if (!call.method) throw Notation::Error(value.place, fmt::format("there is no method '{}'", value.text));

    if (all.values.size() > 1) {
        if (!call.method->takes) throw Notation::Error(value.place, fmt::format("'{}' takes no argument", name));
        Written argument = all;
        argument.values = all.values.subspan(1);
        // The argument is read once now, into a value that is thrown away, so that a wrong one is
        // an error on loading and not at the call. References must be settled here, since
        // ReadArgument has no objects in its Scope; numbers and texts are kept as written and read
        // again at the call.
        std::shared_ptr<void> read = call.method->takes->Make();
        call.method->takes->Read(read.get(), argument, scope);
        const Value& given = argument.Single();
        if (call.method->takes->refers) call.argument = Ref<Tracked>(static_cast<const ReferenceFieldType&>(*call.method->takes).Target(read.get()));
        else if (given.kind == Value::Numeric) call.argument = given.number;
        else call.argument = given.text;
    }
    return call;
}

void EventFieldType::Read(void* field, const Written& written, const Scope& scope) const {
    // Replaces the authored listeners only when all were read; one error leaves the old ones.
    std::vector<Call> calls;
    if (!written.values.empty() && written.values[0].kind == Value::Group) {
        for (const Value& value : written.values) calls.push_back(ReadCall(Written(value), scope));
    } else if (!written.values.empty()) {
        // A line without a group in front is one call with its argument, so its values stay
        // together. The entries are taken off because they are listeners of their own, read below.
        Written one = written;
        one.entries = {};
        calls.push_back(ReadCall(one, scope));
    }
    for (const Entry& entry : written.entries) calls.push_back(ReadCall(Written(entry, 0), scope));
    Calls(field) = std::move(calls);
}

// The listeners that code added stay with the original.
void EventFieldType::Copy(void* to, const void* from) const { Calls(to) = Calls(const_cast<void*>(from)); }

void EventFieldType::Redirect(void* field, Tracked* (*changed)(Tracked*)) const {
    for (Call& call : Calls(field)) {
        if (call.target) call.target = changed(call.target.Get());
        if (Ref<Tracked> thing = call.argument.Thing()) call.argument = Ref<Tracked>(changed(thing.Get()));
    }
}

// Records

static std::map<std::type_index, const Type*>& Records() {
    static std::map<std::type_index, const Type*> records;
    return records;
}

void RecordFieldType::Register(const std::type_info& record, Type& type) { Records()[record] = &type; }

const Type& RecordFieldType::Described() const {
    // Looked up at the first use, not when the field type is made, so a class may be described
    // before the records in it. The answer is kept, also when nothing was found: the error is
    // logged once for this field type, and the record then has no fields.
    if (!type_) {
        static const Type nothing;
        auto found = Records().find(info_);
        type_ = found == Records().end() ? &nothing : found->second;
        if (type_ == &nothing) Log::Unhandled("a template", fmt::format("no source describes {} with RECORD", info_.name()));
    }
    return *type_;
}

// By name, "(min 1, max 3)", or by order, "1 3".
void RecordFieldType::Read(void* field, const Written& written, const Scope& scope) const {
    const Type& type = Described();
    Written all = written;
    bool named = !written.entries.empty();
    if (written.values.size() == 1 && written.values[0].kind == Value::Group && written.entries.empty()) {
        const std::vector<Entry>& inner = written.values[0].entries;
        // Several entries can only be names. One entry is by name if it starts with a field, as in
        // "(min 1)"; otherwise, as in "(1 3)", it holds values in order. So a first value that is
        // spelt like a field is taken for its name.
        named = inner.size() > 1 || (inner.size() == 1 && type.FindField(inner[0].Name()));
        if (named) all.values = {}, all.entries = inner;
        else all = written.Unwrapped();
    }
    if (all.values.size() > type.fields.size())
        throw Notation::Error(all.place, fmt::format("{} has {} fields, not {}", type.name, type.fields.size(), all.values.size()));
    // Fewer values than fields are allowed: with min and max, "1" sets min and leaves max as it
    // was.
    for (size_t i = 0; i < all.values.size(); ++i)
        type.fields[i].type->Read(type.fields[i].In(field), Written(all.values[i]), scope);
    // An unknown name here ends the reading of this record, unlike in ReadFields; the fields read
    // before it stay set.
    for (const Entry& entry : all.entries) {
        const Field* inner = type.FindField(entry.Name());
        if (!inner) entry.Fail(fmt::format("{} has no field '{}'", type.name, entry.Name()));
        inner->type->Read(inner->In(field), Written(entry, 1), scope);
    }
}

void RecordFieldType::Redirect(void* field, Tracked* (*changed)(Tracked*)) const {
    for (const Field& inner : Described().fields)
        if (inner.type->refers) inner.type->Redirect(inner.In(field), changed);
}

// The record's own flag is ignored, since a record is a value that is there in any case; what
// counts is whether one of its inner fields is open.
bool RecordFieldType::IsOpen(const void* field, bool) const {
    for (const Field& inner : Described().fields)
        if (inner.type->IsOpen(inner.In(const_cast<void*>(field)), inner.required)) return true;
    return false;
}
