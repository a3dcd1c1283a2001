/*
 * Shows a player's card and the two dialogs it opens, one to report the player and one to remove a
 * friend. Each pop-up takes its own kind of data from Datas in InitialiserPopup, and refuses to
 * open without a player. The card takes its OnClose out of itself when it gives way to another
 * pop-up, and passes it on, either directly or inside an action that opens the card again. A
 * request to the server starts with Demander, and its answer comes to a callback that calls
 * FinDemande.
 */
#include <algorithm>

#include "Scripts/Actions/ActionsSocial.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Social/EncartGrade.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/Social/SOSpritesClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/SpriteProgressBar.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/input/TextField.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

// The card of a player, and what it leads to. Who opened the card is told once that it has closed: by the card, or by the
// pop-up in its place.

/// Who a player is, and how far he is. His own card shows him the next grade; others can be reported, and friends removed.
class PopUpProfilJoueur : public Abs_PopUp {
    COMPONENT(PopUpProfilJoueur)
public:
    PopUpProfilJoueur() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;

private:
    void CentrerRang();
    void MontrerProchainGrade();
    void AfficherPopUpInfoRanking();
    void AfficherPopUpSignalerJoueur();
    void AfficherPopUpSupprimerAmi();
    /// Shows the card again.
    Action<> ReafficherProfil(const Action<>& onClose) const;

    Ref<BoutonSprite> BoutonClose, BoutonSignaler, BoutonSupprimer, BoutonInfo;
    // In local units on each side of the middle: 0.7 puts the buttons 1.4 apart.
    float posXBtns = 0.7f;  ///< half the distance between the two buttons
    Ref<ItemClassement> profilAmi;
    Ref<Text> txtPays, txtClassement, txtNumClassement;
    Shared<SOSpritesClassement> soSpritesClassement;
    Ref<SceneObject> parentNonJoueur, parentNextGrade;
    Ref<Text> txtGrade, txtNbLikesNextGrade, txtNextGrade;
    Ref<EncartGrade> encartNextGrade;
    Ref<SpriteProgressBar> jauge;
    // Shared, so that the actions which reopen the card can keep the player after this pop-up is
    // gone.
    std::shared_ptr<ModelAmi> modelAmi;
};

DESCRIBE(PopUpProfilJoueur, Abs_PopUp) {
    REQUIRED(BoutonClose);
    REQUIRED(BoutonSignaler);
    REQUIRED(BoutonSupprimer);
    REQUIRED(BoutonInfo);
    FIELD(posXBtns);
    REQUIRED(profilAmi);
    REQUIRED(txtPays);
    REQUIRED(txtClassement);
    REQUIRED(txtNumClassement);
    REQUIRED(soSpritesClassement);
    REQUIRED(parentNonJoueur);
    REQUIRED(parentNextGrade);
    REQUIRED(txtGrade);
    REQUIRED(txtNbLikesNextGrade);
    REQUIRED(txtNextGrade);
    REQUIRED(encartNextGrade);
    REQUIRED(jauge);
}

