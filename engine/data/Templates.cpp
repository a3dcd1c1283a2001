/*
 * Turns authored text into scene objects that are kept under an inactive parent by name and copied
 * on use. LoadTemplate looks in the shared map, then reads the file and lets a Builder work in two
 * passes: Body makes objects and components and queues the entries with values, then Fill writes
 * those values. A template that reuses another loads it in the middle of its own build, so
 * LoadTemplate, Build and Builder call each other in turn. Faults in single entries are reported
 * and passed over, so the rest of the template still gets built.
 */
#include "engine/data/Templates.h"

#include <fmt/format.h>

#include <charconv>
#include <chrono>

#include "engine/core/Background.h"
#include "engine/core/Declarations.h"
#include "engine/core/Log.h"
#include "engine/data/Asset.h"
#include "engine/data/Describe.h"
#include "engine/data/Member.h"
#include "engine/files/Resources.h"

using Notation::Entry;

namespace {

struct Template {
    Ref<SceneObject> root;
    bool complete = false;  ///< all of its values stand
    /// What those who reuse it may set by one word: the values it goes to.
    std::map<std::string, std::vector<std::string>, std::less<>> settings;
    /// Objects in it that are copies of other templates, by path from its root.
    std::vector<std::pair<std::string, Template*>> parts;
};

// Builder holds a Template& while loading others adds to the map, and parts holds plain pointers
// into it. Both rely on std::map leaving its elements where they are.
struct {
    std::map<std::string, Template, std::less<>> templates;
    Ref<SceneObject> shelf;  ///< the inactive parent of them all
} state;

Template* LoadTemplate(std::string_view name);

// Climbs from the object to the root and puts each name in front, as in "Fond/Titre"; the root
// itself gives an empty path. The object must lie below the root, or the climb runs past the
// topmost parent.
std::string PathFrom(const SceneObject& root, const SceneObject& object) {
    std::string path;
    for (const SceneObject* o = &object; o != &root; o = o->Parent().Get()) path = path.empty() ? o->name : o->name + '/' + path;
    return path;
}

/// Builds one template: first all its objects and components, then their values, which may refer to any of them.
class Builder {
public:
    Builder(Template& made, std::string name) : made_(made), name_(std::move(name)) {}

    void Build(const Entry& file) {
        // A first entry "= other" makes this template start as a copy of the other. If that fails,
        // the fault is reported and an empty root takes its place, so the remaining entries are
        // still built.
        const Entry* first = file.entries.empty() ? nullptr : &file.entries[0];
        bool derived = first && first->Name() == "=";
        if (derived) Guard(*first, [&] {
            first->Expect(2, 2);
            made_.root = Reuse(*first, first->values[1].Text(), *state.shelf);
            // The other's settings are taken over by value, so those who copy this template can
            // use them without looking at the other again.
            made_.settings = templateOf_[made_.root.Get()]->settings;
        });
        if (!made_.root) made_.root = Scene::Create("", state.shelf);
        made_.root->name = name_;
        root_ = made_.root.Get();
        if (derived) Body(*root_, first->entries);
        // DERIVED counts as 0 or 1 here and skips the "=" entry, whose own body was done just
        // before.
        Body(*root_, std::span(file.entries).subspan(derived));

        for (const Work& work : work_) Guard(*work.entry, [&] { Fill(work); });
        // Only after all values are filled, as a required reference may be set by any queued
        // entry.
        for (const auto& [component, entry] : added_) CheckRequired(*component, component->TypeOf(), entry->place);
        // The root is left out: its settings were copied already, so a derived template does not
        // list the one it started from.
        for (const auto& [object, other] : templateOf_)
            if (object != root_) made_.parts.emplace_back(PathFrom(*root_, *object), other);
    }

private:
    struct Work {
        SceneObject* object;
        Component* component;  ///< whose fields the entry holds; null: a value of the object
        const Entry* entry;
    };

    template <class F>
    static void Guard(const Entry& entry, F&& work) {
        // Notation::Error is a Failure too, so it must be caught first. Its text already has its
        // place, while other failures get that of the entry.
        try {
            work();
        } catch (const Notation::Error& error) {
            Notation::Report(error);
        } catch (const Failure& failure) {
            Notation::Report({entry.place, failure.what()});
        }
    }

