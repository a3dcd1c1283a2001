/*
 * Runs the menu of free token sources and slides the chosen corner in and out beside it. An entry
 * goes through CheckAccess, Access and Afficher: permission, room in the purse, a request to
 * SuiviJetonsGratuits, then Remplir fills the corner while it moves in. Fermer undoes this and
 * returns to the menu. The corners share one InfoJetonsTimer, whose close action is swapped on the
 * way in and on the way out.
 */
#include "Scripts/Boutique/Gratuit/EspaceJetonsGratuit.h"

#include "Scripts/Boutique/Gratuit/CoinAmis.h"
#include "Scripts/Boutique/Gratuit/CoinClassement.h"
#include "Scripts/Boutique/Gratuit/CoinPub.h"
#include "Scripts/Boutique/Gratuit/InfoJetonsTimer.h"
#include "Scripts/Boutique/Gratuit/SuiviJetonsGratuits.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Social/PopupsMultibonusUGCContent.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(EspaceJetonsGratuit, AsyncBehaviour) {
    REQUIRED(parentMenu);
    REQUIRED(_infoJetonsTimer);
    REQUIRED(txtSuperJetons);
    REQUIRED(txtEspaceGratuits);
    REQUIRED(entrees);
    REQUIRED(coins);
    REQUIRED(coinPub);
    REQUIRED(coinAmis);
    REQUIRED(coinClassement);
    REQUIRED(teteMultibonus);
    REQUIRED(listeMultibonus);
}

// The corners, by source: their name in the menu, and what a player needs for them
static constexpr struct {
    int texte;
    ActionsSociales acces;
} COINS[] = {{1192, ActionsSociales::Unknown},
             {639, ActionsSociales::EspaceGratuitAmis},
             {1193, ActionsSociales::EspaceGratuitRanking},
             {247, ActionsSociales::EspaceGratuitMultibonus}};
static constexpr float A_GAUCHE = -7.5f, A_DROITE = 7.5f;

void EspaceJetonsGratuit::InitEspaceJetonsGratuit(const Action<>& onClose, const Action<>& onDepense) {
    _onClose = onClose;
    _onDepense = onDepense;
    DisplayMenu(true, false);
    _infoJetonsTimer->SetActionClose(_onClose);
    _infoJetonsTimer->DisplayBtnClose(true);
    _infoJetonsTimer->SetTextTimer();
    txtSuperJetons->SetText(ModelTexte::BOUTIQUE_JETONS_GRATUIT_SUPER_JETONS());
    txtEspaceGratuits->SetText(ModelTexte::GetTexte(1191));
    Texte::Textes noms;
    for (size_t i = 0; i < std::size(COINS); ++i) {
        // Corners wait switched off at the right, ready for Afficher to slide them in.
        coins[i]->SetLocalX(A_DROITE);
        coins[i]->SetActive(false);
        entrees[i]->Init(ModelTexte::GetTexte(COINS[i].texte), {this, [this, i] { CheckAccess(SourceJetons(i)); }});
        noms.push_back(entrees[i]->GetTextCoinGratuit());
    }
    // The names are fitted together after the loop, once each entry has its text.
    Texte::FitTextsSize(noms);
}

void EspaceJetonsGratuit::DisplayMenu(bool show, bool anim) {
    Tweens::Kill(parentMenu);
    _infoJetonsTimer->DisplayCollider(!show);
    if (show)
        for (const auto& entree : entrees) entree->MajNotif();
    // The menu leaves to -7.5 while a corner comes from 7.5 to 0: same distance, same 0.2 s, so
    // they move as one page.
    const float x = show ? 0 : A_GAUCHE;
    if (anim) Tweens::MoveLocalX(*parentMenu, x, 0.2f).Ease(Easing::Linear);
    else parentMenu->SetLocalX(x);
}

// Into a corner

void EspaceJetonsGratuit::CheckAccess(SourceJetons source) {
    const ActionsSociales acces = COINS[size_t(source)].acces;
    // Unknown marks a source without condition, which skips the social check.
    if (acces == ActionsSociales::Unknown) return Access(source);
    Abs_vue::ActionSociale({this, [this, source](bool possible) {
        if (possible) Access(source);
    }}, false, {}, acces, true);
}