bool PopUpProfilJoueur::InitialiserPopup() {
    // The cast gives null for missing data or data of another kind, and the pop-up then reports
    // failure before it touches any widget.
    auto data = std::dynamic_pointer_cast<Data_ProfilJoueur>(Datas);
    if (!data || !data->_modele) return false;
    modelAmi = data->_modele;
    PreparerBouton(BoutonClose, {this, &PopUpProfilJoueur::CloseMe});
    BoutonInfo->action = {this, &PopUpProfilJoueur::AfficherPopUpInfoRanking};
    BoutonSignaler->action = {this, &PopUpProfilJoueur::AfficherPopUpSignalerJoueur};
    BoutonSupprimer->action = {this, &PopUpProfilJoueur::AfficherPopUpSupprimerAmi};

    profilAmi->Init(modelAmi->Rang, modelAmi, true);
    txtPays->SetText(modelAmi->isoPays.empty() ? "" : ModelTexte::GetNomPays(modelAmi->isoPays));
    txtClassement->SetText(ModelTexte::GetTexte(880));
    // A rank of 0 or less means that there is none to show, and a text takes the place of the
    // number.
    txtNumClassement->SetText(modelAmi->Rang > 0 ? Texte::ToSpacedString(modelAmi->Rang) : ModelTexte::GetTexte(1303));
    CentrerRang();
    // The prefix from soSpritesClassement depends on the grade, and must stand before the text it
    // applies to.
    txtGrade->SetText(soSpritesClassement->GetFontClassement(modelAmi->grade) + modelAmi->GetTexteGrade());

    // The two parents exclude each other: one's own card shows the next grade, any other card
    // shows the buttons.
    const bool moi = modelAmi->IsMoi(), ami = ModelAmis::IsAmi(modelAmi->ugc_id);
    parentNonJoueur->SetActive(!moi);
    parentNextGrade->SetActive(moi);
    if (moi) MontrerProchainGrade();
    BoutonSignaler->SetText(879);
    BoutonSupprimer->SetText(689);
    // The two captions need a common size only when both buttons are seen.
    if (ami) Texte::FitTextsSize({BoutonSignaler->texte(), BoutonSupprimer->texte()});
    BoutonSupprimer->Object().SetActive(ami);
    // A friend has both buttons, at -0.7 and 0.7 with the default distance. Without the removal
    // button, the other one stands in the middle.
    BoutonSupprimer->Object().SetLocalX(-posXBtns);
    BoutonSignaler->Object().SetLocalX(ami ? posXBtns : 0);
    return Abs_PopUp::InitialiserPopup();
}

/// A rank is a short number, or a few words.
void PopUpProfilJoueur::CentrerRang() {
    constexpr float ECART = 0.15f;
    // The texts have just changed, so they are laid out now; the widths read below would otherwise
    // not be those of the new texts.
    for (const Ref<Text>& texte : {txtClassement, txtNumClassement}) texte->LayOut(true);
    const float titre = txtClassement->RenderedWidth(), rang = txtNumClassement->RenderedWidth();
    // Centres title, gap and rank as one block around 0. With a title 1.0 wide and a rank 0.45
    // wide, fin is (1.0 - 0.15 - 0.45) / 2 = 0.2: the title runs from -0.8 to 0.2, the rank from
    // 0.35 to 0.8.
    const float fin = (titre - ECART - rang) / 2;  // of the title, which ends at its place; the rank begins at its own
    txtClassement->Object().SetLocalX(fin);
    txtNumClassement->Object().SetLocalX(fin + ECART);
}

// At the last grade GetInfoGrade has nothing for the next one: the badge and the count are hidden
// and the gauge is full.
void PopUpProfilJoueur::MontrerProchainGrade() {
    const auto prochain = ParamsConcours::GetInfoGrade(modelAmi->grade + 1);
    const int likes = modelAmi->nbLikes;
    txtNextGrade->SetText(ModelTexte::GetTexte(687));
    encartNextGrade->Object().SetActive(prochain.has_value());
    txtNbLikesNextGrade->Object().SetActive(prochain.has_value());
    // 30 likes of 120 give 0.25, and 150 of 120 are held at 1. A grade that asks for 0 likes
    // counts as reached, which also avoids a division by zero.
    jauge->SetProgression(prochain && prochain->nbLikes > 0 ? std::min(1.f, float(likes) / float(prochain->nbLikes)) : 1);
    if (!prochain) return;
    encartNextGrade->Init(modelAmi->grade + 1);
    txtNbLikesNextGrade->SetText(Texte::ToSpacedString(likes) + "/" + Texte::ToSpacedString(prochain->nbLikes) + " " +
                                 ModelTexte::GetTexteLikes(likes));
}

// The action holds copies of the player and of onClose and nothing of this pop-up, so it can run
// after the card has closed.
Action<> PopUpProfilJoueur::ReafficherProfil(const Action<>& onClose) const {
    return Unowned{[ami = modelAmi, onClose] {
        PopupManager::AffichePopup(std::make_shared<Data_ProfilJoueur>(ami, onClose), true, true);
    }};
}

void PopUpProfilJoueur::AfficherPopUpInfoRanking() {
    // The exchange leaves the card's own OnClose empty, so its closing tells nobody. The callback
    // travels with the action and belongs to the card that comes back.
    PopupManager::AffichePopup(typePopUps::InfoRankingAlt, true, true, ReafficherProfil(std::exchange(OnClose, {})));
}

