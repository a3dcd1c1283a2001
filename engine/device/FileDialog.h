#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Task.h"

/// The desktop's own window for choosing a file, where there is one.
namespace FileDialog {

bool Exists();
/// Answers once, with the file of a picture, or an empty text when none was chosen. Stopped, it closes without an answer.
Task<> ChoosePicture(const std::string& title, const Action<std::string>& answered);

}  // namespace FileDialog
