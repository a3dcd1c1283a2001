// The trades that the player offered: those that wait can be taken back, of those refused he gets his card again.

#include <algorithm>

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/PopupTroc.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

using Echange = std::shared_ptr<ModelEchangeCartes>;

/// The row NUMERO of a list, made when there are not so many yet.
template <class T>
static T& Rangee(std::vector<Ref<T>>& rangees, size_t numero, const Ref<T>& modele, SceneObject& parent) {
    // Rows must be asked for in order from 0: a single one is added when NUMERO equals the size,
    // and a larger number would index past the end.
    if (numero == rangees.size()) rangees.push_back(Scene::Copy(modele, parent));
    rangees[numero]->Object().SetActive(true);
    return *rangees[numero];
}
// Rows that are no longer needed are hidden and kept for the next time. With three made and two in
// use, row 2 is hidden, and Rangee will show it again.
template <class T>
static void CacherDepuis(const std::vector<Ref<T>>& rangees, size_t numero) {
    for (; numero < rangees.size(); ++numero) rangees[numero]->Object().SetActive(false);
}

/// One trade.
class ItemCarteTrocEnvoye : public Component {
    COMPONENT(ItemCarteTrocEnvoye)
public:
    void Init(const Echange& echange, const Action<Echange>& onSupprimer, const Action<Echange>& onCollecteRefus) {
        // The status chooses which of the two panels shows, and only that one is filled. A trade
        // in neither state would show none.
        tradeEnCours->SetActive(echange->status == ModelEchangeCartes::EN_COURS);
        tradeDenied->SetActive(echange->status == ModelEchangeCartes::REFUSE);
        if (tradeEnCours->IsActive()) Montrer(*echange, titreTradeEnCours, 1107, btnAnnuler, 1109, itemGive);
        if (tradeDenied->IsActive()) Montrer(*echange, titreTradeDenied, 1108, btnCollecterDenied, 1110, itemGiveDenied);
        // The actions hold their own copy of the shared pointer, so the trade lives as long as its
        // button may ask for it. They are set at each Init because a row is reused for other
        // trades.
        btnAnnuler->action = {this, [=] { onSupprimer(echange); }};
        btnCollecterDenied->action = {this, [=] { onCollecteRefus(echange); }};
    }

private:
    static void Montrer(const ModelEchangeCartes& echange, const Ref<Text>& titre, int texte, const Ref<BoutonSprite>& bouton, int label,
                        const Ref<ItemGrilleCollection>& carte) {
        titre->SetText(ModelTexte::GetTexte(texte));
        bouton->SetText(label);
        PopupTroc::MontrerCarte(*carte, echange.id_carte, echange.nb_cartes);
    }

    Ref<SceneObject> tradeEnCours, tradeDenied;
    Ref<Text> titreTradeEnCours, titreTradeDenied;
    Ref<BoutonSprite> btnAnnuler, btnCollecterDenied;
    Ref<ItemGrilleCollection> itemGive, itemGiveDenied;
};

DESCRIBE(ItemCarteTrocEnvoye, Component) {
    REQUIRED(tradeEnCours);
    REQUIRED(titreTradeEnCours);
    REQUIRED(btnAnnuler);
    REQUIRED(itemGive);
    REQUIRED(tradeDenied);
    REQUIRED(titreTradeDenied);
    REQUIRED(btnCollecterDenied);
    REQUIRED(itemGiveDenied);
}

/// A friend, with the trades that he was offered.
class ItemTrocEnvoye : public Component {
    COMPONENT(ItemTrocEnvoye)
public:
    // ECHANGES must hold at least one trade, all with the same friend, who is read from the first.
    void Init(const ModelEchangeCartes::Liste& echanges, const Action<Echange>& onSupprimer, const Action<Echange>& onCollecteRefus) {
        PopupTroc::MontrerAmi(*_itemClassement, echanges.front()->info_joueur_ami);
        // Heights go down from 0. With the default sizes and two trades, the rows stand at -0.9
        // and -1.9, y ends at -2.9, and sizeY becomes 2.9.
        float y = -offsetDepart;
        for (size_t i = 0; i < echanges.size(); ++i, y -= sizeYItem) {
            ItemCarteTrocEnvoye& ligne = Rangee(_listItemCarte, i, modeleCarte, Object());
            ligne.Object().SetLocalPosition({0, y, 0});
            ligne.Init(echanges[i], onSupprimer, onCollecteRefus);
        }
        CacherDepuis(_listItemCarte, echanges.size());
        sizeY = -y;
        // The height is set before the object's own scale applies, so it is divided by it: for a
        // sizeY of 2.9 the background covers 3.0 whatever its scale.
        fond->SetHeight((sizeY + 0.1f) / fond->Object().LocalScale().y);
    }
    // Valid after Init; the list reads it to know where the next friend goes.
    float sizeY = 0.8f;

private:
    Ref<ItemClassement> _itemClassement;
    Ref<ItemCarteTrocEnvoye> modeleCarte;
    Ref<SpriteRenderer> fond;
    std::vector<Ref<ItemCarteTrocEnvoye>> _listItemCarte;
    float sizeYItem = 1, offsetDepart = 0.9f;
};

