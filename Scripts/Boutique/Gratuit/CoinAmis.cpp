/*
 * Shows the player's friends as a list of token exchanges, with the invitation entry below them.
 * CreateList rebuilds it at the start, on a refresh, when LateStep sees another number of friends,
 * and when a row asks for it. A click goes to OnClickJeton, which pauses the token timer, sends or
 * receives a token, and lets OnEnvoi or OnReception resume the timer before MajList updates the
 * rows in view.
 */
#include "Scripts/Boutique/Gratuit/CoinAmis.h"

#include "Scripts/Actions/ActionsJetonsGratuits.h"
#include "Scripts/Boutique/Gratuit/InfoJetonsTimer.h"
#include "Scripts/Boutique/Gratuit/SuiviJetonsGratuits.h"
#include "Scripts/Models/FromServer/FromServicesJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/InviterUnAmi.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/data/Describe.h"

DESCRIBE(CoinAmis, CoinJoueurs) {
    REQUIRED(modele);
    REQUIRED(inviterUnAmi);
}

void CoinAmis::Init(const Hote& nouvelHote) {
    Installer(nouvelHote);
    inviterUnAmi->Init(ModelTexte::GetTexte(835));
    communCoinGratuit->Init(ModelTexte::GetTexte(639), {this, &CoinAmis::CreateList});
    CreateList();
    scrollController->SetScrollPositionYUnit(0);
}

void CoinAmis::CreateList() {
    const auto echanges = ModelJetonsGratuits::GetAmisEchanges();
    amisMontres = echanges.size();
    std::vector<float> places;
    // After the loop y is the next free slot, which the invitation takes: with an offset of 1, a
    // spacing of 2 and three friends, rows stand at -1, -3 and -5 and the invitation at -7.
    float y = -offsetDebutList;
    for (size_t i = 0; i < echanges.size(); ++i, y -= espaceYEntreItems) places.push_back(y);
    // Sizes are worked out over all the friends at once, so that rows match. The callback holds
    // its own copies, for rows filled after this method has returned.
    const auto tailles = modele->Joueur()->TaillesPour({echanges.begin(), echanges.end()});
    lignes.Montrer(masque, parentList, modele, places, {this, [this, echanges, tailles](ItemClassementAmis& item, size_t rang) {
        item.Init(echanges[rang], {this, &CoinAmis::OnClickJeton}, {this, &CoinAmis::ArreterListe}, {this, [this] {
            ReprendreListe();
            CreateList();  // he may be no friend any more
        }});
        item.Joueur()->SetTailles(tailles);
    }});
    inviterUnAmi->Object().SetLocalPosition({0, y, 0});
    TerminerListe(y - inviterUnAmi->sizeYItemAmisInvite / 2);
}

// A link may bring a friend at any time.
void CoinAmis::LateStep() {
    if (amisMontres && amisMontres != ModelAmis::GetAmisJoueurs().size()) CreateList();
    lignes.Suivre();
}

void CoinAmis::MajList() {
    for (const auto& [rang, item] : lignes.EnVue()) item->MajBoutons();
}

void CoinAmis::OnClickJeton(std::shared_ptr<ModelEchangeJeton> echange, Ref<ItemClassementAmis> item) {
    using Etat = ModelEchangeJeton::Etat;
    const Etat etat = echange->etat();
    // The states with nothing to do must leave before the timer is paused, because only the answer
    // to a request resumes it.
    if (etat == Etat::RESERVE_PLEINE) return JetonsPleins();
    if (etat == Etat::RECEPTIONS_EPUISEES) return Dire(1179);
    if (etat == Etat::ENVOIS_EPUISES) return Dire(1440);
    if (etat == Etat::ENVOYE) return;
    hote.compteur->PauseTimerJeton(true);
    jetonDepart = item->GetJetonRecevoir();
    auto couvre = std::make_shared<CouvreEcran>("OnClick", 0.3f, false);
    // Decided before the request, as the exchange may be in another state when the answer comes.
    const bool envoi = etat == Etat::A_ENVOYER;
    (envoi ? &ActionsJetonsGratuits::EnvoyerUnJeton : &ActionsJetonsGratuits::RecevoirUnJeton)(echange, {this, [this, couvre, envoi]() mutable {
        couvre.reset();
        envoi ? OnEnvoi() : OnReception();
        MajList();
    }});
}

void CoinAmis::OnEnvoi() { hote.compteur->PauseTimerJeton(false); }

void CoinAmis::OnReception() {
    // A nonzero status means no token to show, so the timer resumes at once; otherwise it waits
    // until the token's flight has ended.
    if (FromServicesJetonsGratuits::StatusReception != 0) return hote.compteur->PauseTimerJeton(false);
    hote.compteur->AnimationGainJetons(1, jetonDepart, {this, [this] { hote.compteur->PauseTimerJeton(false); }});
    communCoinGratuit->Maj(true);
}
