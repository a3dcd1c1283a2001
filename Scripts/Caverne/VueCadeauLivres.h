#pragma once
#include <vector>

#include "Scripts/Caverne/ModelCadeauxGagnes.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class BoutonSprite;
class GagnantParentRV;
class Text;

/// The gifts that players have won, page by page, as a grid of cards.
class VueCadeauLivres : public AsyncBehaviour {
    COMPONENT(VueCadeauLivres)
public:
    void Init(const Action<>& onClose, const Action<>& onPremierePage);
    void NextPage();
    void PrevPage();
    void SetPage(int page);

    void Destroyed() override;

private:
    void OnResize();
    void Placer();  ///< by the screen's size: its edges, and how many cards fit
    void OnCompleteCadeaux(const ModelCadeauxGagnes::Liste& gagnants);

    Ref<Text> txtPage, txtKdoGagne, txtValeurTotale, txtPageTitre;
    Ref<SceneObject> ToScroll;  ///< holds the cards
    Ref<SceneObject> header;
    Ref<BoutonSprite> toDroite, toGauche, btnClose;
    float sizeXLarge = 6;  ///< from this width on there are four columns
    float sizeXItem = 1.23f, sizeYItem = 1.95f, espacementY = 0.3f;

    std::vector<Ref<GagnantParentRV>> cadeaux;  ///< row by row
    int lastPage = 1;
    Action<> onPremierePage_;
};
