#pragma once
#include <memory>

[[noreturn]] void ThrowMissingReference(const char* signature);

/// Shared ownership of an asset: a sprite, a texture, a material. It lives as long as somebody holds it.
/// Using one that holds none ends the running method or callback with a failure that is logged.
template <class T>
class Shared {
public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    Shared(std::shared_ptr<T> thing) : thing_(std::move(thing)) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Shared(const Shared<U>& o) : thing_(o.thing_) {}
    template <class... A>
    static Shared Make(A&&... a) {
        return std::make_shared<T>(std::forward<A>(a)...);
    }

    T* Get() const { return thing_.get(); }
    explicit operator bool() const { return thing_ != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!thing_) ThrowMissingReference(__PRETTY_FUNCTION__);
        return *thing_;
    }
    bool operator==(const Shared&) const = default;
    bool operator==(std::nullptr_t) const { return !thing_; }
    std::weak_ptr<T> Weak() const { return thing_; }
    long Users() const { return thing_.use_count(); }

private:
    template <class U>
    friend class Shared;
    std::shared_ptr<T> thing_;
};
