#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "engine/core/Declarations.h"
#include "engine/data/Describe.h"
#include "engine/device/Photos.h"
#include "engine/draw/Texture.h"
#include "engine/files/Resources.h"
#include "engine/scene/Scene.h"

using namespace Doublures;

/// Shows pictures that the game brings along; each place is named after its picture.
class GaleriePhotos : public Component {
    COMPONENT(GaleriePhotos)
public:
    void Created() override {
        for (const auto& photo : photos) photo->SetSprite(SpriteUtils::CreateFBImg(Texture::Named("visages/" + photo->Object().name)));
    }

private:
    std::vector<Ref<SpriteRenderer>> photos;
};
DESCRIBE(GaleriePhotos, Component) { REQUIRED(photos); }

namespace {
/// The file that was chosen by "Photo=FILE", or one of the gallery. There is no camera.
class DoublurePhotos : public PhotoService {
public:
    void Choose(const Action<std::string>& answered) override {
        if (const std::string fichier = Choisi("Photo"); !fichier.empty()) return answered(fichier);
        FenetreDoublure::Ouvrir("Galerie", Unowned{[answered](std::string nom) {
            answered(nom.empty() || nom == "Non" ? "" : Resources::Path("visages/" + nom, {".png", ".webp"}));
        }});
    }
};
}  // namespace

PROGRAM_LOAD(DoublurePhotos) { Doublures::Installer<DoublurePhotos>(PhotoService::Device); }
