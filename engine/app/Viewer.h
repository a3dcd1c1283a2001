#pragma once
#include <string>

/// Shows one thing by its name, to look at it while it is built.
namespace Viewer {

/// An object template, or all sprites of an atlas: "atlases/NAME". It is shown anew when a template is saved. F1 writes
/// the tree of objects to the standard output, Escape leads to the list. False when nothing is called so: the list shows.
bool Open(const std::string& name);
/// What OPEN shows in a way of its own; it returns false for all other names.
void OpenWith(bool (*open)(const std::string& name));
/// What was opened last; empty when nothing was.
std::string Shown();
/// What can be opened.
void List();
/// Frames around what fingers and the mouse can touch.
void ShowTouchAreas();

}  // namespace Viewer
