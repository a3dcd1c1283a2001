/*
 * Lists the orders that tests and developers can give by name, and does the work of those that act
 * at once. A row of the table has a name, a help text and perhaps a function. Without a function,
 * Monde only keeps the value until some code asks for it; with one, Monde calls it with a player
 * and the value as text. The functions here write straight into the player or into his
 * DossierCartes and leave the saving to the caller. Avoirs goes the other way and reports what a
 * player has.
 */
#include "server/Ordres.h"

#include <algorithm>

#include "server/Graphe.h"
#include "server/Monde.h"
#include "server/services/Collections.h"
#include "server/services/Niveaux.h"
#include "server/services/Social.h"
#include "server/services/Tuto.h"

// Text that is no number gives 0, and so does a negative one: "-3" becomes 0, "12" stays 12.
static int Nombre(const std::string& valeur) { return std::max(0, atoi(valeur.c_str())); }

// What the player has

static void OuvrirNiveaux(Monde&, Joueur& joueur, const std::string& valeur) {
    // The seen level moves along with the open one, so no opening is left for the player to be
    // shown.
    joueur.niveauMax = joueur.niveauMaxVu = std::min(Nombre(valeur), int(joueur.niveaux.size()));
}
static void DonnerBilles(Monde&, Joueur& joueur, const std::string& valeur) {
    // The same number for each level; it replaces what was there and adds nothing.
    for (NiveauJoueur& niveau : joueur.niveaux) niveau.billes = Nombre(valeur);
}
static void DonnerSortie(Monde&, Joueur& joueur, const std::string& valeur) {
    // The last level's index, which also picks its graph: the level and the graph must belong
    // together, or the tray's id would not fit.
    const int dernier = int(joueur.niveaux.size()) - 1;
    // Etat sets the tray up if no ball has met it yet, and the number then replaces its first
    // filling.
    joueur.niveaux[dernier].Etat(Graphe::Du(dernier).Premiere(Machine::Genre::Sortie)).nombre = Nombre(valeur);
}
static void DonnerJetons(Monde&, Joueur& joueur, const std::string& valeur) {
    // Both parts are emptied first, so that VALEUR is the new total and not an addition. With a
    // cap of 50, 60 gives 50 in the purse and 10 in the reserve.
    joueur.jetons = joueur.jetonsReserve = 0;
    joueur.AjouterJetons(Nombre(valeur));
}

// Overwrites the entries and keeps the lists' lengths, so it serves cards and keys alike.
static void Remplir(Cartes::Listes& listes, const std::string& valeur) {
    for (auto& liste : listes) std::fill(liste.begin(), liste.end(), Nombre(valeur));
}
static void DonnerCles(Monde&, Joueur& joueur, const std::string& valeur) {
    DossierCartes c(joueur);
    // The cards stay as they are; DonnerCartes sets both.
    Remplir(c.cles, valeur);
}
static void DonnerCartes(Monde&, Joueur& joueur, const std::string& valeur) {
    DossierCartes c(joueur);
    // One number for both: 3 gives three copies of each card and three keys of each kind.
    Remplir(c.cartes, valeur);
    Remplir(c.cles, valeur);
}
static void DonnerAlbums(Monde&, Joueur& joueur, const std::string& valeur) {
    DossierCartes c(joueur);
    // Stops one short of all albums, because the next one must exist for the doubles below. With
    // ten albums, 12 fills nine and puts the doubles into the tenth.
    const size_t pleins = std::min(size_t(Nombre(valeur)), c.cartes.size() - 1);
    // One copy of each card makes an album full; copies beyond that are overwritten too.
    for (size_t album = 0; album < pleins; ++album) std::fill(c.cartes[album].begin(), c.cartes[album].end(), 1);
    // Two copies of each of the first five cards. The other cards of this album, and the albums
    // after it, keep what they had.
    std::fill_n(c.cartes[pleins].begin(), 5, 2);
    c.cles[0][0] = 3;
    c.recolte = true;  // or no button leads to the albums yet
}
// VALEUR has three forms: oui or non answers the open trades, perdus removes some of them, and a
// number brings new offers.
static void Troquer(Monde&, Joueur& joueur, const std::string& valeur) {
    DossierCartes c(joueur);
    // The flag recu decides what is removed in the other case: perdus drops the trades where it is
    // false, a number those where it is true, so new offers replace the old ones instead of piling
    // up.
    if (valeur == "oui" || valeur == "non")
        for (Cartes::Echange& echange : c.echanges) RepondrePourAmi(c, echange, valeur == "oui");
    else std::erase_if(c.echanges, [&](const Cartes::Echange& echange) { return echange.recu == (valeur != "perdus"); });
    // The words oui, non and perdus count as 0 here, so the loop does nothing for them. A number
    // is held to 100 at most.
    for (int i = std::min(Nombre(valeur), 100); i > 0; --i) OffrirEchange(joueur, c);
}
static void RenvoyerTaupe(Monde& monde, Joueur& joueur, const std::string&) {
    DossierCartes c(joueur);
    // With the day set to today and the mole's entry emptied, nothing of this kind is due until
    // the day changes. The value is not looked at.
    c.jour = monde.Jour();
    c.taupe.clear();
}
static void AvancerTresor(Monde&, Joueur& joueur, const std::string& valeur) {
    DossierCartes c(joueur);
    c.etape = Nombre(valeur);
    // Keys counted towards the former stage must not count towards the new one.
    c.clesEtape = 0;
}

