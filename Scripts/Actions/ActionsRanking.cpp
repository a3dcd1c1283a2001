/*
 * Hands three ranking requests to EnvoiServeur::Envoyer with the caller's completion, and checks
 * nothing beforehand. Liking names the other player by both no_joueur and no_base; the other two
 * requests carry no argument.
 */
#include "Scripts/Actions/ActionsRanking.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/ToServer/RequetesClassement.h"

void ActionsRanking::Afficher(const Action<>& OnComplete) { EnvoiServeur::Envoyer(std::make_shared<PHP_Ranking_Afficher>(), OnComplete); }

void ActionsRanking::LikerUnJoueur(const ModelAmi& joueur, const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(std::make_shared<PHP_Ranking_Liker>(joueur.no_joueur, joueur.no_base), OnComplete);
}

void ActionsRanking::ValiderPassageDeGrade(const Action<>& OnComplete) {
    EnvoiServeur::Envoyer(std::make_shared<PHP_Ranking_PassageGrade>(), OnComplete);
}
