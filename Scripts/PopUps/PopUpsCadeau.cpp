/*
 * Leads the player through unlocking a gift for gold, or through giving up one in progress and
 * getting its keys back. The two unlocking pop-ups share PopUpDeblocage, which sends the request,
 * handles the answer and closes once the gold display has caught up. PopUpInfoCadeau slides
 * between four panels: keys lacking, keys that come back, the question with its price, and the
 * end. Both kinds alter the header while they are open and must give it back on closing. In
 * PopUpInfoCadeau the shop may take over that duty, which boutiqueOpen_ records.
 */
#include <algorithm>

#include "Scripts/Actions/ActionsTresor.h"
#include "Scripts/Caverne/ModelCadeauCaverne.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Caverne/PhotoCadeau.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/ToucheRetour.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/EnumNames.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// The pop-ups of the cave of gifts. Templates bring them to life, and nobody else calls them.

/// What the two share that lead to a gift: their buttons, the header above them, and unlocking it for gold.
class PopUpDeblocage : public Abs_PopUp {
    COMPONENT(PopUpDeblocage)
public:
    PopUpDeblocage() : Abs_PopUp(1) {}
    void PopupOK() override;
    void CloseMe() override;

protected:
    void DeblocageCadeau(const std::shared_ptr<ModelCadeauCaverne>& cadeau, const Action<std::shared_ptr<ModelCadeauCaverne>>& okDeblocage);

    Ref<BoutonSprite> BoutonClose, BtnDebloquer;
    Ref<Text> titre, text;

private:
    void OnCompleteDeblocageCadeau(int cout, ResultatOuvertureCadeau resultat);
};

DESCRIBE(PopUpDeblocage, Abs_PopUp) {
    REQUIRED(BoutonClose);
    REQUIRED(BtnDebloquer);
    REQUIRED(titre);
    REQUIRED(text);
}

// What is changed in the header here is put back by CloseMe, so the two must be altered together.
void PopUpDeblocage::PopupOK() {
    Abs_PopUp::PopupOK();
    ConsommableCommun::DisplayBoutonJetonPlus(false);
    Navigation::MasquerBoutonHeader(false);
    Navigation::HeaderSurPopup(true, true);
}

void PopUpDeblocage::CloseMe() {
    Navigation::HeaderSurPopup(false, true);
    Navigation::DisplayMenuEtPlus(true);
    Abs_PopUp::CloseMe();
}

void PopUpDeblocage::DeblocageCadeau(const std::shared_ptr<ModelCadeauCaverne>& cadeau,
                                     const Action<std::shared_ptr<ModelCadeauCaverne>>& okDeblocage) {
    // Opens the wait that OnCompleteDeblocageCadeau ends with FinDemande, whatever the result.
    Demander("OuvertureCadeau");
    // The price is captured when the request is made, so that a refusal for lack of gold names the
    // sum that was asked for.
    const Action<ResultatOuvertureCadeau> reponse(this, [this, cout = cadeau->coutDeblocage()](ResultatOuvertureCadeau resultat) {
        OnCompleteDeblocageCadeau(cout, resultat);
    });
    // okDeblocage depends on the return value of the call and not on the answer of the server,
    // which arrives through reponse.
    if (ActionsTresor::OuvertureCadeau(cadeau->position, reponse)) okDeblocage(cadeau);
}

// Lack of gold leaves the pop-up open, with its buttons as they were. Any other failure resets the
// game. Success closes the pop-up by way of the gold display.
void PopUpDeblocage::OnCompleteDeblocageCadeau(int cout, ResultatOuvertureCadeau resultat) {
    FinDemande();
    if (resultat == ResultatOuvertureCadeau::PAS_ASSEZ_GOLD) return Abs_vue::PasAssezDeGold(cout);
    if (resultat != ResultatOuvertureCadeau::OK)
        return ComportementErreurs::ResetGameFromError(RetourServeur::ERREUR, "OnCompletePrendreCadeau " + std::string(EnumName(resultat)), 10001);
    // From here the pop-up closes by itself, so both buttons are taken out of use. Otherwise a tap
    // could close it early or ask for the gift again.
    BoutonClose->DisableCollider();
    Tweens::Scale(BoutonClose->Object(), 0, 0.25f).Ease(Easing::InBack);
    BtnDebloquer->DesactiveBouton(false);
    // CloseMe is handed over as the action that follows the gold update, so the player sees the
    // gold go down first.
    ConsommableCommun::UpdateStaticTextGold(ModelJoueur::gold, {this, [this] { CloseMe(); }});
}

