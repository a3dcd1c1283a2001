/*
 * Holds the pop-ups around attacks between players: two lists for choosing a victim and one report
 * of an attack received. The lists share Abs_PopupCibles, whose Remplir sizes the texts, fits the
 * panel to the number of rows and places them. A click on a row hands the target to the callback
 * from the pop-up's data, then closes. In all of them the sign of gold_vol tells the outcome of an
 * attack, and TexteVol and GoldVol turn it into text.
 */
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/LignesEnVue.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/TextField.h"
#include "engine/input/Touch.h"
#include "engine/locale/Culture.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

using Attaque = std::shared_ptr<HistoAttaque>;

/// What an attack took: its text, in the attacker's gender, and the amount.
static std::string TexteVol(const HistoAttaque& attaque) {
    // Below 0 a shield held, 0 means that nothing was taken, and above 0 it is the amount. So -1
    // gives text 1271, 0 gives 1275 and 500 gives 1273.
    return ModelTexte::GetTexte(attaque.gold_vol < 0 ? 1271 : attaque.gold_vol == 0 ? 1275 : 1273, attaque.genre);
}
static std::string GoldVol(const HistoAttaque& attaque) {
    return attaque.gold_vol > 0 ? Texte::ToTextGold(attaque.gold_vol, true, 999999) : "";
}

/// Someone whom the player may attack: a friend, or, with TxtVol, one who attacked him.
class ItemAttaqueAmis : public Component {
    COMPONENT(ItemAttaqueAmis)
public:
    /// CHOISIR and PRIS: texts of the button, while he can be attacked and otherwise.
    void Init(const Attaque& model, int choisir, int pris, const Action<Attaque>& onClick) {
        itemClassement->Init(model->Rang, model);
        btnChoisir->action = {this, [=] { onClick(model); }};
        // The same flag sets the label and the state of the button, so a target who cannot be
        // attacked stays in the list with the other text.
        btnChoisir->SetText(model->CanAttack ? choisir : pris);
        btnChoisir->SetBoutonActif(model->CanAttack);
        // The two texts about the theft are optional: a row without them serves for friends.
        if (TxtVol) TxtVol->SetText(TexteVol(*model));
        if (TxtGoldVol) TxtGoldVol->SetText(GoldVol(*model));
    }

    const Ref<ItemClassement>& Joueur() const { return itemClassement; }
    const Ref<Text>& GetTxtVol() const { return TxtVol; }

private:
    Ref<ItemClassement> itemClassement;
    Ref<BoutonSprite> btnChoisir;
    Ref<Text> TxtVol, TxtGoldVol;
};

DESCRIBE(ItemAttaqueAmis, Component) {
    REQUIRED(itemClassement);
    REQUIRED(btnChoisir);
    FIELD(TxtVol);
    FIELD(TxtGoldVol);
}

/// The player chooses another victim than the one proposed.
class Abs_PopupCibles : public Abs_PopUp {
    COMPONENT(Abs_PopupCibles)
public:
    Abs_PopupCibles() : Abs_PopUp(1) {}

    void LateStep() override { lignes.Suivre(); }

protected:
    void Remplir(const ModelHistoAttaque::Liste& cibles, int choisir, int pris, const Action<Attaque>& onChoix);
    void OnFilterChanged(const std::string& filter);

    Ref<Text> titre;
    Ref<CochonCoinPusher> cochon;
    Ref<TextField> TextInputTexte;

private:
    void MajListe(const ModelHistoAttaque::Liste& montrees);
    void OnClick(Attaque cible);
    void Resserrer();

    Ref<BoutonSprite> BoutonClose;
    Ref<SpriteRenderer> fond;
    Ref<SpriteScrollController> scroll;
    Ref<SceneObject> parentItems;
    Ref<StencilMaskGroup> masque;
    Ref<ItemAttaqueAmis> modele;
    float offsetItems = 1.25f;  ///< from one row to the next
    static constexpr float SOUS_ITEMS = 0.3f;  ///< room below the last one
    // The full list, whatever the filter. The rows on the screen may be a part of it.
    ModelHistoAttaque::Liste _cibles;
    LignesEnVue<ItemAttaqueAmis> lignes;
    // Kept as a member because rows are also filled after Remplir has returned, for instance when
    // the filter changes.
    Action<ItemAttaqueAmis&, const Attaque&> _remplir;
    Action<Attaque> _onClick;
};

