// A friend, or else the mole, offers a card. The player gives one for it that he has twice in the same album.

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Collections/GrilleCollection.h"
#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/PopupTroc.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// The next view waits at +7.5 and slides to 0, while the one before it slides from 0 to -7.5.
static constexpr float HORS_VUE = 7.5f;  // where its views wait

/// It may be opened again while it calls what its refusal is for: the next request slides in at once.
class PopupTrocDemande : public PopupTroc {
    COMPONENT(PopupTrocDemande)
public:
    PopupTrocDemande() : PopupTroc(DEMANDE) {}
    void Init(const Action<>& onRefuseEchange);

private:
    // The buttons become usable here and not in Init, which leaves them without a collider.
    void PopupOk() override;
    void OnResize() override;
    void Cacher() override;

    // The request

    void DisplayReponses(bool active);  ///< its two buttons
    void CacherReponses() { DisplayReponses(false); }
    void RemettreReponses() { DisplayReponses(true); }
    void VoirLaGrille();
    void CacherLaGrille();
    Task<> LacherLaGrille();
    // Sends the refusal to the friend or to the mole, whichever made the offer.
    void Refuser();
    template <class Resultat>
    void OnCompleteRefus(Resultat resultat, Resultat perime, int texte, const char* erreur);

    // The card to give

    Task<> Accepter();
    void ChoixPiece(Ref<ItemGrilleCollection> item);
    template <class Resultat>
    void OnCompleteAccepter(Resultat resultat, const ActionsCollections::Listes& cartes,
                            std::initializer_list<std::pair<Resultat, int>> textes, const char* erreur);

    // Both cards

    Task<> OnCompleteEchange(ActionsCollections::Listes cartes);
    // Takes the buttons away, hides the card received and starts its flight from the same place
    // and at the same scale.
    void RecupererCarteReceive(ActionsCollections::Listes cartes);

    static Tween Glisser(SceneObject& vue, float x);  ///< a view that leaves is hidden afterwards

    Ref<Text> titre;

    Ref<SceneObject> parentCarteDemande, parentMoveCarteDemande, posCloseDemande;
    Ref<SceneObject> parentAmi, parentCochon, parentGrille;
    Ref<ItemClassement> profilAmi;
    Ref<CochonCoinPusher> cochon;
    Ref<Text> txtCarteDemandeAmi, txtCarteDemandeCochon;
    Ref<ItemGrilleCollection> carteProposeAmi, carteProposeCochon;
    Ref<GrilleCollection> grilleVoir;
    Ref<BoutonSprite> btnAccepte, btnRefuser, btnVoirGrille;
    Ref<SpriteRenderer> oeilVoirGrille;
    std::vector<Shared<Sprite>> etatOeil;  ///< closed, open

    Ref<SceneObject> parentChoixCarte, posCloseChoixCarte;
    Ref<GrilleCollection> grilleChoix;
    Ref<Text> titreChoixCarte, txtChoixCarte;

    Ref<SceneObject> parentCarteReussi, parentAmiReussi, parentCochonReussi;
    Ref<Text> titreTrocReussi, txtCarteGive, txtCarteReceive;
    Ref<ItemGrilleCollection> carteGive, carteReceive;
    Ref<CochonCoinPusher> cochonReussi;
    Ref<ItemClassement> profilAmiReussi;

    // Once Init has passed its first test, exactly one of this and modelTaupe is set. The other
    // methods rely on it: they test one and take the other for granted.
    std::shared_ptr<ModelEchangeCartes> modelAmis;   ///< what a friend offers
    std::optional<ModelEchangeTaupe> modelTaupe;     ///< or the mole
    int carte = 0;                                   ///< the card offered
    double grilleVueA = 0;                           ///< when the album was called for
    // Cancels the delayed hiding of the album that LacherLaGrille has under way.
    CancelSource finGrille;
    // Takes the place of _OnClose once a refusal has been accepted by the server; until then it is
    // only kept.
    Action<> _OnRefuseEchange;
};

