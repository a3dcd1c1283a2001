/*
 * Turns a text's layout into vertices and puts them on a canvas, in the world or on the screen.
 * LayOut drives it: the layout is made, meshes of another look get their parts, listeners may
 * change the vertices, and Fill widens the quads as far as the material needs. Draw copies the
 * result to its place and fills again where a material was exchanged. Vertices changed in the
 * layout therefore show after ShowVertices, not by themselves.
 */
#include "engine/text/Text.h"

#include "engine/core/Guard.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScreenImage.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/text/Font.h"

RECORD(TextGradient) {
    FIELD(topLeft);
    FIELD(topRight);
    FIELD(bottomLeft);
    FIELD(bottomRight);
}

DESCRIBE(TextPart, Component) {}

DESCRIBE(Text, Drawable) {
    FIELD(text);
    FIELD(readsTags);
    FIELD(font);
    FIELD(size);
    FIELD(autoSize);
    FIELD(minSize);
    FIELD(maxSize);
    FIELD(box);
    FIELD(pivot);
    FIELD(marginLeft);
    FIELD(marginTop);
    FIELD(marginRight);
    FIELD(marginBottom);
    FIELD(wraps);
    FIELD(align);
    FIELD(anchor);
    FIELD(lineSpacing);
    FIELD(letterSpacing);
    FIELD(color);
    FIELD(gradientOn);
    FIELD(gradient);
    FIELD(visibleCharacters);
}

static std::vector<Text*> texts;

Text::Text() { texts.push_back(this); }
Text::~Text() { std::erase(texts, this); }

void Text::LayOutChanged() {
    // Goes by index because a listener of a layout may create texts, which can move the vector's
    // storage.
    for (size_t i = 0; i < texts.size(); ++i)
        if (Text& text = *texts[i]; text.IsRunning()) {
            // Comes before HasChanged: box follows the picture's rectangle, so a picture of
            // another size counts as a changed setting.
            text.FillScreenImage();
            if (text.HasChanged() || text.layout_.IsStale()) text.LayOut();
        }
}

bool Text::HasChanged() const { return !laidOutAs_ || *laidOutAs_ != *this; }

void Text::LayOut(bool evenInactive, bool parses) {
    // A listener that calls LayOut from within a layout gets nothing, which keeps the events from
    // setting each other off without end.
    if (layingOut_ || (!evenInactive && !Object().IsActiveInScene())) return;
    layingOut_ = true;
    AtExit done([this] { layingOut_ = false; });
    FindScreenImage();
    FillScreenImage();
    layout_.Make(*this, parses);
    // Taken after Make, which may write a found size into the settings, and before the listeners
    // run, so that a setting they change still counts as changed.
    laidOutAs_ = *this;
    // ShowVertices comes after both this and shaping: it asks LookOf, which reads parts_, and has
    // to take in what listeners moved.
    FindParts();
    shaping(layout_);
    ShowVertices();
    laidOut(*this);
}

void Text::FindParts() {
    parts_.assign(layout_.meshes.size(), {});
    // The first mesh is the text's own and wears its material, so it gets no part.
    if (parts_.size() == 1) return;
    std::vector<Ref<TextPart>> unused;
    for (Component* component : Object().ComponentList())
        if (auto* part = dynamic_cast<TextPart*>(component)) unused.push_back(part);
    for (size_t i = 1; i < parts_.size(); ++i) {
        const TextMesh& mesh = layout_.meshes[i];
        const Shared<Material>& look = mesh.font ? mesh.look : Material::Sprite();
        // Without a tagged look, as for a second page or a fallback font, LookOf falls back to the
        // text's material.
        if (!look) continue;
        // A part that had this look before comes first and keeps its material, even one exchanged
        // since. Next comes a part without a look, then a new one. Each serves one mesh, so two
        // meshes of the same look need two.
        auto same = std::find_if(unused.begin(), unused.end(), [&](const auto& part) { return part->look_ == look; });
        if (same == unused.end()) same = std::find_if(unused.begin(), unused.end(), [](const auto& part) { return !part->look_; });
        if (same != unused.end()) parts_[i] = *same, unused.erase(same);
        else parts_[i] = Object().Add<TextPart>();
        if (parts_[i]->look_ != look) parts_[i]->look_ = parts_[i]->material = look;
    }
}

