/*
 * Turns the scene into indented text and tells whether a running drawable shows. Write goes down
 * from a root and Line describes each component; for a running drawable it adds the reason that
 * WhyUnseen finds. ShowsSomething asks the same WhyUnseen, so the text and the answer agree.
 * Nothing is kept between calls: the scene is walked as it stands, and for a drawable that is held
 * to a stencil SeenInside walks all drawables once more.
 */
#include "engine/app/SceneTree.h"

#include <fmt/format.h>

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

// The stencil settings are stored as floats among the material's properties and are cut to whole
// numbers here. Where both names of the number exist, "_StencilID" wins over "_Stencil".
struct Stencil {
    explicit Stencil(const Properties& p)
        : compare(Material::Compare(int(p.GetFloat("_StencilComp")))), pass(Material::StencilOp(int(p.GetFloat("_StencilOpPass")))),
          number(int(p.GetFloat(p.Has("_StencilID") ? "_StencilID" : "_Stencil"))) {}
    Material::Compare compare;
    Material::StencilOp pass;
    int number;
};

// What is seen of a drawable at most: its clip rectangle, or the masks of its number.
std::optional<Rect> SeenInside(const Drawable& drawable) {
    // A clip rectangle of its own is taken before any stencil. An empty result means that nothing
    // limits the drawable, which is not the same as a rectangle of size 0.
    if (drawable.clip || !drawable.material) return drawable.clip;
    Stencil own(drawable.material->properties);
    if (own.compare != Material::Compare::Equal) return {};
    Box masks;
    // A mask is a running drawable that writes the same number wherever it draws. The masks are
    // joined to one box: two that span x 0 to 2 and 5 to 6 give 0 to 6, so what lies in the gap
    // counts as inside.
    for (const auto& other : Scene::FindAll<Drawable>()) {
        if (!other->IsRunning() || !other->material) continue;
        Stencil mask(other->material->properties);
        if (mask.compare != Material::Compare::Always || mask.pass != Material::StencilOp::Replace || mask.number != own.number) continue;
        Box box = other->WorldBounds();
        if (!box.IsEmpty()) masks.Add(box.low), masks.Add(box.high);
    }
    return Rect{masks.low.x, masks.low.y, masks.Size().x, masks.Size().y};
}

// Why a drawable that works is not seen, or only in part; empty when it is.
std::string WhyUnseen(const Drawable& drawable, const Box& box) {
    // The first reason that fits is told, so the order matters: what the drawable lacks comes
    // before where it lies. The test for a loaded picture further down uses the sprite unchecked,
    // because a missing one has returned here.
    if (auto* shown = dynamic_cast<const SpriteRenderer*>(&drawable)) {
        if (!shown->ShownSprite()) return "NO SPRITE";
        if (shown->color.a <= 0) return "TRANSPARENT";
    }
    if (auto* text = dynamic_cast<const Text*>(&drawable)) {
        if (text->text.empty()) return "NO TEXT";
        if (text->color.a <= 0) return "TRANSPARENT";
    }
    if (box.IsEmpty()) return "SHOWS NOTHING";
    if (box.Size().x <= 0 || box.Size().y <= 0) return "SIZE 0";
    auto clip = SeenInside(drawable);
    // Edges that merely touch count as outside: a box that ends at x 3 is clipped away by a
    // rectangle that starts at 3.
    if (clip && (box.high.x <= clip->x || box.low.x >= clip->Right() || box.high.y <= clip->y || box.low.y >= clip->Top()))
        return "CLIPPED AWAY";
    if (!drawable.IsSeen()) return "OUT OF VIEW";
    if (auto* shown = dynamic_cast<const SpriteRenderer*>(&drawable); shown && !shown->ShownSprite()->TextureNow()) return "PICTURE NOT LOADED";
    bool whole = !clip || (box.low.x >= clip->x && box.high.x <= clip->Right() && box.low.y >= clip->y && box.high.y <= clip->Top());
    return whole ? "" : "CLIPPED";
}

std::string ContentOf(const Drawable& drawable) {
    if (auto* shown = dynamic_cast<const SpriteRenderer*>(&drawable); shown && shown->ShownSprite())
        return (shown->ShownSprite()->name.empty() ? "" : " ") + shown->ShownSprite()->name;
    if (auto* text = dynamic_cast<const Text*>(&drawable)) {
        // Line breaks become blanks, as each object has one line in the tree, and the text is cut
        // after 60 characters.
        std::string line = text->text;
        std::replace(line.begin(), line.end(), '\n', ' ');
        return fmt::format(" \"{:.60}\"", line);
    }
    return "";
}

std::string Line(const Component& component) {
    std::string line(component.TypeOf().name);
    auto* drawable = dynamic_cast<const Drawable*>(&component);
    if (drawable) line += ContentOf(*drawable);
    // Bounds and reasons are left out for what is switched off or does not run; its type and
    // content are still told.
    if (!component.IsEnabled()) return line + " OFF";
    if (!drawable || !component.IsRunning()) return line;
    Box box = drawable->WorldBounds();
    Vec3 size = box.Size(), at = box.Center();
    // What lies on the screen itself has no place in the world.
    if (!box.IsEmpty() && size.x < 1e5f) line += fmt::format(" {:.2f}x{:.2f} at {:.2f} {:.2f}", size.x, size.y, at.x, at.y);
    std::string why = WhyUnseen(*drawable, box);
    return why.empty() ? line : line + " " + why;
}

void Write(const SceneObject& object, int depth, std::string& to) {
    to += std::string(size_t(depth) * 2, ' ') + object.name;
    if (!object.IsActive()) to += " OFF";
    else if (!object.IsActiveInScene()) to += " (off with a parent)";
    // The exchange hands out ": " for the first component and ", " for those after it, as in
    // "Name: A, B". An object without components gets neither.
    const char* before = ": ";
    for (const Component* component : object.Components()) to += std::exchange(before, ", ") + Line(*component);
    to += '\n';
    for (const SceneObject* child : object.Children()) Write(*child, depth + 1, to);
}

}  // namespace

std::string SceneTree() {
    std::string tree;
    for (const SceneObject* root : Scene::Roots())
        if (!root->name.starts_with('[')) Write(*root, 0, tree);  // loaded templates, and the viewer's own
    return tree;
}

bool ShowsSomething() {
    for (const auto& drawable : Scene::FindAll<Drawable>()) {
        if (!drawable->IsRunning()) continue;
        const std::string why = WhyUnseen(*drawable, drawable->WorldBounds());
        // These words must match those that WhyUnseen returns. A drawable seen in part, or in view
        // with its picture still to come, counts as showing something.
        if (why.empty() || why == "CLIPPED" || why == "PICTURE NOT LOADED") return true;
    }
    return false;
}
