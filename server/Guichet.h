#pragma once
#include <string>

#include "server/Monde.h"

/// Where a request becomes a reply: who asks, whether it was answered before, the service, and what every reply carries.
/// CLE names the script, CHAMPS are the form's fields.
std::string Repondre(Monde& monde, const std::string& cle, Json champs);
