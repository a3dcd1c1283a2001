// A new trade: a card that the player has twice, then the friend who may have it; and that it was sent.

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/ParentPuzzles.h"
#include "Scripts/Collections/PopupTroc.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/InviterUnAmi.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/LignesEnVue.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

using Ami = std::shared_ptr<ModelAmi>;

/// A friend who may have the card.
class ItemAmiCreerTroc : public Component {
    COMPONENT(ItemAmiCreerTroc)
public:
    // The tap comes long after this call, so the lambda holds its own copies of the friend and of
    // onChoose.
    void Init(const Ami& ami, const Action<Ami>& onChoose, const Action<>& onAfficheProfil, const Action<>& onCloseProfil) {
        itemClassement->Init(ami->Rang, ami, false, onAfficheProfil, onCloseProfil);
        btnChoisir->SetText(64);
        btnChoisir->action = {this, [=] { onChoose(ami); }};
    }
    const Ref<ItemClassement>& Joueur() const { return itemClassement; }
    // Height of one row; MajListeAmis goes down by this much for each friend.
    float sizeY = 0.8f;

private:
    Ref<ItemClassement> itemClassement;
    Ref<BoutonSprite> btnChoisir;
};

DESCRIBE(ItemAmiCreerTroc, Component) {
    REQUIRED(itemClassement);
    REQUIRED(btnChoisir);
    FIELD(sizeY);
}

// It was sent

class PopupTrocAEnvoye : public PopupTroc {
    COMPONENT(PopupTrocAEnvoye)
public:
    PopupTrocAEnvoye() : PopupTroc(A_ENVOYE) {}
    void Init(const Ami& ami, int idCarte) {
        // Parti brings the header's button back once the popup has gone.
        Navigation::MasquerBoutonHeader(true);
        titre->SetText(ModelTexte::GetTexte(457));
        MontrerAmi(*profilAmi, ami);
        txtCarteEnvoye->SetText(ModelTexte::GetTexte(458));
        MontrerCarte(*carteEnvoye, idCarte);
    }

private:
    void PopupOk() override { ProposerFermer(459); }
    void Parti() override {
        Navigation::HeaderSurPopup(false, true);
        Navigation::AfficherBoutonHeader(true);
    }

    Ref<Text> titre, txtCarteEnvoye;
    Ref<ItemClassement> profilAmi;
    Ref<ItemGrilleCollection> carteEnvoye;
};

DESCRIBE(PopupTrocAEnvoye, PopupTroc) {
    REQUIRED(titre);
    REQUIRED(profilAmi);
    REQUIRED(txtCarteEnvoye);
    REQUIRED(carteEnvoye);
}

// The kind given to Ouvrir has to be the one that PopupTrocAEnvoye passes to its base, as the
// popup is cast to that class. The friend and the card are captured by value, so they don't depend
// on the caller's variables when Init runs.
void Trocs::AfficherPopupTrocAEnvoye(const Ami& ami, int idCarte, const Action<>& onClose) {
    PopupTroc::Ouvrir(PopupTroc::A_ENVOYE, onClose,
                      Unowned{[=](Ref<PopupTroc> popup) { popup.As<PopupTrocAEnvoye>()->Init(ami, idCarte); }});
}

// The proposal

class PopupCreerTroc : public PopupTroc {
    COMPONENT(PopupCreerTroc)
public:
    PopupCreerTroc() : PopupTroc(CREER) {}
    void Init(int idCarte, int numPuzzle);

    void LateStep() override { lignesAmis.Suivre(); }

private:
    // carteChoisie also tells which step is shown: -1 while a card is being chosen, an id once the
    // friends are listed. The close button goes to the place of that step.
    void PopupOk() override { DisplayBtnClose(carteChoisie == -1 ? posCloseChoix : posCloseAmi); }
    void OnResize() override {
        PopupTroc::OnResize();
        // Does nothing when the popup was opened with a card already chosen, since no album was
        // made then.
        parentPuzzles->OnResize();
    }
    void Cacher() override {
        PopupTroc::Cacher();
        // Also stops the pager from filling further albums, one a frame, behind a hidden popup.
        parentPuzzles->HideOtherPuzzles();
    }

    void ChoixPiece(Ref<ItemGrilleCollection> item);
    void CheckAfficherListeAmis();
    void HideHUDCheckAmis();
    void ApresCheckAmis(bool peut);
    Task<> AfficherListeAmis();
    void MajListeAmis();
    void OnAfficheProfil();
    void OnCloseProfil();
    void OnChooseAmi(Ami ami);
    void OnCompleteCreerEchange(ResultatCreerEchange resultat);

    Ref<Text> txtFooter;  ///< what to do now