    SceneObject& Reuse(const Entry& entry, std::string_view name, SceneObject& parent) {
        Template* other = LoadTemplate(name);
        if (!other) entry.Fail(fmt::format("there is no template '{}'", name));
        // Build puts a template into the map before filling it, so a circle such as a uses b, b
        // uses a finds the unfinished a here and stops instead of loading forever.
        if (!other->complete) entry.Fail(fmt::format("'{}' needs itself", name));
        Ref<SceneObject> copy = Scene::Copy(other->root, parent);
        // Copies nested in the copy are noted as well, so their own settings can be set from here,
        // as with "Fond.taille 2", and they end up among the parts of this template.
        for (const auto& [path, part] : other->parts)
            if (Ref<SceneObject> object = copy->FindChild(path)) templateOf_[object.Get()] = part;
        templateOf_[copy.Get()] = other;
        return *copy;
    }

    void Body(SceneObject& object, std::span<const Entry> entries) {
        for (const Entry& entry : entries) Guard(entry, [&] {
            std::string_view name = entry.Name();
            if (name == "-") return Child(object, entry);
            if (name == "step") return;  // of a row
            if (name == "@") {
                entry.Expect(2, 2);
                // Done at once in the first pass, so the path is looked up among the objects made
                // so far, by earlier entries or by a copied template.
                return Body(Scope{&object, &object}.Find(entry.values[1].Text(), entry.place), entry.entries);
            }
            if (name == "setting") {
                entry.Expect(3, 99);
                if (&object != root_) entry.Fail("a setting stands at the start of a line, not below an object");
                auto& paths = made_.settings[entry.values[1].Text()];
                // A setting taken over from another template is replaced, not added to.
                paths.clear();
                for (size_t i = 2; i < entry.Count(); ++i) paths.push_back(entry.values[i].Text());
                return;
            }
            // "SpriteRenderer" is a component, while "Fond:SpriteRenderer.color" has a dot and is
            // a value. The component is made now and its entry only queued, so that values
            // elsewhere can refer to it.
            bool isClass = name == "+" || (!name.empty() && std::isupper(static_cast<unsigned char>(name[0])) && name.find('.') == name.npos);
            work_.push_back({&object, isClass ? &ComponentFor(object, entry) : nullptr, &entry});
        });
    }

    // "- Name = template x y z: body", or "- Name1..5 x y: step 0.5 0, body" for several in a row
    void Child(SceneObject& parent, const Entry& entry) {
        std::string_view name = entry.At(1).Text();
        // In "Piece1..5" the dots stand at 6 and the digits before them begin at 5, so the stem is
        // "Piece" and the row starts at 1. Without a digit before the dots it is a plain name.
        size_t dots = name.find(".."), first = name.find_last_not_of("0123456789", dots - 1) + 1;
        if (dots == name.npos || first == dots) return Child(parent, entry, std::string(name), {});

        int from = 0, to = 0;
        std::from_chars(&name[first], &name[dots], from);
        const char* end = name.data() + name.size();
        // Nothing may follow the last number, it may not be below the first, and a row has at most
        // 1000 objects.
        if (std::from_chars(&name[dots] + 2, end, to).ptr != end || to < from || to - from >= 1000)
            entry.Fail(fmt::format("'{}' is no row such as 'Piece1..5'", name));
        const Entry* step = entry.Find("step");
        Vec3 apart = step ? ReadPlace(Written(*step, 1)) : Vec3();
        // Each object gets the whole body anew. With "step 0.5 0", Piece1 is moved by 0 and Piece5
        // by 4 * 0.5 = 2.
        for (int i = from; i <= to; ++i) Child(parent, entry, fmt::format("{}{}", name.substr(0, first), i), apart * float(i - from));
    }

    void Child(SceneObject& parent, const Entry& entry, std::string name, const Vec3& offset) {
        size_t next = 2;
        SceneObject* object;
        // Both "=coffre" and "= coffre" are taken; in the second the name is the next value. What
        // follows is the position.
        if (entry.Count() > next && entry.values[next].Text().starts_with('=')) {
            std::string_view other = std::string_view(entry.values[next++].text).substr(1);
            object = &Reuse(entry, other.empty() ? entry.At(next++).Text() : other, parent);
            object->name = std::move(name);
        } else {
            object = &Scene::Create(std::move(name), parent);
        }
        Written place(entry, next);
        // The entries below belong to the object's body, which is read last, and not to its
        // position.
        place.entries = {};
        // One number is x alone. With none, a copy stays where its template's root stands, and the
        // offset of a row is added to that.
        if (place.values.size() == 1) object->SetLocalPosition({place.Single().Float(), 0, 0});
        else if (!place.values.empty()) object->SetLocalPosition(ReadPlace(place));
        if (offset != Vec3()) object->SetLocalPosition(object->LocalPosition() + offset);
        Body(*object, entry.entries);
    }