DESCRIBE(Abs_PopupCibles, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(cochon);
    FIELD(TextInputTexte);
    REQUIRED(BoutonClose);
    REQUIRED(fond);
    REQUIRED(scroll);
    REQUIRED(parentItems);
    REQUIRED(masque);
    REQUIRED(modele);
    FIELD(offsetItems);
}

void Abs_PopupCibles::Remplir(const ModelHistoAttaque::Liste& cibles, int choisir, int pris, const Action<Attaque>& onChoix) {
    _onClick = onChoix;
    PreparerBouton(BoutonClose, {this, &Abs_PopupCibles::CloseMe});
    _cibles = cibles;
    // Text sizes are worked out over all the targets, not row by row, so that the rows look alike
    // and do not change size when the list is filtered.
    const auto tailles = modele->Joueur()->TaillesPour({cibles.begin(), cibles.end()});
    float tailleVol = 0;
    if (modele->GetTxtVol()) {
        std::set<std::string> vols;
        for (const Attaque& cible : cibles) vols.insert(TexteVol(*cible));
        tailleVol = Texte::SizeForAll(*modele->GetTxtVol(), vols);
    }
    _remplir = {this, [=, this](ItemAttaqueAmis& item, const Attaque& cible) {
        item.Init(cible, choisir, pris, {this, &Abs_PopupCibles::OnClick});
        item.Joueur()->SetTailles(tailles);
        if (item.GetTxtVol()) Texte::SetSize(*item.GetTxtVol(), tailleVol);
    }};
    // The order matters: Resserrer changes the height from which MajListe computes the places of
    // the rows.
    Resserrer();
    MajListe(cibles);
    scroll->SetScrollPositionY(0);
}

/// The panel is no higher than its rows need, and stays in the middle of the screen.
void Abs_PopupCibles::Resserrer() {
    // This is a reference, so the touch area itself shrinks below. With a height of 8 and 4 rows
    // at 1.25, the rows need 5.3 and vide is 2.7. With 8 rows they need 10.3, vide is 0 and
    // nothing moves.
    float& hauteur = scroll->Get<TouchArea>()->size.y;
    const float vide = std::max(0.f, hauteur - offsetItems * float(_cibles.size()) - SOUS_ITEMS);
    hauteur -= vide;
    masque->Get<SpriteRenderer>()->SetHeight(hauteur);
    SceneObject &liste = scroll->Object(), &panneau = fond->Object();
    // The list shrinks around its centre, so it goes up by half of what was removed to keep its
    // top in place, and the panel does the same. In the example at scale 1 that is 1.35. Moving
    // the whole pop-up down by as much centres it again.
    const float moitie = vide * liste.LocalScale().y / 2;
    liste.SetLocalY(liste.LocalPosition().y + moitie);
    panneau.SetLocalY(panneau.LocalPosition().y + moitie);
    fond->SetHeight(fond->Size().y - 2 * moitie);
    ParentPopUp->SetLocalY(-moitie);
}

void Abs_PopupCibles::MajListe(const ModelHistoAttaque::Liste& montrees) {
    const float hauteur = scroll->Get<TouchArea>()->size.y;
    std::vector<float> places;
    // Places are centres measured from the middle of the area. For a height of 5.3 and rows of
    // 1.25, the first is at 2.025, the next at 0.775, and the fourth at -1.725, which leaves 0.3
    // below it.
    for (size_t i = 0; i < montrees.size(); ++i) places.push_back((hauteur - offsetItems) / 2 - offsetItems * float(i));
    // The list is captured by value, because the one built by OnFilterChanged is gone when that
    // method returns.
    lignes.Montrer(masque, parentItems, modele, places, {this, [this, montrees](ItemAttaqueAmis& item, size_t rang) { _remplir(item, montrees[rang]); }});
    // What goes beyond the visible height can be scrolled: 8 rows in a height of 8 give 2.3.
    scroll->SetContentOverflowY(0, offsetItems * float(montrees.size()) + SOUS_ITEMS - hauteur);
}

void Abs_PopupCibles::OnFilterChanged(const std::string& filter) {
    ModelHistoAttaque::Liste trouvees;
    // Each search starts again from the full list, so deleting letters brings targets back. The
    // panel keeps the height given for all of them.
    std::ranges::copy_if(_cibles, std::back_inserter(trouvees), [&](const Attaque& cible) { return Culture::Contains(cible->GetNom(), filter); });
    MajListe(trouvees);
}

void Abs_PopupCibles::OnClick(Attaque cible) {
    // The choice is passed on before the closing starts. The target is held by value, so it does
    // not depend on the row that was clicked.
    _onClick(cible);
    CloseMe();
}

