// The levels: launches, the exit trays, opening a level, attacks, and the mascot's timed bonus.

#include <algorithm>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Random.h"
#include "server/Parcours.h"
#include "server/Personnages.h"
#include "server/Service.h"
#include "server/services/MiniJeu.h"
#include "server/services/Niveaux.h"
#include "server/services/Social.h"
#include "server/services/Tuto.h"

namespace {

constexpr int DERNIER_NIVEAU = 7;  // behind it lies the map
constexpr int BILLES_X10 = 10;

int ParamNiveau(const char* liste, int niveau) { return int(Monde::Params()["coin_pusher"][liste].At(niveau).Int()); }

}  // namespace

// Levels open when the player has the gold for them, and stay open when he spends it. The mascot's first steps come before.
void MajNiveauMax(Demande& d) {
    Joueur& joueur = d.joueur;
    while (!joueur.tuto && joueur.niveauMax <= DERNIER_NIVEAU) {
        int suivant = joueur.niveauMax + 1;
        if (joueur.gold < ParamNiveau("infos_deblocage_des_niveaux", suivant)) break;
        joueur.niveauMax = suivant;
    }
    d.bloc.Set("niv_max_avant", joueur.niveauMaxVu).Set("niv_max_apres", joueur.niveauMax);
}

namespace {

// The level that the request names, when the player may play there.
bool LireNiveau(Demande& d, int& niveau) {
    niveau = d.Entier("niv", -1);
    if (niveau >= 0 && niveau <= std::min(d.joueur.niveauMax, DERNIER_NIVEAU)) return true;
    d.echec = Demande::REFUSEE;
    return false;
}

// Attacks

// {"victime": number, "due": won and not carried out yet, "histo": records, newest first, "annonces": not told yet, "vu": when
// the player last played}
constexpr const char* ATTAQUES = "attaques";

/// How much more gold is worth to a player on his highest level than where attacks begin.
int Echelle(const Joueur& joueur) {
    constexpr int PREMIER = 1;
    return ParamNiveau("valeur_des_billes_par_niveau", std::clamp(joueur.niveauMax, PREMIER, DERNIER_NIVEAU)) /
           std::max(1, ParamNiveau("valeur_des_billes_par_niveau", PREMIER));
}

// The other one is an invented player, who owns more than any of his chests holds, or one of this server.
Json InfosAttaque(Monde& monde, const Joueur& joueur, int autre, int gain) {
    if (const Personnage* p = Personnage::Trouver(autre)) {
        Json liste = p->Liste();
        return liste.Add(0).Add(p->gold * Echelle(joueur)).Add(gain);
    }
    const Joueur* victime = monde.Trouver(autre);
    if (!victime) return {};
    Json liste = FicheAmi(monde, autre);
    return liste.Add(victime->NomProvisoire()).Add("").Add(0).Add(victime->gold).Add(gain);
}

Json Histo(const Joueur& joueur) {
    auto attaques = joueur.donnees.find(ATTAQUES);
    return attaques != joueur.donnees.end() && attaques->second["histo"] ? attaques->second["histo"] : Json::List();
}

const Personnage& AuHasard() { return Personnage::Tous()[Random::Range(0, int(Personnage::Tous().size()))]; }

void Proposer(Demande& d) {
    const int victime = AuHasard().no_joueur;
    d.joueur.donnees[ATTAQUES].Set("victime", victime).Set("due", 1);
    d.bloc.Set("infos_attaque", InfosAttaque(d.monde, d.joueur, victime, 0)).Set("histo_attaque", Histo(d.joueur));
}

int Victime(Demande& d) {
    const int victime = ExtensionsDico::GetInt(d.joueur.donnees[ATTAQUES], "victime");
    return Personnage::Trouver(victime) || d.monde.Trouver(victime) ? victime : Personnage::Tous().front().no_joueur;
}

void NoterAttaque(Joueur& joueur, Json attaque) {
    Json histo = Json::List({std::move(attaque)});
    const Json anciennes = Histo(joueur);
    for (const Json& ancienne : anciennes.Items())
        if (histo.Items().size() < 30) histo.Add(ancienne);
    joueur.donnees[ATTAQUES].Set("histo", histo);
}

// Of this server's own players only friends can be chosen, and those who attacked first.
bool PeutChoisir(Demande& d, int victime) {
    const std::vector<int> amis = Amis(d.joueur);
    if (Personnage::Trouver(victime) || std::count(amis.begin(), amis.end(), victime)) return true;
    const Json histo = Histo(d.joueur);
    return std::any_of(histo.Items().begin(), histo.Items().end(),
                       [&](const Json& a) { return a.At(0).Text() == "recue" && a.At(4).At(0).Int() == victime; });
}

void ChoisirVictime(Demande& d) {
    if (const int victime = d.Entier("idj_atk"); PeutChoisir(d, victime)) d.joueur.donnees[ATTAQUES].Set("victime", victime);
    d.bloc.Set("infos_attaque", InfosAttaque(d.monde, d.joueur, Victime(d), 0)).Set("nb_coffres", 3);
}

// A shield holds, or the gold goes, and the player is told. Gives what was taken, or -1.
int Encaisser(Monde& monde, Joueur& joueur, int voleur, int vol) {
    vol = std::clamp(vol, 0, std::max(0, joueur.gold));
    if (joueur.boucliers > 0) {
        --joueur.boucliers;
        vol = -1;
    }
    joueur.gold -= std::max(0, vol);
    Json attaque = Json::List({"recue", vol, monde.Heure(), 0, InfosAttaque(monde, joueur, voleur, vol), 0});
    NoterAttaque(joueur, attaque);
    Json annonces = joueur.donnees[ATTAQUES]["annonces"];
    joueur.donnees[ATTAQUES].Set("annonces", annonces.Add(attaque));
    monde.Annoncer(joueur.no_joueur, "atk_recue", "atk_infos", attaque);
    return vol;
}

/// Each record again, with its revenges and whether the player has seen it as REGLER leaves them.
template <class F>
void RevoirHisto(Joueur& joueur, F regler) {
    Json histo = Json::List();
    const Json ancienne = Histo(joueur);
    for (const Json& a : ancienne.Items()) {
        int vengeances = int(a.At(3).Int()), vue = int(a.At(5).Int());
        regler(a, vengeances, vue);
        histo.Add(Json::List({a.At(0), a.At(1), a.At(2), vengeances, a.At(4), vue}));
    }
    joueur.donnees[ATTAQUES].Set("histo", histo);
}

// Each attack that was received allows two in return; the server counts them with it.
constexpr int VENGEANCES = 2;

void NoterVengeance(Joueur& joueur, int victime) {
    bool notee = false;
    RevoirHisto(joueur, [&](const Json& a, int& vengeances, int&) {
        if (notee || a.At(0).Text() != "recue" || a.At(4).At(0).Int() != victime || vengeances >= VENGEANCES) return;
        ++vengeances;
        notee = true;
    });
}

// One in five is stopped by a shield. The order "attaque" gives the outcome in cents, or -1.
void Attaquer(Demande& d) {
    const Json gains = GainsAttaques(d.joueur);
    int gain = Random::Range(0, 5) == 0 ? -1 : int(gains.At(Random::Range(0, int(gains.Items().size()))).Int());
    gain = d.monde.PrendreEntier("attaque", gain);
    const int victime = Victime(d);
    if (Joueur* autre = Personnage::Trouver(victime) ? nullptr : d.monde.Trouver(victime))
        gain = Encaisser(d.monde, *autre, d.joueur.no_joueur, gain);
    d.joueur.gold += std::max(0, gain);
    d.joueur.donnees[ATTAQUES].Set("due", 0);
    NoterVengeance(d.joueur, victime);
    NoterAttaque(d.joueur, Json::List({"envoyee", gain, d.monde.Heure(), 0, InfosAttaque(d.monde, d.joueur, victime, gain), 1}));
    d.bloc.Set("infos_attaque", InfosAttaque(d.monde, d.joueur, victime, gain)).Set("nb_gold", d.joueur.gold);
    MajNiveauMax(d);
}

void ValiderAttaquesRecues(Demande& d) {
    const Json vues = Json::Read(d.Texte("attaques"));
    RevoirHisto(d.joueur, [&](const Json& attaque, int&, int& vue) {
        for (const Json& une : vues.Items()) vue |= une.At(0).Int() == attaque.At(4).At(0).Int() && une.At(1).Int() == attaque.At(2).Int();
    });
    d.bloc.Set("histo_attaque", Histo(d.joueur)).Set("gold", d.joueur.gold).Set("boucliers", d.joueur.boucliers);
}

// Launches

int BillesARecolter(const Joueur& joueur, int niveau) {
    const auto& machines = joueur.niveaux[niveau].machines;
    const auto sortie = machines.find(Graphe::Du(niveau).Premiere(Machine::Genre::Sortie).id);
    const int dedans = sortie == machines.end() ? 0 : sortie->second.nombre, minimum = ParamNiveau("min_billes_sortie_pour_recolte", niveau);
    return dedans < minimum || niveau >= joueur.niveauMax ? 0 : minimum == 1 ? dedans : minimum;
}

// Who was away for some hours finds balls in a machine of the level that he plays first.

constexpr const char* LIVRAISON = "livraison";  // {"visite": when he came last, "due": not brought yet}

void PreparerLivraison(Demande& d) {
    constexpr int ABSENCE = 4 * 3600;
    const int visite = ExtensionsDico::GetInt(d.joueur.donnees[LIVRAISON], "visite", d.monde.Heure());
    d.joueur.donnees[LIVRAISON] = Json::Object({{"visite", d.monde.Heure()}, {"due", int(d.monde.Heure() - visite >= ABSENCE)}});
}

void Livrer(Demande& d, int niveau) {
    constexpr int BILLES = 3;
    const Machine& cagnotte = Graphe::Du(niveau).Premiere(Machine::Genre::Cagnotte);
    if (d.joueur.niveaux[niveau].Etat(cagnotte).nombre > 0) return;  // it is emptied first, and the client forgets what came before
    Json& livraison = d.joueur.donnees[LIVRAISON];
    if (!d.monde.PrendreEntier("livraison", ExtensionsDico::GetInt(livraison, "due"))) return;
    for (const Machine& machine : Graphe::Du(niveau).machines) {
        if (!machine.Est(Machine::Genre::Accu)) continue;
        int& dedans = d.joueur.niveaux[niveau].Etat(machine).nombre;
        const int avant = dedans;
        dedans = std::min(avant + BILLES, machine.places);
        if (dedans == avant) continue;
        d.bloc.Set("billes_livrees_dans_accu", Json::Object({{"num_niveau", niveau}, {"accu", machine.id}, {"billes_avant", avant},
                                                             {"billes_apres", dedans}, {"billes_livrees", dedans - avant}}));
        livraison.Set("due", 0);
        return;
    }
}

void Expliquer(Demande& d, int niveau, const Parcours& parcours) {
    for (const auto& [cle, etapes] : parcours.explications.Members()) d.bloc.Set(cle, etapes);
    if (BillesARecolter(d.joueur, niveau)) Expliquer(d.joueur, "vidage_salle_des_perles", d.bloc);
    else if (niveau > 0 && d.joueur.niveaux[niveau].billes < 1) Expliquer(d.joueur, "remontee_niveau", d.bloc);
}

void Rendre(Demande& d, int niveau, Parcours& parcours) {
    if (parcours.fini || parcours.issue == "garder") d.monde.Prendre("issue");
    MajNiveauMax(d);  // first: the tray of what was the last level can be emptied now, which is explained
    Expliquer(d, niveau, parcours);
    Livrer(d, niveau);
    if (parcours.suite == Parcours::Suite::MiniJeu)
        d.bloc.Set("minijeu", CommencerMiniJeu(d.monde, d.joueur, MiniJeuxType(parcours.minijeu), niveau));
    if (parcours.suite == Parcours::Suite::Attaque) Proposer(d);
    Json etapes = Json::Read(d.monde.Prendre("sequences"));  // a test's own steps in place of the drawn ones
    d.bloc.Set("data_pusher", Json::Object({{"info_niv", d.joueur.Niveau(niveau)}, {"sequences", etapes ? etapes : parcours.sequences}}));
    d.bloc.Set("data_joueur", d.joueur.DataJoueur()).Set("etat_boutique", EtatBoutique(d.joueur));
    d.bloc.Set("affiche_popup_tirelire", d.monde.PrendreEntier("popup_tirelire"));
    DireMinuteGrumbo(d);
}

Parcours Preparer(Demande& d, int niveau) {
    Parcours parcours(d.joueur, niveau);
    parcours.issue = d.monde.Ordre("issue");
    parcours.attaqueDue = ExtensionsDico::GetInt(d.joueur.donnees[ATTAQUES], "due") > 0;
    return parcours;
}

void Lancer(Demande& d) {
    int niveau;
    if (!LireNiveau(d, niveau)) return;
    int billes = d.joueur.niveaux[niveau].billes;
    if (billes < 1) {
        d.echec = Demande::REFUSEE;
        return;
    }
    d.joueur.donnees[ATTAQUES].Set("vu", d.monde.Heure());
    Parcours parcours = Preparer(d, niveau);
    parcours.passe = d.monde.Prendre("passe");
    parcours.mange = !d.monde.Prendre("mange").empty();
    if (std::string machine = d.monde.Prendre("remplir"); !machine.empty()) parcours.Remplir(machine);
    bool x10 = billes >= int(d.monde.Params()["coin_pusher"]["declanchement_mode_x10"].Int());
    parcours.Lancer(d.Entier("droite") == 1, x10 ? BILLES_X10 : 1);
    Rendre(d, niveau, parcours);

    int sens = d.monde.PrendreEntier("force_sens");
    d.bloc.Set("force_droite", int(sens > 0)).Set("force_gauche", int(sens < 0));
    d.bloc.Set("sequences_tuto", EtapesTuto(d.joueur)).Set("chasse_au_tresor_active", 1);
}

void ViderCagnotte(Demande& d) {
    int niveau;
    if (!LireNiveau(d, niveau)) return;
    Parcours parcours = Preparer(d, niveau);
    parcours.ViderCagnotte();
    Rendre(d, niveau, parcours);
}

// The balls of an exit tray go to the next level; those of the last one are paid in gold on the map.
void Collecter(Demande& d) {
    int niveau;
    if (!LireNiveau(d, niveau)) return;
    int& sortie = d.joueur.niveaux[niveau].Etat(Graphe::Du(niveau).Premiere(Machine::Genre::Sortie)).nombre;
    int prises = BillesARecolter(d.joueur, niveau);
    sortie -= prises;
    // What is left to say waits for the last ones
    d.bloc.Set("pause_tuto_vidage_salle_des_perles", int(BillesARecolter(d.joueur, niveau) > 0));
    d.bloc.Set("num_niveau", niveau).Set("billes_collectees", prises);
    if (niveau < DERNIER_NIVEAU) {
        int& suivantes = d.joueur.niveaux[niveau + 1].billes;
        suivantes += prises;
        d.bloc.Set("cas", 0).Set("billes_next_level", suivantes);
    } else {
        int gain = prises * ParamNiveau("valeur_des_billes_par_niveau", niveau + 1);
        d.joueur.gold += gain;
        d.bloc.Set("cas", 1).Set("gold", d.joueur.gold).Set("gain_gold_next_level", gain);
    }
    d.bloc.Set("info_niv", d.joueur.Niveau(niveau));
}

void ValiderDeblocage(Demande& d) {
    d.joueur.niveauMaxVu = d.joueur.niveauMax;
    DireMinuteGrumbo(d);
    MajNiveauMax(d);
}

void Niveaux(Demande& d) { d.bloc.Set("niveaux", d.joueur.Niveaux()); }

// The mascot's timed bonus: the order "minute" offers it, as "jetons" or "perles"

constexpr const char* MINUTE = "minute";
constexpr int DUREE_MINUTE = 180, GAIN_MINUTE = 10;
constexpr int VALIDE_MINUTE = 24;  // the interaction that takes it

Json OffreMinute(Demande& d, const char* type) {
    Json textes = Json::Object();
    bool fr = d.joueur.langue == "fr", fin = type == std::string("fin");
    textes.Set("1", fr ? fin ? "Et voilà ! Reviens me voir, j’ai souvent des surprises." : "Psst ! {gain} pour toi, mais pas pour longtemps."
                       : fin ? "There you go! Come back soon, I’m full of surprises." : "Psst! {gain} for you, but not for long.");
    textes.Set("2", fr ? "Merci !" : "Thank you!");
    const int jetons = type == std::string("jetons") ? GAIN_MINUTE : 0, perles = fin ? 0 : GAIN_MINUTE - jetons;
    Json dialogue = Json::List({1, 0, Json::List({Json::List({4, 2000, 1})}), 1, Json::List({2}), Json::List(), jetons, perles, fin ? -1 : VALIDE_MINUTE});
    return Json::List({type, GAIN_MINUTE, d.monde.Heure() + DUREE_MINUTE, Json::List({dialogue}), textes});
}

void GetMinute(Demande& d) {
    const std::string type = d.joueur.donnees[MINUTE].Text();
    if (!type.empty()) d.bloc.Set("minute_grumbo", OffreMinute(d, type.c_str()));
}

void FinMinute(Demande& d) {
    const std::string type = d.joueur.donnees[MINUTE].Text();
    d.joueur.donnees.erase(MINUTE);
    if (type == "jetons") {
        d.joueur.AjouterJetons(GAIN_MINUTE);
        d.bloc.Set("gain_jetons", GAIN_MINUTE).Set("jetons", d.joueur.Jetons());
    } else if (type == "perles") {
        d.joueur.niveaux[0].billes += GAIN_MINUTE;
        d.bloc.Set("gain_perles", GAIN_MINUTE).Set("data_pusher", d.joueur.Niveau(0));
    }
    d.bloc.Set("fin_minute_grumbo", type.empty() ? Json::List() : OffreMinute(d, "fin"));
}

// Who stays away for long is attacked once, when he has something to lose.
void AttaquerLAbsent(Demande& d) {
    constexpr int ABSENCE = 8 * 3600;
    Json& attaques = d.joueur.donnees[ATTAQUES];
    const int vu = ExtensionsDico::GetInt(attaques, "vu"), heure = d.monde.Heure();
    attaques.Set("vu", heure);
    if (vu && heure - vu >= ABSENCE && d.joueur.niveauMax > 0 && d.joueur.gold > 0) SubirAttaque(d.monde, d.joueur);
}

void EntrerEnJeu(Demande& d) {
    AttaquerLAbsent(d);
    if (std::string type = d.monde.Prendre("minute"); !type.empty()) d.joueur.donnees[MINUTE] = type;
    d.bloc.Set("niveaux", d.joueur.Niveaux()).Set("data_histo_attaque", Histo(d.joueur));
    d.bloc.Set("mode_x10_dispo", 1).Set("force_droite", 0);
    DireMinuteGrumbo(d);
    MajNiveauMax(d);
    PreparerLivraison(d);
}

}  // namespace