    Ref<SceneObject> parentChoixCarte, posCloseChoix;
    Ref<Text> txtCarteATroquer;
    Ref<ParentPuzzles> parentPuzzles;

    Ref<SceneObject> parentChoixAmis, posCloseAmi, parentItemsAmis;
    Ref<Text> txtChoixAmis;
    Ref<SpriteScrollController> listeAmi;
    Ref<StencilMaskGroup> masqueAmis;
    Ref<ItemAmiCreerTroc> modeleAmi;
    Ref<InviterUnAmi> inviterUnAmi;
    LignesEnVue<ItemAmiCreerTroc> lignesAmis;

    int carteChoisie = -1;  ///< its id
    // Kept until the answer to the request arrives, as the next popup shows him.
    Ami amiChoisi;
};

DESCRIBE(PopupCreerTroc, PopupTroc) {
    REQUIRED(txtFooter);
    REQUIRED(parentChoixCarte);
    REQUIRED(posCloseChoix);
    REQUIRED(txtCarteATroquer);
    REQUIRED(parentPuzzles);
    REQUIRED(parentChoixAmis);
    REQUIRED(posCloseAmi);
    REQUIRED(parentItemsAmis);
    REQUIRED(txtChoixAmis);
    REQUIRED(listeAmi);
    REQUIRED(masqueAmis);
    REQUIRED(modeleAmi);
    REQUIRED(inviterUnAmi);
}

void Trocs::AfficherPopupCreerTroc(const Action<>& onClose, int idCarte, int numPuzzle) {
    PopupTroc::Ouvrir(PopupTroc::CREER, onClose,
                      Unowned{[=](Ref<PopupTroc> popup) { popup.As<PopupCreerTroc>()->Init(idCarte, numPuzzle); }});
}

// With idCarte -1 the player first picks a card, and numPuzzle may name the album to start on.
// With a card given, the popup opens straight on the friends.
void PopupCreerTroc::Init(int idCarte, int numPuzzle) {
    PreparerClose();
    txtCarteATroquer->SetText(ModelTexte::GetTexte(466));
    txtChoixAmis->SetText(ModelTexte::GetTexte(467));
    inviterUnAmi->Init(ModelTexte::GetTexte(1116));
    carteChoisie = idCarte;
    const bool choix = idCarte == -1;
    txtFooter->SetText(ModelTexte::GetTexte(choix ? 464 : 465));
    parentChoixCarte->SetActive(choix);
    // The step in view stands at 0. The cards wait at -8 and the friends at 8, which are the ends
    // of the slide in AfficherListeAmis.
    parentChoixCarte->SetLocalX(choix ? 0 : -8);
    parentChoixAmis->SetActive(!choix);
    parentChoixAmis->SetLocalX(choix ? 8 : 0);
    if (!choix) {
        parentPuzzles->ActiveSwipe(false);
        return MajListeAmis();
    }
    // ChoixPiece takes the place of the pager's own answer to a tap, so a card is chosen here and
    // not opened.
    parentPuzzles->InstancierLesPuzzles({}, false, {this, &PopupCreerTroc::ChoixPiece}, {}, true, false);
    // Comes after InstancierLesPuzzles, which goes back to album 0 and sizes the list against
    // which the number is checked. Without animation the popup opens on the right album.
    if (numPuzzle != -1) parentPuzzles->AfficherBonPuzzle(numPuzzle, false, false, false);
}

// Asks for at least two copies: with one the player gets a message and nothing changes, with two
// the trade goes on. The choice is stored before the social check, whose answer comes through a
// callback; after a refusal another tap replaces it.
void PopupCreerTroc::ChoixPiece(Ref<ItemGrilleCollection> item) {
    const auto [album, place] = ParamsCollections::GetInfosCartePuzzle(item->id());
    if (ModelCollections::GetNbCartePuzzle(album, place) < 2) return AffichageTexte::AfficheMessageErreur(468);
    carteChoisie = item->id();
    CheckAfficherListeAmis();
}

// Trades with friends need an account with a profile

void PopupCreerTroc::CheckAfficherListeAmis() {
    Abs_vue::ActionSociale({this, &PopupCreerTroc::ApresCheckAmis}, false, {this, &PopupCreerTroc::HideHUDCheckAmis},
                           ActionsSociales::CreerTroc, true);
}
void PopupCreerTroc::HideHUDCheckAmis() {
    txtFooter->Object().SetActive(false);
    parentPuzzles->ActiveSwipe(false);
    Navigation::HeaderSurPopup(false, true);
}
// The footer and the header come back whatever the answer. Swiping comes back only on a refusal,
// because the list of friends has no use for it.
void PopupCreerTroc::ApresCheckAmis(bool peut) {
    txtFooter->Object().SetActive(true);
    Navigation::HeaderSurPopup(true, true);
    if (peut) AfficherListeAmis();
    else parentPuzzles->ActiveSwipe(true);
}