class PopupAmisAttaque : public Abs_PopupCibles {
    COMPONENT(PopupAmisAttaque)
public:
    bool InitialiserPopup() override;
};
DESCRIBE(PopupAmisAttaque, Abs_PopupCibles) {}

bool PopupAmisAttaque::InitialiserPopup() {
    auto data = std::dynamic_pointer_cast<Data_AmisAttaque>(Datas);
    if (!data) return false;
    titre->SetText(ModelTexte::GetTexte(639));
    Remplir(ModelHistoAttaque::GetListeAmis(), 828, 821, data->_onChooseAmi);
    // The search field is optional in the shared base, so its presence is tested before it is
    // used.
    if (TextInputTexte) {
        TextInputTexte->placeholder->SetText(ModelTexte::GetTexte(820));
        TextInputTexte->changed.Add({this, &PopupAmisAttaque::OnFilterChanged});
    }
    PreparerCochon(cochon, AnimeCochon::VolIddle);
    return Abs_PopUp::InitialiserPopup();
}

class PopupRevengeAttaque : public Abs_PopupCibles {
    COMPONENT(PopupRevengeAttaque)
public:
    bool InitialiserPopup() override;
};
DESCRIBE(PopupRevengeAttaque, Abs_PopupCibles) {}

bool PopupRevengeAttaque::InitialiserPopup() {
    auto data = std::dynamic_pointer_cast<Data_RevengeAttaque>(Datas);
    if (!data) return false;
    titre->SetText(ModelTexte::GetTexte(737));
    Remplir(ModelHistoAttaque::GetListeRevanche(), 497, 829, data->_onRevenge);
    PreparerCochon(cochon, AnimeCochon::VolFurieux);
    return Abs_PopUp::InitialiserPopup();
}

/// Another player has attacked: what he took, if anything.
class PopupAttaqueRecue : public Abs_PopUp {
    COMPONENT(PopupAttaqueRecue)
public:
    PopupAttaqueRecue() : Abs_PopUp(0.9f) {}
    bool InitialiserPopup() override;
    void CloseMe() override;

private:
    Ref<Text> TxtTitre, TxtVol, TxtGoldVol;
    Ref<ItemClassement> ItemJoueur;
    Ref<CochonCoinPusher> cochon;
    Ref<SceneObject> GroupeBouclier;  ///< in the mascot's place when a shield held
    Ref<BoutonSprite> BtnOk;
};

DESCRIBE(PopupAttaqueRecue, Abs_PopUp) {
    REQUIRED(TxtTitre);
    REQUIRED(TxtVol);
    REQUIRED(TxtGoldVol);
    REQUIRED(ItemJoueur);
    REQUIRED(cochon);
    REQUIRED(GroupeBouclier);
    REQUIRED(BtnOk);
}

bool PopupAttaqueRecue::InitialiserPopup() {
    auto data = std::dynamic_pointer_cast<Data_AttaqueRecue>(Datas);
    // An attack is needed as well as the right kind of data, since it is dereferenced just below.
    // Otherwise the pop-up declines to open.
    if (!data || !data->Attaque) return false;
    const HistoAttaque& attaque = *data->Attaque;
    const bool bouclier = attaque.gold_vol < 0, vol = attaque.gold_vol > 0;
    TxtTitre->SetText(ModelTexte::GetTexte(1270));
    ItemJoueur->Init(attaque.Rang, data->Attaque);
    TxtVol->SetText(TexteVol(attaque));
    TxtGoldVol->SetText(GoldVol(attaque));
    PreparerBouton(BtnOk, {this, &PopupAttaqueRecue::CloseMe});
    BtnOk->SetText(bouclier ? 1272 : vol ? 1274 : 1276);
    BtnOk->ToujoursCliquable = true;
    cochon->Object().SetActive(!bouclier);
    GroupeBouclier->SetActive(bouclier);
    // The mascot is prepared only when it is shown: it cries if gold was taken and laughs if the
    // attacker left with nothing.
    if (!bouclier) PreparerCochon(cochon, vol ? AnimeCochon::Pleure : AnimeCochon::Rigole);
    return Abs_PopUp::InitialiserPopup();
}

void PopupAttaqueRecue::CloseMe() {
    Abs_PopUp::CloseMe();
    // The losses are shown once the closing of this pop-up has been requested, not while the
    // player is still reading the report.
    PopupsInterActions::MontrerPertes();
}
