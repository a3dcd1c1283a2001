/*
 * Takes a reward code from the player, and shows a received reward that the player can collect.
 * The code pop-up sends its text to ActionsRecompensesExternes and shows an error effect for any
 * result but RECOMPENSE_OK. The reward pop-up reads its reward from Datas, chooses picture and
 * amount by Type, and keeps the reward for its buttons. Collecting goes from ValiderCollecte
 * through a flight effect and a delay to CloseAllPopups; the close button shows the balances
 * without a flight.
 */
#include <algorithm>

#include "Scripts/Actions/ActionsRecompensesExternes.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Models/Joueur/RecompenseExterne.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/TextField.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// Rewards from outside the game. The queue of pop-ups brings these to life, and nobody else calls them.

/// The player types a code. A good one opens the pop-up of its reward, in place of this one.
class PopupCodeRecompense : public Abs_PopUp {
    COMPONENT(PopupCodeRecompense)
public:
    PopupCodeRecompense() : Abs_PopUp(0.9f) {}
    bool InitialiserPopup() override;

private:
    void ValiderCode();
    void ErrorFX();

    Ref<Text> TxtTitre, TxtTexte;
    Ref<BoutonSprite> BoutonClose, BtnValider;
    Ref<SceneObject> popup;  ///< shakes
    Ref<CochonCoinPusher> cochon;
    Ref<TextField> TxtInput;
    // Held only while a code is being checked. The answer destroys it, and so does the end of the
    // pop-up, which owns it.
    std::unique_ptr<CouvreEcran> demande;
};

DESCRIBE(PopupCodeRecompense, Abs_PopUp) {
    REQUIRED(TxtTitre);
    REQUIRED(TxtTexte);
    REQUIRED(BoutonClose);
    REQUIRED(BtnValider);
    REQUIRED(popup);
    REQUIRED(cochon);
    REQUIRED(TxtInput);
}

bool PopupCodeRecompense::InitialiserPopup() {
    TxtTitre->SetText(ModelTexte::GetTexte(1213));
    TxtTexte->SetText(ModelTexte::GetTexte(1214));
    PreparerBouton(BoutonClose, {this, &PopupCodeRecompense::CloseMe});
    BtnValider->action = {this, &PopupCodeRecompense::ValiderCode};
    BtnValider->SetText(1215);
    TxtInput->SetText("");
    PreparerCochon(cochon, AnimeCochon::Lunette);
    return Abs_PopUp::InitialiserPopup();
}

void PopupCodeRecompense::ValiderCode() {
    // An empty field gets the error effect at once and sends no request.
    if (TxtInput->Content().empty()) return ErrorFX();
    // Set before the request goes out. If the answer came during the call itself, the reverse
    // order would reset an empty pointer and then leave the cover standing.
    demande = std::make_unique<CouvreEcran>("validerCode", 0.3f, false);
    ActionsRecompensesExternes::RecupererRecompenseExterneCode(TxtInput->Content(), {this, [this](ResultatRecolteRecompense resultat) {
        demande.reset();
        if (resultat != ResultatRecolteRecompense::RECOMPENSE_OK) ErrorFX();
    }});
}

void PopupCodeRecompense::ErrorFX() {
    // Running effects are brought to their end first, so that errors in quick succession do not
    // add up and each shake or tint starts from the settled state.
    Tweens::Complete(popup);
    Tweens::ShakePlace(*popup, 0.6f, {.strength = {0.05f, 0.05f, 0}});
    Tweens::Complete(TxtTexte);
    Tweens::Recolor(*TxtTexte, {1, 0, 0, 1}, 0.2f).BackAndForth(2);
}

/// A reward, which flies to its counter once the player takes it.
class PopupRecompenseRecue : public Abs_PopUp {
    COMPONENT(PopupRecompenseRecue)
public:
    PopupRecompenseRecue() : Abs_PopUp(0.9f) {}
    bool InitialiserPopup() override;

private:
    void ValiderCollecte();
    void CloseAllPopups();

    Ref<Text> TxtTitre, TxtGain;
    Ref<BoutonSprite> BoutonClose, BtnValider;
    Ref<CochonCoinPusher> cochon;
    Ref<SpriteRenderer> Image;
    Shared<Sprite> ImageJetons, ImageGold, ImageBouclier;
    std::vector<Shared<Sprite>> ImagesBilles;  ///< by level
    // Set in InitialiserPopup before the buttons are wired, because their actions dereference it
    // without a check.
    std::shared_ptr<RecompenseExterne> RecompenseActu;
};