// On the screen

/// Pixels in a unit of such a text's space: ten of the screen's units, so that its size counts in those.
static float ScreenScale() { return Screen::Height() / 1024 * 10; }

void Text::FindScreenImage() { screenImage_ = Object().GetInParents<ScreenImage>(); }

void Text::FillScreenImage() {
    if (!screenImage_) return;
    sortingLayer = screenImage_->sortingLayer;
    // On a screen 1024 high a unit is 10 pixels, so a picture 500 pixels wide gives a box 50 wide.
    // Place has to use the same scale, and its origin is the picture's centre, hence the pivot.
    box = screenImage_->Pixels().Size() / ScreenScale();
    pivot = {0.5f, 0.5f};
}

Affine Text::Place() const {
    if (!screenImage_) return Object().World();
    float scale = ScreenScale();
    return {{scale, 0, 0}, {0, scale, 0}, {0, 0, scale}, screenImage_->Pixels().Center()};
}

// Drawing

const Shared<Material>& Text::Look() const {
    static const Shared<Material> usual = Material::Of("Text");
    return material ? material : usual;
}

void Text::ShowVertices() {
    drawn_.resize(layout_.meshes.size());
    bounds_ = {};
    for (size_t i = 0; i < drawn_.size(); ++i) {
        const TextMesh& mesh = layout_.meshes[i];
        Fill(drawn_[i], mesh, *LookOf(i));
        for (const Vertex& vertex : drawn_[i].vertices) bounds_.Add(vertex.position);
    }
}

void Text::Fill(Drawn& drawn, const TextMesh& mesh, const Material& look) {
    static const PropertyName faceWidth("_FaceWidth"), outlineWidth("_OutlineWidth"), shadowColor("_ShadowColor"),
        shadowOffset("_ShadowOffset"), shadowSoftness("_ShadowSoftness");
    drawn.look = &look;
    drawn.vertices.clear();
    const Properties& p = look.properties;
    float outline = p.GetFloat(outlineWidth), shadow = 0;
    if (p.GetColor(shadowColor).a > 0) {
        Vec2 offset = p.GetVec2(shadowOffset);
        shadow = std::max(std::abs(offset.x), std::abs(offset.y)) + p.GetFloat(shadowSoftness) / 2;
    }
    // As far around the ink as the look reaches, and a little for smooth edges.
    constexpr float EDGE = 0.25f;
    float reach = std::min(1.f, (p.GetFloat(faceWidth) + outline + shadow) / Font::REACH + EDGE);
    float spread = mesh.font ? float(mesh.font->Spread()) : 0;

    auto add = [&](float layer) {
        for (size_t quad = 1; quad < mesh.glyphs.size(); ++quad) {
            const TextMesh::Glyph& glyph = mesh.glyphs[quad];
            const Vec3* corner = &mesh.positions[quad * 4];
            const Color32* color = &mesh.colors[quad * 4];
            bool seen = color[0].a || color[1].a || color[2].a || color[3].a;
            // Pictures stay in even when transparent, because Draw finds a picture's vertices by
            // its quad number.
            if (!seen && mesh.font) continue;  // most of a text that is being revealed
            Vec2 margin = glyph.margin * reach;
            for (int i = 0; i < 4; ++i) {
                // With a margin of 0.2 and a reach of 0.5, u goes from -0.1 to 1.1, so place and
                // uv both grow by a tenth on each side. This counts on Lerp not clamping. v is
                // turned over for uv, where uv.y belongs to the upper edge.
                float u = i < 2 ? -margin.x : 1 + margin.x, v = i == 0 || i == 3 ? -margin.y : 1 + margin.y;
                Vec3 place = Lerp(Lerp(corner[0], corner[3], u), Lerp(corner[1], corner[2], u), v);
                Vec2 uv{glyph.uv.x + glyph.uv.width * u, glyph.uv.y + glyph.uv.height * (1 - v)};
                drawn.vertices.push_back({place, uv, color[i].Packed(), {Lerp(glyph.bottom, glyph.top, v), spread}, {layer, 0}});
            }
        }
    };
    // Shadows and outlines lie behind all letters, not over the letter before.
    if (mesh.font && shadow > 0) add(1);
    if (mesh.font && outline > 0) add(2);
    add(0);
}

