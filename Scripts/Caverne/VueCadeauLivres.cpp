/*
 * Shows the winners as a grid of cards, a page at a time. Init lays out the grid and requests the
 * first page; arrows and resizing go through SetPage, and each answer ends in OnCompleteCadeaux,
 * which fills the cards. The page size lives in ModelCadeauxGagnes and follows from the number of
 * columns, so layout comes before any request.
 */
#include "Scripts/Caverne/VueCadeauLivres.h"

#include "Scripts/Caverne/GagnantParentRV.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(VueCadeauLivres, AsyncBehaviour) {
    REQUIRED(txtPage);
    REQUIRED(txtKdoGagne);
    REQUIRED(txtValeurTotale);
    REQUIRED(txtPageTitre);
    REQUIRED(ToScroll);
    REQUIRED(header);
    REQUIRED(toDroite);
    REQUIRED(toGauche);
    REQUIRED(btnClose);
    FIELD(sizeXLarge);
    FIELD(sizeXItem);
    FIELD(sizeYItem);
    FIELD(espacementY);
}

void VueCadeauLivres::Init(const Action<>& onClose, const Action<>& onPremierePage) {
    onPremierePage_ = onPremierePage;
    btnClose->action = onClose;
    txtKdoGagne->SetText(ModelCarouselGagnants::TexteTotal());
    txtValeurTotale->SetText(ModelCarouselGagnants::TexteValeur());
    txtPageTitre->SetText(ModelTexte::GetTexte(1593));
    ResolutionUtils::OnResolutionChangeSimple.AddOnce({this, &VueCadeauLivres::OnResize});
    // Has to come before GetInfosCadeaux, since it sets the page size that decides how many
    // winners are requested.
    Placer();
    toDroite->action = {this, &VueCadeauLivres::NextPage};
    toGauche->action = {this, &VueCadeauLivres::PrevPage};
    lastPage = 1;
    // Page 0 empties the list left by an earlier visit and begins at page 1, which is why lastPage
    // is set to 1 beforehand.
    ModelCadeauxGagnes::GetInfosCadeaux(0, {this, &VueCadeauLivres::OnCompleteCadeaux});
}

// Must name the same object and method as in Init, or the event would go on calling a destroyed
// view.
void VueCadeauLivres::Destroyed() { ResolutionUtils::OnResolutionChangeSimple.Remove({this, &VueCadeauLivres::OnResize}); }

void VueCadeauLivres::OnResize() {
    const int avant = ModelCadeauxGagnes::NbGagnantsParPage;
    Placer();
    const int apres = ModelCadeauxGagnes::NbGagnantsParPage;
    // Page 3 of 9 begins at index 18; with 12 a page, 18 / 12 + 1 gives page 2, which holds
    // indexes 12 to 23.
    if (apres != avant) SetPage((lastPage - 1) * avant / apres + 1);  // the one with the first gift that showed
}

void VueCadeauLivres::Placer() {
    constexpr int RANGEES = 3;
    const float largeur = ResolutionUtils::SpriteViewWidth(), haut = ResolutionUtils::SpriteTopSafe();
    btnClose->Object().SetPosition({largeur / 2 - 0.5f, haut - 0.5f, 0});
    header->SetPosition({0, haut - 1, 0});

    const int colonnes = largeur >= sizeXLarge ? 4 : 3;
    ModelCadeauxGagnes::SetNbGagnantsParPages(colonnes * RANGEES);
    // Surplus cards go from the end, so the remaining ones keep their indexActu.
    for (; int(cadeaux.size()) > colonnes * RANGEES; cadeaux.pop_back()) Scene::Destroy(Ref<SceneObject>(cadeaux.back()->Object()));
    while (int(cadeaux.size()) < colonnes * RANGEES) {
        const auto carte = Templates::Instantiate<GagnantParentRV>("Caverne/Livre", ToScroll);
        if (!carte) return;
        carte->indexActu = int(cadeaux.size());
        carte->Object().SetActive(false);  // until its gift is known
        cadeaux.push_back(carte);
    }
    // The free width is shared equally between the columns and both edges: at width 6, four cards
    // of 1.23 leave 1.08, or 0.216 for each of five gaps. The first card's centre is then at -3 +
    // 0.216 + 0.615 = -2.169, as x counts from the middle of the screen.
    const float ecart = (largeur - sizeXItem * float(colonnes)) / float(colonnes + 1);
    for (int i = 0; i < int(cadeaux.size()); ++i)
        cadeaux[size_t(i)]->Object().SetLocalPosition({sizeXItem * 0.5f - largeur * 0.5f + ecart + float(i % colonnes) * (ecart + sizeXItem),
                                                       1 - float(i / colonnes) * (sizeYItem + espacementY), 0});
}

void VueCadeauLivres::NextPage() {
    if (lastPage < ModelCadeauxGagnes::NbPages()) SetPage(lastPage + 1);
}
void VueCadeauLivres::PrevPage() {
    if (lastPage > 1) SetPage(lastPage - 1);
}
void VueCadeauLivres::SetPage(int page) {
    // Set before the call, because winners that are already here are delivered at once and
    // OnCompleteCadeaux reads lastPage.
    lastPage = page;
    ModelCadeauxGagnes::GetInfosCadeaux(page, {this, &VueCadeauLivres::OnCompleteCadeaux});
}

void VueCadeauLivres::OnCompleteCadeaux(const ModelCadeauxGagnes::Liste& gagnants) {
    // The number of pages is worked out at each answer, as the total can change with it.
    txtPage->SetText(Texte::ToSpacedString(lastPage) + "/" + Texte::ToSpacedString(ModelCadeauxGagnes::NbPages()));
    toGauche->Object().SetActive(lastPage > 1);
    toDroite->Object().SetActive(lastPage < ModelCadeauxGagnes::NbPages());
    for (size_t i = 0; i < cadeaux.size(); ++i) {
        // A short last page hides the cards it can't fill.
        cadeaux[i]->Object().SetActive(i < gagnants.size());
        if (i < gagnants.size()) cadeaux[i]->SetGagnant(gagnants[i]);
    }
    // The action is taken out before it is called, so it runs for the first answer only, even if
    // it leads back here.
    std::exchange(onPremierePage_, {})();
}
