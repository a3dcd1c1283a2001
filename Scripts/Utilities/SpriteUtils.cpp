/*
 * Lays a colour over sprites by giving them a tint material and setting its colour and power. A
 * table holds the one animation that currently owns a sprite; whoever starts a new tint takes that
 * entry out and cancels it. Animations carry the sprite's first material along from one to the
 * next, so that the last can put it back.
 */
#include "Scripts/Utilities/SpriteUtils.h"

#include <optional>
#include <unordered_map>

#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"

namespace {

constexpr std::string_view TINT = "Shaders/SpriteTint";
const PropertyName TintColor("_TintColor"), TintPower("_TintPower");

/// The tint animation that runs on a sprite.
struct Running {
    Ref<SpriteRenderer> sprite;
    CancelSource token;
    std::optional<Shared<Material>> original;  ///< from before any tint
};

struct State {
    Shared<Material> tintable;  ///< worn by every tinted sprite; most override its colour and power for themselves
    std::unordered_map<const void*, std::shared_ptr<Running>> running;  ///< by the sprite's identity
} state = AtLoad(state);

bool IsTintable(const Shared<Material>& material) { return material && material->ShaderName() == TINT; }

const Shared<Material>& Tintable() {
    if (!state.tintable) state.tintable = Material::Of(TINT);
    return state.tintable;
}

std::shared_ptr<Running> Take(const Ref<SpriteRenderer>& sprite) {
    auto found = state.running.find(sprite.Identity());
    if (found == state.running.end()) return nullptr;
    auto running = found->second;
    state.running.erase(found);
    return running;
}

// Removes the entry only while it is still this animation's own. A replaced animation ends after
// its successor has registered, and must not erase that one.
void Forget(const std::shared_ptr<Running>& own) {
    auto found = state.running.find(own->sprite.Identity());
    if (found != state.running.end() && found->second == own) state.running.erase(found);
}

}  // namespace

Shared<Sprite> SpriteUtils::CreateFBImg(Shared<Texture> texture) {
    // The third argument is pixels per unit: a texture 300 pixels wide gets 100 and so measures 3
    // units.
    float third = float(texture->Width()) / 3;
    return Sprite::Of(std::move(texture), {0.5f, 0.5f}, third);
}

void SpriteUtils::SetTint(SpriteRenderer& sprite, const Color& teinte, float tint) {
    if (auto running = Take(sprite)) running->token.Cancel();
    if (!IsTintable(sprite.material)) sprite.material = Tintable();
    sprite.OwnProperties().Set(TintColor, teinte);
    sprite.OwnProperties().Set(TintPower, tint);
}

Task<> SpriteUtils::AnimeTint(Ref<SpriteRenderer> sprite, Color teinte, float duration, float tintFrom, float tintTo,
                              float delai, Easing ease, bool restoreMaterial, bool shared) {
    if (!sprite) {
        co_await NextFrame();
        co_return;
    }
    auto own = std::make_shared<Running>();
    own->sprite = sprite;
    auto before = Take(sprite);
    // The replaced animation may have left the sprite in the tint material, so what it wore before
    // has to be handed over.
    if (before) own->original = before->original;
    // Registered before the old one is cancelled, so that the old one's cleanup finds a different
    // owner and leaves the entry alone.
    state.running[sprite.Identity()] = own;
    if (before) before->token.Cancel();
    AtExit forget([&] { Forget(own); });

    if (delai > 0 && !co_await Seconds(delai).Unless(own->token)) co_return;
    // The sprite may have been destroyed during the delay.
    if (!sprite) co_return;
    Shared<Material> toRestore = sprite->material;
    if (!IsTintable(sprite->material)) {
        own->original = sprite->material;
        sprite->material = Tintable();
    } else if (own->original) {
        toRestore = *own->original;
    }
    if (shared) {
        sprite->material = Tintable();
        // Values of its own would hide those of the shared material.
        sprite->ClearOwnProperties();
    }
    auto properties = [&]() -> Properties& { return shared ? Tintable()->properties : sprite->OwnProperties(); };
    properties().Set(TintColor, teinte);

    const double start = Time::Now();
    for (float progress = 0; progress < 1;) {
        // A duration of 0 goes straight to 1, so the loop sets the final power once and ends after
        // one frame.
        progress = duration > 0 ? Clamp01(float(Time::Now() - start) / duration) : 1;
        properties().Set(TintPower, Lerp(tintFrom, tintTo, Clamp01(Ease(ease, progress))));
        // The wait also follows the last step, so the final tint stays for a frame before the
        // material is restored. A cancelled animation leaves here and restores nothing.
        if (!co_await NextFrame().Unless(own->token) || !sprite) co_return;
    }
    if (restoreMaterial) sprite->material = toRestore;
}
