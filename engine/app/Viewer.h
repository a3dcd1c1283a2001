#pragma once
#include <string>

/// Shows one thing by its name, to look at it while it is built.
namespace Viewer {

/// An object template, or all sprites of an atlas: "atlases/NAME".
void Open(const std::string& name);
/// What can be opened.
void List();
/// Frames around what fingers and the mouse can touch.
void ShowTouchAreas();

}  // namespace Viewer
