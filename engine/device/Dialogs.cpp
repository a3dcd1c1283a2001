/*
 * Keeps the dialogs in a queue whose front is on screen. Whatever changes the queue calls Update,
 * which rebuilds the view and diverts input to it, or gives input back when the queue is empty.
 */
#include "engine/device/Dialogs.h"

#include <deque>

#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"
#include "engine/device/DialogView.h"
#include "engine/input/Input.h"

namespace {

struct Waiting {
    int number;
    Dialog dialog;
};

struct State {
    std::deque<Waiting> dialogs;  // the first one is shown
    int lastNumber = 0, inView = 0;
} dialogs;

// The view follows what is first in the list.
void Update() {
    int first = Dialogs::ShownNumber();
    // A dialog that joins behind another leaves the front as it was, so the view and what is typed
    // in it stay.
    if (std::exchange(dialogs.inView, first) == first) return;
    DialogView::Show(Dialogs::Shown());
    Input::Divert(first ? DialogView::Take : nullptr);
}

}  // namespace

PROGRAM_LOAD(Dialogs) { dialogs = {}; }

int Dialogs::Show(Dialog dialog) {
    // Numbers begin at 1, which leaves 0 to mean none.
    dialogs.dialogs.push_back({++dialogs.lastNumber, std::move(dialog)});
    Update();
    return dialogs.lastNumber;
}

void Dialogs::CloseAll() {
    dialogs.dialogs.clear();
    Update();
}

const Dialog* Dialogs::Shown() { return dialogs.dialogs.empty() ? nullptr : &dialogs.dialogs.front().dialog; }
int Dialogs::ShownNumber() { return dialogs.dialogs.empty() ? 0 : dialogs.dialogs.front().number; }

void Dialogs::Answer(bool accept, const std::string& text) {
    if (dialogs.dialogs.empty()) return;
    // Taken out and removed before it is answered, so that the answer may itself show or close
    // dialogs.
    Dialog answered = std::move(dialogs.dialogs.front().dialog);
    dialogs.dialogs.pop_front();
    Update();
    Guarded("a dialog's answer", [&] { answered.answered({accept, accept && answered.asksText ? text : std::string()}); });
}
