#include "engine/data/Type.h"

#include <map>

namespace {
std::map<std::string, const Type*, std::less<>>& Types() {
    static std::map<std::string, const Type*, std::less<>> types;
    return types;
}
}  // namespace

bool Type::Is(const Type& other) const {
    for (const Type* type = this; type; type = type->base)
        if (type == &other) return true;
    return false;
}

const Type* Type::Find(std::string_view name) {
    auto found = Types().find(name);
    return found == Types().end() ? nullptr : found->second;
}

void Type::Register(Type& type) { Types()[type.name] = &type; }