static void EcrireAuJoueur(Monde& monde, Joueur& joueur, const std::string& valeur) {
    joueur.messagesNonLus = atoi(valeur.c_str());
    // Uses the server's clock, so the order "avance" moves this time as well.
    joueur.heureMessages = monde.Heure();
}

/// The balls in each machine that shows how many it holds.
static Json Comptes(NiveauJoueur& niveau, const Graphe& graphe) {
    // Machines that show no number are left out. NIVEAU cannot be const, since Etat may have to
    // set a machine up; one with 30 places that no ball has met reports 10.
    Json comptes = Json::Object();
    for (const Machine& machine : graphe.machines)
        if (machine.Compte()) comptes.Set(machine.id, niveau.Etat(machine).nombre);
    return comptes;
}

// Takes the player without const for the same reason: counting the balls may create the state of
// machines that he has not met.
Json Avoirs(Joueur& joueur) {
    Json billes = Json::List(), cles = Json::List(), cartes = Json::List();
    for (const NiveauJoueur& niveau : joueur.niveaux) billes.Add(niveau.billes);
    Json machines = Json::List();
    // The index joins each level to its graph, so the list has one entry per level, in their
    // order.
    for (int i = 0; i < int(joueur.niveaux.size()); ++i) machines.Add(Comptes(joueur.niveaux[i], Graphe::Du(i)));
    const DossierCartes c(joueur);
    // One inner list per group, in the order in which the player's file holds them, for keys and
    // cards alike.
    for (const auto& liste : c.cles) cles.Add(Json::ListOf(liste));
    for (const auto& liste : c.cartes) cartes.Add(Json::ListOf(liste));
    // Tokens are told as one sum: 50 in the purse and 10 in the reserve read as 60. A test that
    // needs the two parts must look at Jetons instead.
    return Json::Object({{"billes", billes}, {"jetons", joueur.jetons + joueur.jetonsReserve}, {"gold", joueur.gold},
                         {"medailles", joueur.medailles}, {"boucliers", joueur.boucliers}, {"cles", cles}, {"cartes", cartes},
                         {"machines", machines}, {"cadeaux", Cadeaux(joueur)}});
}

// What happens to him

static void Voler(Monde& monde, Joueur& joueur, const std::string&) { SubirAttaque(monde, joueur); }

static void Promouvoir(Monde& monde, Joueur& joueur, const std::string& valeur) {
    // MeriterGrade runs before Annoncer looks for a channel, so the grade counts even when nobody
    // can be told.
    monde.Annoncer(joueur.no_joueur, "passage_de_grade", "grade_infos", MeriterGrade(monde, joueur, atoi(valeur.c_str())));
}