DESCRIBE(ItemTrocEnvoye, Component) {
    REQUIRED(_itemClassement);
    REQUIRED(modeleCarte);
    REQUIRED(fond);
    FIELD(sizeYItem);
    FIELD(offsetDepart);
}

class PopupTrocsEnvoyes : public PopupTroc {
    COMPONENT(PopupTrocsEnvoyes)
public:
    PopupTrocsEnvoyes() : PopupTroc(ENVOYES) {}
    void Init(int numPuzzle);

private:
    void PopupOk() override { DisplayBtnClose(posClose); }
    void MajListEchangeEnvoyes();
    Task<> MajPerimee();  ///< a friend has answered since it was read
    void CreerUnTroc();
    void OnSupprimerEchange(Echange echange);
    void OnCompleteSupprimer(ResultatAnnulerEchange resultat, ActionsCollections::Listes);
    void CollecterUnEchangeRefus(Echange echange);
    void OnCompleteCollecter(ResultatRecolterEchangeRefus resultat, ActionsCollections::Listes);

    Ref<Text> titre;
    Ref<SceneObject> posClose, parentItemListEchange;
    Ref<SpriteScrollController> scrollListEchange;
    Ref<StencilMaskGroup> masque;
    Ref<ItemTrocEnvoye> modele;
    Ref<SceneObject> vide;  ///< where the list leaves room
    Ref<Text> txtVide;
    float espaceEntreItem = 1.5f, offsetDepart = 0.5f;
    // Made as needed and never shortened; those beyond the current number of friends are hidden.
    std::vector<Ref<ItemTrocEnvoye>> listItemEchange;
    // The album number that the opener gave, passed on when the player goes from here to creating
    // a trade.
    int _numPuzzle = -1;
};

DESCRIBE(PopupTrocsEnvoyes, PopupTroc) {
    REQUIRED(titre);
    REQUIRED(posClose);
    REQUIRED(scrollListEchange);
    REQUIRED(masque);
    REQUIRED(modele);
    REQUIRED(parentItemListEchange);
    REQUIRED(vide);
    REQUIRED(txtVide);
    FIELD(espaceEntreItem);
    FIELD(offsetDepart);
}

void Trocs::AfficherPopupTrocsEnvoyes(const Action<>& onClose, int numPuzzle) {
    PopupTroc::Ouvrir(PopupTroc::ENVOYES, onClose, Unowned{[=](Ref<PopupTroc> popup) { popup.As<PopupTrocsEnvoyes>()->Init(numPuzzle); }});
}

void PopupTrocsEnvoyes::Init(int numPuzzle) {
    _numPuzzle = numPuzzle;
    PreparerClose();
    titre->SetText(ModelTexte::GetTexte(456));
    txtVide->SetText(ModelTexte::GetTexte(937));
    ProposerCommun(455, {this, &PopupTrocsEnvoyes::CreerUnTroc}, CouleurTextClignote::Jaune);
    MainTuto::PauseMainTuto();
    MainTuto::HideMain();
    MajListEchangeEnvoyes();
}

