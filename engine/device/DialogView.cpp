/*
 * Builds the shown dialog out of scene objects and turns input into its answer. Show replaces the
 * whole panel: Build measures the texts, places everything from the top down and notes the areas
 * of the buttons. Take passes events to the panel, which finds the button under a finger or the
 * mouse, or feeds the text field. An answer goes to Dialogs, which calls Show again with the next
 * dialog or null, so the panel may be gone once it has answered. A new screen size also leads to a
 * new panel.
 */
#include "engine/device/DialogView.h"

#include "engine/core/Declarations.h"
#include "engine/data/Describe.h"
#include "engine/device/Dialogs.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/TextField.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

using Kind = InputEvent::Kind;

namespace {

// It stands far from the world, before a camera of its own that draws after all others.
constexpr Vec3 PLACE{0, 5000, 0};
constexpr int LAYER = 30, CAMERA_ORDER = 1000;
constexpr float HEIGHT = 11.55f;  // of what the camera sees
constexpr float MARGIN = 0.35f, BUTTON_HEIGHT = 0.95f, FIELD_HEIGHT = 0.7f;
constexpr Color PAPER = Color::Hex(0xF7F7F9), INK = Color::Hex(0x17171C), GREY = Color::Hex(0x8A8A93),
                LINE = Color::Hex(0xD0D0D6), BLUE = Color::Hex(0x0A6CF0), FIELD = Color::Hex(0xE8E8EC);

// A white plate with round corners, to be stretched.
Shared<Sprite> Plate() {
    constexpr int SIZE = 64, RADIUS = 28;
    Picture picture{SIZE, SIZE, std::vector<std::uint8_t>(SIZE * SIZE * 4, 255)};
    for (int y = 0; y < SIZE; ++y)
        for (int x = 0; x < SIZE; ++x) {
            // How far a pixel's centre lies outside the inner square on one axis: 27.5 for pixels
            // 0 and 63, 0 in the middle.
            auto beyond = [](int at) { return std::max({RADIUS - at - 0.5f, at + 0.5f - (SIZE - RADIUS), 0.f}); };
            // The half pixel added makes a soft rim. Halfway along a side this is 28 - 27.5 + 0.5
            // = 1, fully opaque; in the very corner the length is about 38.9 and the result
            // negative, so the pixel is clear.
            float edge = RADIUS - Vec2{beyond(x), beyond(y)}.Length() + 0.5f;
            picture.rgba[size_t(y * SIZE + x) * 4 + 3] = std::uint8_t(Clamp01(edge) * 255);
        }
    Shared<Sprite> plate = Sprite::Of(Texture::Of(std::move(picture)));
    // The border is as wide as the corners' radius, so that sliced drawing stretches the straight
    // parts and leaves the corners round.
    plate->border = {RADIUS, RADIUS, RADIUS, RADIUS};
    return plate;
}

}  // namespace

class DialogPanel : public Component {
    COMPONENT(DialogPanel)
public:
    void Build(const Dialog& dialog);
    void Take(const InputEvent& event);
    void FrameStep() override;

private:
    struct Button {
        // In the panel's own units, as ButtonAt compares it.
        Rect area;
        bool accepts;
        // A clear plate behind the label, tinted while the button is held.
        Ref<SpriteRenderer> shade;
    };

    Ref<SpriteRenderer> AddPlate(const char* name, const Rect& area, const Color& color, Shared<Sprite> sprite);
    Ref<Text> AddText(const char* name, const std::string& text, float size, const Color& color, float width);
    Ref<Text> AddButton(const std::string& text, const Rect& area, bool accepts);
    void Press(Vec2 pixel);
    void Release(Vec2 pixel);
    int ButtonAt(Vec2 pixel) const;
    // Dialogs moves on to the next dialog within this call and replaces the panel, so callers must
    // not touch its members afterwards.
    void Answer(bool accepts) { Dialogs::Answer(accepts, field_ ? field_->Content() : ""); }

    Shared<Sprite> plate_, white_;
    Ref<Camera> camera_;
    std::vector<Button> buttons_;
    // Index into buttons_ of the one being held, -1 for none.
    int pressed_ = -1;
    // Counts up with each plate and text, so the order of creation in Build is the order of
    // drawing.
    int order_ = 0;
    // The screen size that the layout was made for, and where the mouse was last seen.
    Vec2 screen_, mouse_;
    Ref<TextField> field_;
};
DESCRIBE(DialogPanel, Component) {}

namespace {
Ref<DialogPanel> panel;
}

PROGRAM_LOAD(DialogView) { panel = {}; }

