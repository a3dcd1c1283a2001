#pragma once
#include <utility>

class Tracked;

/// What is known of a tracked thing, also after it is gone. Main thread only.
struct Life {
    Tracked* thing = nullptr;  ///< none once its memory was given back
    int refs = 0;              ///< references that may still ask
    int holds = 0;             ///< callbacks and running methods that keep the memory
    int running = 0;           ///< running methods among them
    bool gone = false;         ///< destroyed: references read none
    Tracked* copy = nullptr;   ///< its copy, while a scene object is being copied
};

/// Base of everything that references, callbacks and running methods can outlive: scene objects, components, assets.
class Tracked {
public:
    Tracked();
    virtual ~Tracked();
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

    bool IsGone() const { return life_->gone; }
    Life* LifeOf() const { return life_; }

protected:
    /// From here on references read none.
    void MarkGone() { life_->gone = true; }

private:
    Life* life_;
};

/// Destroyed things whose memory a callback or a running method still keeps.
namespace Limbo {

/// Takes over a thing that is gone: deletes it now, or as soon as nothing keeps it.
void Add(Tracked* gone);
/// Deletes what nothing keeps any more. Once a frame.
void Sweep();
/// Deletes also what only callbacks keep (they may form circles); running methods still keep theirs.
/// From then on such a callback does nothing. At each view change and game reset.
void Finalise();
int Count();

}  // namespace Limbo

/// Keeps a tracked thing's memory, though not the thing itself alive.
class Hold {
public:
    Hold() = default;
    explicit Hold(const Tracked* thing) : Hold(thing ? thing->LifeOf() : nullptr) {}
    explicit Hold(Life* life) : life_(life) {
        if (life_) ++life_->holds;
    }
    Hold(const Hold& o) : Hold(o.life_) {}
    Hold(Hold&& o) noexcept : life_(std::exchange(o.life_, nullptr)) {}
    Hold& operator=(Hold o) noexcept {
        std::swap(life_, o.life_);
        return *this;
    }
    ~Hold();

    Life* LifeOf() const { return life_; }
    /// The memory can still be used.
    bool Kept() const { return life_ && life_->thing; }

private:
    Life* life_ = nullptr;
};