    static Vec3 ReadPlace(const Written& written) {
        Vec3 place;
        FieldTypeOf<Vec3>().Read(&place, written, {});
        return place;
    }

    /// "Text: fields" is the object's first component of that class, made when it has none; "+ Text: fields" one more.
    Component& ComponentFor(SceneObject& object, const Entry& entry) {
        // As a number, ANOTHER shifts everything by the leading "+". One more value is allowed
        // after the class name: whether the component is enabled, which Fill reads.
        bool another = entry.Name() == "+";
        entry.Expect(1 + another, 2 + another);
        const Notation::Value& name = entry.values[another];
        const Type* type = Type::Find(name.Text());
        if (!type || type->kind != Type::Kind::Component) entry.Fail(fmt::format("there is no component class '{}'", name.text));
        if (!type->make) entry.Fail(fmt::format("'{}' is only a base of other classes", name.text));
        if (!another)
            for (Component* component : object.ComponentList())
                if (&component->TypeOf() == type) return *component;
        Component* added = object.Add(*type).Get();
        // Only components made here are checked for required fields later, not those found on a
        // copy.
        added_.emplace_back(added, &entry);
        return *added;
    }

    void Fill(const Work& work) {
        const Entry& entry = *work.entry;
        Scope scope{work.object, root_};
        if (!work.component) return SetByName(*work.object, entry.Name(), Written(entry, 1), scope);
        size_t next = entry.Name() == "+" ? 2 : 1;
        if (entry.Count() > next) work.component->SetEnabled(entry.values[next].Bool());
        ReadFields(*work.component, work.component->TypeOf(), entry.entries, scope);
    }

    // "scale 2", a setting of the object's template, or "Fond:SpriteRenderer.color red". What a setting of FOLLOWED names
    // there is a value, never a setting again: "setting scale .scale" sets the scale.
    void SetByName(SceneObject& object, std::string_view name, const Written& written, const Scope& scope, const SceneObject* followed = nullptr) {
        // "Fond/Titre:Text.color" splits into the object path "Fond/Titre", the class "Text" and
        // the member "color". In ".scale" the path is empty and the object itself is meant.
        size_t dot = name.rfind('.');
        if (dot == name.npos) return SetOwn(object, name, written, scope, followed);
        std::string_view path = name.substr(0, dot), member = name.substr(dot + 1);
        size_t colon = path.find(':');
        SceneObject* target = &object;
        if (std::string_view below = path.substr(0, colon); !below.empty()) {
            bool twice;
            target = FindBelow(object, below, twice);
            if (!target) throw Notation::Error(written.place, fmt::format("there is no object '{}' here", below));
            if (twice) throw Notation::Error(written.place, fmt::format("there are several objects '{}': write more of the path", below));
        }
        // Without a class name, the object's own values and settings come before component fields
        // of the same name. A class name skips them.
        if (colon == path.npos && SetsOwn(*target, member, followed)) return SetOwn(*target, member, written, scope, followed);
        for (Component* component : target->ComponentList()) {
            if (colon != path.npos && component->TypeOf().name != path.substr(colon + 1)) continue;
            const Field* field = component->TypeOf().FindField(member);
            // The cast matters, as Field::offset counts from the start of the Tracked. The first
            // component that has the field takes the value, and later ones are left alone.
            if (field) return field->type->Read(field->In(static_cast<Tracked*>(component)), written, scope);
        }
        throw Notation::Error(written.place, fmt::format("there is no '{}' here", name));
    }

    const std::vector<std::string>* Setting(const SceneObject& object, std::string_view name, const SceneObject* followed) const {
        auto other = templateOf_.find(&object);
        // An object whose setting is being followed shows no settings. Otherwise "setting scale
        // .scale" would look up itself without end.
        if (other == templateOf_.end() || &object == followed) return nullptr;
        auto found = other->second->settings.find(name);
        return found == other->second->settings.end() ? nullptr : &found->second;
    }

    bool SetsOwn(const SceneObject& object, std::string_view name, const SceneObject* followed) const {
        return name == "tag" || name == "layer" || Member::Place::Named(name) || Setting(object, name, followed);
    }

