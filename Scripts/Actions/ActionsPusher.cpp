/*
 * Sends what happens on the pusher to the server: balls launched and collected, levels unlocked,
 * attacks, and the Grumbo minute. It keeps no state of its own. Methods with a plain completion
 * hand it on to EnvoiServeur, while the two that complete with a bool read the answer from a
 * static or a model once the reply is in.
 */
#include "Scripts/Actions/ActionsPusher.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/ToServer/RequetesBoutique.h"
#include "Scripts/Models/ToServer/RequetesPusher.h"

using M = ActionsPusher;
using std::make_shared;

void M::LancerBille(int niv, bool aDroite, const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(make_shared<PHP_Pusher_LancerBille>(niv, aDroite), OnComplete);
}

void M::VidageWinbox(int niv, const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(make_shared<PHP_Pusher_VidageWinbox>(niv), OnComplete);
}

// Runs under an overlay, unlike VidageWinbox, which leaves the screen free.
void M::CollecterBilles(int niv, const Action<>& OnComplete) {
    EnvoiServeur::SousOverlay("CollecterBilles", make_shared<PHP_Pusher_CollecterBilles>(niv), OnComplete);
}

// EchangeJetonsOK is read inside the completion; taken when the request leaves, it would still
// tell of an earlier exchange.
void M::AcheterBilles(const Shared<OffreJetonEnBille>& offre, const Action<bool>& OnComplete) {
    EnvoiServeur::Acheter("AchatBille", make_shared<PHP_Boutique_AchatBille>(offre->num),
                         Unowned{[OnComplete] { OnComplete(FromValidePaiementMobile::EchangeJetonsOK); }});
}

void M::ValiderDeblocageNiveau(const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(make_shared<PHP_Pusher_ValiderDeblocageNiveau>(), OnComplete);
}

void M::ChoixAttaque(int num_joueur, const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(make_shared<PHP_Pusher_Attaque_Choix>(num_joueur), OnComplete);
}

// The request carries no player number; that one goes with ChoixAttaque.
void M::Attaquer(const Action<>& OnComplete) { EnvoiServeur::Envoyer(make_shared<PHP_Pusher_Attaque_Lancer>(), OnComplete); }

// The attack is named by its player and its hour together. Both are read while the request is
// built, so the record need not outlive the call.
void M::ValiderAttaqueRecue(const std::shared_ptr<HistoAttaque>& attaque, const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(make_shared<PHP_Pusher_Attaque_ValiderReception>(attaque->no_joueur, attaque->heure), OnComplete);
}

void M::ValiderMinuteGrumbo(const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(make_shared<PHP_Pusher_MinuteGrumbo>(), OnComplete);
}

void M::GetMinuteGrumbo(const Action<bool>& OnComplete) {
    // Answers without the server only when a minute is available and its end is known too. If one
    // is missing the server is asked, and the answer then depends on availability alone.
    if (ModelMinuteGrumbo::HasMinuteGrumboDispo() && ModelMinuteGrumbo::_HasFinMinuteGrumbo()) return OnComplete(true);
    EnvoiServeur::Envoyer(make_shared<PHP_Pusher_GetMinuteGrumbo>(),
                     Unowned{[OnComplete] { OnComplete(ModelMinuteGrumbo::HasMinuteGrumboDispo()); }});
}