Box Text::WorldBounds() const {
    if (screenImage_) return screenImage_->WorldBounds();
    if (bounds_.IsEmpty()) return {};
    const Affine& place = Object().World();
    Vec3 center = place.Point(bounds_.Center()), half = bounds_.Size() * 0.5f;
    Vec3 x = place.x * half.x, y = place.y * half.y, z = place.z * half.z;
    // Adds the half sizes along the turned axes without their signs. A square of half size 1
    // turned by 45 degrees reaches 0.707 + 0.707, about 1.41, each way.
    Vec3 reach{std::abs(x.x) + std::abs(y.x) + std::abs(z.x), std::abs(x.y) + std::abs(y.y) + std::abs(z.y),
               std::abs(x.z) + std::abs(y.z) + std::abs(z.z)};
    Box box;
    box.low = center - reach, box.high = center + reach;
    return box;
}

void Text::Draw(Canvas& canvas) {
    if (screenImage_ && &canvas.Viewer() != &Camera::Main()) return;
    Affine place = Place();
    auto put = [&](std::span<const Vertex> quads, const Shared<Texture>& texture, const Shared<Material>& look) {
        int count = int(quads.size() / 4);
        Vertex* to = screenImage_ ? canvas.ScreenQuads(count, texture, look) : canvas.Quads(count, texture, look);
        for (const Vertex& vertex : quads) {
            *to = vertex;
            to++->position = place.Point(vertex.position);
        }
    };
    for (size_t i = 0; i < drawn_.size(); ++i) {
        const TextMesh& mesh = layout_.meshes[i];
        const Shared<Material>& look = LookOf(i);
        if (drawn_[i].look != look.Get()) Fill(drawn_[i], mesh, *look);
        std::span<const Vertex> vertices = drawn_[i].vertices;
        if (vertices.empty()) continue;
        if (mesh.font) {
            // Once the font's generation has moved on, the stored uv no longer count. The mesh is
            // left out until IsStale has led to a new layout.
            if (mesh.generation == mesh.font->Generation()) put(vertices, mesh.font->Page(mesh.page), look);
            continue;
        }
        for (size_t quad = 1; quad < mesh.glyphs.size(); ++quad) {
            // Fill leaves out the blank quad 0, hence the minus 1 below. Pictures may have
            // different textures, so each is put by itself.
            const Shared<Texture>& picture = mesh.glyphs[quad].sprite->TextureNow();
            if (picture && !picture->IsDestroyed()) put(vertices.subspan((quad - 1) * 4, 4), picture, look);
        }
    }
}

Vec3 Text::PlaceOf(const TextCharacter& character) const {
    return Object().ToWorld((character.bottomLeft + character.topRight) / 2);
}

int Text::LinkAt(Vec2 pixel, const Camera& camera) const {
    Affine toText = Place().Inverse();
    if (screenImage_) return layout_.LinkAt(toText.Point(pixel).xy());
    Ray ray = camera.RayThrough(pixel);
    // The text lies in the plane z = 0 of its own space, so the ray is taken there and cut with
    // it.
    Ray inText{toText.Point(ray.origin), toText.Direction(ray.direction)};
    return layout_.LinkAt(inText.AtZ(0).xy());
}