void DialogView::Show(const Dialog* dialog) {
    if (panel) Scene::Destroy(panel->Object());
    // Cleared before the early return, so that Take finds no panel when no dialog is left.
    panel = {};
    if (!dialog) return;
    SceneObject& object = Scene::Create("Dialog");
    object.SetPosition(PLACE);
    panel = object.Add<DialogPanel>();
    panel->Build(*dialog);
}

void DialogView::Take(const InputEvent& event) {
    if (panel) panel->Take(event);
}

Ref<SpriteRenderer> DialogPanel::AddPlate(const char* name, const Rect& area, const Color& color, Shared<Sprite> sprite) {
    SceneObject& object = Scene::Create(name, Object());
    object.layer = LAYER;
    object.SetLocalPosition(area.Center());
    auto renderer = object.Add<SpriteRenderer>();
    renderer->SetSprite(std::move(sprite));
    renderer->mode = SpriteRenderer::Mode::Sliced;
    renderer->SetSize(area.Size());
    renderer->color = color;
    renderer->order = ++order_;
    return renderer;
}

Ref<Text> DialogPanel::AddText(const char* name, const std::string& text, float size, const Color& color, float width) {
    SceneObject& object = Scene::Create(name, Object());
    object.layer = LAYER;
    auto label = object.Add<Text>();
    label->text = text;
    // The words are shown as they are, even if they contain something that looks like a tag.
    label->readsTags = false;
    label->size = size;
    label->color = color;
    label->SetBox({width, 0.1f});
    label->order = ++order_;
    return label;
}

Ref<Text> DialogPanel::AddButton(const std::string& text, const Rect& area, bool accepts) {
    auto shade = AddPlate("Shade", area, CLEAR, plate_);
    auto label = AddText("Button", text, 4, BLUE, area.width - MARGIN);
    label->SetBox({area.width - MARGIN, area.height});
    label->wraps = false;
    label->autoSize = true;
    label->minSize = 2, label->maxSize = 4;
    label->Object().SetLocalPosition(area.Center());
    // Laid out at once, because Build compares the sizes of both labels right after.
    label->LayOut(true);
    buttons_.push_back({area, accepts, shade});
    return label;
}

void DialogPanel::Build(const Dialog& dialog) {
    plate_ = Plate();
    white_ = Sprite::Of(Texture::White());
    screen_ = Screen::Size();

    SceneObject& eye = Scene::Create("Camera", Object());
    eye.SetLocalPosition({0, 0, -10});
    camera_ = eye.Add<Camera>();
    camera_->orthographic = true;
    camera_->orthographicSize = HEIGHT / 2;
    // A mask with the one bit of LAYER: this camera sees the dialog's pieces and no other layer.
    camera_->layers = 1u << LAYER;
    camera_->order = CAMERA_ORDER;

    Vec2 seen{HEIGHT * screen_.x / screen_.y, HEIGHT};
    // On a screen of 1080 by 1920 about 6.5 units are seen across; 84% of that is 5.46, so the
    // limit of 5.4 holds. At 1080 by 2340 it is about 5.33 across and the paper gets 4.48.
    float width = std::min(seen.x * 0.84f, 5.4f), inside = width - 2 * MARGIN;
    AddPlate("Veil", Rect::Around({}, seen * 1.1f), BLACK.WithAlpha(0.45f), white_);
    // Made before the texts so that it lies under them, though its size is known only after they
    // are measured.
    auto paper = AddPlate("Paper", {}, PAPER, plate_);

    // Measured first, then placed from the top.
    std::vector<std::pair<Ref<Text>, float>> texts;
    // The distance from the paper's top edge down to where the next piece begins.
    float height = MARGIN;
    auto add = [&](const char* name, const std::string& text, float size, const Color& color) {
        if (text.empty()) return;
        auto label = AddText(name, text, size, color, inside);
        label->LayOut(true);
        float own = label->RenderedHeight();
        // The middle of the text is kept, not its top, since a label is placed by its centre.
        texts.emplace_back(label, height + own / 2);
        height += own + MARGIN * 0.6f;
    };
    add("Title", dialog.title, 4.4f, INK);
    add("Message", dialog.message, 3.4f, INK);
    // The distance down to the field, noted before room for it is added.
    float field = height;
    if (dialog.asksText) height += FIELD_HEIGHT + MARGIN * 0.6f;
    // Together with the 0.6 left below the last piece this makes one full margin above the
    // buttons.
    height += MARGIN * 0.4f;
    // Centres paper and buttons on the origin, with y pointing up. A single message 1 high gives
    // height 0.35 + 1 + 0.21 + 0.14 = 1.7, top 1.325 and buttonsTop -0.375; the buttons end at
    // -1.325, as far below the middle as the top is above it.
    float top = (height + BUTTON_HEIGHT) / 2, left = -width / 2, buttonsTop = top - height;
    for (auto& [label, down] : texts) label->Object().SetLocalPosition({0, top - down, 0});
    paper->Object().SetLocalPosition({0, 0, 0});
    paper->SetSize({width, height + BUTTON_HEIGHT});

    if (dialog.asksText) {
        Rect area{-inside / 2, top - field - FIELD_HEIGHT, inside, FIELD_HEIGHT};
        AddPlate("Field", area, FIELD, plate_);
        auto line = [&](const std::string& text, const Color& color) {
            auto label = AddText("Typed", text, 3.6f, color, 0);
            label->SetBox({inside - MARGIN, FIELD_HEIGHT});
            label->align = TextAlign::Left;
            label->wraps = false;
            label->Object().SetLocalPosition(area.Center());
            return label;
        };
        // Created inactive, so that the field has its label and placeholder before it comes to
        // life; it is selected once it is active.
        SceneObject& object = Scene::Create("Typing", Object(), false);
        field_ = object.Add<TextField>();
        field_->label = line("", INK);
        field_->placeholder = line(dialog.placeholder, GREY);
        object.SetActive(true);
        field_->Select();
    }
    AddPlate("Line", {left, buttonsTop, width, 0.02f}, LINE, white_);
    bool two = !dialog.refuse.empty();
    float each = two ? width / 2 : width;
    Ref<Text> refuse;
    if (two) {
        refuse = AddButton(dialog.refuse, {left, buttonsTop - BUTTON_HEIGHT, each, BUTTON_HEIGHT}, false);
        AddPlate("Line", {-0.01f, buttonsTop - BUTTON_HEIGHT, 0.02f, BUTTON_HEIGHT}, LINE, white_);
    }
    // With one button EACH is the whole width and this begins at the left edge; with two it begins
    // in the middle.
    auto accept = AddButton(dialog.accept, {left + width - each, buttonsTop - BUTTON_HEIGHT, each, BUTTON_HEIGHT}, true);
    // The smaller size limits both: with 4 and 2.8, neither label grows beyond 2.8.
    if (refuse) refuse->maxSize = accept->maxSize = std::min(refuse->size, accept->size);  // one as loud as the other
}