DESCRIBE(PopupTrocDemande, PopupTroc) {
    REQUIRED(titre);
    REQUIRED(parentCarteDemande);
    REQUIRED(parentMoveCarteDemande);
    REQUIRED(posCloseDemande);
    REQUIRED(parentAmi);
    REQUIRED(profilAmi);
    REQUIRED(txtCarteDemandeAmi);
    REQUIRED(carteProposeAmi);
    REQUIRED(parentCochon);
    REQUIRED(cochon);
    REQUIRED(txtCarteDemandeCochon);
    REQUIRED(carteProposeCochon);
    REQUIRED(parentGrille);
    REQUIRED(grilleVoir);
    REQUIRED(btnAccepte);
    REQUIRED(btnRefuser);
    REQUIRED(btnVoirGrille);
    REQUIRED(oeilVoirGrille);
    REQUIRED(etatOeil);
    REQUIRED(parentChoixCarte);
    REQUIRED(posCloseChoixCarte);
    REQUIRED(grilleChoix);
    REQUIRED(titreChoixCarte);
    REQUIRED(txtChoixCarte);
    REQUIRED(parentCarteReussi);
    REQUIRED(titreTrocReussi);
    REQUIRED(txtCarteGive);
    REQUIRED(txtCarteReceive);
    REQUIRED(carteGive);
    REQUIRED(carteReceive);
    REQUIRED(parentAmiReussi);
    REQUIRED(parentCochonReussi);
    REQUIRED(cochonReussi);
    REQUIRED(profilAmiReussi);
}

// ONREFUSE is called instead of ONCLOSE when the player refuses the offer. ONCLOSE serves when he
// closes it, or when the offer turns out to be out of date.
void Trocs::AfficherPopupTrocDemande(const Action<>& onClose, const Action<>& onRefuse) {
    PopupTroc::Ouvrir(PopupTroc::DEMANDE, onClose, Unowned{[=](Ref<PopupTroc> popup) { popup.As<PopupTrocDemande>()->Init(onRefuse); }});
}

// The request

void PopupTrocDemande::Init(const Action<>& onRefuseEchange) {
    const auto& demandes = ModelEchangeCartes::ListeEchangesCartesAmis;
    // Friends go first: the mole's offer is looked up only when no friend has one. The list is
    // read only after the count says that it holds something.
    modelAmis = ModelEchangeCartes::NbEchangesAmi() > 0 ? demandes.front() : nullptr;
    modelTaupe = modelAmis ? std::nullopt : ModelEchangeCartes::GetEchangeTaupe();
    if (!modelAmis && !modelTaupe) return void(Close());  // it has gone since the button was touched
    // A friend's offer carries the id of the card. The mole's gives an album and a place in it,
    // which are turned into an id so that the rest can work with one number.
    carte = modelAmis ? modelAmis->id_carte : ParamsCollections::GetIdCartePuzzle(modelTaupe->NumPuzzle, modelTaupe->NumCarte);
    _OnRefuseEchange = onRefuseEchange;

    // The object may have served for the request before this one, so the views, the eye and the
    // texts are put back to their starting state instead of being trusted to the template.
    txtChoixCarte->Object().SetActive(false);
    parentGrille->SetActive(false);
    parentChoixCarte->SetActive(false);
    parentCarteReussi->SetActive(false);
    parentCarteDemande->SetActive(true);
    parentCarteDemande->SetLocalX(0);
    parentMoveCarteDemande->SetActive(true);
    oeilVoirGrille->SetSprite(etatOeil.at(0));

    titre->SetText(ModelTexte::GetTexte(ModelCollections::GetEchangesTaupes().empty() ? 483 : 484));
    txtCarteDemandeAmi->SetText(ModelTexte::GetTexte(347));
    txtCarteDemandeCochon->SetText(ModelTexte::GetTexte(348));
    txtCarteGive->SetText(ModelTexte::GetTexte(346));
    txtCarteReceive->SetText(ModelTexte::GetTexte(360));
    btnAccepte->SetText(349, false);
    btnRefuser->SetText(350, false);
    btnVoirGrille->SetText(352);
    Texte::FitTextsSize({btnAccepte->texte(), btnRefuser->texte()});

    parentAmi->SetActive(bool(modelAmis));
    parentCochon->SetActive(!modelAmis);
    // While the friend's profile shows, the two replies are taken away; they come back when it
    // closes.
    if (modelAmis) MontrerAmi(*profilAmi, modelAmis->info_joueur_ami, {this, &PopupTrocDemande::CacherReponses}, {this, &PopupTrocDemande::RemettreReponses});
    else cochon->PlayAnimation(AnimeCochon::Commercant);
    MontrerCarte(modelAmis ? *carteProposeAmi : *carteProposeCochon, carte);

    btnRefuser->action = {this, &PopupTrocDemande::Refuser};
    btnAccepte->action = {this, &PopupTrocDemande::Accepter};
    // The album shows while the button is held, so this one uses Pressed and Released where the
    // others have a single action.
    btnVoirGrille->Pressed = {this, &PopupTrocDemande::VoirLaGrille};
    btnVoirGrille->Released = {this, &PopupTrocDemande::LacherLaGrille};
    // The replies take no touch until PopupOk displays them. The scale of 0.9 is the one
    // DisplayReponses brings them back to.
    for (const auto& bouton : {btnAccepte, btnRefuser}) {
        bouton->DisableCollider();
        bouton->DisableColliderAndSetScale(0.9f, 0);
    }
    PreparerClose();
}

