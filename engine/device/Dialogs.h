#pragma once
#include <string>

#include "engine/core/Action.h"

struct DialogAnswer {
    bool accepted = false;  ///< the first button
    std::string text;       ///< what was typed into a dialog that asks for it
};

/// A message over everything that waits for an answer.
struct Dialog {
    std::string title, message;
    std::string accept;          ///< the first button's text
    std::string refuse = {};     ///< the second's; none: there is one button only
    bool asksText = false;
    std::string placeholder = {};
    Action<DialogAnswer> answered = {};
};

/// Dialogs are drawn by the game and never stop it: it goes on behind them, though nothing it does sees the player's
/// fingers and keys. One is shown at a time; the others wait in order.
namespace Dialogs {

/// A number that tells it from all others.
int Show(Dialog dialog);
/// Closes the one that is shown and those that wait. They are not answered.
void CloseAll();

/// The one that is shown, or null.
const Dialog* Shown();
int ShownNumber();  ///< 0: none

/// Answers the shown one as the player would.
void Answer(bool accept, const std::string& text = {});

}  // namespace Dialogs
