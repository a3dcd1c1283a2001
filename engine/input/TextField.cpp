/*
 * Lets the player type into one field at a time and shows the line in a label with a blinking
 * caret. A single shared reference names the selected field: Select makes the one before leave,
 * and Leave clears it. In FrameStep the selected field first looks for a press elsewhere, then
 * feeds the frame's keystrokes through Take to its line, while an unselected one may offer itself.
 * Show fits the visible part to the label and places the caret.
 */
#include "engine/input/TextField.h"

#include "engine/core/Declarations.h"
#include "engine/core/Time.h"
#include "engine/core/Utf.h"
#include "engine/data/Describe.h"
#include "engine/device/Keyboard.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(TextField, Component) {
    FIELD(label);
    FIELD(placeholder);
    FIELD(limit);
    FIELD(readOnly);
    FIELD(changed);
    FIELD(selected);
    FIELD(submitted);
    FIELD(left);
}

namespace {
Ref<TextField> selectedField;
// Counts the fields that are switched on; Offer acts only while it is 1.
int running = 0;
}

PROGRAM_LOAD(TextField) { selectedField = {}; }

Ref<TextField> TextField::Selected() { return selectedField; }

void TextField::Created() { Show(); }

void TextField::Changed() {
    Show();
    // A listener that sets another text comes back here. The text is shown, but telling again
    // could recurse without end.
    if (telling_) return;
    telling_ = true;
    changed(Content());
    telling_ = false;
}

void TextField::SetText(const std::string& text) {
    std::string before = Content();
    line_.limit = limit;
    line_.Set(text);
    if (Content() != before) Changed();
}

void TextField::Select() {
    if (IsSelected()) return;
    if (selectedField) selectedField->Leave();
    selectedField = this;
    line_.caret = int(line_.characters.size());
    Show();
    selected(Content());
}

void TextField::Leave() {
    if (!IsSelected()) return;
    // Cleared before telling, so a listener may call Leave again without effect, or select another
    // field.
    selectedField = {};
    Show();
    left(Content());
}

void TextField::PointerClicked(const PointerEvent&) { Select(); }
void TextField::Disabled() {
    Leave();
    offered_ = false;
}
void TextField::Switched(bool runs) { running += runs ? 1 : -1; }

// Tried each frame until it works, then not again until the field has been disabled, so a player
// who leaves it is not pulled back. The middle of the touch area must lead to this very object,
// which keeps a covered field from being selected.
void TextField::Offer() {
    if (offered_ || readOnly || selectedField || running != 1 || Keyboard::IsOnScreen()) return;
    const Ref<TouchArea> area = Get<TouchArea>();
    const Vec3 at = area ? Camera::Main().ToScreen(Object().ToWorld(area->center)) : Vec3();
    if (!area || Touch::ObjectUnder({at.x, at.y}) != Ref<SceneObject>(Object())) return;
    offered_ = true;
    Select();
}

void TextField::Take(const Keystroke& stroke) {
    if (stroke.key == Key::Return) {
        submitted(Content());
        Leave();
    } else if (stroke.key == Key::Escape) {
        Leave();
    } else if (!readOnly) {
        line_.limit = limit;
        // False may still mean that the caret moved, so Show is needed either way.
        if (line_.Take(stroke)) Changed();
        else Show();
    }
}

void TextField::FrameStep() {
    if (!IsSelected()) return Offer();
    if (Input::WentDown(Key::Finger) || Input::WentDown(Key::MouseLeft)) {
        TouchHit hit = Touch::Find(Input::Pointer());
        // Leaving returns at once, so this frame's keystrokes do not reach the line.
        if (!hit || &hit.Object() != &Object()) return Leave();
    }
    for (const Keystroke& stroke : Input::Typed())
        if (IsSelected()) Take(stroke);  // a listener may have left it
    if (caret_) caret_->SetActive(std::fmod(Time::UnscaledNow(), 1.) < 0.5);
}

void TextField::Show() {
    if (placeholder) placeholder->SetEnabled(line_.characters.empty());
    if (!label) return;
    label->readsTags = false;
    std::u32string_view all = line_.characters;
    // Cuts behind the caret first, then from the front, down to one character at the least. With
    // ten characters and room for six, a caret at 2 shows 0 to 6, one at 10 shows 4 to 10. Each
    // call of fits writes its trial into the label, so the last one stays there.
    int first = 0, end = int(all.size());
    auto fits = [&] {
        label->text = Utf::FromCharacters(all.substr(size_t(first), size_t(end - first)));
        return label->PreferredWidth() <= label->box.x - label->marginLeft - label->marginRight;
    };
    while (!fits() && end > first + 1) line_.caret < end ? --end : ++first;

    if (!IsSelected()) {
        if (caret_) caret_->SetActive(false);
        return;
    }
    if (!caret_) {
        caret_ = Scene::Create("Caret", label->Object());
        caret_->layer = label->Object().layer;
        auto line = caret_->Add<SpriteRenderer>();
        line->SetSprite(Sprite::Of(Texture::White()));
        line->sortingLayer = label->sortingLayer;
        line->order = label->order;
    }
    label->LayOut(true);
    const auto& characters = label->Layout().characters;
    size_t before = size_t(line_.caret - first);
    Rect area = label->Area();
    float height = label->size / 10, x = area.x + label->marginLeft;
    if (label->align != TextAlign::Left && characters.empty())  // before the example, which stands in the middle too
        x = area.Center().x - (placeholder ? placeholder->PreferredWidth() / 2 + height * 0.15f : 0);
    // With no visible character before the caret, x stays at the start chosen above.
    if (before > 0 && before <= characters.size()) x = characters[before - 1].advance;
    caret_->SetLocalPosition({x, characters.empty() ? area.Center().y : characters[0].baseline + height * 0.35f, 0});
    caret_->Get<SpriteRenderer>()->SetSize({height * 0.05f, height});
    const Properties& look = label->Look()->properties;
    const Color letters = look.Has("_FaceTop") ? look.GetColor("_FaceTop") : WHITE;
    caret_->Get<SpriteRenderer>()->color = {letters.r * label->color.r, letters.g * label->color.g, letters.b * label->color.b, label->color.a};
    caret_->SetActive(true);
}
