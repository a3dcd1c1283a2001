// A friend has accepted a trade: his card is there to be taken.

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/PopupTroc.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

class PopupTrocReussi : public PopupTroc {
    COMPONENT(PopupTrocReussi)
public:
    PopupTrocReussi() : PopupTroc(REUSSI) {}
    void Init();

private:
    // The common button is the one way on: no close button is prepared here, so the pop-up ends by
    // collecting the card or by a refusal from the server.
    void PopupOk() override { ProposerCommun(463, {this, &PopupTrocReussi::CollecterUnEchangeValide}, CouleurTextClignote::RougeBlanc); }
    void CollecterUnEchangeValide();
    void OnCompleteCollecter(ResultatRecolterEchange resultat, ActionsCollections::Listes cartes);

    Ref<Text> titre, txtCarteAccepte, txtCarteEnvoye;
    Ref<ItemClassement> profilAmi;
    Ref<ItemGrilleCollection> carteAccepte, carteAccepteEnRetour;  ///< the player's, the friend's
    // Kept from Init, so that the trade collected is the one on show even if the lists change in
    // between.
    std::shared_ptr<ModelEchangeCartes> _modelEchange;
};

DESCRIBE(PopupTrocReussi, PopupTroc) {
    REQUIRED(titre);
    REQUIRED(profilAmi);
    REQUIRED(txtCarteAccepte);
    REQUIRED(txtCarteEnvoye);
    REQUIRED(carteAccepte);
    REQUIRED(carteAccepteEnRetour);
}

void Trocs::AfficherPopupTrocReussi(const Action<>& onClose) {
    PopupTroc::Ouvrir(PopupTroc::REUSSI, onClose, Unowned{[](Ref<PopupTroc> popup) { popup.As<PopupTrocReussi>()->Init(); }});
}

void PopupTrocReussi::Init() {
    // Only the first accepted trade is shown; further ones need another opening.
    const auto acceptes = ModelEchangeCartes::ListeEchangesCartesJoueur_Accepte();
    if (acceptes.empty()) return void(Close());  // it has gone since the button was touched
    _modelEchange = acceptes.front();
    titre->SetText(ModelTexte::GetTexte(460));
    txtCarteAccepte->SetText(ModelTexte::GetTexte(461));
    txtCarteEnvoye->SetText(ModelTexte::GetTexte(462));
    Texte::FitTextsSize({txtCarteAccepte, txtCarteEnvoye});
    MontrerAmi(*profilAmi, _modelEchange->info_joueur_ami);
    MontrerCarte(*carteAccepte, _modelEchange->id_carte);
    // The card given in return is the one the player receives, and so the one that flies off in
    // OnCompleteCollecter.
    MontrerCarte(*carteAccepteEnRetour, _modelEchange->id_carte_reponse);
}

void PopupTrocReussi::CollecterUnEchangeValide() {
    // The button goes before the request leaves, so a second tap can't ask for the same trade
    // again. It isn't put back on a refusal, since each refusal either closes the pop-up or ends
    // the session.
    Cacher();
    Demander("CollecterUnEchangeValide");
    ActionsCollections::CollecterUnEchangeValide(*_modelEchange, {this, &PopupTrocReussi::OnCompleteCollecter});
}

void PopupTrocReussi::OnCompleteCollecter(ResultatRecolterEchange resultat, ActionsCollections::Listes cartes) {
    using enum ResultatRecolterEchange;
    // The overlay is lifted before the result is looked at, because FermerPerime puts up one of
    // its own while it reads the lists.
    Repondu();
    if (resultat != OK) {
        if (DireRefus(resultat, {{ECHANGE_NON_DISPONIBLE, 494}, {ECHANGE_NON_VALIDE, 311}, {ECHANGE_DEJA_COLLECTE, 493}},
                      "erreur collecter echange valide"))
            FermerPerime();
        return;
    }
    _OnClose = {};  // the screen goes on when the card has landed
    SceneObject& carte = carteAccepteEnRetour->Object();
    Fondu::Enchainer(carte);
    carte.SetActive(false);
    // Hiding the card leaves its position and scale readable, so the flight can start exactly
    // where it stood. Close then finds _OnClose empty and just removes the pop-up.
    Vue_Collections::_AnimationGainPiecesTrocReussi(carte.Position(), cartes, carte.WorldScale().x, {this, &PopupTrocReussi::Close});
}
