/*
 * Runs methods that are known by name or were bound by a template. CallMethod looks the name up on
 * each component, Call holds a method found earlier, and both go through Method::run, which has
 * ReadArgument fill the parameter. ReadArgument dresses the argument up as a written value, so the
 * field types that read templates also convert and check it here.
 */
#include "engine/data/Call.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/core/Log.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

double Argument::Number() const {
    if (auto* number = std::get_if<double>(&value_)) return *number;
    double read = 0;
    // from_chars stops at the first character that does not fit and leaves read alone on failure:
    // "12 m" gives 12, "abc" gives 0.
    if (auto* text = std::get_if<std::string>(&value_)) std::from_chars(text->data(), text->data() + text->size(), read);
    return read;
}

std::string Argument::Text() const {
    if (auto* text = std::get_if<std::string>(&value_)) return *text;
    if (auto* number = std::get_if<double>(&value_)) return fmt::format("{}", *number);
    return {};
}

Ref<Tracked> Argument::Thing() const {
    auto* thing = std::get_if<Ref<Tracked>>(&value_);
    return thing ? *thing : nullptr;
}

void ReadArgument(void* parameter, const FieldType& type, const Argument& argument) {
    if (argument.IsEmpty()) return;
    if (Ref<Tracked> thing = argument.Thing()) return void(type.Refer(parameter, thing.Get()));
    Notation::Value value{.text = argument.Text(), .number = argument.Number()};
    const char* end = value.text.data() + value.text.size();
    double number;
    // Numeric only when the number uses up the whole text: "3.5" does, "3 m" does not.
    if (auto read = std::from_chars(value.text.data(), end, number); read.ec == std::errc() && read.ptr == end)
        value.kind = Notation::Value::Numeric;
    value.place.file = std::make_shared<std::string>("a call by name");
    type.Read(parameter, Written(value), {});
}

void Call::operator()(const Argument& ofEvent) const {
    if (target) method->run(*target, *method, argument.IsEmpty() ? ofEvent : argument);
}

bool CallMethod(SceneObject& object, std::string_view name, const Argument& argument) {
    bool called = false;
    for (Component* component : object.Components()) {
        const Method* method = component->TypeOf().FindMethod(name);
        if (!method) continue;
        called = true;
        method->run(*component, *method, argument);
    }
    if (!called) Log::Error(fmt::format("'{}' has no component with a method '{}'", object.name, name));
    return called;
}