/// One gift: the player may unlock it, or learns why he cannot yet.
class PopUpSelectionCadeau : public PopUpDeblocage {
    COMPONENT(PopUpSelectionCadeau)
public:
    bool InitialiserPopup() override;

private:
    void OnClickBtn();

    Ref<Text> nomKdo, txtMontant;
    Ref<PhotoCadeau> photo;
    Ref<SceneObject> compteurGold;
    std::shared_ptr<Data_SelectionCadeau> _dataspopup;
};

DESCRIBE(PopUpSelectionCadeau, PopUpDeblocage) {
    REQUIRED(nomKdo);
    REQUIRED(txtMontant);
    REQUIRED(photo);
    REQUIRED(compteurGold);
}

bool PopUpSelectionCadeau::InitialiserPopup() {
    _dataspopup = std::dynamic_pointer_cast<Data_SelectionCadeau>(Datas);
    if (!_dataspopup) return false;
    const ModelCadeauCaverne& cadeau = *_dataspopup->_modele;
    // One flag decides between two forms. When true, there is a close button and BtnDebloquer
    // acts. When false, BtnDebloquer is the sole button: it closes, and its ToucheRetour is
    // enabled in place of the missing close button.
    const bool agit = _dataspopup->_afficherBtnClose;
    BoutonClose->Object().SetActive(agit);
    PreparerBouton(BoutonClose, {this, &PopUpSelectionCadeau::CloseMe});
    PreparerBouton(BtnDebloquer, agit ? Action<>(this, &PopUpSelectionCadeau::OnClickBtn) : Action<>(this, &PopUpSelectionCadeau::CloseMe));
    BtnDebloquer->Get<ToucheRetour>()->SetEnabled(!agit);
    BtnDebloquer->SetText(_dataspopup->_txtBtn);
    titre->SetText(_dataspopup->_titre);
    text->SetText(_dataspopup->_texte);
    nomKdo->SetText(cadeau.nomLong());
    txtMontant->SetText(Texte::ToTextGold(cadeau.coutDeblocage(), true, 999999, false));
    compteurGold->SetActive(ModelPrincipal::AfficheCoutCadeaux);
    photo->Montrer(cadeau.UrlImage_BIG());
    return Abs_PopUp::InitialiserPopup();
}

// Without IsDeblocageCadeau the button leads to the profile page, and the pop-up closes through
// the callback given to it.
void PopUpSelectionCadeau::OnClickBtn() {
    if (_dataspopup->IsDeblocageCadeau) DeblocageCadeau(_dataspopup->_modele, _dataspopup->_OkDeblocage);
    else ComportementsPlateforme::AfficheIFrameProfil({this, &PopUpSelectionCadeau::CloseMe});
}

/// Asks once more before a gift is unlocked.
class PopUpDebloquerCadeau : public PopUpDeblocage {
    COMPONENT(PopUpDebloquerCadeau)
public:
    bool InitialiserPopup() override;
};

DESCRIBE(PopUpDebloquerCadeau, PopUpDeblocage) {}

bool PopUpDebloquerCadeau::InitialiserPopup() {
    const auto data = std::dynamic_pointer_cast<Data_DebloquerCadeau>(Datas);
    if (!data) return false;
    PreparerBouton(BoutonClose, {this, &PopUpDebloquerCadeau::CloseMe});
    // The lambda holds its own reference to data, which is a local here and must last until the
    // button is pressed.
    PreparerBouton(BtnDebloquer, {this, [this, data] { DeblocageCadeau(data->_modele, data->_OkDeblocage); }});
    BtnDebloquer->SetText(1225);
    titre->SetText(ModelTexte::GetTexte(1223));
    text->SetText(Texte::Replace(ModelTexte::GetTexte(1224), {"{prix}", "{cadeau}"},
                                 {Texte::ToTextGold(data->_modele->coutDeblocage()), data->_modele->nom()}));
    return Abs_PopUp::InitialiserPopup();
}

/// The keys that a gift in progress still lacks. In three further panels the player can give it up: its keys come back.
class PopUpInfoCadeau : public Abs_PopUp {
    COMPONENT(PopUpInfoCadeau)
public:
    PopUpInfoCadeau() : Abs_PopUp(0.9f) {}
    bool InitialiserPopup() override;
    void CloseMe() override;

private:
    using Lignes = std::vector<Ref<Text>>;
    // Each pair is a key type and a number of keys.
    void Remplir(const Lignes& lignes, const std::vector<std::pair<int, int>>& cles);
    void Dimensionner(size_t panneau, const Ref<Text>& titreLignes, const Lignes& lignes, const std::vector<Ref<BoutonSprite>>& boutons);
    void Passer(size_t de, size_t a, const Action<>& arrive = {});

