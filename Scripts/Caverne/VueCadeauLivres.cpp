#include "Scripts/Caverne/VueCadeauLivres.h"

#include "Scripts/Caverne/GagnantParentRV.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/scene/SceneObject.h"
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
    const float haut = ResolutionUtils::SpriteTopSafe();
    btnClose->Object().SetPosition({ResolutionUtils::SpriteViewWidth() / 2 - 0.5f, haut - 0.5f, 0});
    header->SetPosition({0, haut - 1, 0});
    CreerGrille();
    toDroite->action = {this, &VueCadeauLivres::NextPage};
    toGauche->action = {this, &VueCadeauLivres::PrevPage};
    lastPage = 1;
    ModelCadeauxGagnes::GetInfosCadeaux(0, {this, &VueCadeauLivres::OnCompleteCadeaux});
}

void VueCadeauLivres::CreerGrille() {
    constexpr int RANGEES = 3;
    const float largeur = ResolutionUtils::SpriteViewWidth();
    const int colonnes = largeur >= sizeXLarge ? 4 : 3;
    ModelCadeauxGagnes::SetNbGagnantsParPages(colonnes * RANGEES);
    const float ecart = (largeur - sizeXItem * float(colonnes)) / float(colonnes + 1);
    for (int i = 0; i < colonnes * RANGEES; ++i) {
        const auto carte = Templates::Instantiate<GagnantParentRV>("Caverne/Livre", ToScroll);
        if (!carte) return;
        carte->Object().SetLocalPosition({sizeXItem * 0.5f - largeur * 0.5f + ecart + float(i % colonnes) * (ecart + sizeXItem),
                                          1 - float(i / colonnes) * (sizeYItem + espacementY), 0});
        carte->indexActu = i;
        cadeaux.push_back(carte);
    }
}

void VueCadeauLivres::NextPage() {
    if (lastPage < ModelCadeauxGagnes::NbPages()) SetPage(lastPage + 1);
}
void VueCadeauLivres::PrevPage() {
    if (lastPage > 1) SetPage(lastPage - 1);
}
void VueCadeauLivres::SetPage(int page) {
    lastPage = page;
    ModelCadeauxGagnes::GetInfosCadeaux(page, {this, &VueCadeauLivres::OnCompleteCadeaux});
}

void VueCadeauLivres::OnCompleteCadeaux(const ModelCadeauxGagnes::Liste& gagnants) {
    txtPage->SetText(Texte::ToSpacedString(lastPage) + "/" + Texte::ToSpacedString(ModelCadeauxGagnes::NbPages()));
    for (size_t i = 0; i < cadeaux.size(); ++i) {
        cadeaux[i]->Object().SetActive(i < gagnants.size());
        if (i < gagnants.size()) cadeaux[i]->SetGagnant(gagnants[i]);
    }
    std::exchange(onPremierePage_, {})();
}
