// Mini-games. A launch begins one; here the player tells what he did in it, buys draws, and ends it.

#include <algorithm>

#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "server/Service.h"
#include "server/services/MiniJeu.h"
#include "server/services/Niveaux.h"
#include "server/services/Social.h"

static constexpr const char* EN_COURS = "minijeu";
static constexpr const char* NIVEAUX = "niveaux_minijeux";  // reached, by game

static int NiveauAtteint(const Joueur& joueur, MiniJeuxType jeu) {
    auto found = joueur.donnees.find(NIVEAUX);
    return found == joueur.donnees.end() ? 0 : ExtensionsDico::GetInt(found->second, std::to_string(int(jeu)));
}

Json CommencerMiniJeu(Monde& monde, Joueur& joueur, MiniJeuxType jeu, int nivPusher) {
    const int niveau = std::clamp(monde.PrendreEntier("niveau_minijeu", NiveauAtteint(joueur, jeu)), 0, MiniJeu::DERNIER_NIVEAU);
    return joueur.donnees[EN_COURS] = MiniJeu::Tirer(jeu, niveau, nivPusher, Monde::Params(), monde.Prendre("fin_minijeu")).Etat();
}

// One that was left in the middle goes on after the login. The order "minijeu" begins one, by its number.
static void EntrerEnJeu(Demande& d) {
    if (int jeu = d.monde.PrendreEntier("minijeu", -1); jeu >= 0) CommencerMiniJeu(d.monde, d.joueur, MiniJeuxType(jeu), 0);
    if (const Json& etat = d.joueur.donnees[EN_COURS])
        d.bloc.Set("minijeu_en_cours", Vigenere::CrypteVigenere(etat.Write(), d.Texte("xml_id"), false));
}

/// The player's game, with the steps told so far counted into his balances.
static MiniJeu Avancer(Demande& d) {
    MiniJeu partie(d.joueur.donnees[EN_COURS]);
    if (int(partie.Jeu()) != d.Entier("id_jeu", -1)) return MiniJeu(Json());
    MiniJeu::Gains gains = partie.Avancer(d.Texte("liste_tirages"));
    d.joueur.gold += gains.gold;
    d.joueur.AjouterJetons(gains.jetons);
    d.joueur.donnees[EN_COURS] = partie.Etat();
    return partie;
}

static void Debut(Demande&) {}

// The reply tells no gold: the client counts what a draw gives as soon as it is made.
// Tokens on the way to the wheel are his before they are told: a reply in between may have taken them back.
static void Action(Demande& d) {
    if (Avancer(d).Jeu() == MiniJeuxType::Wheel) d.racine.Set("jetons", d.joueur.Jetons());
}

static void Fin(Demande& d) {
    MiniJeu partie = Avancer(d);
    int medailles = 0;
    if (partie.Etat() && partie.Gagne()) {
        int niveau = NiveauAtteint(d.joueur, partie.Jeu());
        const Json& gains = Monde::Params()["global"]["medailles_minijeux"];
        medailles = int(gains.At(std::min(size_t(niveau), gains.Items().size() - 1)).Int());
        d.joueur.donnees[NIVEAUX].Set(std::to_string(int(partie.Jeu())), std::min(niveau + 1, MiniJeu::DERNIER_NIVEAU));
    }
    const int rang = RangMondial(d.monde, d.joueur);
    d.bloc.Set("rang_avant", rang + (medailles > 0)).Set("rang_apres", rang);  // who wins passes somebody
    DireMinuteGrumbo(d);
    d.joueur.medailles += medailles;
    d.joueur.donnees.erase(EN_COURS);
    d.bloc.Set("gold", d.joueur.gold).Set("medailles", d.joueur.medailles).Set("gain_medaille", medailles);
    MajNiveauMax(d);
}

static void FinCash(Demande& d) {
    MiniJeu partie(d.joueur.donnees[EN_COURS]);
    if (partie.Jeu() == MiniJeuxType::Cash) {
        MiniJeu::Gains gains = partie.Tout();
        d.joueur.gold += gains.gold;
        d.joueur.boucliers += gains.boucliers;
        d.joueur.donnees.erase(EN_COURS);
    }
    d.bloc.Set("gold", d.joueur.gold).Set("boucliers", d.joueur.boucliers);
    MajNiveauMax(d);
}

static void Racheter(Demande& d, bool loup) {
    MiniJeu partie = Avancer(d);
    bool assez = partie.Etat() && partie.Prix(loup) <= d.joueur.jetons + d.joueur.jetonsReserve;
    int livre = !assez ? 0 : loup ? partie.RacheterLoup() : partie.Racheter();
    if (livre > 0) {
        d.joueur.PayerJetons(partie.Prix(loup));
        d.joueur.donnees[EN_COURS] = partie.Etat();
        d.bloc.Set("tirages_livre", livre).Set("info_mini_jeu", partie.Etat());
    }
    d.bloc.Set("status", livre > 0 ? "OK" : assez ? "rien_a_racheter" : "pas_assez_jetons").Set("jetons", d.joueur.Jetons());
}
static void RachatTirages(Demande& d) { Racheter(d, false); }
static void RachatLoup(Demande& d) { Racheter(d, true); }

static const std::vector<std::pair<int, Service::Operation>> ETAPES = {
    {0, Debut}, {1, Action}, {2, Fin}, {3, RachatTirages}, {4, RachatLoup}};

const Service Services::cash = {"service_grumbo_cash", "CLIENT__grumbo_cash", {{2, FinCash}}, EntrerEnJeu};
const Service Services::clubs = {"service_grumbo_clubs", "CLIENT__grumbo_clubs", ETAPES};
const Service Services::wheel = {"service_grumbo_wheel", "CLIENT__grumbo_wheel", ETAPES};
const Service Services::dice = {"service_grumbo_dice", "CLIENT__grumbo_dice", ETAPES};
const Service Services::miner = {"service_grumbo_miner", "CLIENT__grumbo_miner", ETAPES};
const Service Services::ball = {"service_grumbo_ball", "CLIENT__grumbo_ball", ETAPES};