void PopupTrocDemande::PopupOk() {
    // Cacher and Accepter both disable this collider, so a request that is shown in the same
    // object needs it enabled again.
    btnVoirGrille->EnableCollider();
    DisplayReponses(true);
    DisplayBtnClose(posCloseDemande);
}

void PopupTrocDemande::OnResize() {
    PopupTroc::OnResize();
    grilleVoir->GestionScale();
}

void PopupTrocDemande::DisplayReponses(bool active) {
    for (const auto& bouton : {btnAccepte, btnRefuser}) Display(*bouton, active, {0.9f, 0.2f, 0.2f});
}

void PopupTrocDemande::VoirLaGrille() {
    // A release just before may still be waiting to hide the album. Without this it would hide the
    // album under the finger that has pressed again.
    std::exchange(finGrille, CancelSource()).Cancel();
    grilleVueA = Time::SinceStart();
    parentGrille->SetActive(true);
    parentMoveCarteDemande->SetActive(false);
    grilleVoir->Init(ParamsCollections::GetInfosCartePuzzle(carte).first, {}, {}, false, false);
    grilleVoir->MajPuzzle(false, false);
    // The offered card blinks in its album, so that the player sees where it belongs; nothing is
    // done when the grid has no such piece.
    if (const Ref<ItemGrilleCollection> item = grilleVoir->GetTransformPiece(carte)) item->ActiveClignoteJaune(true);
    // No reply can be given while the album covers the offer; CacherLaGrille brings the buttons
    // back.
    DisplayReponses(false);
    btnVoirGrille->SetText(353);
    oeilVoirGrille->SetSprite(etatOeil.at(1));
}
/// Who only taps sees the album too, not a flash of it.
Task<> PopupTrocDemande::LacherLaGrille() {
    // The album stays for at least 1.2 seconds counted from the press. Released after 0.3 seconds,
    // it waits another 0.9; released after 2 seconds, the difference is -0.8, which max turns into
    // 0, and it goes without delay.
    constexpr double VUE = 1.2;
    // Taken before the wait, so it belongs to the source that the next press or Cacher will
    // cancel. A cancelled wait skips CacherLaGrille.
    const CancelToken token(finGrille);
    if (co_await AsyncDelay(float(std::max(0.0, grilleVueA + VUE - Time::SinceStart()))).Unless(token)) CacherLaGrille();
}
// Undoes what VoirLaGrille changed: the view, the replies, the text of the button and the eye.
void PopupTrocDemande::CacherLaGrille() {
    parentGrille->SetActive(false);
    parentMoveCarteDemande->SetActive(true);
    if (modelTaupe) cochon->PlayAnimation(AnimeCochon::Commercant);
    DisplayReponses(true);
    btnVoirGrille->SetText(352);
    oeilVoirGrille->SetSprite(etatOeil.at(0));
}