    void RejeterCadeau();
    void OkRejeterCadeau();
    void OnCompleteRejeterCadeau(ResultatAnnuleCadeau resultat);
    static void RendreHeader();

    std::vector<Ref<Text>> titre, txtNomCadeau, txtCleManquant;
    std::vector<Ref<PhotoCadeau>> photos;
    // 0 lists the keys lacking, 1 the keys that come back, 2 asks the question, 3 is the end.
    // InitialiserPopup leaves just the first one active.
    std::vector<Ref<SceneObject>> ParentToCenter;  ///< the panels
    std::vector<Ref<SpriteRenderer>> cadres;       ///< of the first two, as high as their lists
    Ref<BoutonSprite> BtnOk, BtnRejeterCadeau, BtnTrueRejeterCadeau, BtnAnnuler, BtnOui, BtnNon, BtnOKFin;
    Lignes txtCleManquantNum, txtCleRecupereNum;
    Ref<Text> txtEtape3, txtEtape4;
    // The gap above each button, the space under the last one, and the height of a button, as
    // Dimensionner adds them up.
    float offsetBtn = 0.3f, offsetFin = 0.3f, sizeBtn = 0.78f;

    std::shared_ptr<Data_InfoCadeau> data_;
    // Shared with the shop's action, which can run when this pop-up is already gone. Once true,
    // CloseMe leaves the header to the shop's closing action.
    std::shared_ptr<bool> boutiqueOpen_ = std::make_shared<bool>(false);
    bool isEtape3 = false;  ///< the header stands above the panel
};

DESCRIBE(PopUpInfoCadeau, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(txtNomCadeau);
    REQUIRED(txtCleManquant);
    REQUIRED(photos);
    REQUIRED(ParentToCenter);
    REQUIRED(cadres);
    REQUIRED(BtnOk);
    REQUIRED(BtnRejeterCadeau);
    REQUIRED(BtnTrueRejeterCadeau);
    REQUIRED(BtnAnnuler);
    REQUIRED(BtnOui);
    REQUIRED(BtnNon);
    REQUIRED(BtnOKFin);
    REQUIRED(txtCleManquantNum);
    REQUIRED(txtCleRecupereNum);
    REQUIRED(txtEtape3);
    REQUIRED(txtEtape4);
    FIELD(offsetBtn);
    FIELD(offsetFin);
    FIELD(sizeBtn);
}

