/*
 * Asks the server for the free tokens and the video ads, and passes single tokens between friends.
 * The two display requests hand their completion straight on, while the two exchanges first write
 * the outcome into the friend's record, so that the caller finds it up to date.
 */
#include "Scripts/Actions/ActionsJetonsGratuits.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/FromServer/FromServicesJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/ToServer/RequetesJetonsGratuits.h"

using Reponse = FromServicesJetonsGratuits;

void ActionsJetonsGratuits::Afficher(const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(std::make_shared<PHP_JetonsGratuits_Afficher>(), OnComplete);
}
void ActionsJetonsGratuits::AfficherVideoAds(const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(std::make_shared<PHP_VideoAds_Afficher>(), OnComplete);
}

// The captured pointer keeps the friend's record alive until the reply. OnComplete runs whatever
// the status, after the record and any error message.
void ActionsJetonsGratuits::EnvoyerUnJeton(const std::shared_ptr<ModelEchangeJeton>& ami, const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(std::make_shared<PHP_JetonsGratuits_Envoyer>(ami->ugc_id), Unowned{[ami, OnComplete] {
        if (Reponse::StatusEnvoi == 0) ami->envoye = true;
        if (Reponse::StatusEnvoi == Reponse::ENVOI_REFUSE) AffichageTexte::AfficheMessageErreur(1440);
        OnComplete();
    }});
}

void ActionsJetonsGratuits::RecevoirUnJeton(const std::shared_ptr<ModelEchangeJeton>& ami, const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(std::make_shared<PHP_JetonsGratuits_Recevoir>(ami->ugc_id), Unowned{[ami, OnComplete] {
        // On any other status the record stays as it was, which is how the caller can tell that
        // nothing was received.
        if (Reponse::StatusReception == 0) ami->recu = ami->recolte = true;
        OnComplete();
    }});
}
