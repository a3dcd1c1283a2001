#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/core/Ref.h"

class SceneObject;
struct Method;

/// What a call by name hands over: nothing, a number, a text or a thing.
class Argument {
public:
    Argument() = default;
    template <class T>
        requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    Argument(T number) : value_(double(number)) {}
    Argument(std::string text) : value_(std::move(text)) {}
    Argument(std::string_view text) : value_(std::string(text)) {}
    Argument(const char* text) : value_(std::string(text)) {}
    template <class T>
        requires std::is_base_of_v<Tracked, T>
    Argument(const Ref<T>& thing) : value_(Ref<Tracked>(thing)) {}

    bool IsEmpty() const { return value_.index() == 0; }
    bool IsText() const { return value_.index() == 2; }
    double Number() const;     ///< also of a text that is a number; otherwise 0
    std::string Text() const;  ///< also of a number
    Ref<Tracked> Thing() const;

    /// The first of an event's values, as far as a call by name can take it.
    template <class T, class... More>
    static Argument First(const T& first, const More&...) {
        if constexpr (std::is_constructible_v<Argument, const T&>) return Argument(first);
        else return {};
    }
    static Argument First() { return {}; }

private:
    std::variant<std::monostate, double, std::string, Ref<Tracked>> value_;
};

/// A listener that a template authored: a method of one thing.
struct Call {
    Ref<Tracked> target;
    const Method* method = nullptr;
    Argument argument;

    /// Hands over its own argument, or the event's when it has none. Nothing happens when the target is gone.
    void operator()(const Argument& ofEvent = {}) const;
};

/// Calls a method by its name, on every component of an object whose class describes it. A method that returns a Task runs
/// on. False, and an error in the log, when there is none of that name.
bool CallMethod(SceneObject& object, std::string_view method, const Argument& argument = {});