void PopUpProfilJoueur::AfficherPopUpSignalerJoueur() {
    // Two ways out are prepared from one callback: as OnClose it ends the visit once the report is
    // sent, and inside ReafficherProfil it waits for the returning card to close.
    const Action<> fermeture = std::exchange(OnClose, {});
    auto data = std::make_shared<Data_SignalerJoueur>(modelAmi, ReafficherProfil(fermeture));
    data->OnClose = fermeture;
    PopupManager::AffichePopup(data, true, true);
}

void PopUpProfilJoueur::AfficherPopUpSupprimerAmi() {
    auto data = std::make_shared<Data_SupprimerAmi>(modelAmi);
    // Here the roles are the other way round: a plain close brings the card back, and the end of
    // the visit is kept in OnClickBouton1 for a removal that succeeds. It must be set before the
    // next line reads it.
    data->OnClickBouton1 = std::exchange(OnClose, {});
    data->OnClose = ReafficherProfil(data->OnClickBouton1);
    PopupManager::AffichePopup(data, true, true);
}

/// A reason that can be ticked.
class ItemSignalerJoueur : public Component {
    COMPONENT(ItemSignalerJoueur)
public:
    void Init(int texte, const Action<>& onClick) {
        _onClick = onClick;
        actionBouton->action = {this, &ItemSignalerJoueur::OnClick};
        txtSignalement->SetText(ModelTexte::GetTexte(texte));
        tick->SetActive(false);
    }
    // The visible mark is itself the state; no separate flag has to be kept in step with it.
    bool IsTicked() const { return tick->IsActive(); }
    const Ref<Text>& GetTextSignalement() const { return txtSignalement; }

private:
    void OnClick() {
        // The mark changes before the callback, because the pop-up reads IsTicked there to set its
        // button.
        tick->SetActive(!IsTicked());
        _onClick();
    }

    Ref<SceneObject> tick;
    Ref<BoutonSprite> actionBouton;
    Ref<Text> txtSignalement;
    Action<> _onClick;
};

DESCRIBE(ItemSignalerJoueur, Component) {
    REQUIRED(tick);
    REQUIRED(actionBouton);
    REQUIRED(txtSignalement);
}

/// What is wrong with a player. At least one reason is needed.
class PopUpSignalerJoueur : public Abs_PopUp {
    COMPONENT(PopUpSignalerJoueur)
public:
    PopUpSignalerJoueur() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;

private:
    void MajBouton();
    void Envoyer();
    void Envoye(bool accepte);
    void Annuler();

    Ref<BoutonSprite> BoutonSignaler, BoutonAnnuler;
    Ref<Text> titre, txtRaison, TxtPlaceholderCommentaire;
    Ref<ItemSignalerJoueur> itemProfilInnaproprie, itemPseudoInnaproprie, itemTropAttaque;
    Ref<CochonCoinPusher> cochon;
    Ref<TextField> TxtInputCommentaire;
    std::shared_ptr<ModelAmi> modelAmi;
};

DESCRIBE(PopUpSignalerJoueur, Abs_PopUp) {
    REQUIRED(BoutonSignaler);
    REQUIRED(BoutonAnnuler);
    REQUIRED(titre);
    REQUIRED(txtRaison);
    REQUIRED(TxtPlaceholderCommentaire);
    REQUIRED(itemProfilInnaproprie);
    REQUIRED(itemPseudoInnaproprie);
    REQUIRED(itemTropAttaque);
    REQUIRED(cochon);
    REQUIRED(TxtInputCommentaire);
}

