#include "engine/input/TextField.h"

#include "engine/core/Declarations.h"
#include "engine/data/Describe.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"

DESCRIBE(TextField, Component) {
    FIELD(limit);
    FIELD(readOnly);
    FIELD(changed);
    FIELD(selected);
    FIELD(submitted);
    FIELD(left);
}

namespace {
Ref<TextField> selectedField;
}

PROGRAM_LOAD(TextField) { selectedField = {}; }

Ref<TextField> TextField::Selected() { return selectedField; }

void TextField::TellChanged() {
    if (telling_) return;
    telling_ = true;
    changed(Text());
    telling_ = false;
}

void TextField::SetText(const std::string& text) {
    std::string before = Text();
    line_.limit = limit;
    line_.Set(text);
    if (Text() != before) TellChanged();
}

void TextField::Select() {
    if (IsSelected()) return;
    if (selectedField) selectedField->Leave();
    selectedField = this;
    line_.caret = int(line_.characters.size());
    selected(Text());
}

void TextField::Leave() {
    if (!IsSelected()) return;
    selectedField = {};
    left(Text());
}

void TextField::PointerClicked(const PointerEvent&) { Select(); }
void TextField::Disabled() { Leave(); }

void TextField::FrameStep() {
    if (!IsSelected()) return;
    if (Input::WentDown(Key::Finger) || Input::WentDown(Key::MouseLeft)) {
        TouchHit hit = Touch::Find(Input::Pointer());
        if (!hit || &hit.Object() != &Object()) return Leave();
    }
    for (const Keystroke& stroke : Input::Typed()) {
        if (!IsSelected()) return;  // a listener left it
        if (stroke.key == Key::Return) {
            submitted(Text());
            Leave();
        } else if (stroke.key == Key::Escape) {
            Leave();
        } else {
            line_.limit = limit;
            if (!readOnly && line_.Take(stroke)) TellChanged();
        }
    }
}
