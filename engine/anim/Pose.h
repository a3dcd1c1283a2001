#pragma once
#include <array>

#include "engine/anim/AnimationClip.h"
#include "engine/data/Member.h"

/// Makes a figure look as a clip says, and remembers how it stood before: what one clip changed and the next one leaves
/// alone goes back to rest. What the game itself changes in between is the new rest.
class Pose {
public:
    /// A clip begins: shown from the next Show on.
    void Follow(Shared<AnimationClip> clip) { clip_ = std::move(clip), begins_ = true; }
    /// Writes only what differs from what it wrote last.
    void Show(SceneObject& figure, double time);

private:
    using Numbers = std::array<float, 4>;

    /// A value of the figure that clips have changed.
    struct Changed {
        std::string path;
        Member member;
        Numbers rest{}, wrote{}, found{};  ///< FOUND: how the last one written reads back
        std::shared_ptr<const void> restValue, wroteValue;
    };
    struct Bound {
        const AnimationClip::Track* track;
        size_t changed;
        std::vector<std::shared_ptr<const void>> values;  ///< a key each, of what cannot be blended
    };

    void Begin(SceneObject& figure);
    void Bind(SceneObject& figure, const AnimationClip::Track& track);
    void Show(const Bound& bound, float time);

    Shared<AnimationClip> clip_;
    bool begins_ = false;
    double shown_ = 0;
    std::vector<Changed> changed_;
    std::vector<Bound> bound_;
};
