/*
 * Sells a token pack that also brings days without adverts, with an advert as the other way out.
 * InitialiserPopup fills the texts and buttons from the data and the offer, PopupOK starts the
 * countdown when _isPusher is set, and FrameStep runs it down until the advert starts by itself.
 * Purchase and countdown exclude each other: OnAchat stops the timer, and a failed purchase sets
 * it going again. The advert ends in OnClickBouton1 of the data, the purchase in OnClickBouton2.
 */
#include <cmath>

#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/Params/ParamsJetonsGratuits.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

/// Tokens that also bring days without adverts. Over the home view the advert starts by itself after some seconds; in the
/// corner of free tokens the player chooses.
class PopUpDeviensVIP : public Abs_PopUp {
    COMPONENT(PopUpDeviensVIP)
public:
    PopUpDeviensVIP() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;
    void PopupOK() override;
    void FrameStep() override;
    void UpdatePopup() override { BoutonAchat->SetText(_offre->PrixAffiche()); }

private:
    void OnVoirPub();
    void OnAchat();
    void OnAchatOffreComplete(bool ok, std::string erreur);

    Ref<BoutonSprite> BoutonAchat, BoutonVoirPub;
    Ref<SceneObject> posDepartJeton;
    Ref<Text> txtTitrePopup, txtTitre, txt, txtRecompense, txtTimer;
    Ref<CochonCoinPusher> cochon;

    std::shared_ptr<Data_DeviensVIP> _dataspopup;
    Shared<OffreJeton> _offre;
    float timerAffichageBtnPub = 0;
    bool startTimer = false;
};

DESCRIBE(PopUpDeviensVIP, Abs_PopUp) {
    REQUIRED(BoutonAchat);
    REQUIRED(BoutonVoirPub);
    REQUIRED(posDepartJeton);
    REQUIRED(txtTitrePopup);
    REQUIRED(txtTitre);
    REQUIRED(txt);
    REQUIRED(txtRecompense);
    REQUIRED(txtTimer);
    REQUIRED(cochon);
}

bool PopUpDeviensVIP::InitialiserPopup() {
    _dataspopup = std::dynamic_pointer_cast<Data_DeviensVIP>(Datas);
    if (!_dataspopup) return false;
    _offre = ModelAchatJetons::GetOffrePopupVideoAds();
    if (!_offre) {  // nothing to sell: the advert it is
        _dataspopup->OnClickBouton1();
        return false;
    }
    txtTitrePopup->SetText(ModelTexte::GetTexte(323));
    txtTitre->SetText(ModelTexte::GetTexte(303));
    txt->SetText(ModelTexte::GetTexte(_dataspopup->_isPusher ? 308 : 305));
    txtRecompense->SetText(Texte::Replace(ModelTexte::GetTexte(1117), {"{num}", "{nbJetons}"},
                                          {std::to_string(ParamsAchatsJetons::jours_sans_pub_apres_achat), Texte::ToTextJetonWithSprite(_offre->nb_jetons)}));
    txtTimer->SetText("");
    PreparerBouton(BoutonAchat, {this, &PopUpDeviensVIP::OnAchat});
    UpdatePopup();
    // With _isPusher the countdown leads to the advert and the button stays hidden; without it no
    // countdown runs and the button is needed.
    BoutonVoirPub->Object().SetActive(!_dataspopup->_isPusher);
    if (!_dataspopup->_isPusher) PreparerBouton(BoutonVoirPub, {this, &PopUpDeviensVIP::OnVoirPub});
    BoutonVoirPub->SetText(309);
    timerAffichageBtnPub = float(ParamsJetonsGratuits::delai_lancement_video);
    PreparerCochon(cochon, AnimeCochon::Lunette);
    const bool traite = Abs_PopUp::InitialiserPopup();
    // PopupManager::CloseWithOverlay checks this flag, so a tap on the curtain cannot close the
    // pop-up and skip both actions.
    if (_dataspopup->_isPusher) CloseWithOverlay = false;  // the home view waits for one of both ends
    return traite;
}

void PopUpDeviensVIP::PopupOK() {
    Abs_PopUp::PopupOK();
    startTimer = _dataspopup->_isPusher;
}

void PopUpDeviensVIP::FrameStep() {
    if (!startTimer) return;
    timerAffichageBtnPub -= Time::Delta();
    if (timerAffichageBtnPub > 0) {
        // Rounded to the nearest second: 4.6 left reads as 5, and the last 0.4 reads as 0 before
        // the advert starts.
        const int reste = int(std::lround(timerAffichageBtnPub));
        txtTimer->SetText(Texte::Replace(ModelTexte::GetTexte(310), {"{tps}"}, {Texte::ToCoCTime(reste, 2, 90)}));
        return;
    }
    // Cleared before OnVoirPub, so that a later frame cannot start the advert a second time.
    startTimer = false;
    txtTimer->SetText("");
    OnVoirPub();
}

void PopUpDeviensVIP::OnVoirPub() {
    _dataspopup->OnClickBouton1();
    CloseMe();
}

void PopUpDeviensVIP::OnAchat() {
    // The advert must not start while the store asks. The time left is kept, because just the flag
    // changes.
    startTimer = false;
    _offre->Acheter({this, &PopUpDeviensVIP::OnAchatOffreComplete});
}

void PopUpDeviensVIP::OnAchatOffreComplete(bool ok, std::string erreur) {
    if (!ok) {
        // The countdown goes on from where OnAchat stopped it. An empty error brings no dialog.
        startTimer = _dataspopup->_isPusher;
        if (!erreur.empty()) NativeDialogs::AfficheDialog("", erreur, ModelTexte::GetTexte(28), {});
        return;
    }
    _dataspopup->OnClickBouton2();
    CloseMe();
    // The tokens fly from posDepartJeton in both cases; without _isPusher the opener supplies the
    // animation.
    if (_dataspopup->_isPusher) ConsommableCommun::AnimationGainJeton(_offre->nb_jetons, posDepartJeton);
    else _dataspopup->_onAnimationGainJeton(_offre->nb_jetons, posDepartJeton, Action<>(), -1);
}
