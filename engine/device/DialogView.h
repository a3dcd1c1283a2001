#pragma once

struct Dialog;
struct InputEvent;

/// How a dialog looks, and what fingers and keys do to it.
namespace DialogView {

void Show(const Dialog* dialog);  ///< null: none is shown any more
void Take(const InputEvent& event);

}  // namespace DialogView