bool PopUpSignalerJoueur::InitialiserPopup() {
    auto data = std::dynamic_pointer_cast<Data_SignalerJoueur>(Datas);
    if (!data || !data->_modele) return false;
    modelAmi = data->_modele;
    titre->SetText(ModelTexte::GetTexte(929));
    txtRaison->SetText(ModelTexte::GetTexte(889));
    TxtPlaceholderCommentaire->SetText(ModelTexte::GetTexte(892));
    BoutonSignaler->SetText(879);
    BoutonAnnuler->SetText(895);
    Texte::FitTextsSize({BoutonSignaler->texte(), BoutonAnnuler->texte()});
    BoutonSignaler->action = {this, &PopUpSignalerJoueur::Envoyer};
    BoutonAnnuler->action = {this, &PopUpSignalerJoueur::Annuler};

    // One action serves the three reasons: MajBouton reads them all again instead of being told
    // which one changed.
    const Action<> coche(this, &PopUpSignalerJoueur::MajBouton);
    itemProfilInnaproprie->Init(887, coche);
    itemPseudoInnaproprie->Init(885, coche);
    itemTropAttaque->Init(884, coche);
    Texte::FitTextsSize({itemProfilInnaproprie->GetTextSignalement(), itemPseudoInnaproprie->GetTextSignalement(),
                         itemTropAttaque->GetTextSignalement()});
    // Comes after the Init calls, which clear the marks, so the report button starts inactive.
    MajBouton();
    PreparerCochon(cochon, AnimeCochon::Colere);
    return Abs_PopUp::InitialiserPopup();
}

void PopUpSignalerJoueur::MajBouton() {
    BoutonSignaler->SetBoutonActif(itemProfilInnaproprie->IsTicked() || itemPseudoInnaproprie->IsTicked() || itemTropAttaque->IsTicked());
}

void PopUpSignalerJoueur::Envoyer() {
    // Opens the request that Envoye closes, whatever the answer.
    Demander("SignalerJoueur");
    ActionsUGC::SignalerUnJoueur(*modelAmi, itemProfilInnaproprie->IsTicked(), itemPseudoInnaproprie->IsTicked(),
                                 TxtInputCommentaire->Content(), {this, &PopUpSignalerJoueur::Envoye});
}

// A refusal leaves the pop-up open with its marks and comment, so that the player can send it
// again.
void PopUpSignalerJoueur::Envoye(bool accepte) {
    FinDemande();
    if (accepte) CloseMe();
    else AffichageTexte::AfficheMessageErreur(882);
}

void PopUpSignalerJoueur::Annuler() {
    // Cancelling leads back to the card, which holds the same callback. Left here, it would be
    // told of an end that has not come.
    OnClose = {};
    Datas->OnClickBouton1();
}

/// Asks before a friend is removed.
class PopUpSupprimerAmi : public Abs_PopUp {
    COMPONENT(PopUpSupprimerAmi)
public:
    PopUpSupprimerAmi() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;

private:
    void Supprimer();
    void Supprime();

    Ref<BoutonSprite> BoutonClose, BtnSupprimer;
    Ref<Text> titre, text;
};

DESCRIBE(PopUpSupprimerAmi, Abs_PopUp) {
    REQUIRED(BoutonClose);
    REQUIRED(BtnSupprimer);
    REQUIRED(titre);
    REQUIRED(text);
}

// The model is checked here once, which is why Supprimer can use a static cast and dereference it.
bool PopUpSupprimerAmi::InitialiserPopup() {
    auto data = std::dynamic_pointer_cast<Data_SupprimerAmi>(Datas);
    if (!data || !data->_modele) return false;
    titre->SetText(ModelTexte::GetTexte(1150));
    // The player's gender is passed along to choose the form of the sentence.
    text->SetText(ModelTexte::GetTexte(1151, data->_modele->genre));
    PreparerBouton(BoutonClose, {this, &PopUpSupprimerAmi::CloseMe});
    PreparerBouton(BtnSupprimer, {this, &PopUpSupprimerAmi::Supprimer});
    BtnSupprimer->SetText(1152);
    return Abs_PopUp::InitialiserPopup();
}

void PopUpSupprimerAmi::Supprimer() {
    Demander("SupprimerAmi");
    const ModelAmi& ami = *std::static_pointer_cast<Data_SupprimerAmi>(Datas)->_modele;
    ActionsSocial::DeleteFriend(ami.ugc_id, ami.no_joueur, {this, &PopUpSupprimerAmi::Supprime});
}

void PopUpSupprimerAmi::Supprime() {
    FinDemande();
    // Must come before CloseMe, since until now OnClose is the action that reopens the card.
    OnClose = Datas->OnClickBouton1;  // the card does not come back
    CloseMe();
}