// Lays out the whole list again from the model. It serves the opening, each trade taken back or
// collected, and a fresh reading of the lists.
void PopupTrocsEnvoyes::MajListEchangeEnvoyes() {
    Fondu::Enchainer(masque->Object());
    // By friend, those with a refused trade first
    std::vector<ModelEchangeCartes::Liste> groupes;
    // The refused trades are gone through first, which puts their friends at the top. With one
    // refused by A, then one waiting for B and one for A, the groups are A with two trades and B
    // with one.
    for (const auto& echanges : {ModelEchangeCartes::ListeEchangesCartesJoueur_Refuse(), ModelEchangeCartes::ListeEchangesCartesJoueur_EnCours()})
        for (const Echange& echange : echanges) {
            // Reading g[0] is sound because a new group gets its first trade right after it is
            // made, so no group is empty here.
            auto groupe = std::find_if(groupes.begin(), groupes.end(), [&](const auto& g) { return g[0]->no_joueur_ami == echange->no_joueur_ami; });
            if (groupe == groupes.end()) groupe = groupes.emplace(groupes.end());
            groupe->push_back(echange);
        }
    float y = -offsetDepart;
    for (size_t i = 0; i < groupes.size(); ++i) {
        ItemTrocEnvoye& item = Rangee(listItemEchange, i, modele, *parentItemListEchange);
        item.Object().SetLocalPosition({0, y, 0});
        item.Init(groupes[i], {this, &PopupTrocsEnvoyes::OnSupprimerEchange}, {this, &PopupTrocsEnvoyes::CollecterUnEchangeRefus});
        // The step depends on the friend's number of trades, so it can be taken only after Init
        // has set sizeY.
        y -= item.sizeY + espaceEntreItem;
    }
    CacherDepuis(listItemEchange, groupes.size());
    // With the default sizes and no friend, y is -0.5 and 7.7 is left. One friend with a single
    // trade takes 1.9 and the gap of 1.5, which leaves 4.3; with two trades 3.3 is left, and the
    // empty panel no longer shows.
    const float libre = 8.2f + y;  // below the last friend
    vide->SetActive(libre > 4);
    // Keeps the panel within the room that is left: at 7.7 it stands at 0.235, at 4.3 it has gone
    // down to -1.635.
    vide->SetLocalPosition({0, 0.55f * libre - 4, 0});
    // Negative room is what the list has too much. Three friends with one trade each bring y to
    // -10.7, so the room is -2.5 and the content overflows by 2.5.
    scrollListEchange->SetContentOverflowY(0, -libre);
    masque->ForceMaj();
}

Task<> PopupTrocsEnvoyes::MajPerimee() {
    // Unlike FermerPerime, this leaves the pop-up open: the other trades can still be dealt with,
    // so the list is just laid out again.
    co_await Relire();
    MajListEchangeEnvoyes();
}

void PopupTrocsEnvoyes::CreerUnTroc() {
    // Taken out before Close, which would otherwise call it when this pop-up is out. The next
    // pop-up receives it and calls it at the end of the chain.
    const Action<> onClose = std::exchange(_OnClose, {});
    // Not waited for, so the next pop-up begins to open while this one slides out.
    Close();
    Trocs::AfficherPopupCreerTroc(onClose, -1, _numPuzzle);
}

// The answer comes to OnCompleteSupprimer, which lifts the overlay put up here.
void PopupTrocsEnvoyes::OnSupprimerEchange(Echange echange) {
    Demander("OnSupprimerEchange");
    ActionsCollections::AnnulerUnEchange(*echange, {this, &PopupTrocsEnvoyes::OnCompleteSupprimer});
}
// The lists in the answer are not used: the layout reads those of ModelEchangeCartes. The two
// refusals with a text mean that the trade has changed since it was shown, so the lists are asked
// for again.
void PopupTrocsEnvoyes::OnCompleteSupprimer(ResultatAnnulerEchange resultat, ActionsCollections::Listes) {
    using enum ResultatAnnulerEchange;
    Repondu();
    if (resultat == OK) MajListEchangeEnvoyes();
    else if (DireRefus(resultat, {{ECHANGE_NON_DISPONIBLE, 494}, {ECHANGE_DEJA_VALIDE, 314}}, "erreur annuller échange")) MajPerimee();
}

void PopupTrocsEnvoyes::CollecterUnEchangeRefus(Echange echange) {
    Demander("CollecterUnEchangeRefus");
    ActionsCollections::CollecterUnEchangeRefuse(*echange, {this, &PopupTrocsEnvoyes::OnCompleteCollecter});
}
// Works like OnCompleteSupprimer, but with a single refusal that has a text; any other one ends
// the session.
void PopupTrocsEnvoyes::OnCompleteCollecter(ResultatRecolterEchangeRefus resultat, ActionsCollections::Listes) {
    using enum ResultatRecolterEchangeRefus;
    Repondu();
    if (resultat == OK) MajListEchangeEnvoyes();
    else if (DireRefus(resultat, {{ECHANGE_NON_DISPONIBLE, 494}}, "erreur collecter echange refus")) MajPerimee();
}
