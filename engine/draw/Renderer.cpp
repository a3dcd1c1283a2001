/*
 * Keeps the drawables in sorted levels, flattens these once a frame into a single order, and takes
 * each running camera through it. Add and Remove only note changes in lists; FillLevels works them
 * in at the start of DrawFrame, so what is added in the middle of a frame waits for the next.
 * Level::Put then writes state.order, which Look reads for each camera and PlaceOf reads
 * afterwards. Look marks what a camera saw, and TellWhoIsSeen compares the marks with those of the
 * frame before and sends its notices last.
 */
#include "engine/draw/Renderer.h"

#include <algorithm>
#include <deque>
#include <map>

#include "engine/core/Guard.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Gpu.h"
#include "engine/scene/Scene.h"

/// What sorts together: the things of one sorting group, or those of none. It stays in order from frame to frame.
struct Renderer::Level {
    // Either drawable is set, or group and level together. The level pointer leads into
    // State::groups, a map, whose elements keep their address while others are added.
    struct Entry {
        std::uint64_t key;
        std::uint32_t age;
        Drawable* drawable;
        SortingGroup* group;  // or a whole group
        Level* level;
        // Equal keys fall back to the age, so that things at the same depth do not change places
        // from frame to frame.
        bool operator<(const Entry& o) const { return key != o.key ? key < o.key : age < o.age; }
    };
    std::vector<Entry> entries;

    void Sort();
    void Put(std::vector<Drawable*>& order);
};

struct Renderer::State {
    Level top;
    std::map<SortingGroup*, Level> groups;
    std::vector<Drawable*> added;         // stand in no level yet
    std::vector<std::uint32_t> removed;   // ages of entries whose drawable is gone
    std::uint32_t age = 0;
    unsigned treeVersion = 0;
    int runningGroups = 0;
    bool groupsSwitched = false;

    std::vector<Camera*> cameras;
    std::vector<Ref<Camera>> looking;
    std::vector<Drawable*> order;         // of this frame
    std::vector<Ref<Drawable>> switchedOff;  // and were seen in the last one
    // Growing a deque at its end leaves the earlier canvases where they are. They are used again
    // in the next frame.
    std::deque<Canvas> canvases;          // one for each camera that looks
};

// Never destroyed: things in other static places may outlive it.
Renderer::State& Renderer::state = *new State;

std::uint32_t Renderer::NextAge() { return ++state.age; }
void Renderer::Add(Drawable& drawable) { state.added.push_back(&drawable); }

// One that still waits in added just leaves that list. Otherwise only its age is noted, because
// the pointer may lead nowhere by the time FillLevels clears its entry.
void Renderer::Remove(Drawable& drawable) {
    auto found = std::find(state.added.rbegin(), state.added.rend(), &drawable);
    if (found != state.added.rend()) state.added.erase(std::next(found).base());
    else state.removed.push_back(drawable.age_);
    if (drawable.seen_) state.switchedOff.push_back(drawable);
}

void Renderer::Add(Camera& camera) { state.cameras.push_back(&camera); }
void Renderer::Remove(Camera& camera) { std::erase(state.cameras, &camera); }

void Renderer::GroupSwitched(bool on) {
    state.runningGroups += on ? 1 : -1;
    state.groupsSwitched = true;
}

// The search begins at the object itself, so a group beside the drawable counts before those of
// its parents.
static SortingGroup* GroupAbove(const SceneObject* object) {
    for (; object; object = object->Parent().Get())
        for (Component* component : object->ComponentList())
            if (component->IsRunning() && component->TypeOf().Is(SortingGroup::type)) return static_cast<SortingGroup*>(component);
    return nullptr;
}

