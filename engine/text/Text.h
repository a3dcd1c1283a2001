#pragma once
#include "engine/data/Event.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawable.h"
#include "engine/text/TextLayout.h"

class Camera;
class ScreenImage;

/// Glyphs of another look inside a text, or its pictures. Texts add these to their own object as they need them.
/// What a fallback font draws in the text's own look needs none: a material serves every font.
class TextPart : public Component {
    COMPONENT(TextPart)
public:
    Shared<Material> material;  ///< may be exchanged: the text keeps to it

private:
    friend class Text;
    Shared<Material> look_;  ///< what the text's tags named
};

/// Shows a text. Change its settings at will: it is laid out again once in the frame, before it is drawn. Who needs the
/// new layout at once asks for it with LayOut.
///
/// On the object of a ScreenImage or below one it lies on the screen and fills that picture's rectangle; its size then
/// counts in units of which the screen is 1024 high.
class Text : public Drawable, public TextSettings {
    COMPONENT(Text)
public:
    void SetText(std::string tagged) { text = std::move(tagged); }
    void SetColor(const Color& c) { color = c; }
    void SetAlpha(float alpha) { color.a = alpha; }
    void SetBox(Vec2 size) { box = size; }
    /// The material that it wears, also when none was set.
    const Shared<Material>& Look() const;

    // Layout

    /// Lays it out now; every glyph is back at rest. An inactive text only when EVENINACTIVE. PARSES reads the tags again
    /// although the string is the same.
    void LayOut(bool evenInactive = false, bool parses = false);
    bool HasChanged() const;  ///< a setting differs from those of the last layout
    const TextLayout& Layout() const { return layout_; }
    TextLayout& Layout() { return layout_; }

    /// After each layout, before it is drawn: listeners may move and colour vertices.
    Event<TextLayout&> shaping;
    /// After each layout.
    Event<Text&> laidOut;

    /// Shows vertices that were changed since the layout.
    void ShowVertices();

    // Measures

    float RenderedWidth() const { return layout_.width; }
    float RenderedHeight() const { return layout_.height; }
    float PreferredWidth() { return layout_.PreferredWidth(*this); }

    /// The middle of a character in the world.
    Vec3 PlaceOf(const TextCharacter& character) const;
    /// The link under a pixel of the screen as CAMERA sees it, or -1.
    int LinkAt(Vec2 pixel, const Camera& camera) const;

    void Enabled() override { FindScreenImage(); }
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

    Text();
    ~Text() override;

    /// The frame loop's side: lays out the active texts that changed.
    static void LayOutChanged();

private:
    /// What is drawn of a mesh, made for one material.
    struct Drawn {
        std::vector<Vertex> vertices;
        const Material* look = nullptr;
    };

    void FindScreenImage();
    void FillScreenImage();
    Affine Place() const;  ///< from its space to the world, or to the pixels of the screen
    void FindParts();
    const Shared<Material>& LookOf(size_t mesh) const { return parts_[mesh] ? parts_[mesh]->material : Look(); }
    static void Fill(Drawn& drawn, const TextMesh& mesh, const Material& look);

    TextLayout layout_;
    Ref<ScreenImage> screenImage_;       ///< on which it lies, if any
    std::optional<TextSettings> laidOutAs_;
    std::vector<Ref<TextPart>> parts_;   ///< for each mesh; none where it wears the text's own material
    std::vector<Drawn> drawn_;           ///< for each mesh
    Box bounds_;                         ///< of what is drawn, in the text's space
    bool layingOut_ = false;
};