Json GainsAttaques(const Joueur& joueur) {
    Json gains = Json::List();
    for (const Json& gain : Monde::Params()["coin_pusher"]["infos_gains_attaques"].Items()) gains.Add(int(gain.Int()) * Echelle(joueur));
    return gains;
}

void DireMinuteGrumbo(Demande& d) { d.bloc.Set("minute_grumbo_disponible", int(!d.joueur.donnees[MINUTE].Text().empty())); }

const Service Services::pusher = {
    "service_pusher", "CLIENT__pusher",
    {{1, Niveaux}, {2, Lancer}, {4, Collecter}, {5, ChoisirVictime}, {6, Attaquer}, {7, ViderCagnotte}, {8, ValiderAttaquesRecues},
     {9, ValiderDeblocage}, {10, FinMinute}, {12, GetMinute}},
    EntrerEnJeu};

void SubirAttaque(Monde& monde, Joueur& joueur) {
    constexpr int PRISE = 10;  // percent of the gold
    Encaisser(monde, joueur, AuHasard().no_joueur, joueur.gold * PRISE / 100);
}

void EpargnerJoueur(Joueur& joueur, int parti) {
    RevoirHisto(joueur, [&](const Json& a, int& vengeances, int&) {
        if (a.At(4).At(0).Int() == parti) vengeances = VENGEANCES;
    });
}

Json AttaquesAAnnoncer(Joueur& joueur) {
    auto attaques = joueur.donnees.find(ATTAQUES);
    if (attaques == joueur.donnees.end()) return {};
    Json annonces = attaques->second["annonces"];
    if (annonces) attaques->second.Set("annonces", {});
    return annonces;
}
