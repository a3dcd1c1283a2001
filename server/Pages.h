#pragma once
#include <map>
#include <optional>
#include <string>

#include "server/Monde.h"

/// What the server hands out besides replies: music, pictures, pages, and the page that gives orders.
struct Document {
    std::string type, contenu;
};
using Champs = std::map<std::string, std::string>;

/// None when there is nothing of that name.
std::optional<Document> TrouverDocument(Monde& monde, const std::string& chemin, const Champs& champs, bool fr);
