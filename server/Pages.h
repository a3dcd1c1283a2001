#pragma once
#include <optional>
#include <string>

/// What the server hands out besides replies: music, pictures and pages. None when there is nothing of that name.
struct Document {
    std::string type, contenu;
};
std::optional<Document> TrouverDocument(const std::string& chemin);