void PopupTrocDemande::Refuser() {
    // The two calls answer with different enums, so each hands OnCompleteRefus its own value for
    // an offer that is out of date, with the text for it.
    if (modelAmis) {
        Demander("RefuserEchangeAmis");
        ActionsCollections::RefuserUnEchangeRecu(*modelAmis, {this, [this](ResultatRefuserEchange resultat) {
            OnCompleteRefus(resultat, ResultatRefuserEchange::ECHANGE_NON_DISPONIBLE, 494, "erreur refus echange amis");
        }});
    } else {
        Demander("RefuserEchangeTaupe");
        ActionsCollections::RefuserOffreTaupe(*modelTaupe, {this, [this](ResultatRefuserOffreTaupe resultat) {
            OnCompleteRefus(resultat, ResultatRefuserOffreTaupe::ECHANGE_INVALIDE, 492, "erreur refus echange taupe");
        }});
    }
}

// PERIME is the single refusal with a text: the lists are read again and the pop-up closes with
// its usual _OnClose. Any other failure ends the session in DireRefus.
template <class Resultat>
void PopupTrocDemande::OnCompleteRefus(Resultat resultat, Resultat perime, int texte, const char* erreur) {
    Repondu();
    if (resultat != Resultat::OK) {
        if (DireRefus(resultat, {{perime, texte}}, erreur)) FermerPerime();
        return;
    }
    // Must come before Close, which calls whatever _OnClose holds once the pop-up is out. If that
    // opens the next request, Ouvrir finds this object Dehors and fills it again.
    _OnClose = _OnRefuseEchange;
    Close();
}

// The card to give

Task<> PopupTrocDemande::Accepter() {
    btnVoirGrille->DisableCollider();
    DisplayReponses(false);
    HideBtnClose();
    const int album = ParamsCollections::GetInfosCartePuzzle(carte).first;
    // Without a card held twice in this album there is nothing to give. The album still shows, but
    // with another title, no instruction, and a common button that only closes.
    const bool hasDoublon = ModelCollections::HasDoublonPuzzle(album);
    titreChoixCarte->SetText(ModelTexte::GetTexte(hasDoublon ? 485 : 406));
    parentChoixCarte->SetActive(true);
    parentChoixCarte->SetLocalX(HORS_VUE);
    grilleChoix->Init(album, {this, &PopupTrocDemande::ChoixPiece}, {}, false, false);
    grilleChoix->MajPuzzle(true, true);
    // Not waited for, so that both views move together; the wait below is for the one that
    // arrives.
    Glisser(*parentCarteDemande, -HORS_VUE);
    co_await Glisser(*parentChoixCarte, 0);
    // The button is put where its place stands at the moment of the call, hence after the slide
    // and not before.
    DisplayBtnClose(posCloseChoixCarte);
    txtChoixCarte->SetText(ModelTexte::GetTexte(464));
    txtChoixCarte->Object().SetActive(hasDoublon);
    if (!hasDoublon) ProposerFermer(1106);
}

void PopupTrocDemande::ChoixPiece(Ref<ItemGrilleCollection> item) {
    if (parentCarteReussi->IsActive()) return;  // it has been traded, and the album is on its way out
    const auto [album, place] = ParamsCollections::GetInfosCartePuzzle(item->id());
    // He must hold two at least, since one of them leaves: with exactly one the trade would take
    // his last, so he gets a message and may choose again.
    if (ModelCollections::GetNbCartePuzzle(album, place) < 2) return AffichageTexte::AfficheMessageErreur(468);
    HideBtnClose();
    // Filled now, while its view is still hidden, because the chosen id is not kept for
    // OnCompleteEchange.
    MontrerCarte(*carteGive, item->id());
    txtChoixCarte->Object().SetActive(false);
    // The friend's call is given both album and place. The mole's is given the place alone; the
    // grid shows only the album of the offered card, so the choice can't come from another.
    if (modelAmis) {
        Demander("AccepterUnEchange");
        ActionsCollections::AccepterUnEchange(*modelAmis, album, place, {this, [this](ResultatAccepterEchange resultat, ActionsCollections::Listes cartes) {
            using enum ResultatAccepterEchange;
            // Each pair is a refusal that can be explained to the player. After one of them the
            // lists are read again and the pop-up closes; a result that is not in the list ends
            // the session.
            OnCompleteAccepter(resultat, cartes, {{ECHANGE_NON_DISPONIBLE, 494}, {ECHANGE_DEJA_VALIDE, 314}, {PAS_ASSEZ_DE_CARTES, 318},
                                                  {ECHANGE_TYPE_INVALIDE, 316}}, "erreur AccepterUnEchange");
        }});
    } else {
        Demander("AccepterOffreTaupe");
        ActionsCollections::AccepterOffreTaupe(*modelTaupe, place, {this, [this](ResultatAccepterOffreTaupe resultat, ActionsCollections::Listes cartes) {
            using enum ResultatAccepterOffreTaupe;
            OnCompleteAccepter(resultat, cartes, {{ECHANGE_INVALIDE, 492}, {PAS_DE_CARTE, 318}}, "erreur AccepterOffreTaupe");
        }});
    }
}

