#include <algorithm>

#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/UI/InputHelper.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/device/FileDialog.h"
#include "engine/device/Photos.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Texture.h"
#include "engine/files/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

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

/// A square over a photo. A finger moves it, or sizes it by its lower right corner.
class RecadragePhoto : public Component {
    COMPONENT(RecadragePhoto)
public:
    /// CHOISI: the square in pixels of the photo, from its upper left corner, as it stands.
    void Montrer(const Picture& image, std::shared_ptr<Rect> choisi) {
        carre = std::move(choisi);
        const Vec2 pixels{float(image.width), float(image.height)};
        parPixel = photo->Size().x / std::max(pixels.x, pixels.y);
        place = pixels * parPixel;
        photo->SetSprite(SpriteUtils::Create(Texture::Of(image)));
        photo->SetSize(place);
        cote = std::min(place.x, place.y);
        Placer({});
    }
    void FrameStep() override;

private:
    enum class Geste { Aucun, Deplacer, Agrandir };
    void Placer(Vec2 voulu);

    Ref<TouchArea> zone, poignee;
    Ref<SpriteRenderer> photo, contour;
    std::vector<Ref<SpriteRenderer>> ombres;  ///< over what is cut off: left, right, above, below
    Vec2 place, centre, avant;  ///< the photo's size; the middle of the square; where the finger was
    float parPixel = 1, cote = 1;
    Geste geste = Geste::Aucun;
    std::shared_ptr<Rect> carre;
};
DESCRIBE(RecadragePhoto, Component) {
    REQUIRED(zone);
    REQUIRED(photo);
    REQUIRED(contour);
    REQUIRED(ombres);
    REQUIRED(poignee);
}

void RecadragePhoto::FrameStep() {
    Vec2 doigt;
    if (!InputHelper::TryGetTouchPosition(doigt)) {
        geste = Geste::Aucun;
        return;
    }
    const TouchHit touche = Object().GetInParents<FenetreDoublure>()->Within(doigt);
    if (!touche) return;
    const Vec2 ici = photo->Object().ToLocal(touche.point).xy();
    if (geste == Geste::Aucun) {
        geste = touche.area == poignee ? Geste::Agrandir : touche.area == zone ? Geste::Deplacer : Geste::Aucun;
    } else if (geste == Geste::Deplacer) {
        Placer(centre + ici - avant);
    } else {  // the opposite corner stays
        const Vec2 coin = centre + Vec2(-cote, cote) / 2;
        const float grand = std::min(place.x / 2 - coin.x, coin.y + place.y / 2);
        cote = std::clamp(std::max(ici.x - coin.x, coin.y - ici.y), std::min(0.8f, grand), grand);
        Placer(coin + Vec2(cote, -cote) / 2);
    }
    avant = ici;
}

void RecadragePhoto::Placer(Vec2 voulu) {
    const Vec2 libre = (place - Vec2(cote, cote)) / 2, bord = place / 2;
    centre = {std::clamp(voulu.x, -libre.x, libre.x), std::clamp(voulu.y, -libre.y, libre.y)};
    const float gauche = centre.x - cote / 2, droite = centre.x + cote / 2, haut = centre.y + cote / 2, bas = centre.y - cote / 2;
    *carre = {(gauche + bord.x) / parPixel, (bord.y - haut) / parPixel, cote / parPixel, cote / parPixel};
    contour->Object().SetLocalPosition(centre);
    contour->SetSize({cote, cote});
    poignee->Object().SetLocalPosition({droite, bas});
    const Rect autour[] = {{-bord.x, -bord.y, gauche + bord.x, place.y}, {droite, -bord.y, bord.x - droite, place.y},
                           {gauche, haut, cote, bord.y - haut}, {gauche, -bord.y, cote, bas + bord.y}};
    for (size_t i = 0; i < std::min(ombres.size(), std::size(autour)); ++i) {
        ombres[i]->Object().SetLocalPosition(autour[i].Center());
        ombres[i]->SetSize(autour[i].Size());
    }
}

static Task<> fenetreDuBureau = AtLoad(fenetreDuBureau);  // open until a file is chosen, or the game starts anew

namespace {
/// The file that was chosen by "Photo=FILE", or in the desktop's file dialog; where there is none, a picture of the gallery.
/// There is no camera.
class DoublurePhotos : public PhotoService {
public:
    bool IsForbidden(Source) const override { return Choisi<AccesPhotos>("AccesPhotos") == AccesPhotos::Refuse; }
    void OpenSettings() override { Choisir("AccesPhotos=Permis"); }  // as if he allowed it there
    void Choose(const std::string& title, const Action<std::string>& answered) override {
        const std::string fichier = Choisi("Photo");
        if (!fichier.empty() && fichier != "Galerie") return answered(fichier);
        if (fichier.empty() && FileDialog::Exists()) {
            fenetreDuBureau = FileDialog::ChoosePicture(title, answered);
            return;
        }
        FenetreDoublure::OuvrirPourLaSession("Galerie", Unowned{[answered](std::string nom) {
            answered(nom.empty() || nom == "Non" ? "" : Resources::Path("visages/" + nom, {".png", ".webp"}));
        }})->Object().FindChild("Contenu/Bandeau/Texte")->Get<Text>()->SetText(title);
    }
    void Crop(const Picture& picture, const Action<std::optional<Rect>>& answered) override {
        const auto carre = std::make_shared<Rect>();
        FenetreDoublure::OuvrirPourLaSession("Recadrage", Unowned{[answered, carre](std::string reponse) {
            answered(reponse == "Oui" ? std::optional(*carre) : std::nullopt);
        }})->Object().Get<RecadragePhoto>()->Montrer(picture, carre);
    }
};
}  // namespace

PROGRAM_LOAD(DoublurePhotos) {
    Doublures::Installer<DoublurePhotos>(PhotoService::Device);
    StaticManager::AddResetStaticAction([] { fenetreDuBureau.Stop(); });
}
