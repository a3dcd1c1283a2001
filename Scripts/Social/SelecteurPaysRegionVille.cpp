/*
 * Leads the player through countries, regions and cities, three sets of rows that take turns in
 * the one window of SelecteurLieux. A chosen row asks ActionsLieux for the next level, and the
 * callback then reads the answer from InfosMonde. The first row of the countries starts
 * localisation instead and goes straight to cities. Back climbs one level, or returns to the
 * countries when there is no region level to show. The text field and the lower end of the list
 * sit on top of the keyboard, whose height is compared every frame.
 */
#include "Scripts/Actions/ActionsLieux.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Social/SelecteurLieux.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/LocalizableTextUtils.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/TextField.h"
#include "engine/scene/Scene.h"

/// The player finds his city: by its country and region, or among those around him. Templates bring it to life.
class SelecteurPaysRegionVille : public SelecteurLieux {
    COMPONENT(SelecteurPaysRegionVille)
public:
    void Back();
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    // Countries, then the regions of one, then the cities of a region or around the player

    void InitPays();
    Task<> InitRegions();
    Task<> InitVilles();
    template <class Lieu>
    static Task<Shared<Font>> PolicePour(std::vector<Lieu> lieux);
    Task<> StartGeoLocalisation();

    void GestionScale();
    void Fermer() { TextInput->Leave(); }  ///< the keyboard goes with it

    Ref<ItemListePaysRegionVille> modelePays, modeleRegion, modeleVille;
    Ref<BoutonSprite> BoutonBack;
    Ref<TextField> champ;
    Lignes ItemsPays, ItemsRegions, ItemsVilles;  ///< the first of the countries is "where I am"
    float KBHeight = 0;                           ///< of the keyboard, in the world
};

DESCRIBE(SelecteurPaysRegionVille, SelecteurLieux) {
    REQUIRED(modelePays);
    REQUIRED(modeleRegion);
    REQUIRED(modeleVille);
    REQUIRED(BoutonBack);
    REQUIRED(champ);
    METHOD(Back);
}

void SelecteurPaysRegionVille::Started() {
    SetTextInput(champ);
    champ->submitted.Add({this, &SelecteurPaysRegionVille::Fermer});
    BoutonBack->action = {this, &SelecteurPaysRegionVille::Back};
    BoutonBack->Object().SetActive(false);
    ResolutionUtils::OnResolutionChangeSimple.Add({this, &SelecteurPaysRegionVille::GestionScale});
    // No rows exist yet, so this only sizes the window; Montrer lays the rows out later through
    // ResetFilter.
    GestionScale();
    if (!InfosMonde::ListePays.empty()) InitPays();
    else ActionsLieux::GetPays({this, &SelecteurPaysRegionVille::InitPays});
}

// The resolution event does not belong to this component and would keep a listener that is gone.
void SelecteurPaysRegionVille::Destroyed() {
    ResolutionUtils::OnResolutionChangeSimple.Remove({this, &SelecteurPaysRegionVille::GestionScale});
}

// The levels

void SelecteurPaysRegionVille::InitPays() {
    // The countries are built once and kept, so coming back to them only shows them again.
    if (ItemsPays.empty()) {
        Ajouter(ItemsPays, modelePays)->InitLocalisation("LOCALISE MOI", {this, &SelecteurPaysRegionVille::StartGeoLocalisation});
        const Action<std::string> chosen(this, [this](const std::string& pays) {
            ActionsLieux::GetRegions(pays, {this, &SelecteurPaysRegionVille::InitRegions});
        });
        for (const Pays& pays : InfosMonde::ListePays) Ajouter(ItemsPays, modelePays)->InitPays(pays, chosen);
    }
    Montrer(ItemsPays);
    BoutonBack->Object().SetActive(false);
}

// Joins the nom_alt of the places and asks for one font for the whole text, so that the rows of a
// level share it. The list comes by value: the coroutine works on its own copy.
template <class Lieu>
Task<Shared<Font>> SelecteurPaysRegionVille::PolicePour(std::vector<Lieu> lieux) {
    std::string noms;
    for (const Lieu& lieu : lieux) noms += lieu.nom_alt;
    co_return co_await LocalizableTextUtils::GetFontAssetForTextAsync(noms, {});
}

Task<> SelecteurPaysRegionVille::InitRegions() {
    // A country can come with cities and no regions; the region level is then skipped.
    if (InfosMonde::ListeRegions.empty() && !InfosMonde::ListeVilles.empty()) co_return co_await InitVilles();
    const Shared<Font> font = co_await PolicePour(InfosMonde::ListeRegions);
    // The old rows go only after the wait. If two calls overlap, the later one clears what the
    // earlier one built, and no region is listed twice.
    Vider(ItemsRegions);
    const Action<std::string, std::string> chosen(this, [this](const std::string& pays, const std::string& region) {
        ActionsLieux::GetVilles(pays, region, {this, &SelecteurPaysRegionVille::InitVilles});
    });
    for (const Region& region : InfosMonde::ListeRegions) Ajouter(ItemsRegions, modeleRegion)->InitRegion(region, font, chosen);
    Montrer(ItemsRegions);
    BoutonBack->Object().SetActive(true);
}

Task<> SelecteurPaysRegionVille::InitVilles() {
    const Shared<Font> font = co_await PolicePour(InfosMonde::ListeVilles);
    // Cleared after the wait for the same reason as the regions.
    Vider(ItemsVilles);
    for (const Ville& ville : InfosMonde::ListeVilles) Ajouter(ItemsVilles, modeleVille)->InitVille(ville, font, {});
    Montrer(ItemsVilles);
    BoutonBack->Object().SetActive(true);
}

// The regions are the level above only if the cities show, ListeVillePartielle is unset and
// regions are known; otherwise the countries return. The region rows are built anew, and appear
// once their font is there.
void SelecteurPaysRegionVille::Back() {
    if (Montre(ItemsVilles) && !InfosMonde::ListeVillePartielle && !InfosMonde::ListeRegions.empty()) InitRegions();
    else InitPays();
}

Task<> SelecteurPaysRegionVille::StartGeoLocalisation() {
    // An empty string means success. On an error the list that shows stays as it is.
    const std::string error = co_await ActionsLieux::Localiser();
    if (error.empty()) co_return co_await InitVilles();
    NativeDialogs::AfficheDialog("Erreur", "Erreur d'initilisation de la localisation:\n" + error, "OK", {});
}

// Room for the keyboard

void SelecteurPaysRegionVille::FrameStep() {
    // GestionScale stores the height it used, so the layout is redone only in frames where the
    // keyboard has changed.
    if (KBHeight != ResolutionUtils::GetKeyboardSpriteHeight()) GestionScale();
}

void SelecteurPaysRegionVille::GestionScale() {
    KBHeight = ResolutionUtils::GetKeyboardSpriteHeight();
    // With the view's bottom at -5, a keyboard 2 high and a field 1 high, bottom is -3, the
    // field's centre -2.5 and the end of the list -2.
    const float width = ResolutionUtils::SpriteViewWidth(), bottom = ResolutionUtils::SpriteBottom + KBHeight;
    BoutonBack->Object().SetX(0.5f - width / 2);
    BoutonBack->Object().SetY(ResolutionUtils::SpriteTopSafe() - 0.5f);
    champ->Get<SpriteRenderer>()->SetWidth(width);
    champ->Object().SetY(bottom + champ->Get<SpriteRenderer>()->Size().y / 2);
    endpos->SetY(bottom + champ->Get<SpriteRenderer>()->Size().y);
    // The scroll position is kept, or the list would jump to its top whenever the keyboard moves.
    MajListe(false);
}
