#pragma once
#include <string>

/// All objects of the scene as text, a line each, children indented: with their components, what is drawn and where, and
/// why something is not seen.
std::string SceneTree();

/// Whether anything is drawn where a camera sees it.
bool ShowsSomething();
