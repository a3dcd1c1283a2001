/*
 * Sends requests about friends and reports on other players. Each method fills the fields of one
 * request object and passes it to EnvoiServeur::Envoyer; the report alone turns the outcome into a
 * bool for its caller.
 */
#include "Scripts/Actions/ActionsSocial.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Models/FromServer/FromServicesUGC.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"

void ActionsSocial::ValiderLienInvite(const std::string& id_ami, bool parrain, const Action<>& OnComplete) {
    auto request = std::make_shared<PHP_UGC_ValiderLienInvite>();
    request->ami = id_ami;
    request->parrain = parrain;
    EnvoiServeur::Envoyer(request, OnComplete);
}

void ActionsSocial::DeleteFriend(int ugc_id_ami, int idj_ami, const Action<>& OnComplete) {
    auto request = std::make_shared<PHP_UGC_RemoveAmi>();
    request->ugc_id_ami = ugc_id_ami;
    request->idj_ami = idj_ami;
    EnvoiServeur::Envoyer(request, OnComplete);
}

void ActionsUGC::SignalerUnJoueur(const ModelAmi& joueur, bool signaleImg, bool signalePseudo, const std::string& commentaire,
                                  const Action<bool>& onComplete) {
    auto request = std::make_shared<PHP_UGC_SignalerJoueur>();
    // The player is named twice, by no_joueur and by ugc_id, both from the same ModelAmi.
    request->no_joueur_signale = joueur.no_joueur;
    request->ugc_id_signale = joueur.ugc_id;
    request->signale_image = signaleImg;
    request->signale_pseudo = signalePseudo;
    request->commentaire = commentaire;
    // LastStatusSignalement is shared, so it is read when the completion runs, not when the report
    // is sent.
    EnvoiServeur::Envoyer(request, Unowned{[onComplete] { onComplete(FromServicesUGC::LastStatusSignalement); }});
}
