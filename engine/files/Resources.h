#pragma once
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// What the program brings along, by name: "Popups/PopupBoutique". Looked for in the `assets` folders beside the
/// program and above it, then in those of the working directory: baked ones (`build/assets`) first. The environment
/// variable PUSHER_ASSETS names one folder that comes before them.
namespace Resources {

/// The file of a resource, by the first ending that fits its name ("" fits a whole name); empty when there is none.
std::string Path(std::string_view name, std::initializer_list<std::string_view> endings = {""});

/// A text resource: NAME.json or NAME.txt.
std::optional<std::string> Text(std::string_view name);
/// A binary resource: NAME.bytes, or the file of exactly that name.
std::optional<std::string> Bytes(std::string_view name);

/// The names of all resources below a folder that have this ending, without folder and ending, in order.
std::vector<std::string> Names(std::string_view folder, std::string_view ending);

}  // namespace Resources
