#include "server/Ordres.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "server/Monde.h"
#include "server/Personnages.h"
#include "server/services/Collections.h"
#include "server/services/Niveaux.h"

// They concern the player who logged in last.

static void Suspendre(Monde& monde, const std::string& valeur) {
    if (Joueur* joueur = monde.Trouver(monde.dernierJoueur)) joueur->suspendu = valeur != "0";
}

static void EcrireAuJoueur(Monde& monde, const std::string& valeur) {
    Joueur* joueur = monde.Trouver(monde.dernierJoueur);
    if (!joueur) return;
    joueur->messagesNonLus = atoi(valeur.c_str());
    joueur->heureMessages = monde.Heure();
}

static void DonnerCartes(Monde& monde, const std::string& valeur) {
    Joueur* joueur = monde.Trouver(monde.dernierJoueur);
    if (!joueur) return;
    DossierCartes c(*joueur);
    for (Cartes::Listes* listes : {&c.cartes, &c.cles})
        for (auto& liste : *listes) std::fill(liste.begin(), liste.end(), std::max(0, atoi(valeur.c_str())));
}

static void AvancerTresor(Monde& monde, const std::string& valeur) {
    Joueur* joueur = monde.Trouver(monde.dernierJoueur);
    if (!joueur) return;
    DossierCartes c(*joueur);
    c.etape = std::max(0, atoi(valeur.c_str()));
    c.clesEtape = 0;
}

static void DonnerGold(Monde& monde, const std::string& valeur) {
    if (Joueur* joueur = monde.Trouver(monde.dernierJoueur)) joueur->gold = std::max(0, atoi(valeur.c_str()));
}

static void Envoyer(Monde& monde, const std::string& type, const char* cle, Json infos) {
    Json message = Json::Object({{"message", Json::Object({{"type", type}, {cle, std::move(infos)}})}});
    if (monde.envoyer) monde.envoyer(monde.dernierJoueur, message.Write());
}

static void Voler(Monde& monde, const std::string&) {
    Joueur* joueur = monde.Trouver(monde.dernierJoueur);
    if (joueur) Envoyer(monde, "atk_recue", "atk_infos", SubirAttaque(monde, *joueur));
}

static void Promouvoir(Monde& monde, const std::string& valeur) {
    int grade = std::max(1, atoi(valeur.c_str()));
    Envoyer(monde, "passage_de_grade", "grade_infos", Json::List({grade - 1, grade}));
}

static void Diffuser(Monde& monde, const std::string& valeur) {
    if (monde.envoyer) monde.envoyer(monde.dernierJoueur, valeur);
}

const std::vector<Ordre>& Ordre::Tous() {
    static const std::vector<Ordre> tous = {
        // The next reply; NAME:script, such as delai:login, waits for that script
        {"delai", "seconds before the next reply"},
        {"statut", "HTTP status in place of the next reply; the request is not carried out"},
        {"coupe", "the next reply breaks off after so many bytes; the request counts"},
        {"corps", "this text in place of the next reply; the request counts"},
        {"erreur", "error id in place of the next reply: 101, 103, 108, 1002, 3004, 3006 or any other"},
        {"deeplink", "a link that the next reply brings"},
        {"popup_rating", "1: the next reply asks for a rating"},
        {"maj_temps_jeu", "1: the play time starts again from 0"},
        // Until changed
        {"etat_jeu", "1 or 0: the game is closed for a short or a long time; 2: open"},
        {"avance", "seconds by which the server's clock is ahead"},
        {"caverne", "why the cave of gifts is closed to the players: 2, 3 or 4, what their profile lacks; 0: open"},
        // The next launch
        {"issue", "where its balls end: tirelire, sortie, jackpot, garder (in the win box), or a gain: rien, billes10, billes20, "
                  "bouclier, attaque, trefle, roue, des, pince, cash"},
        {"passe", "a machine's id: balls go there when a way leads there"},
        {"remplir", "a machine's id: it needs one more ball to empty"},
        {"sequences", "a JSON list of steps in place of the drawn ones"},
        {"force_sens", "1 or -1: the launch after it must go right or left"},
        {"popup_tirelire", "1: the money box's review is due"},
        {"attaque", "what the next attack gives, in cents; -1 for a shield"},
        // The next login
        {"tuto", "1: the first conversation with the mascot begins"},
        {"minute", "jetons or perles: the mascot's timed bonus is on"},
        {"sync_action", "outcome of the next account link: 0, 1 linked, 2 another account"},
        // At once, for the player who logged in last
        {"suspendre", "1 or 0", Suspendre},
        {"cartes", "so many copies of each card, and keys of each kind", DonnerCartes},
        {"tresor", "the stage of the treasure path that is reached", AvancerTresor},
        {"gold", "cents", DonnerGold},
        {"messages", "number of unread messages of the support", EcrireAuJoueur},
        {"voler", "1: another player attacks, and the real-time channel tells it", Voler},
        {"grade", "the real-time channel tells this new grade", Promouvoir},
        {"temps_reel", "any text over the real-time channel", Diffuser},
    };
    return tous;
}
