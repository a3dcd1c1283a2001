#include "Scripts/ComportementByDevice/NativeDialogs.h"

void NativeDialogs::AfficheDialog(const std::string&, const std::string&, const std::string&, const Action<>&, bool, bool) {}