int DialogPanel::ButtonAt(Vec2 pixel) const {
    // The orthographic ray begins at the touched point in the world; taking away the panel's
    // position gives the units of the areas.
    Vec2 place = (camera_->RayThrough(pixel).origin - Object().Position()).xy();
    for (size_t i = 0; i < buttons_.size(); ++i)
        if (buttons_[i].area.Contains(place)) return int(i);
    return -1;
}

void DialogPanel::Press(Vec2 pixel) {
    pressed_ = ButtonAt(pixel);
    if (pressed_ >= 0) buttons_[size_t(pressed_)].shade->color = BLUE.WithAlpha(0.12f);
}

void DialogPanel::Release(Vec2 pixel) {
    // Forgotten first, so that a second release does nothing.
    int pressed = std::exchange(pressed_, -1);
    if (pressed < 0) return;
    buttons_[size_t(pressed)].shade->color = CLEAR;
    // Counts only if the finger is still on the button where it went down; sliding off takes the
    // press back.
    if (ButtonAt(pixel) == pressed) Answer(buttons_[size_t(pressed)].accepts);
}

void DialogPanel::Take(const InputEvent& event) {
    switch (event.kind) {
        // Kept because a mouse button arrives as a key, and its press and release use this place.
        case Kind::MouseMove: mouse_ = event.at; return;
        case Kind::FingerDown: return Press(event.at);
        case Kind::FingerUp: return Release(event.at);
        case Kind::KeyDown:
            if (event.key == Key::MouseLeft) return Press(mouse_);
            if (event.key == Key::Return) return Answer(true);
            // With one button there is nothing to refuse, so Escape accepts; with two it refuses.
            if (event.key == Key::Escape) return Answer(buttons_.size() == 1);
            // Keys from MouseLeft on are not for typing and stay away from the field.
            if (field_ && event.key < Key::MouseLeft) field_->Take({event.key});
            return;
        case Kind::KeyUp:
            if (event.key == Key::MouseLeft) Release(mouse_);
            return;
        case Kind::Text:
            if (field_) field_->Take({Key::None, event.text});
            return;
        default: return;
    }
}

void DialogPanel::FrameStep() {
    if (Screen::Size() == screen_) return;
    // Saved before Show, which destroys this panel and its field.
    std::string typed = field_ ? field_->Content() : "";
    DialogView::Show(Dialogs::Shown());
    // PANEL is the new one by now, or empty; this object's own members are no longer used.
    if (panel && panel->field_) panel->field_->SetText(typed);
}