    void SetOwn(SceneObject& object, std::string_view name, const Written& written, const Scope& scope, const SceneObject* followed) {
        // Settings come first, so one named "scale" hides the plain scale of a copy. The same
        // written value goes to each of its paths.
        if (const auto* paths = Setting(object, name, followed)) {
            for (const std::string& path : *paths) SetByName(object, path, written, scope, &object);
        } else if (name == "tag") {
            object.tag = written.Single().Text();
        } else if (name == "layer") {
            object.layer = written.Single().Int();
            if (object.layer < 0 || object.layer > 31) throw Notation::Error(written.place, "layers go from 0 to 31");
        } else if (name == "active") {
            object.SetActive(written.Single().Bool());
        } else if (name == "scale" && written.values.size() == 1 && written.values[0].kind != Notation::Value::Group) {
            // "scale 2" sets one factor for the whole object, "scale 2 3" leaves z at 1. A group
            // or three numbers are read further down as a place.
            object.SetLocalScale(written.Single().Float());
        } else if (name == "scale" && written.values.size() == 2) {
            object.SetLocalScale({written.values[0].Float(), written.values[1].Float(), 1});
        } else if (const Member::Place* place = Member::Place::Named(name)) {
            Vec3 read = place->numbers == 1 ? Vec3(written.Single().Float(), 0) : ReadPlace(written);
            float numbers[] = {read.x, read.y, read.z};
            place->set(object, numbers);
        } else {
            throw Notation::Error(written.place, fmt::format("'{}' is neither a value of objects nor a setting of this template", name));
        }
    }

    Template& made_;
    std::string name_;
    SceneObject* root_ = nullptr;
    // Holds pointers into the entries that were read, so those must outlive the Builder. It is
    // worked off in the order written.
    std::vector<Work> work_;
    std::vector<std::pair<Component*, const Entry*>> added_;
    // The template each copied object came from, nested copies included; Setting looks up the
    // words an object accepts through it.
    std::unordered_map<const SceneObject*, Template*> templateOf_;
};

std::string FileOf(std::string_view name) { return Resources::Path("templates/" + std::string(name), {".template"}); }

Template* Build(std::string_view name, const Entry& file) {
    if (!state.shelf) state.shelf = Scene::Create("[templates]", {}, false);
    // Emptying the element in place keeps pointers to it valid when a name is defined again. It
    // also marks the template as incomplete before the Builder starts.
    Template& made = state.templates[std::string(name)] = {};
    // "coffres/royal" names its root "royal"; without a slash, npos + 1 is 0 and the whole name
    // stays.
    Builder(made, std::string(name.substr(name.rfind('/') + 1))).Build(file);
    made.complete = true;
    return &made;
}

Template* Loaded(std::string_view name) {
    auto found = state.templates.find(name);
    // One still being built counts as loaded even before it has a root, so that Reuse can notice a
    // circle. A finished one whose root is gone does not, and is built again.
    return found != state.templates.end() && (found->second.root || !found->second.complete) ? &found->second : nullptr;
}

Template* LoadTemplate(std::string_view name) {
    if (Template* loaded = Loaded(name)) return loaded;
    std::string path = FileOf(name);
    if (path.empty()) return nullptr;
    try {
        return Build(name, Notation::ReadFile(path));
    } catch (const Notation::Error& error) {
        // An unreadable file leaves nothing in the map, so the next call reads it and reports it
        // again.
        Notation::Report(error);
        return nullptr;
    }
}

// The templates that a file names with "=".
void CollectUsed(const std::vector<Entry>& entries, std::vector<std::string>& used) {
    for (const Entry& entry : entries) {
        // Finds "= name" and "=name" at any position and inside groups. A word that only looks
        // like this does no harm, as LoadAsync passes over names without a file.
        for (size_t i = 0; i < entry.Count(); ++i) {
            const Notation::Value& value = entry.values[i];
            if (value.kind == Notation::Value::Group) CollectUsed(value.entries, used);
            else if (value.Is("=") && i + 1 < entry.Count()) used.push_back(entry.values[i + 1].text);
            else if (value.kind == Notation::Value::Word && value.text.size() > 1 && value.text[0] == '=') used.push_back(value.text.substr(1));
        }
        CollectUsed(entry.entries, used);
    }
}

}  // namespace

// Returns the template itself and not a copy, so a change to it shows in all later copies.
Ref<SceneObject> Templates::Load(std::string_view name) {
    Template* loaded = LoadTemplate(name);
    return loaded ? loaded->root : nullptr;
}

// Builds anew even when the name is known. A text that cannot be read throws to the caller, unlike
// in Load, and leaves an earlier template of that name in place.
Ref<SceneObject> Templates::Define(std::string_view name, std::string_view text) {
    return Build(name, Notation::Read(text, std::string(name)))->root;
}