void EspaceJetonsGratuit::Access(SourceJetons source) {
    // Tested before anything is requested, since a full purse could not take the tokens.
    if (ModelJoueur::jetons >= ParamsGlobal::JetonsMax) {
        PopupManager::AffichePopup(typePopUps::DepenseJetons, false, false, {}, false, {this, &EspaceJetonsGratuit::FermerPourDepenser});
        return;
    }
    auto couvre = std::make_shared<CouvreEcran>("AfficherCoin", 0.3f, false);
    SuiviJetonsGratuits::Demander(source, {this, [this, couvre, source]() mutable {
        couvre.reset();
        Afficher(source);
    }});
}

void EspaceJetonsGratuit::Afficher(SourceJetons source) {
    const auto& coin = coins[size_t(source)];
    coin->SetActive(true);
    // While a corner is open, closing leads back to the menu instead of out of the shop.
    _infoJetonsTimer->SetActionClose({this, [this, source] { Fermer(source); }});
    Remplir(source);
    // Stops a slide out that Fermer may have left under way, whose end would switch this corner
    // off again.
    Tweens::Kill(coin);
    Tweens::MoveLocalX(*coin, 0, 0.2f).Ease(Easing::Linear).OnEnd({this, [this, source] { OnAffiche(source); }});
    DisplayMenu(false, true);
}

void EspaceJetonsGratuit::Remplir(SourceJetons source) {
    // For a purse that fills up inside a corner: the corner is put away first, so the counter has
    // its menu actions back, then the whole space closes.
    const Action<> plein(this, [this, source] {
        Fermer(source);
        FermerPourDepenser();
    });
    switch (source) {
        case SourceJetons::Videos: return coinPub->Init(plein, _infoJetonsTimer);
        case SourceJetons::Amis:
            // The friends' rows are refreshed through this action; Fermer clears it so that the
            // counter does not call a corner that was left.
            _infoJetonsTimer->SetActionFullJetons({&*coinAmis, &CoinAmis::MajList});
            return coinAmis->Init({_infoJetonsTimer, plein});
        case SourceJetons::Classement: return coinClassement->Init({_infoJetonsTimer, plein}, -1, false);
        case SourceJetons::Multibonus:
            teteMultibonus->Init(ModelTexte::GetTexte(247), {});
            return listeMultibonus->InitContent({
                {this, [this](int nb, Ref<SceneObject> depart, Action<> then) {
                    // The head is updated when the tokens have landed, and only then does the
                    // content's own continuation run.
                    _infoJetonsTimer->AnimationGainJetons(nb, depart, {this, [this, then] {
                        teteMultibonus->Maj(true);
                        then();
                    }});
                }},
                {this, [this](bool pause) { _infoJetonsTimer->PauseTimerJeton(pause); }}, {}});
    }
}

// Waits for the end of the slide because both corners may point a hand at a button's position,
// which is not final before.
void EspaceJetonsGratuit::OnAffiche(SourceJetons source) {
    if (source == SourceJetons::Videos) coinPub->OnAffiched();
    if (source == SourceJetons::Classement) coinClassement->OnAfficheComplete();
}

// And back

void EspaceJetonsGratuit::Fermer(SourceJetons source) {
    entrees[size_t(source)]->MajItem();
    _infoJetonsTimer->SetActionClose(_onClose);
    _infoJetonsTimer->SetActionFullJetons({});
    // The corner may be left in the middle of a gain or a request that had paused the timer.
    _infoJetonsTimer->PauseTimerJeton(false);
    const auto& coin = coins[size_t(source)];
    Tweens::Kill(coin);
    // The corner stays active until it is out of sight. The Kill above also cancels a slide in, so
    // OnAffiche is not called for a corner being closed.
    Tweens::MoveLocalX(*coin, A_DROITE, 0.2f).Ease(Easing::Linear).OnEnd({this, [coin] { coin->SetActive(false); }});
    DisplayMenu(true, true);
}

// Closes first, then sends the player to spend; both actions come from InitEspaceJetonsGratuit.
void EspaceJetonsGratuit::FermerPourDepenser() {
    _onClose();
    _onDepense();
}