bool PopUpInfoCadeau::InitialiserPopup() {
    data_ = std::dynamic_pointer_cast<Data_InfoCadeau>(Datas);
    if (!data_) return false;
    const ModelCadeauCaverne& cadeau = *data_->_modele;
    // The data may hold an older state than the cave. If the gift was in progress there and no
    // longer is, there is nothing left to tell. A gift that the cave does not return does not
    // count as given up.
    const auto actuel = ModelCaverne::GetCadeau(cadeau.position);
    if (cadeau.CadeauEnCours && actuel && !actuel->CadeauEnCours) return false;  // shown again after it was given up

    // The template must supply at least four titles and two headings for the lists, since they are
    // taken by index.
    const std::pair<Ref<Text>, int> TEXTES[] = {{titre[0], 532}, {titre[1], 533}, {titre[2], 533}, {titre[3], 534},
                                                {txtCleManquant[0], 429}, {txtCleManquant[1], 1232}, {txtEtape4, 541}};
    for (const auto& [texte, id] : TEXTES) texte->SetText(ModelTexte::GetTexte(id));
    txtEtape3->SetText(Texte::Replace(ModelTexte::GetTexte(538), {"{kdo}"}, {cadeau.nomLong()}));
    for (const auto& nom : txtNomCadeau) nom->SetText(cadeau.nomLong());
    for (const auto& photo : photos) photo->Montrer(cadeau.UrlImage_BIG());

    struct Bouton {
        Ref<BoutonSprite> bouton;
        int texte;
        Action<> action;
    };
    const Action<> fermer(this, &PopUpInfoCadeau::CloseMe);
    // One table ties each button to its text and action. Four of the seven simply close; the
    // others go to the second panel, to the question, and to the request itself.
    const Bouton BOUTONS[] = {{BtnOk, 535, fermer}, {BtnRejeterCadeau, 536, {this, [this] { Passer(0, 1); }}},
                              {BtnTrueRejeterCadeau, 536, {this, &PopUpInfoCadeau::RejeterCadeau}}, {BtnAnnuler, 537, fermer},
                              {BtnOui, 539, {this, &PopUpInfoCadeau::OkRejeterCadeau}}, {BtnNon, 540, fermer},
                              {BtnOKFin, 535, fermer}};
    for (const Bouton& b : BOUTONS) {
        b.bouton->action = b.action;
        b.bouton->SetText(b.texte);
    }
    const int cout = ModelTresor::CoutAnnulationCadeau;
    // Replaces the raw text that the loop has just set, so it must come after it. A cost below 1
    // is written as a text of its own instead of a number of tokens.
    BtnOui->SetText(Texte::Replace(ModelTexte::GetTexte(539), {"{prix}"}, {cout < 1 ? ModelTexte::GetTexte(1244) : Texte::ToTextJetonWithSprite(cout)}));
    // Buttons that stand together are fitted as pairs, once their final texts are in place.
    Texte::FitTextsSize({BtnOk->texte(), BtnRejeterCadeau->texte()});
    Texte::FitTextsSize({BtnAnnuler->texte(), BtnTrueRejeterCadeau->texte()});
    Texte::FitTextsSize({BtnOui->texte(), BtnNon->texte()});

    // Key types are given in order, and EtapeActuType is the one in progress. Earlier types can
    // only come back and later ones can only be lacking, while the current one may be in both
    // lists: with 10 required and 4 given, 6 are lacking and 4 come back.
    std::vector<std::pair<int, int>> manquent, reviennent;
    for (int type = 0; type < ParamsCollections::nb_type_cles; ++type) {
        const int donnees = cadeau.GetNbCleUtilise(type);
        if (type >= cadeau.EtapeActuType) manquent.push_back({type, cadeau.GetNbCleRequises(type) - donnees});
        if (type <= cadeau.EtapeActuType && donnees > 0) reviennent.push_back({type, donnees});
    }
    // Both lists are filled before the panels are measured, because Dimensionner looks at which
    // lines are active.
    Remplir(txtCleManquantNum, manquent);
    Remplir(txtCleRecupereNum, reviennent);
    BtnRejeterCadeau->Object().SetActive(cadeau.Remboursable);
    // The buttons are listed from top to bottom. A hidden BtnRejeterCadeau is left out, or the
    // frame would keep an empty place for it.
    Dimensionner(0, txtCleManquant[0], txtCleManquantNum, cadeau.Remboursable ? std::vector{BtnRejeterCadeau, BtnOk} : std::vector{BtnOk});
    Dimensionner(1, txtCleManquant[1], txtCleRecupereNum, {BtnTrueRejeterCadeau, BtnAnnuler});
    for (size_t i = 1; i < ParentToCenter.size(); ++i) ParentToCenter[i]->SetActive(false);
    return Abs_PopUp::InitialiserPopup();
}

void PopUpInfoCadeau::Remplir(const Lignes& lignes, const std::vector<std::pair<int, int>>& cles) {
    Texte::Textes visibles;
    // Lines without a key type are hidden, and types beyond the last line are left out. Only the
    // lines in use take part in the common text size.
    for (size_t i = 0; i < lignes.size(); ++i) {
        lignes[i]->Object().SetActive(i < cles.size());
        if (i >= cles.size()) continue;
        lignes[i]->SetText(Texte::ToSpacedString(cles[i].second) + " " + ModelTexte::GetTexteCles(cles[i].first, cles[i].second));
        visibles.push_back(lignes[i]);
    }
    Texte::FitTextsSize(visibles);
}

// The buttons stand below the last line that shows, and the frame ends below them.
void PopUpInfoCadeau::Dimensionner(size_t panneau, const Ref<Text>& titreLignes, const Lignes& lignes, const std::vector<Ref<BoutonSprite>>& boutons) {
    // The search starts from the heading, so a panel without any active line still gets a sensible
    // height.
    float y = titreLignes->Object().LocalPosition().y;
    for (const auto& ligne : lignes)
        if (ligne->Object().IsActive()) y = std::min(y, ligne->Object().LocalPosition().y);
    y -= 0.3f;
    for (const auto& bouton : boutons) {
        // With the lowest line at -1, y is -1.3 after the margin. The first button then has its
        // lower edge at -2.38 and its centre at -1.99, and a second one has its centre at -3.07.
        y -= offsetBtn + sizeBtn;
        bouton->Object().SetLocalY(y + sizeBtn / 2);
    }
    y -= offsetFin;
    SpriteRenderer& cadre = *cadres[panneau];
    // The upper edge of the frame stays where the template put it and just the lower edge moves.
    // With haut at 3 and y at -2.68 the height is 5.68 and the centre 0.16, and the panel moves by
    // -0.16 so that the frame is centred.
    const float haut = cadre.Object().LocalPosition().y + cadre.Size().y / 2;
    cadre.SetHeight(haut - y);
    cadre.Object().SetLocalY((haut + y) / 2);
    ParentToCenter[panneau]->SetLocalY(-(haut + y) / 2);
}