static void Diffuser(Monde& monde, Joueur& joueur, const std::string& valeur) {
    // The text goes out exactly as given. Annoncer, by contrast, wraps its content in a "message"
    // object.
    if (monde.envoyer) monde.envoyer(joueur.no_joueur, valeur);
}

// The one table behind Trouver, and so behind both ways of giving orders in Monde. A new order
// needs a row here, or it cannot be part of the "joueur" order, which refuses unknown names. The
// row needs a function only if the order acts at once; otherwise the code that uses it must ask
// Monde for it by the same name.
const std::vector<Ordre>& Ordre::Tous() {
    // Built at the first call and unchanged afterwards, so pointers to its rows stay valid. The
    // headings between rows tell when an order takes effect, but the code does not enforce them: a
    // waiting order lasts for one use if its reader calls Prendre, and until it is changed if the
    // reader calls Ordre. A row without a third entry has an empty function, which is what Monde
    // tests.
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
        {"lenteur", "seconds before each reply"},
        {"etat_jeu", "1 or 0: the game is closed for a short or a long time; 2: open"},
        {"avance", "seconds by which the server's clock is ahead"},
        {"attribution", "1: the next start reports where players come from"},
        {"mesure_achats", "1: the next start reports purchases"},
        {"graine", "a number: with the same one, the same requests have the same outcomes"},
        {"etat_boutique", "what the shop sells: 0 balls only, 1 all, and the first balls are shown to the player, 2 all"},
        {"vend_boucliers", "1: the shop sells shields also to players whom nobody has attacked"},
        {"toutes_offres", "1: the shop plays all its instant offers when it opens"},
        {"caverne", "why the cave of gifts is closed to the players: 2, 3 or 4, what their profile lacks; 0: open"},
        {"gagnants", "how many gifts players have won in the cave"},
        {"attente_nom", "seconds until a refused name may be changed again"},
        {"signalement", "0: the next report of a player is refused"},
        // The next launch
        {"issue", "where its balls end (those of a later one when all are held on the way): tirelire, sortie, jackpot, garder (in the win box), or a gain, from level 1 on: rien, billes10, billes20, "
                  "bouclier, attaque, trefle, roue, des, pince, cash"},
        {"passe", "a machine's id: balls go there when a way leads there"},
        {"mange", "1: eaters keep the balls that they get"},
        {"remplir", "a machine's id: it needs one more ball to empty"},
        {"sequences", "a JSON list of steps in place of the drawn ones"},
        {"force_sens", "1 or -1: the launch after it must go right or left"},
        {"niveau_minijeu", "level of the next mini-game, from 0"},
        {"fin_minijeu", "how its draws end: gagne, loup (a wolf on the way) or perdu; for the money box whether its first and last spins win"},
        {"livraison", "1: balls were brought to one of the level's machines"},
        {"popup_tirelire", "1: the money box's review is due"},
        {"achat", "status of the next purchase"},
        {"attaque", "what the next attack gives, in cents; -1 for a shield"},
        // The next login
        {"tuto", "1: the first conversation with the mascot begins"},
        {"minute", "jetons or perles: the mascot's timed bonus is on"},
        {"minijeu", "number of a mini-game that was left in the middle"},
        {"promo", "seconds for which the shop's promotion runs"},
        {"speciale", "seconds for which its special offers run"},
        {"sync_action", "outcome of the next account link: 0, 1 linked, 2 another account"},
        {"joueur", "what the next new player has: orders of the lists here in a row, such as niveau 2 billes 19 gold 250000"},
        // At once, for the player who logged in last: what he has
        {"niveau", "the highest open level, from 0", OuvrirNiveaux},
        {"billes", "balls in the launcher of each level", DonnerBilles},
        {"sortie", "balls in the exit tray of the last level", DonnerSortie},
        {"jetons", "tokens; what the purse does not hold is his reserve", DonnerJetons},
        {"gold", "cents", [](Monde&, Joueur& joueur, const std::string& valeur) { joueur.gold = Nombre(valeur); }},
        {"medailles", "medals", [](Monde&, Joueur& joueur, const std::string& valeur) { joueur.medailles = Nombre(valeur); }},
        {"boucliers", "shields", [](Monde&, Joueur& joueur, const std::string& valeur) { joueur.boucliers = Nombre(valeur); }},
        {"cartes", "so many copies of each card, and keys of each kind", DonnerCartes},
        {"albums", "so many full albums, doubles in the next one, and three keys of one kind", DonnerAlbums},
        {"cles", "so many keys of each kind", DonnerCles},
        {"sans_taupe", "1: neither the mole nor his friends offer cards by themselves before tomorrow", RenvoyerTaupe},
        {"tresor", "the stage of the treasure path that is reached", AvancerTresor},
        {"colis", "how far the gifts that he won are: 0 his address is asked for, 1 in the truck, 2 on their way, 3 delivered",
         [](Monde& monde, Joueur& joueur, const std::string& valeur) { LivrerCadeaux(monde, joueur, Nombre(valeur)); }},
        {"amis", "number of friends", [](Monde&, Joueur& joueur, const std::string& valeur) { DonnerAmis(joueur, Nombre(valeur)); }},
        {"etapes_tuto", "a JSON list of tutorial steps that he still has to do",
         [](Monde&, Joueur& joueur, const std::string& valeur) { DonnerTuto(joueur, Json::Read(valeur)); }},
        {"machines_inconnues", "1: the mascot explains lamps, pearl room and the way back up once more",
         [](Monde&, Joueur& joueur, const std::string&) { OublierMachines(joueur); }},
        {"compte", "1: he has signed in, with a name and a photo", [](Monde& monde, Joueur& joueur, const std::string&) { DonnerCompte(monde, joueur); }},
        {"sans_pub", "1: a day without adverts, as after a purchase",
         [](Monde& monde, Joueur& joueur, const std::string&) { joueur.donnees["boutique"].Set("sans_pub", monde.Heure() + Monde::JOUR); }},
        {"bonus", "1: today's task of the bonus that the maker's games share is done", [](Monde& monde, Joueur& joueur, const std::string&) { FaireBonus(monde, joueur); }},
        {"pseudo", "the name that others see", [](Monde&, Joueur& joueur, const std::string& valeur) { joueur.pseudo = valeur; }},
        {"validation", "the review of his profile: 0 accepted, 1 another photo, 2 another name, 3 both, 4 under way",
         [](Monde&, Joueur& joueur, const std::string& valeur) { ReglerProfil(joueur, Nombre(valeur), -1); }},
        {"edition", "1 or 0: his profile may be edited",
         [](Monde&, Joueur& joueur, const std::string& valeur) { ReglerProfil(joueur, -1, Nombre(valeur)); }},
        {"messages", "number of unread messages of the support", EcrireAuJoueur},
        {"recompenses", "1: the links and codes that he used bring their rewards again",
         [](Monde&, Joueur& joueur, const std::string&) { joueur.donnees.erase("recompenses"); }},
        {"suspendre", "1 or 0", [](Monde&, Joueur& joueur, const std::string& valeur) { joueur.suspendu = valeur != "0"; }},
        // At once, for the same player: what happens to him
        {"voler", "1: another player attacks, and the real-time channel tells it", Voler},
        {"troc", "oui or non: his friends answer the trades that he offered; perdus: these are gone; a number: so many offer him one, and take back what they offered before",
         Troquer},
        {"grade", "the likes for this grade come in, and the real-time channel tells it", Promouvoir},
        {"temps_reel", "any text over the real-time channel", Diffuser},
    };
    return tous;
}

// Compares whole names, so delai:login is not found although delai is; Monde then keeps it under
// its full name. Null means that the table has no such row, and callers must check for it before
// they use the result.
const Ordre* Ordre::Trouver(const std::string& nom) {
    for (const Ordre& ordre : Tous())
        if (ordre.nom == nom) return &ordre;
    return nullptr;
}
