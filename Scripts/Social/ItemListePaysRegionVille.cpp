/*
 * Serves as a list row for a country, a region, a town or a plain label, and gives the clicked
 * place's codes to the caller. The variants all pass through Init, then set what differs. Slow
 * work waits for SeenChanged: a row in view looks for a font while TextIsInit is false, and queues
 * its flag while urlFlag is not empty. Out of view, both are called off.
 */
#include "Scripts/Social/ItemListePaysRegionVille.h"

#include "Scripts/Chargement/ImageLoader.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/LocalizableText.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/locale/Culture.h"
#include "engine/scene/Scene.h"

DESCRIBE(ItemListePaysRegionVille, AsyncBehaviour) {
    FIELD(Offset);
    FIELD(Size);
    REQUIRED(Texte);
    FIELD(icone);
    REQUIRED(bouton);
    FIELD(icoLoc);
    FIELD(icoPays);
}

static struct {
    // One loader serves all rows, so their flags share a single queue.
    ImageLoader flagsLoader{5, true};
} images = AtLoad(images);



// What it stands for

void ItemListePaysRegionVille::Init(const Pays& lieu, const Shared<Font>& font, const Action<>& onClick) {
    infosPays = lieu;
    Texte->SetText(lieu.nom_alt, font);
    bouton->action = onClick;
    if (icoLoc) icoLoc->SetActive(false);
}

void ItemListePaysRegionVille::InitPays(const Pays& infoPays, const Action<std::string>& onClick) {
    // The code is copied into the action, which may run long after the caller's object is gone.
    Init(infoPays, nullptr, {this, [iso = infoPays.iso_pays, onClick] { onClick(iso); }});
    urlFlag = ::Texte::Replace(ParamServeur::URL_IMAGES_FLAGS, {"{iso_pays}"}, {Culture("en-US").Lower(infoPays.iso_pays)});
}

void ItemListePaysRegionVille::InitRegion(const Region& infoRegion, const Shared<Font>& font,
                                          const Action<std::string, std::string>& onClick) {
    // Init sees only the Pays part of a region, so the action keeps a full copy for iso_region.
    // Towns do likewise.
    Init(infoRegion, font, {this, [region = infoRegion, onClick] { onClick(region.iso_pays, region.iso_region); }});
    // With a font given the text is finished; without one, SeenChanged will look for it.
    TextIsInit = bool(font);
}

void ItemListePaysRegionVille::InitVille(const Ville& infoVille, const Shared<Font>& font,
                                         const Action<std::string, std::string, int>& onClick) {
    Init(infoVille, font, {this, [ville = infoVille, onClick] { onClick(ville.iso_pays, ville.iso_region, ville.id); }});
    TextIsInit = bool(font);
}

void ItemListePaysRegionVille::InitLocalisation(const std::string& txt, const Action<>& onClick) {
    Init({.nom_alt = txt}, nullptr, onClick);
    // Emptied after Init has shown the label. The empty iso_pays makes Contains accept any search,
    // so this row is never filtered out.
    infosPays = {};
    if (icoLoc) icoLoc->SetActive(true);
    if (icoPays) icoPays->SetActive(false);
}

bool ItemListePaysRegionVille::Contains(std::string_view str) const {
    if (infosPays.iso_pays.empty()) return true;
    return Culture::Contains(infosPays.nom, str) || Culture::Contains(infosPays.nom_alt, str);
}

std::string ItemListePaysRegionVille::IsoPays() const { return Culture("en-US").Upper(infosPays.iso_pays); }

// While it is seen

void ItemListePaysRegionVille::SeenChanged(bool seen) {
    // Built alike on each call, so that Remove names the same receiver that AddToLoad was given.
    const Action<Shared<Texture>> arrived(this, &ItemListePaysRegionVille::MontrerDrapeau);
    // Cancelled in both cases: a row that leaves drops its search, and one seen again does not run
    // two.
    tokenSRC.Cancel();
    if (seen) {
        if (!TextIsInit) ChercherPolice(tokenSRC = CancelSource(*this));
        if (!urlFlag.empty()) images.flagsLoader.AddToLoad(urlFlag, arrived);
    } else if (!urlFlag.empty()) {
        images.flagsLoader.Remove(arrived);
    }
}

Task<> ItemListePaysRegionVille::ChercherPolice(CancelToken token) {
    // A false result leaves the search to be tried again the next time the row is seen.
    TextIsInit = co_await Texte->SetText(infosPays.nom_alt, infosPays.nom_alt, token);
}

void ItemListePaysRegionVille::MontrerDrapeau(Shared<Texture> texture) {
    // Cleared even when no texture came, so the flag is not asked for again each time the row
    // returns to view.
    urlFlag.clear();
    if (icone && texture) icone->SetSprite(SpriteUtils::Create(texture));
}
