/*
 * Fills two pop-ups that explain something and are then closed. The first does its work in
 * InitialiserPopup: it turns the ball counts of an offer into lines and sizes the frame to fit
 * them. The second has a header that starts at its hidden height, slides in from PopupOK and back
 * out from CloseMe. Both prepare their contents before they hand over to the base class.
 */
#include <algorithm>

#include "Scripts/Boutique/Gratuit/InfoJetonsTimer.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsMedailles.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// What the shop explains. The queue of pop-ups brings these to life, and nobody else calls them.

/// The balls of an offer, level by level.
class PopUpInfoBoutique : public Abs_PopUp {
    COMPONENT(PopUpInfoBoutique)
public:
    PopUpInfoBoutique() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;

private:
    Ref<Text> titre, txtContient;
    Ref<BoutonSprite> BtnOk;
    Ref<SpriteRenderer> cadre;
    Ref<SceneObject> ParentToCenter;           ///< hangs from the frame's upper edge
    // Their number is the limit of levels shown. Each line needs a Text and a SpriteRenderer below
    // it.
    std::vector<Ref<SceneObject>> parentContenu;  ///< a line for each level
    // Needs at least one entry, as the last one serves for the levels beyond the list.
    std::vector<Shared<Sprite>> spritesBilles;  ///< by level
    // Heights of the frame's head, of one line and of its foot.
    static constexpr float TETE = 1.75f, LIGNE = 0.68f, PIED = 1.6f;
};

DESCRIBE(PopUpInfoBoutique, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(txtContient);
    REQUIRED(BtnOk);
    REQUIRED(cadre);
    REQUIRED(ParentToCenter);
    REQUIRED(parentContenu);
    REQUIRED(spritesBilles);
}

bool PopUpInfoBoutique::InitialiserPopup() {
    auto data = std::dynamic_pointer_cast<Data_InfoBoutique>(Datas);
    if (!data || (!data->_offre && !data->_OffreMedailles)) return false;
    titre->SetText(data->_titre);
    txtContient->SetText(ModelTexte::GetTexte(511));
    PreparerBouton(BtnOk, {this, &PopUpInfoBoutique::CloseMe});
    BtnOk->SetText(513);

    // If both offers are set, the first one counts; only that kind has extra balls from a
    // promotion.
    const std::vector<int> billes = data->_offre ? data->_offre->nbBilles : data->_OffreMedailles->nbBilles;
    const std::vector<int> enPlus = data->_offre ? data->_offre->GetNbBillesAddPromo() : std::vector<int>();
    size_t ligne = 0;
    Texte::Textes textes;
    // NIVEAU walks the levels, LIGNE the lines in use. Counts of 5, 0, 2 fill two lines, for
    // levels 1 and 3, without a gap between them.
    for (size_t niveau = 0; niveau < billes.size() && ligne < parentContenu.size(); ++niveau) {
        // Tested before the extra balls are added: a level without balls of its own stays out.
        if (billes[niveau] < 1) continue;
        const int nombre = billes[niveau] + (niveau < enPlus.size() ? enPlus[niveau] : 0);
        const Ref<SceneObject> objet = parentContenu[ligne++];
        const Ref<Text> texte = objet->GetInChildren<Text>(true);
        texte->SetText(Texte::Replace(ModelTexte::GetTexte(512), {"{nb}", "{niv}"}, {Texte::ToSpacedString(nombre), std::to_string(niveau + 1)}));
        objet->GetInChildren<SpriteRenderer>(true)->SetSprite(spritesBilles[std::min(niveau, spritesBilles.size() - 1)]);
        // LIGNE is already one further, so the first line lies at -1.75 - 0.34 = -2.09, the second
        // at -2.77: each in the middle of its strip.
        objet->SetLocalY(-TETE - LIGNE * (float(ligne) - 0.5f));
        textes.push_back(texte);
    }
    for (size_t i = ligne; i < parentContenu.size(); ++i) parentContenu[i]->SetActive(false);
    Texte::FitTextsSize(textes);
    // Two lines give 1.75 + 1.36 + 1.6 = 4.71. The contents hang from 2.355, and the button lies
    // at 0.8 - 4.71 = -3.91, halfway up the foot.
    const float hauteur = TETE + LIGNE * float(ligne) + PIED;
    cadre->SetHeight(hauteur);
    ParentToCenter->SetLocalY(hauteur / 2);
    BtnOk->Object().SetLocalY(PIED / 2 - hauteur);
    return Abs_PopUp::InitialiserPopup();
}

/// The purse is full: tokens are to be spent before there are free ones again.
class PopupDepenseJetons : public Abs_PopUp {
    COMPONENT(PopupDepenseJetons)
public:
    PopupDepenseJetons() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;
    void PopupOK() override;
    void CloseMe() override;

private:
    Ref<BoutonSprite> btnDepense;
    Ref<Text> txtDepense;
    Ref<InfoJetonsTimer> infoJetonsTimer;
    Ref<SceneObject> parentHeader;
    float posYHeaderHide = 5.72f, posYHeaderShow = 3.258f;
};

DESCRIBE(PopupDepenseJetons, Abs_PopUp) {
    REQUIRED(btnDepense);
    REQUIRED(txtDepense);
    REQUIRED(infoJetonsTimer);
    REQUIRED(parentHeader);
    FIELD(posYHeaderHide);
    FIELD(posYHeaderShow);
}

bool PopupDepenseJetons::InitialiserPopup() {
    PreparerBouton(btnDepense, {this, &PopupDepenseJetons::CloseMe}, 1, 0.25f);
    btnDepense->SetText(1300);
    // Has to start hidden, or PopupOK would have nothing to slide in.
    parentHeader->SetLocalY(posYHeaderHide);
    infoJetonsTimer->SetTextTimer();
    // The timer's own close button and collider are switched off; btnDepense is the one wired to
    // CloseMe here.
    infoJetonsTimer->DisplayBtnClose(false);
    infoJetonsTimer->DisplayCollider(false);
    txtDepense->SetText(ModelTexte::GetTexte(1299));
    return Abs_PopUp::InitialiserPopup();
}

void PopupDepenseJetons::PopupOK() {
    Abs_PopUp::PopupOK();
    Tweens::MoveLocalY(*parentHeader, posYHeaderShow, 0.2f);
}

void PopupDepenseJetons::CloseMe() {
    Abs_PopUp::CloseMe();
    // Not awaited: the header leaves while the pop-up closes, in half the time it took to come.
    Tweens::MoveLocalY(*parentHeader, posYHeaderHide, 0.1f);
}
