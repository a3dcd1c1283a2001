#pragma once
#include <cstddef>
#include <functional>
#include <type_traits>

#include "engine/core/Tracked.h"

void ReleaseReference(Life* life);
[[noreturn]] void ThrowMissingReference(const char* signature);

/// A checked reference to a tracked thing: reads none once the thing is destroyed, and using it then ends the
/// running method or callback with a failure that is logged. T may be incomplete where only the type is named.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) : Ref(thing, thing ? thing->LifeOf() : nullptr) {}
    Ref(T& thing) : Ref(&thing) {}
    Ref(const Ref& o) : Ref(o.thing_, o.life_) {}
    Ref(Ref&& o) noexcept : thing_(std::exchange(o.thing_, nullptr)), life_(std::exchange(o.life_, nullptr)) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& o) : Ref(o.thing_, o.life_) {}
    Ref& operator=(Ref o) noexcept {
        std::swap(thing_, o.thing_);
        std::swap(life_, o.life_);
        return *this;
    }
    ~Ref() {
        if (life_) ReleaseReference(life_);
    }

    /// The thing, or null once it is gone.
    T* Get() const { return life_ && !life_->gone ? thing_ : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* thing = Get();
        if (!thing) ThrowMissingReference(__PRETTY_FUNCTION__);
        return *thing;
    }

    /// The same thing as another class, or none when it is not one.
    template <class U>
    Ref<U> As() const {
        return dynamic_cast<U*>(Get());
    }

    template <class U>
    bool operator==(const Ref<U>& o) const {
        return Get() == o.Get();
    }
    bool operator==(const T* o) const { return Get() == o; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

    /// Tells things apart also after they are gone: for keys of maps.
    const void* Identity() const { return life_; }

private:
    template <class U>
    friend class Ref;
    Ref(T* thing, Life* life) : thing_(thing), life_(life) {
        if (life_) ++life_->refs;
    }

    T* thing_ = nullptr;
    Life* life_ = nullptr;
};

template <class T>
struct std::hash<Ref<T>> {
    size_t operator()(const Ref<T>& ref) const { return std::hash<const void*>()(ref.Identity()); }
};