DESCRIBE(PopupRecompenseRecue, Abs_PopUp) {
    REQUIRED(TxtTitre);
    REQUIRED(TxtGain);
    REQUIRED(BoutonClose);
    REQUIRED(BtnValider);
    REQUIRED(cochon);
    REQUIRED(Image);
    REQUIRED(ImageJetons);
    REQUIRED(ImageGold);
    REQUIRED(ImageBouclier);
    REQUIRED(ImagesBilles);
}

bool PopupRecompenseRecue::InitialiserPopup() {
    auto data = std::dynamic_pointer_cast<Data_RecompenseRecue>(Datas);
    if (!data || !data->RecompenseRecue) return false;
    RecompenseActu = data->RecompenseRecue;
    const RecompenseExterne& gain = *RecompenseActu;
    if (gain.Type == "jetons") {
        Image->SetSprite(ImageJetons);
        TxtGain->SetText("+" + Texte::ToSpacedString(gain.GainJeton));
    } else if (gain.Type == "gold") {
        Image->SetSprite(ImageGold);
        TxtGain->SetText("+" + Texte::ToTextGold(gain.GainGold, true, 999999, false));
    } else if (gain.Type == "boucliers") {
        Image->SetSprite(ImageBouclier);
        TxtGain->SetText("+" + Texte::ToSpacedString(gain.GainBouclier));
    } else if (gain.Type == "billes") {
        // The first level with at least one ball gives both picture and number. For {0, 0, 3, 1}
        // the level is 2 and the text "+3"; the last ball is not in the text, but ValiderCollecte
        // passes the whole list to the effect. If no level has any, the text is "+0".
        const auto premier = std::find_if(gain.GainBilles.begin(), gain.GainBilles.end(), [](int nombre) { return nombre >= 1; });
        const bool vide = premier == gain.GainBilles.end();
        const size_t niveau = vide ? 0 : size_t(premier - gain.GainBilles.begin());
        // A level beyond the list falls back to the first picture, so ImagesBilles must hold at
        // least one.
        Image->SetSprite(ImagesBilles[niveau < ImagesBilles.size() ? niveau : 0]);
        TxtGain->SetText("+" + Texte::ToSpacedString(vide ? 0 : *premier));
    } else {
        // An unknown type is refused here, which lets ValiderCollecte treat whatever is left after
        // its three tests as shields. A new type needs a branch in both methods.
        return false;
    }
    TxtTitre->SetText(ModelTexte::GetTexte(1216));
    PreparerBouton(BoutonClose, {this, [this] {
        Vue_CoinPusher::StaticMontrerSoldes(RecompenseActu->GainGold, RecompenseActu->GainBilles, RecompenseActu->GainBouclier);
        CloseMe();
    }});
    BtnValider->action = {this, &PopupRecompenseRecue::ValiderCollecte};
    BtnValider->SetText(1217);
    PreparerCochon(cochon, AnimeCochon::Mignon);
    return Abs_PopUp::InitialiserPopup();
}

void PopupRecompenseRecue::ValiderCollecte() {
    // Emptied before anything else, so that a second press cannot start the effect again.
    BtnValider->action = {};
    aRepondu = true;
    const RecompenseExterne& gain = *RecompenseActu;
    const Vec3 ici = Image->Object().Position();
    TxtGain->Object().SetActive(false);  // what flies has the same words
    // Handed to whichever effect runs. When called, it does not close at once but leaves a delay
    // of 0.5 before CloseAllPopups.
    const Action<> fermer(this, [this] { SetTimeout::Add({this, &PopupRecompenseRecue::CloseAllPopups}, 0.5f); });
    if (gain.Type == "billes") return Vue_CoinPusher::FxGainBilles(gain.GainBilles, ici, false, fermer);
    if (gain.Type == "jetons") return Vue_CoinPusher::FxGain(FXGains::TypeGain::JETON, gain.GainJeton, ici, false, fermer);
    if (gain.Type == "gold") return Vue_CoinPusher::FxGain(FXGains::TypeGain::GOLD, gain.GainGold, ici, false, fermer);
    Vue_CoinPusher::FxGain(FXGains::TypeGain::BOUCLIER, gain.GainBouclier, ici, false, fermer);
}

void PopupRecompenseRecue::CloseAllPopups() {
    // The queue is emptied before CloseMe, so that closing finds nothing waiting to follow.
    PopupManager::ClearQueue();
    CloseMe();
}
