#pragma once
#include "engine/data/Event.h"
#include "engine/input/TypedLine.h"
#include "engine/scene/Component.h"

class Text;

/// One line of text that the player types. A click on its touch area selects it; touching anything else leaves it. When it
/// is the only one and a finger reaches it, it is selected by itself, unless that would bring up a keyboard on the screen.
class TextField : public Component {
    COMPONENT(TextField)
public:
    Ref<Text> label;        ///< shows what is typed: the part around the caret where all does not fit its box
    Ref<Text> placeholder;  ///< shown while nothing is typed

    int limit = 0;  ///< characters; 0: as many as one likes
    bool readOnly = false;

    // Told with the text

    /// By the player or by SetText. A listener may set another text, of which nobody is told.
    Event<std::string> changed;
    Event<std::string> selected;
    Event<std::string> submitted;  ///< with the Return key, before the field is left
    Event<std::string> left;

    std::string Content() const { return line_.Text(); }
    void SetText(const std::string& text);
    int Caret() const { return line_.caret; }  ///< characters before it

    void Select();
    void Leave();
    bool IsSelected() const { return Selected() == this; }
    static Ref<TextField> Selected();

    /// What a key or typed text does to a selected field.
    void Take(const Keystroke& stroke);

    void Created() override;
    void PointerClicked(const PointerEvent& event) override;
    void FrameStep() override;
    void Disabled() override;

protected:
    void Switched(bool running) override;

private:
    void Offer();
    void Changed();
    void Show();

    TypedLine line_;
    Ref<SceneObject> caret_;
    bool telling_ = false;
    bool offered_ = false;  ///< since it shows, it was selected by itself
};