// The old panel leaves to the left while the new one comes in from the right, both over the same
// time. The old one is deactivated after its slide, and arrive runs when the new one is in place.
void PopUpInfoCadeau::Passer(size_t de, size_t a, const Action<>& arrive) {
    constexpr float DEHORS = -8, DUREE = 0.2f;
    const Ref<SceneObject> part = ParentToCenter[de];
    RetenirDoigtHatif(DUREE);
    Tweens::MoveLocalX(*part, DEHORS, DUREE).Ease(Easing::Linear).OnEnd({this, [part] { part->SetActive(false); }});
    ParentToCenter[a]->SetActive(true);
    ParentToCenter[a]->SetLocalX(-DEHORS);
    Tweens::MoveLocalX(*ParentToCenter[a], 0, DUREE).Ease(Easing::Linear).OnEnd(arrive);
}

// Giving it up costs tokens, and the shop may have to open for them. It closes this pop-up: what follows belongs to no object.
void PopUpInfoCadeau::RejeterCadeau() {
    isEtape3 = true;
    // The first action runs for the opening of the shop, the second for its closing. Both are
    // Unowned and capture what they need instead of this pop-up. The first also clears OnClose in
    // the data, so that closing for the shop does not tell the opener that the player is done.
    ConsommableCommun::SetActionsBoutique(false, Unowned{[ouverte = boutiqueOpen_, data = data_] {
        *ouverte = true;
        data->OnClose = {};
        Navigation::DisplayCleHeader(false);
        Navigation::AfficherBoutonHeader(false);  // the shop closes with one of them
    }}, Unowned{[fermer = Navigation::ActionClose()] {
        Navigation::ModeBoutonClose(fermer, false, true);
        RendreHeader();
    }});
    Navigation::MasquerBoutonHeader(false);
    Navigation::DisplayCleHeader(false);
    ConsommableCommun::DisplayBoutonJetonPlus(true);
    // The header rises above the pop-up only once the question has slid in.
    Passer(1, 2, {this, [] { Navigation::HeaderSurPopup(true, false); }});
}

// Static, because the shop's closing action calls it without a pop-up to call it on.
void PopUpInfoCadeau::RendreHeader() {
    Navigation::HeaderSurPopup(false, true);
    Navigation::AfficherBoutonHeader(false);
    Navigation::DisplayCleHeader(true);
    ConsommableCommun::DisplayBoutonJetonPlus(false);
}

void PopUpInfoCadeau::OkRejeterCadeau() {
    Demander("AnnulerCadeau");
    ActionsTresor::RembourserCadeau(data_->_modele->position, {this, &PopUpInfoCadeau::OnCompleteRejeterCadeau});
}

void PopUpInfoCadeau::OnCompleteRejeterCadeau(ResultatAnnuleCadeau resultat) {
    FinDemande();
    switch (resultat) {
        case ResultatAnnuleCadeau::OK:
            // The opener removes the gift from its view before the last panel comes.
            data_->_onSupprimerCadeau();
            ConsommableCommun::DisplayBoutonJetonPlus(false);  // the shop would lead back to this pop-up
            ConsommableCommun::AnimationTxtJeton(-1, 0.3f);
            return Passer(2, 3);
        case ResultatAnnuleCadeau::PAS_ASSEZ_JETONS:
            // The question stays open, so the player can get tokens and try again.
            return Abs_vue::PasAssezJeton(ModelTresor::CoutAnnulationCadeau);
        // No key had been spent, so there is nothing to give back: a message, and the pop-up
        // closes.
        case ResultatAnnuleCadeau::AUCUNE_CLE_DEPENSE:
            AffichageTexte::AfficheMessageErreur(542);
            return CloseMe();
        default:
            ComportementErreurs::ResetGameFromError(RetourServeur::ERREUR, "erreur OnCompleteRejeterCadeau " + std::string(EnumName(resultat)), 10001);
    }
}

void PopUpInfoCadeau::CloseMe() {
    // The header was altered only if the question was reached. If the shop has opened, its closing
    // action gives the header back.
    if (isEtape3 && !*boutiqueOpen_) RendreHeader();
    Abs_PopUp::CloseMe();
}