// Slides from the cards to the friends. Both panels move 8 to the left in the same time and at a
// steady pace, so they keep their distance: halfway they stand at -4 and 4. The close button is
// away during the slide and returns at its new place when the friends have arrived.
Task<> PopupCreerTroc::AfficherListeAmis() {
    txtFooter->SetText(ModelTexte::GetTexte(465));
    // HideHUDCheckAmis may have done this already; the arrows don't move twice.
    parentPuzzles->ActiveSwipe(false);
    HideBtnClose();
    parentPuzzles->HideOtherPuzzles();
    Tweens::Kill(parentChoixCarte);
    constexpr float DUREE = 0.3f;
    RetenirDoigtHatif(DUREE);
    // Switched off only at the end, so the cards stay visible while they leave.
    Tweens::MoveLocalX(*parentChoixCarte, -8, DUREE).Ease(Easing::Linear).OnEnd({this, [this] { parentChoixCarte->SetActive(false); }});
    parentChoixAmis->SetActive(true);
    MajListeAmis();
    Tweens::Kill(parentChoixAmis);
    co_await Tweens::MoveLocalX(*parentChoixAmis, 0, DUREE).Ease(Easing::Linear);
    DisplayBtnClose(posCloseAmi);
}

void PopupCreerTroc::MajListeAmis() {
    // A copy: rows are filled from it by rank, and those ranks must go on matching the places even
    // if the model's list changes.
    const auto amis = ModelAmis::liste_amis_externes;
    std::vector<float> places;
    float y = 0;
    // Three friends at a height of 0.8 get 0, -0.8 and -1.6, and y ends at -2.4, where the
    // invitation goes. Without friends the invitation is at 0.
    for (size_t i = 0; i < amis.size(); ++i, y -= modeleAmi->sizeY) places.push_back(y);
    // Measured over all the friends and given to each row, so the rows share the same sizes
    // whichever of them are in view.
    const auto tailles = modeleAmi->Joueur()->TaillesPour({amis.begin(), amis.end()});
    lignesAmis.Montrer(masqueAmis, parentItemsAmis, modeleAmi, places, {this, [this, amis, tailles](ItemAmiCreerTroc& item, size_t rang) {
        item.Init(amis[rang], {this, &PopupCreerTroc::OnChooseAmi}, {this, &PopupCreerTroc::OnAfficheProfil},
                  {this, &PopupCreerTroc::OnCloseProfil});
        item.Joueur()->SetTailles(tailles);
    }});
    inviterUnAmi->Object().SetLocalY(y);
    y -= inviterUnAmi->sizeYItemAmisInvite;
    // y is negative, so a longer list gives more overflow: y = -9 gives 3.4, and one more row of
    // 0.8 gives 4.2.
    listeAmi->SetContentOverflowY(0, -6.6f - y + 1);
}

// The list stays off while a profile is open; OnCloseProfil turns it on again.
void PopupCreerTroc::OnAfficheProfil() {
    listeAmi->Desactiver();
    txtFooter->Object().SetActive(false);
}
void PopupCreerTroc::OnCloseProfil() {
    listeAmi->Activer();
    txtFooter->Object().SetActive(true);
    MajListeAmis();  // he may be no friend any more
}

// The request takes the album and the place in it, not the card's id. Demander is matched by
// Repondu when the answer comes.
void PopupCreerTroc::OnChooseAmi(Ami ami) {
    amiChoisi = ami;
    Demander("CreerEchange");
    const auto [album, place] = ParamsCollections::GetInfosCartePuzzle(carteChoisie);
    ActionsCollections::CreerEchange(album, place, *ami, {this, &PopupCreerTroc::OnCompleteCreerEchange});
}

void PopupCreerTroc::OnCompleteCreerEchange(ResultatCreerEchange resultat) {
    using enum ResultatCreerEchange;
    // Comes before the result is looked at, so the wait ends on a refusal too.
    Repondu();
    // A refusal returns before Close, with the card still chosen.
    if (resultat != OK)
        return void(DireRefus(resultat, {{CARTE_NON_DISPO, 468}, {ECHANGE_INVALIDE, 492}, {FORGE_INDISPO_AMI, 85}}, "erreur echange de clés"));
    // Taken out before Close, which then finds no action left. The popup that says the trade was
    // sent receives it instead, so the caller hears of the end only after that one.
    const Action<> onClose = std::exchange(_OnClose, {});
    Close();
    Trocs::AfficherPopupTrocAEnvoye(amiChoisi, carteChoisie, onClose);
}