// Puts what is new into its level; everything anew when groups or parents changed.
void Renderer::FillLevels() {
    // This has to come before the rest. The rebuilding below would put pointers to removed
    // drawables back into added, and a drawable removed and added again has the same age in both
    // lists, so its new entry would be erased with the old one.
    if (!state.removed.empty()) {
        std::sort(state.removed.begin(), state.removed.end());
        auto gone = [](const Level::Entry& entry) {
            return entry.drawable && std::binary_search(state.removed.begin(), state.removed.end(), entry.age);
        };
        std::erase_if(state.top.entries, gone);
        for (auto& [group, level] : state.groups) std::erase_if(level.entries, gone);
        state.removed.clear();
    }
    // Moves in the tree matter only where a group runs or still has a level; without groups
    // everything stands in the top level whatever its parent.
    bool moved = state.treeVersion != SceneObject::TreeVersion() && (state.runningGroups > 0 || !state.groups.empty());
    state.treeVersion = SceneObject::TreeVersion();
    // The exchange stands first so that the flag is cleared also when something moved; behind a
    // true "moved" it would be skipped, and the next frame would rebuild once more.
    if (std::exchange(state.groupsSwitched, false) || moved) {
        auto takeOut = [](Level& level) {
            for (const Level::Entry& entry : level.entries)
                if (entry.drawable) state.added.push_back(entry.drawable);
            level.entries.clear();
        };
        takeOut(state.top);
        for (auto& [group, level] : state.groups) takeOut(level);
        state.groups.clear();
    }
    if (state.added.empty()) return;

    // Gives the level of a group and makes it when needed, together with those above it. For a
    // drawable in group B inside group A, B's level is made first, then A's with an entry in the
    // top level, and then B gets its entry in A. A group that stands apart goes straight to the
    // top level.
    auto levelOf = [](auto&& self, SortingGroup* group) -> Level& {
        if (!group) return state.top;
        auto [found, isNew] = state.groups.try_emplace(group);
        if (isNew) {
            // The search starts at the parent, as the group would otherwise find itself.
            Level& above = self(self, group->apart ? nullptr : GroupAbove(group->Object().Parent().Get()));
            above.entries.push_back({0, ++state.age, nullptr, group, &found->second});
        }
        return found->second;
    };
    for (Drawable* drawable : state.added) {
        SortingGroup* group = state.runningGroups > 0 && drawable->HasObject() ? GroupAbove(&drawable->Object()) : nullptr;
        levelOf(levelOf, group).entries.push_back({0, drawable->age_, drawable, nullptr, nullptr});
    }
    state.added.clear();
}

// Layer, then order, then the farther first. Depths are compared in steps of 1/4096, so that rounding in the parents'
// places does not decide.
static std::uint64_t Key(SortingLayer layer, int order, float z) {
    // A greater z gives a smaller number and is drawn earlier: z 0 becomes 8388608, z 1 becomes
    // 8384512. The limit of 4095.9 keeps the result below 2^24, clear of the order's bits.
    auto depth = std::uint64_t(Clamp(2048 - z, 0, 4095.9f) * 4096);
    // The order is moved to 0 to 65535, so that negative ones sort below positive ones and fill
    // just the 16 bits under the layer.
    return std::uint64_t(layer) << 48 | std::uint64_t(std::clamp(order, -32768, 32767) + 32768) << 32 | depth;
}

// Little changes from one frame to the next: put the few that moved into their place, and sort only when they are many.
void Renderer::Level::Sort() {
    // Counts the places that entries were shifted by. With 100 entries, more than 400 shifts end
    // the insertion and sort the whole list.
    size_t moves = 0;
    for (size_t i = 1; i < entries.size(); ++i) {
        if (!(entries[i] < entries[i - 1])) continue;
        // All before "at" is in order already, which the binary search needs. The rotation then
        // shifts the entries between by one and sets this one into the gap.
        auto at = entries.begin() + i, place = std::upper_bound(entries.begin(), at, *at);
        moves += at - place;
        if (moves > entries.size() * 4) return std::sort(entries.begin(), entries.end());
        std::rotate(place, at, at + 1);
    }
}

// Keys are worked out anew each frame, since layer, order and depth may have changed. A group is
// placed by its own key and then writes its whole level, so nothing from outside comes between its
// members.
void Renderer::Level::Put(std::vector<Drawable*>& order) {
    auto key = [](const auto& thing) { return Key(thing.sortingLayer, thing.order, thing.Object().World().origin.z); };
    for (Entry& entry : entries) entry.key = entry.group ? key(*entry.group) : key(*entry.drawable);
    Sort();
    for (Entry& entry : entries) {
        if (entry.group) entry.level->Put(order);
        else if (entry.drawable->IsRunning()) order.push_back(entry.drawable);
    }
}

void Renderer::DrawFrame() {
    FillLevels();
    state.order.clear();
    state.top.Put(state.order);
    // Cleared once before all cameras and not in Look, since being seen by one of them is enough.
    for (Drawable* drawable : state.order) drawable->seenNow_ = false;

    Camera::Main();
    // What is shown inside another picture is drawn before it.
    auto before = [](const Camera* a, const Camera* b) {
        // A camera with a target gives false, which sorts before true: one with a target and order
        // 5 comes before one without a target and order 0.
        return std::pair(!a->target, a->order) < std::pair(!b->target, b->order);
    };
    if (!std::is_sorted(state.cameras.begin(), state.cameras.end(), before))
        std::stable_sort(state.cameras.begin(), state.cameras.end(), before);
    Gpu::BeginFrame();
    state.looking.assign(state.cameras.begin(), state.cameras.end());  // listeners may make others
    size_t looked = 0;
    for (const Ref<Camera>& camera : state.looking) {
        // A listener of an earlier camera may have destroyed or switched off this one.
        if (!camera || !camera->IsRunning()) continue;
        if (looked == state.canvases.size()) state.canvases.emplace_back();
        Look(*camera, state.canvases[looked++]);
        camera->drawn();
    }
    state.looking.clear();
    state.canvases.resize(looked);
    TellWhoIsSeen();
}