// Shared by both kinds of offer, whose results are different enums; each must have a value named
// OK. The waiting overlay is lifted first, whatever the answer.
template <class Resultat>
void PopupTrocDemande::OnCompleteAccepter(Resultat resultat, const ActionsCollections::Listes& cartes,
                                          std::initializer_list<std::pair<Resultat, int>> textes, const char* erreur) {
    Repondu();
    if (resultat == Resultat::OK) OnCompleteEchange(cartes);
    else if (DireRefus(resultat, textes, erreur)) FermerPerime();
}

// Both cards

Task<> PopupTrocDemande::OnCompleteEchange(ActionsCollections::Listes cartes) {
    titreTrocReussi->SetText(ModelTexte::GetTexte(460));
    parentAmiReussi->SetActive(bool(modelAmis));
    parentCochonReussi->SetActive(!modelAmis);
    parentCarteReussi->SetActive(true);
    // Placed out of view on the right before it slides, while the album leaves to the left.
    parentCarteReussi->SetLocalX(HORS_VUE);
    carteReceive->Object().SetActive(true);
    MontrerCarte(*carteReceive, carte);
    if (modelAmis) MontrerAmi(*profilAmiReussi, modelAmis->info_joueur_ami);
    else cochonReussi->PlayAnimation(AnimeCochon::Commercant);
    Glisser(*parentChoixCarte, -HORS_VUE);
    co_await Glisser(*parentCarteReussi, 0);
    // Offered only when the slide has ended, so the card can't be collected while its view still
    // moves.
    ProposerCommun(463, {this, [this, cartes] { RecupererCarteReceive(cartes); }}, CouleurTextClignote::RougeBlanc);
}

void PopupTrocDemande::RecupererCarteReceive(ActionsCollections::Listes cartes) {
    // Takes the common button away at once, so that the card is collected a single time.
    Cacher();
    _OnClose = {};  // the screen goes on when the card has landed
    SceneObject& recue = carteReceive->Object();
    const Vec3 place = recue.Position();
    const float echelle = recue.WorldScale().x;
    Fondu::Enchainer(recue);
    recue.SetActive(false);
    // Close is handed on to be called from there. As _OnClose is empty by then, it slides out and
    // destroys the pop-up without calling anything of the opener's.
    Vue_Collections::_AnimationGainPiecesTrocDemande(place, cartes, echelle, {this, &PopupTrocDemande::Close});
}

void PopupTrocDemande::Cacher() {
    PopupTroc::Cacher();
    // An album still waiting to be hidden would call CacherLaGrille, and that would display the
    // replies again on a pop-up that is leaving.
    std::exchange(finGrille, CancelSource()).Cancel();
    btnVoirGrille->DisableCollider();
    DisplayReponses(false);
    txtChoixCarte->Object().SetActive(false);
}

Tween PopupTrocDemande::Glisser(SceneObject& vue, float x) {
    constexpr float DUREE = 0.3f;
    // Two slides on the same view would both write its x, so an earlier one is stopped first.
    Tweens::Kill(vue);
    Tween glisse = Tweens::MoveLocalX(vue, x, DUREE).Ease(Easing::Linear);
    // A target of 0 means that the view arrives, and fingers are held back for the length of the
    // slide. With any other target it leaves, and is hidden at the end.
    if (x == 0) RetenirDoigtHatif(DUREE);
    else glisse.OnEnd({&vue, [&vue] { vue.SetActive(false); }});
    return glisse;
}
