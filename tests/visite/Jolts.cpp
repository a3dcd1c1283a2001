// Notices what changes in one frame though it stood still before and after it, or is other for a few frames: a jolt to the eye.

#include <fmt/format.h>

#include <deque>
#include <unordered_map>

#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Picture.h"
#include "engine/draw/ScreenImage.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "tests/visite/Play.h"

namespace {

constexpr int BLOCK = 8;                    // pixels
constexpr size_t BEFORE = 3, AFTER = 6;     // frames beside the one that is judged
constexpr int STILL = 5, CHANGED = 20;      // of 255
constexpr float LARGE = 0.25f;              // of the screen

/// What may change at once: flashes, and the windows of store and adverts with the overlay that waits for them.
constexpr const char* MEANT[] = {"Effets", "Eclair", "Transition", "Achat/", "Video/", "Overlay went"};

struct Thing {
    std::string name;
    Rect at;  // in pixels
    float alpha = 1;
    bool operator==(const Thing&) const = default;
};
using Things = std::unordered_map<const Drawable*, Thing>;

struct Shot {
    double time = 0;
    std::vector<std::uint8_t> shade, change;  // of each block; the second to the shot before
    std::string causes;
};

Things Seen() {
    Things things;
    for (const Ref<Drawable>& drawn : Scene::FindAll<Drawable>()) {
        if (!drawn->IsSeen()) continue;
        const Box box = drawn->WorldBounds();
        const Vec3 low = Camera::Main().ToScreen(box.low), high = Camera::Main().ToScreen(box.high);
        const Ref<SceneObject> parent = drawn->Object().Parent();
        Thing thing{(parent ? parent->name + "/" : "") + drawn->Object().name, {low.x, low.y, high.x - low.x, high.y - low.y}};
        if (const Ref<SpriteRenderer> sprite = drawn.As<SpriteRenderer>()) thing.alpha = sprite->color.a;
        if (const Ref<ScreenImage> image = drawn.As<ScreenImage>()) thing.alpha = image->color.a, thing.at = image->Pixels();
        things[&*drawn] = thing;
    }
    return things;
}

/// What came, went, moved or faded between two looks, the largest first.
std::string Causes(const Things& before, const Things& now) {
    std::vector<std::pair<float, std::string>> causes;
    auto add = [&](const Thing& thing, const char* how) { causes.push_back({thing.at.width * thing.at.height * thing.alpha, thing.name + how}); };
    for (const auto& [drawn, thing] : now) {
        const auto old = before.find(drawn);
        if (old == before.end()) add(thing, " came");
        else if (std::abs(old->second.alpha - thing.alpha) > 0.15f) add(thing, " faded");
        else if (std::hypot(old->second.at.x - thing.at.x, old->second.at.y - thing.at.y) > BLOCK) add(thing, " moved");
    }
    for (const auto& [drawn, thing] : before)
        if (!now.contains(drawn)) add(thing, " went");
    std::sort(causes.rbegin(), causes.rend());
    std::string all;
    for (size_t i = 0; i < std::min<size_t>(causes.size(), 4); ++i) all += (i ? ", " : "") + causes[i].second;
    return all;
}

Shot Take(const std::deque<Shot>& before) {
    const Picture picture = Gpu::ReadScreen();
    Shot shot{.time = Playing().seconds};
    for (int y = 0; y + BLOCK <= picture.height; y += BLOCK)
        for (int x = 0; x + BLOCK <= picture.width; x += BLOCK) {
            unsigned sum = 0;
            for (int v = 0; v < BLOCK; v += 2)
                for (int u = 0; u < BLOCK; u += 2) {
                    const std::uint8_t* pixel = &picture.rgba[(size_t(y + v) * size_t(picture.width) + size_t(x + u)) * 4];
                    sum += pixel[0] + 2u * pixel[1] + pixel[2];
                }
            shot.shade.push_back(std::uint8_t(sum / (BLOCK * BLOCK)));
        }
    shot.change.assign(shot.shade.size(), 0);
    if (!before.empty() && before.back().shade.size() == shot.shade.size())
        for (size_t i = 0; i < shot.shade.size(); ++i) shot.change[i] = std::uint8_t(std::abs(shot.shade[i] - before.back().shade[i]));

    // Looking at each thing takes longer than all the rest: now and then, and when much has changed
    static Things known;
    static int frame = 0;
    const bool much = float(std::ranges::count_if(shot.change, [](int change) { return change >= CHANGED; })) > LARGE * float(shot.change.size());
    if (much || ++frame % 15 == 0) {
        Things now = Seen();
        if (much) shot.causes = Causes(known, now);
        known = std::move(now);
    }
    return shot;
}

/// The blocks that changed in this shot, at most once more soon after, and were still otherwise.
std::vector<size_t> Jumped(const std::deque<Shot>& shots) {
    std::vector<size_t> blocks;
    const Shot& judged = shots[BEFORE];
    for (const Shot& shot : shots)
        if (shot.shade.size() != judged.shade.size()) return {};
    for (size_t i = 0; i < judged.change.size(); ++i) {
        if (judged.change[i] < CHANGED) continue;
        int changes = 0;
        for (size_t s = 0; s < shots.size(); ++s)
            if (shots[s].change[i] > STILL) changes += s < BEFORE || s > BEFORE + AFTER / 2 ? 10 : 1;
        if (changes <= 2) blocks.push_back(i);
    }
    return blocks;
}

}  // namespace

Task<> WatchJolts(void (*tell)(const std::string& jolt)) {
    std::deque<Shot> shots;
    for (double last = -1;;) {
        co_await NextFrame();
        if (std::exchange(last, Time::UnscaledNow()) == Time::UnscaledNow()) continue;  // something loads
        shots.push_back(Take(shots));
        if (shots.size() <= BEFORE + AFTER) continue;
        const float share = float(Jumped(shots).size()) / float(shots[BEFORE].change.size());
        const std::string& causes = shots[BEFORE].causes;
        const bool meant = std::ranges::any_of(MEANT, [&](const char* name) { return causes.find(name) != causes.npos; });
        if (share > LARGE && !meant) tell(fmt::format("at {:.2f} s {:.0f} % of the screen changed in one frame: {}", shots[BEFORE].time, share * 100, causes));
        shots.pop_front();
    }
}