// Searches from the end for the last of the object's components in the order. With 5 things and a
// match at index 3, one step from the end, 5 - 1 - 1 gives 3; without a match, last equals rend
// and the result is -1.
int Renderer::PlaceOf(const SceneObject& object) {
    const auto& own = object.ComponentList();
    auto last = std::find_if(state.order.rbegin(), state.order.rend(), [&](const Component* drawn) {
        return std::find(own.begin(), own.end(), drawn) != own.end();
    });
    return int(state.order.rend() - last) - 1;
}

namespace {

/// What a camera sees of the world.
class Sight {
public:
    explicit Sight(const Camera& camera) : view_(camera.ViewPlace()), near_(camera.near), far_(camera.far) {
        // Half of what is seen at distance 1. Sees multiplies it by the depth for a perspective
        // camera and takes it as it is for an orthographic one.
        half_ = camera.SeenAt(1) * 0.5f;
        grows_ = !camera.orthographic;
    }
    bool Sees(const Box& box) const {
        if (box.IsEmpty()) return false;
        Vec3 at = view_.Point(box.Center()), h = (box.high - box.low) * 0.5f;
        // Half the box's extent along one axis of the view: each half side counts with the share
        // of it that points that way, whatever its sign.
        auto reach = [&](float x, float y, float z) { return std::abs(x) * h.x + std::abs(y) * h.y + std::abs(z) * h.z; };
        float end = at.z + reach(view_.x.z, view_.y.z, view_.z.z);
        // The nearest depth is the centre's less the reach, here written as twice the centre less
        // the end: centre 10 and reach 2 give end 12 and nearest 8.
        if (end < near_ || at.z * 2 - end > far_) return false;
        // The width is taken at the farthest depth of the box. A box just outside the view may
        // pass, but one that reaches into it is not dropped.
        float wide = grows_ ? end : 1;  // the farther, the more is seen
        return std::abs(at.x) - reach(view_.x.x, view_.y.x, view_.z.x) <= half_.x * wide &&
               std::abs(at.y) - reach(view_.x.y, view_.y.y, view_.z.y) <= half_.y * wide;
    }

private:
    Affine view_;
    Vec2 half_;
    float near_, far_;
    bool grows_;
};

bool IsClippedAway(const Box& box, const std::optional<Rect>& clip) {
    return clip && (box.high.x < clip->x || box.low.x > clip->Right() || box.high.y < clip->y || box.low.y > clip->Top());
}

}  // namespace

void Renderer::Look(Camera& camera, Canvas& canvas) {
    canvas.Begin(camera);
    Sight sight(camera);
    for (Drawable* drawable : state.order) {
        // The layer is the number of a bit in the camera's mask: layer 3 needs bit 3.
        if (!(camera.layers >> drawable->Object().layer & 1) || (drawable->isBody && !camera.solid)) continue;
        Box box = drawable->WorldBounds();
        if (!sight.Sees(box) || IsClippedAway(box, drawable->clip)) continue;
        drawable->seenNow_ = true;
        // Both are set for each drawable before it draws, so that nothing stays from the one
        // before.
        canvas.own_ = drawable->ownProperties_;
        canvas.clip_ = drawable->clip;
        Guarded("drawing", [&] { drawable->Draw(canvas); });
    }
    Gpu::Draw(canvas);
}

// An object is seen while any of its drawn components is.
void Renderer::TellWhoIsSeen() {
    // Notices are collected first and sent when all marks are settled, because a listener may add,
    // remove or destroy things. The references are tested again before each call.
    std::vector<std::pair<Ref<Component>, bool>> notices;
    // The first changed drawable settles the marks of all drawables on its object, so its siblings
    // return at once and the object gets one notice at most. If one drawable goes out of view as
    // another comes in, before and now are both true and nobody is told.
    auto check = [&](Drawable& changed) {
        if (changed.seenNow_ == changed.seen_) return;
        bool before = false, now = false;
        const auto& components = changed.Object().ComponentList();
        for (Component* component : components) {
            if (!component->TypeOf().Is(Drawable::type)) continue;
            auto* drawable = static_cast<Drawable*>(component);
            before |= drawable->seen_;
            now |= drawable->seenNow_;
            drawable->seen_ = drawable->seenNow_;
        }
        if (before == now) return;
        for (Component* component : components) notices.emplace_back(component, now);
    };
    // These may be missing from the order, and then DrawFrame did not clear their marks. All are
    // cleared before the first check, since a check reads the marks of every sibling.
    for (const Ref<Drawable>& drawable : state.switchedOff)
        if (drawable && !drawable->IsRunning()) drawable->seenNow_ = false;
    for (const Ref<Drawable>& drawable : state.switchedOff)
        if (drawable) check(*drawable);
    state.switchedOff.clear();
    for (Drawable* drawable : state.order) check(*drawable);
    for (auto& [component, seen] : notices)
        if (component) Guarded("a change notice", [&] { component->SeenChanged(seen); });
}