// The name is taken by value because the coroutine still needs it after it has waited for a frame.
Task<Ref<SceneObject>> Templates::LoadAsync(std::string name) {
    // What it uses comes first, as much a frame as nobody notices.
    std::vector<std::string> waiting{name}, order;
    while (!waiting.empty()) {
        std::string next = std::move(waiting.back());
        waiting.pop_back();
        // Skipping names already in ORDER also ends circles between files.
        if (Loaded(next) || std::find(order.begin(), order.end(), next) != order.end()) continue;
        std::string path = FileOf(next);
        if (path.empty()) continue;
        order.push_back(next);
        try {
            CollectUsed(Notation::ReadFile(path).entries, waiting);
        } catch (const Notation::Error&) {  // reported when it is loaded
        }
    }
    constexpr std::chrono::milliseconds UNNOTICED(4);
    co_await NextFrame();
    FrameShare share(UNNOTICED);
    // ORDER has users before what they use, so it is walked backwards. If a uses b and c, and b
    // uses c, the result is b, c, a: b then loads c itself, and the turn for c finds it done.
    for (auto next = order.rbegin(); next != order.rend(); ++next) {
        LoadTemplate(*next);
        // Asked after each template, so at least one is loaded per frame and a large one may take
        // longer than the share.
        if (!share.IsOver()) continue;
        co_await NextFrame();
        share = FrameShare(UNNOTICED);
    }
    co_return Load(name);
}

int Templates::Check() {
    int before = Notation::ErrorCount();
    // A template that is already loaded is not read again, so its earlier faults are not in the
    // number.
    for (const std::string& name : Resources::Names("templates", ".template")) Load(name);
    for (const std::string& name : Resources::Names("data", ".asset")) Assets::Load(name);
    return Notation::ErrorCount() - before;
}

// The callback given to Redirect captures nothing and counts here instead.
static int inner;

// Unused is what only its own objects refer to.
static int ReferencesFromOutside(SceneObject& root) {
    std::vector<SceneObject*> objects{&root};
    // By index, since the insertion may move the vector's elements.
    for (size_t i = 0; i < objects.size(); ++i)
        objects.insert(objects.end(), objects[i]->ChildList().begin(), objects[i]->ChildList().end());
    int all = 0;
    for (SceneObject* object : objects) {
        all += object->LifeOf()->refs;
        // Pointing at itself marks what belongs to this tree. The marks are taken off again before
        // returning.
        object->LifeOf()->copy = object;
        for (Component* component : object->ComponentList()) {
            all += component->LifeOf()->refs - 1;  // each refers to its object
            component->LifeOf()->copy = component;
        }
    }
    inner = 0;
    for (SceneObject* object : objects)
        for (Component* component : object->ComponentList())
            component->TypeOf().ForEachField([&](const Field& field) {
                // The callback hands back the same target, so Redirect changes nothing and serves
                // only to visit each reference.
                if (field.type->refers) field.type->Redirect(field.In(static_cast<Tracked*>(component)), [](Tracked* target) {
                    inner += target->LifeOf()->copy == target;
                    return target;
                });
            });
    for (SceneObject* object : objects) {
        object->LifeOf()->copy = nullptr;
        for (Component* component : object->ComponentList()) component->LifeOf()->copy = nullptr;
    }
    // With 5 references in all and 3 from the tree's own fields, 2 come from outside.
    return all - inner;
}

int Templates::ReleaseUnused() {
    int released = 0;
    for (auto next = state.templates.begin(); next != state.templates.end();) {
        // Steps on before the erase, which makes only the erased iterator invalid.
        auto entry = next++;
        Template& one = entry->second;
        // One reference is the template's own root, so only more than that keeps it. Unfinished
        // templates are left alone.
        if (!one.complete || (one.root && ReferencesFromOutside(*one.root) > 1)) continue;
        bool used = std::any_of(state.templates.begin(), state.templates.end(), [&](const auto& other) {
            return std::any_of(other.second.parts.begin(), other.second.parts.end(), [&](const auto& part) { return part.second == &one; });
        });
        // Erasing it would leave a dangling pointer in the other's parts. As names are visited in
        // order, an "a" used only by "b" stays in this call, and can go in the next once "b" is
        // released.
        if (used) continue;
        if (one.root) Scene::DestroyNow(one.root);
        state.templates.erase(entry);
        ++released;
    }
    return released;
}

// Drops the shelf too; the next Build makes a new one.
void Templates::Reset() { state = {}; }

PROGRAM_LOAD(Templates) { Templates::Reset(); }
