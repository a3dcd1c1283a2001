/*
 * Keeps a table of described classes by name and looks up members from a class up through its
 * bases. Begin empties a Type and Add fills it, and Find knows it only after Register.
 */
#include "engine/data/Type.h"

#include <map>

namespace {
std::map<std::string_view, const Type*>& Types() {
    // Made on first use, so Register works even while other sources are still initializing their
    // statics.
    static std::map<std::string_view, const Type*> types;
    return types;
}
}  // namespace

bool Type::Is(const Type& other) const {
    for (const Type* type = this; type; type = type->base)
        if (type == &other) return true;
    return false;
}

const Field* Type::FindField(std::string_view wanted) const {
    // The nearest class comes first, so a field hides one of the same name in a base.
    for (const Type* type = this; type; type = type->base)
        for (const Field& field : type->fields)
            if (field.name == wanted) return &field;
    return nullptr;
}

const Method* Type::FindMethod(std::string_view wanted) const {
    for (const Type* type = this; type; type = type->base)
        for (const Method& method : type->methods)
            if (method.name == wanted) return &method;
    return nullptr;
}

const Type* Type::Find(std::string_view name) {
    auto found = Types().find(name);
    return found == Types().end() ? nullptr : found->second;
}

// The key views the type's name without copying it; a second type of that name replaces the first.
void Type::Register(Type& type) { Types()[type.name] = &type; }

void Type::Begin(const char* itsName, Kind itsKind, const Type* itsBase) {
    name = itsName;
    kind = itsKind;
    base = itsBase;
    fields.clear();
    methods.clear();
}

void Type::Add(const Field& field) {
    fields.push_back(field);
    // A member "duree_" is written as "duree" in templates.
    if (field.name.ends_with('_')) fields.back().name.remove_suffix(1);
}

void Type::Add(const Method& method) { methods.push_back(method); }
