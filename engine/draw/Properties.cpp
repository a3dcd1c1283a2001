/*
 * Keeps shader values by number instead of by name. A PropertyName turns its text into a number,
 * and the list holds one entry for each, which setters create when needed and getters only look
 * up.
 */
#include "engine/draw/Properties.h"

#include <algorithm>
#include <map>
#include <string>

#include "engine/draw/Texture.h"

PropertyName::PropertyName(std::string_view name) {
    // Numbers stay the same while the process runs, also when the program starts again.
    static std::map<std::string, int, std::less<>> ids;
    auto found = ids.find(name);
    // Counting starts at 1, so no name ever gets 0.
    id = found != ids.end() ? found->second : ids.emplace(name, int(ids.size()) + 1).first->second;
}

const Properties::Value* Properties::Find(int id) const {
    for (const Value& value : values_)
        if (value.id == id) return &value;
    return nullptr;
}

Properties::Value& Properties::Edit(int id) {
    // Inserting at this spot keeps the list sorted and free of duplicates, which the search itself
    // relies on. A new entry starts with zeros and no texture.
    auto at = std::lower_bound(values_.begin(), values_.end(), id, [](const Value& v, int id) { return v.id < id; });
    if (at == values_.end() || at->id != id) at = values_.insert(at, {id, {}, {}});
    return *at;
}

void Properties::Put(PropertyName name, Four four) {
    float(&v)[4] = Edit(name.id).v;
    v[0] = four.x, v[1] = four.y, v[2] = four.z, v[3] = four.w;
}

// Leaves the four numbers of the same entry as they are.
void Properties::Set(PropertyName name, Shared<Texture> texture) { Edit(name.id).texture = std::move(texture); }

float Properties::GetFloat(PropertyName name) const {
    const Value* value = Find(name.id);
    return value ? value->v[0] : 0;
}

Color Properties::GetColor(PropertyName name) const {
    const Value* value = Find(name.id);
    return value ? Color{value->v[0], value->v[1], value->v[2], value->v[3]} : CLEAR;
}

Vec2 Properties::GetVec2(PropertyName name) const {
    // Stored like a colour, with x in red and y in green.
    Color c = GetColor(name);
    return {c.r, c.g};
}
