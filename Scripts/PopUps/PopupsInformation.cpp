/*
 * Five pop-ups that show a message with one or two buttons. Each fills its texts and button
 * actions in InitialiserPopup, then hands over to the base class and returns its result.
 * PopupTitreTexteBouton takes its words from the caller through Datas, while the others use fixed
 * text ids or literals. The widgets come from the template and are used without a null check, so
 * they must be listed as REQUIRED in DESCRIBE.
 */
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

// The pop-ups that only tell something. Templates bring them to life, and nobody else calls them.

/// A title, a text and a button, all given by the caller.
class PopupTitreTexteBouton : public Abs_PopUp {
    COMPONENT(PopupTitreTexteBouton)
public:
    PopupTitreTexteBouton() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;

private:
    Ref<Text> titre, texte;
    Ref<BoutonSprite> Bouton;
};

DESCRIBE(PopupTitreTexteBouton, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(texte);
    REQUIRED(Bouton);
}

bool PopupTitreTexteBouton::InitialiserPopup() {
    // The cast gives null when Datas is empty or holds another kind of data. The method then
    // returns false before it touches a widget.
    auto data = std::dynamic_pointer_cast<Data_TitreTexteBouton>(Datas);
    if (!data) return false;
    titre->SetText(data->txtTitre);
    texte->SetText(data->txtTexte);
    PreparerBouton(Bouton, {this, &PopupTitreTexteBouton::CloseMe});
    Bouton->SetText(data->txtBouton, false);
    // The assignment runs from right to left, so the caller's flag reaches LibreDuTuto first and
    // the button second. Both are written even when the flag is false.
    Bouton->ToujoursCliquable = LibreDuTuto = data->_btnToujoursClickable;
    return Abs_PopUp::InitialiserPopup();
}

/// Says that gifts are no purchase, and leads to the legal page.
class PopUpDisclaimer : public Abs_PopUp {
    COMPONENT(PopUpDisclaimer)
public:
    PopUpDisclaimer() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;
    void ToOpenLegal();

private:
    Ref<BoutonSprite> BoutonOui, BoutonNon;
    Ref<Text> titre, texte;
};

DESCRIBE(PopUpDisclaimer, Abs_PopUp) {
    REQUIRED(BoutonOui);
    REQUIRED(BoutonNon);
    REQUIRED(titre);
    REQUIRED(texte);
}

bool PopUpDisclaimer::InitialiserPopup() {
    titre->SetText(ModelTexte::GetTexte(74));
    texte->SetText(ModelTexte::GetTexte(75));
    PreparerBouton(BoutonOui, {this, &PopUpDisclaimer::ToOpenLegal});
    PreparerBouton(BoutonNon, {this, &PopUpDisclaimer::CloseMe});
    BoutonOui->SetText(81);
    BoutonNon->SetText(82);
    // The fit comes after both labels have their words, since it depends on how long they are.
    Texte::FitTextsSize({BoutonOui->texte(), BoutonNon->texte()});
    return Abs_PopUp::InitialiserPopup();
}

void PopUpDisclaimer::ToOpenLegal() {
    // Closing first is possible because OpenLegal is static and needs nothing from this object.
    CloseMe();
    ComportementsPlateforme::OpenLegal();
}

/// The support has answered and the player has not read it for long: the button opens its messages.
class PopupForceAccesCRM : public Abs_PopUp {
    COMPONENT(PopupForceAccesCRM)
public:
    bool InitialiserPopup() override;
    void AfficheCRM();

private:
    Ref<BoutonSprite> bouton;
    Ref<Text> texte;
};

DESCRIBE(PopupForceAccesCRM, Abs_PopUp) {
    REQUIRED(bouton);
    REQUIRED(texte);
}

bool PopupForceAccesCRM::InitialiserPopup() {
    texte->SetText(ModelTexte::GetTexte(1537));
    PreparerBouton(bouton, {this, &PopupForceAccesCRM::AfficheCRM}, 1, 0.25f);
    bouton->SetText(1538);
    bouton->ToujoursCliquable = true;
    // The count falls to zero when the pop-up is prepared, not when the button is pressed.
    // PopupsInterActions asks for this pop-up while the count is at least 1, so a count left
    // standing could bring it back on the next pass.
    ModelPrincipal::NbMessagesCRMNonLus = 0;
    return Abs_PopUp::InitialiserPopup();
}

void PopupForceAccesCRM::AfficheCRM() {
    ComportementsPlateforme::OpenMessagerie({});
    CloseMe();
}

/// The support's messages: they are read on its page.
class PopupMessagerie : public Abs_PopUp {
    COMPONENT(PopupMessagerie)
public:
    bool InitialiserPopup() override;

private:
    Ref<Text> titre;
    Ref<BoutonSprite> bouton;
};

DESCRIBE(PopupMessagerie, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(bouton);
}

bool PopupMessagerie::InitialiserPopup() {
    titre->SetText("MESSAGERIE");
    bouton->SetText(1538);
    // Unlike AfficheCRM, this action does not call CloseMe, so the pop-up stays after the press.
    // The lambda captures nothing and does not depend on the pop-up's lifetime.
    bouton->action = [] { ComportementsPlateforme::OpenMessagerie({}); };
    return Abs_PopUp::InitialiserPopup();
}

/// What the rewards are for, in English only.
class PopupReglements : public Abs_PopUp {
    COMPONENT(PopupReglements)
public:
    PopupReglements() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;

private:
    Ref<Text> titre, texte;
    Ref<BoutonSprite> Bouton;
};

DESCRIBE(PopupReglements, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(texte);
    REQUIRED(Bouton);
}

bool PopupReglements::InitialiserPopup() {
    titre->SetText("Information");
    // The adjacent literals join into one string. Its line breaks are set by hand, with a double
    // one between paragraphs, so new wording needs its breaks placed again.
    texte->SetText(
        "The reward features\nincluded in the game\nare designed to\nenrich the overall experience.\n\n"
        "Grumbo Zelto\nis first and foremost\na source of entertainment.\n\n"
        "These marketing initiatives\nare intended to enhance\nplayer engagement and enjoyment,\nwithout representing\n"
        "the core purpose of the game.\n\n"
        "While players may occasionally\nreceive real-life rewards,\nwe suggest that\nthose primarily interested\n"
        "in obtaining such items\nconsider purchasing them directly,\nas the game is primarily\ndesigned for entertainment.");
    PreparerBouton(Bouton, {this, &PopupReglements::CloseMe});
    Bouton->SetText("CONTINUER");
    return Abs_PopUp::InitialiserPopup();
}
