#include "server/Pages.h"

#include "engine/files/Files.h"
#include "engine/files/Resources.h"

namespace {

constexpr struct {
    const char* debut;    // of the path
    const char* ressource;  // the folder of the files
    const char* ending;
    const char* type;
} DOSSIERS[] = {
    {"musiques/", "music/", ".ogg", "audio/ogg"},
    {"drapeaux/", "flags/", ".png", "image/png"},
};

}  // namespace

std::optional<Document> TrouverDocument(const std::string& chemin) {
    if (chemin.find("..") != chemin.npos) return {};
    for (const auto& dossier : DOSSIERS)
        if (chemin.starts_with(dossier.debut)) {
            auto bytes = Files::Read(Resources::Path(dossier.ressource + chemin.substr(std::string(dossier.debut).size())));
            if (bytes) return Document{dossier.type, *bytes};
        }
    return {};
}
