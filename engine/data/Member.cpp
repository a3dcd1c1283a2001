/*
 * Resolves a path such as "Corps:SpriteRenderer.color.a" to one value in the scene and then reads
 * or writes it, as plain numbers or as a whole typed copy. Find settles on either an entry of the
 * place table or a component's field, and Get and Set branch on that choice. Writes to component
 * fields also pass through Written, which queues the component in a list shared by the file.
 * TellWritten empties that list and notifies the components, so it belongs after the frame's
 * writes.
 */
#include "engine/data/Member.h"

#include <fmt/format.h>

#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"
#include "engine/scene/SceneObject.h"

// Components written since the last TellWritten; their animated_ flag keeps a component from being
// queued twice.
static struct { std::vector<Ref<Component>> written; } state;

static void Put(const Vec3& v, float* numbers) { numbers[0] = v.x, numbers[1] = v.y, numbers[2] = v.z; }

const Member::Place* Member::Place::Named(std::string_view name) {
    // Static, so a Member can keep a pointer to an entry. Blending may leave "active" between 0
    // and 1, hence its threshold: 0.5 and above switches the object on.
    static const Place places[] = {
        {"position", 3, [](const SceneObject& o, float* n) { Put(o.LocalPosition(), n); },
         [](SceneObject& o, const float* n) { o.SetLocalPosition({n[0], n[1], n[2]}); }},
        {"angles", 3, [](const SceneObject& o, float* n) { Put(o.LocalAngles(), n); },
         [](SceneObject& o, const float* n) { o.SetLocalAngles({n[0], n[1], n[2]}); }},
        {"angle", 1, [](const SceneObject& o, float* n) { *n = o.LocalAngle(); },
         [](SceneObject& o, const float* n) { o.SetLocalAngle(*n); }},
        {"scale", 3, [](const SceneObject& o, float* n) { Put(o.LocalScale(), n); },
         [](SceneObject& o, const float* n) { o.SetLocalScale({n[0], n[1], n[2]}); }},
        {"active", 1, [](const SceneObject& o, float* n) { *n = o.IsActive(); },
         [](SceneObject& o, const float* n) { o.SetActive(*n >= 0.5f); }},
    };
    for (const Place& place : places)
        if (place.name == name) return &place;
    return nullptr;
}

Member Member::Find(SceneObject& root, std::string_view path, std::string* why) {
    auto fail = [&](std::string text) {
        if (why) *why = std::move(text);
        return Member();
    };
    Member member;
    std::string_view rest = path;
    // "color.a", "position.x"
    if (size_t dot = rest.rfind('.'); dot != rest.npos && dot + 2 == rest.size() && rest.find('.') != dot) {
        // The two spellings share indices modulo 4: 'y' and 'g' both give 1, 'a' stands at 7 and
        // gives 3. The second dot demanded above keeps a one-letter field name, as in "A.x", from
        // being taken for a channel.
        size_t channel = std::string_view("xyzwrgba").find(rest.back());
        if (channel == std::string_view::npos) return fail(fmt::format("'{}' has no part '{}'", rest.substr(0, dot), rest.back()));
        member.channel_ = int(channel % 4);
        rest = rest.substr(0, dot);
    }
    size_t dot = rest.rfind('.');
    // Without a dot, npos + 1 wraps to 0, so the whole path becomes the name and the root object
    // is searched.
    std::string_view where = dot == rest.npos ? std::string_view() : rest.substr(0, dot), name = rest.substr(dot + 1);
    size_t colon = where.find(':');
    std::string_view object = where.substr(0, colon), className = colon == where.npos ? std::string_view() : where.substr(colon + 1);

    bool twice;
    SceneObject* found = object.empty() ? &root : FindBelow(root, object, twice);
    if (!found) return fail(fmt::format("there is no object '{}'", object));
    // Without a class, the place names win over component fields of the same name; writing a class
    // goes straight to the fields.
    if (className.empty() && (member.place_ = Place::Named(name))) {
        member.target_ = *found;
        member.numbers_ = member.place_->numbers;
    } else {
        const Type* wanted = className.empty() ? nullptr : Type::Find(className);
        if (!className.empty() && !wanted) return fail(fmt::format("there is no class '{}'", className));
        for (Component* component : found->ComponentList()) {
            if (wanted && !component->TypeOf().Is(*wanted)) continue;
            // Assigned anew for each candidate, so it is null after the loop when none of them has
            // the field.
            member.field_ = component->TypeOf().FindField(name);
            if (!member.field_) continue;
            member.target_ = *component;
            member.numbers_ = member.field_->type->numbers;
            break;
        }
        if (!member.field_) return fail(fmt::format("there is no value '{}'", path));
    }
    // ".angle.y" fails here: channel 1 of a value made of one number. A field of 0 numbers passes
    // only when taken whole, with channel -1.
    if (member.channel_ >= member.numbers_) return fail(fmt::format("there is no value '{}'", path));
    if (member.channel_ >= 0) member.numbers_ = 1;
    return member;
}

void Member::Get(float* numbers) const {
    if (!target_) return;
    float all[4] = {};
    if (place_) place_->get(static_cast<SceneObject&>(*target_), all);
    else field_->type->GetNumbers(field_->In(target_.Get()), all);
    // "color.a" copies one number from all[3]; a whole value starts at 0. If the target is gone,
    // the caller's numbers stay untouched.
    std::copy_n(all + std::max(channel_, 0), numbers_, numbers);
}

void Member::Set(const float* numbers) const {
    if (!target_) return;
    float all[4] = {};
    // One channel is merged into the current value: writing 5 to position.y turns (1, 2, 3) into
    // (1, 5, 3). A whole value needs no such read.
    if (channel_ >= 0) {
        if (place_) place_->get(static_cast<SceneObject&>(*target_), all);
        else field_->type->GetNumbers(field_->In(target_.Get()), all);
    }
    std::copy_n(numbers, numbers_, all + std::max(channel_, 0));
    // Leaves before Written, which casts the target to a Component; here it is a SceneObject.
    if (place_) return place_->set(static_cast<SceneObject&>(*target_), all);
    field_->type->SetNumbers(field_->In(target_.Get()), all);
    Written();
}

std::shared_ptr<const void> Member::Read(const Notation::Value& written) const {
    if (!field_) throw Notation::Error(written.place, "this value is made of numbers");
    std::shared_ptr<void> value = field_->type->Make();
    // The global struct must be named with ::, because the member function Written hides it here.
    field_->type->Read(value.get(), ::Written(written), {});
    return value;
}

std::shared_ptr<const void> Member::Value() const {
    if (!target_ || !field_) return nullptr;
    std::shared_ptr<void> value = field_->type->Make();
    field_->type->Copy(value.get(), field_->In(target_.Get()));
    return value;
}

// VALUE must hold the field's own C++ type, as from Read or Value of the same field, because Copy
// casts without checking.
void Member::Set(const void* value) const {
    if (!target_ || !field_) return;
    field_->type->Copy(field_->In(target_.Get()), value);
    Written();
}

void Member::Written() const {
    auto& component = static_cast<Component&>(*target_);
    if (std::exchange(component.animated_, true)) return;
    state.written.push_back(component);
}

void Member::TellWritten() {
    // The list is taken out first, and each flag is cleared before its notice, so that a Set made
    // inside FieldsAnimated queues the component for the next call instead of changing the list
    // being walked.
    for (const Ref<Component>& component : std::exchange(state.written, {})) {
        if (!component) continue;
        component->animated_ = false;
        Guarded("a notice of animated fields", [&] { component->FieldsAnimated(); });
    }
}

PROGRAM_LOAD(Member) { state = {}; }
