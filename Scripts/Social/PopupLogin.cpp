/*
 * Offers the two ways to sign in and hands control back to the opener. Both buttons follow one
 * path: Demander, the platform's connection, then Essaye, which gets no result and so treats
 * success and failure alike.
 */
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/ComportementByDevice/ConnectWithApple.h"
#include "Scripts/ComportementByDevice/ConnectWithGoogle.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

/// A guest wants to do something with other players: he is asked to sign in. It closes after any try; who opened it looks
/// whether there is an account now.
class PopupLogin : public Abs_PopUp {
    COMPONENT(PopupLogin)
public:
    PopupLogin() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;

private:
    void PlayWithApple();
    void PlayWithGoogle();
    void Essaye();

    Ref<Text> titre, textFree;
    Ref<CochonCoinPusher> cochon;
    Ref<BoutonSprite> btnClose, BoutonConnectGoogle, BoutonConnectApple;
};

DESCRIBE(PopupLogin, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(textFree);
    REQUIRED(cochon);
    REQUIRED(btnClose);
    REQUIRED(BoutonConnectGoogle);
    REQUIRED(BoutonConnectApple);
}

static constexpr char OVERLAY[] = "signinwith";

bool PopupLogin::InitialiserPopup() {
    // The opener can give a title that fits what the guest wanted to do; an empty one gets the
    // general title.
    titre->SetText(Datas->Titre.empty() ? ModelTexte::GetTexte(1243) : Datas->Titre);
    textFree->SetText(ModelTexte::GetTexte(1242));
    BoutonConnectApple->SetText(107);
    BoutonConnectGoogle->SetText(108);
    Texte::FitTextsSize({BoutonConnectApple->texte(), BoutonConnectGoogle->texte()});
    BoutonConnectApple->action = {this, &PopupLogin::PlayWithApple};
    BoutonConnectGoogle->action = {this, &PopupLogin::PlayWithGoogle};
    PreparerBouton(btnClose, {this, &PopupLogin::CloseMe});
    PreparerCochon(cochon, AnimeCochon::Lunette);
    return Abs_PopUp::InitialiserPopup();
}

void PopupLogin::PlayWithApple() {
    // Both ways use the same request name, and Essaye ends the request for either.
    Demander(OVERLAY);
    ConnectWithApple::Connect({this, &PopupLogin::Essaye});
}
void PopupLogin::PlayWithGoogle() {
    Demander(OVERLAY);
    ConnectWithGoogle::SignIn({this, &PopupLogin::Essaye});
}

void PopupLogin::Essaye() {
    FinDemande();
    // The opener is called before CloseMe, so it can look at the account while the pop-up is still
    // there. The close button skips this call and goes directly to CloseMe.
    Datas->OnClickBouton1();
    CloseMe();
}
