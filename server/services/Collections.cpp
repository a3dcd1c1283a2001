// Albums of cards, the keys that they give, the forge, and trades with friends and with the mole.

#include "server/services/Collections.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "server/Personnages.h"
#include "server/services/Social.h"

namespace {

enum Status { EN_COURS, ACCEPTE, REFUSE };
constexpr int REPONSE_APRES = 120;  // seconds until an invented friend answers a trade
constexpr int OFFRES_TAUPE = 3;

const Json& Param(const char* nom) { return Monde::Params()["collections"][nom]; }
int Nombre(const char* nom) { return int(Param(nom).Int()); }
int Albums() { return int(Param("param_puzzles").Items().size()); }
int ParamAlbum(int album, int place) { return int(Param("param_puzzles").At(album).At(place).Int()); }  // key type, keys, stage
int Modeles(int type) { return int(Param("nb_modele_cles").At(type).Int()); }
// Counts cards through all albums from 1. With 9 cards in an album, card 4 of album 1 is 1 * 9 + 4
// + 1 = 14, and CarteDue gets the card back as (14 - 1) % 9 = 4.
int Identifiant(int album, int carte) { return album * Nombre("nb_pieces_par_puzzle") + carte + 1; }

// Checks the range first, since the number may come from the client.
bool Ouvert(const Cartes& c, int album) { return album >= 0 && album < Albums() && ParamAlbum(album, 2) <= c.etape; }
bool Complet(const Cartes& c, int album) {
    return std::all_of(c.cartes[album].begin(), c.cartes[album].end(), [](int copies) { return copies > 0; });
}
// Null for a place outside the albums. A place in an album that is not open yet still gets its
// count.
int* Carte(Cartes& c, int album, int carte) {
    bool la = album >= 0 && album < Albums() && carte >= 0 && carte < Nombre("nb_pieces_par_puzzle");
    return la ? &c.cartes[album][carte] : nullptr;
}

Json ParAlbum(int nombre) { return Json::List(std::vector<Json>(nombre, Json::List())); }
// Adds a copy for each pair and returns the card numbers by album. The pairs {0, 3}, {0, 3} and
// {2, 1} give [[3, 3], [], [1]] when there are three albums. Places are not checked here.
Json Livrer(Cartes& c, const std::vector<std::pair<int, int>>& cartes) {
    std::vector<std::vector<int>> livrees(Albums());
    for (auto [album, carte] : cartes) {
        ++c.cartes[album][carte];
        livrees[album].push_back(carte);
    }
    Json liste = Json::List();
    for (const auto& album : livrees) liste.Add(Json::ListOf(album));
    return liste;
}

/// Of what is offered to the player: one where he has something to give for it, if there is any.
int AlbumEchange(const Cartes& c) {
    std::vector<int> ouverts, doubles;
    for (int album = 0; album < Albums(); ++album) {
        if (!Ouvert(c, album)) continue;
        ouverts.push_back(album);
        // Two copies are needed, as a card given from a double leaves one in the album.
        if (std::any_of(c.cartes[album].begin(), c.cartes[album].end(), [](int copies) { return copies > 1; })) doubles.push_back(album);
    }
    const std::vector<int>& parmi = doubles.empty() ? ouverts : doubles;
    // At least one album has to be open, or there is nothing to draw from.
    return parmi[size_t(Random::Range(0, int(parmi.size())))];
}

/// Of an album: one that the mole does not offer already, and that the player still lacks, if there is any.
int CarteOfferte(const Cartes& c, int album) {
    const std::vector<int>& copies = c.cartes[album];
    std::vector<int> autres, manquent;
    for (int carte = 0; carte < int(copies.size()); ++carte) {
        // With three offers of the mole in one album, it needs a fourth card for something to be
        // left.
        if (std::ranges::any_of(c.taupe, [&](const auto& offre) { return offre[0] == album && offre[1] == carte; })) continue;
        autres.push_back(carte);
        if (copies[carte] == 0) manquent.push_back(carte);
    }
    const std::vector<int>& parmi = manquent.empty() ? autres : manquent;
    return parmi[size_t(Random::Range(0, int(parmi.size())))];
}

void ProposerTaupe(Cartes& c) {
    c.taupe.clear();
    // The offers go in one by one, so that CarteOfferte sees the earlier ones and none comes
    // twice.
    for (int i = 0; i < OFFRES_TAUPE; ++i) {
        const int album = AlbumEchange(c);
        c.taupe.push_back({album, CarteOfferte(c, album), 0});
    }
}

// Each day the mole has new offers, and an invented friend wants something too.
void OffresDuJour(Demande& d, Cartes& c) {
    // Notes today and compares the day that was there before, so the rest runs once a day.
    if (std::exchange(c.jour, d.monde.Jour()) == d.monde.Jour()) return;
    // The mole goes first: the friend's card is then chosen outside its offers.
    ProposerTaupe(c);
    // One received trade that still waits, whoever sent it, holds back a new one, so invented
    // offers do not pile up.
    const bool attend = std::any_of(c.echanges.begin(), c.echanges.end(), [](const Cartes::Echange& e) { return e.recu; });
    if (!attend) OffrirEchange(d.joueur, c);
}

Json EcrireEchange(Demande& d, const Cartes::Echange& e) {
    const int id = Identifiant(e.album, e.carte), moi = d.joueur.no_joueur;
    // The sender's number comes before the receiver's, so the two change places for a received
    // trade.
    return Json::List({e.id, e.recu ? e.ami : moi, e.recu ? moi : e.ami, id, 1, e.status, e.reponse, FicheAmi(d.monde, e.ami)});
}

// Invented friends answer after a while: mostly yes.
Json Echanges(Demande& d, Cartes& c) {
    Json envoi = Json::List(), reception = Json::List();
    for (Cartes::Echange& e : c.echanges) {
        e.heure = std::min(e.heure, d.monde.Heure());  // the clock may have been ahead then
        // Runs only when the player asks: a trade of 1000 is answered by the first request from
        // 1120 on. Three draws of four accept. RepondrePourAmi leaves received or answered trades
        // and those with real players as they are, so it may be called for each one.
        if (d.monde.Heure() >= e.heure + REPONSE_APRES) RepondrePourAmi(c, e, Random::Range(0, 4) != 0);
        (e.recu ? reception : envoi).Add(EcrireEchange(d, e));
    }
    return Json::Object({{"envoi", envoi}, {"reception", reception}});
}

void Montrer(Demande& d, Cartes& c) {
    d.bloc.Set("data_collections", c.DataCollections());
    Json offres = Json::List();
    for (const auto& offre : c.taupe) offres.Add(Json::ListOf(offre));
    d.bloc.Set("echanges_taupes", offres);
}

// Both players' records hold the trade under the same id, and recu tells which side is meant.
Cartes::Echange* Trouver(Cartes& c, const std::string& id, bool recu) {
    for (Cartes::Echange& e : c.echanges)
        if (e.id == id && e.recu == recu) return &e;
    return nullptr;
}
Cartes::Echange* Trouver(Demande& d, Cartes& c, bool recu) {
    Cartes::Echange* e = Trouver(c, d.Texte("id_echange"), recu);
    if (!e) d.Refuser("ECHANGE_NON_DISPONIBLE");
    return e;
}
// The id must not be the string of a trade in this same list: erase_if moves the elements while it
// still compares. Callers pass the request's text, or an id from the other player's record.
void Effacer(Cartes& c, const std::string& id) {
    std::erase_if(c.echanges, [&](const Cartes::Echange& e) { return e.id == id; });
}

// Both players of a trade hold a record of it. The friend's answer reaches the one who offered it.
void Repondre(Demande& d, const Cartes::Echange& recu, Status status, int reponse) {
    Joueur* autre = d.monde.Trouver(recu.ami);
    // An offer from someone who is not a player of this world needs no answer recorded.
    if (!autre) return;
    DossierCartes siennes(*autre);
    if (Cartes::Echange* envoye = Trouver(siennes, recu.id, false)) {
        envoye->status = status;
        envoye->reponse = reponse;
    }
}

/// What a trade that the player offered brings him: the friend's card, or his own again.
int CarteDue(const Cartes::Echange& e) { return e.status == ACCEPTE ? (e.reponse - 1) % Nombre("nb_pieces_par_puzzle") : e.carte; }

// Operations

void Maj(Demande& d) {
    DossierCartes c(d.joueur);
    OffresDuJour(d, c);
    d.bloc.Set("data_echanges", Echanges(d, c));
    Montrer(d, c);
}

void AcheterCoffre(Demande& d) {
    DossierCartes c(d.joueur);
    const Json& offre = Param("offres_achat_puzzle").At(size_t(d.Entier("num_offre", -1)));
    // An offer is its price in gold, its number of cards and the stage it needs. The payment is
    // tried last, so a refusal costs nothing.
    if (!offre || offre.At(2).Int() > c.etape) return d.Refuser("OFFRE_NON_DISPO");
    if (!d.joueur.PayerGold(int(offre.At(0).Int()))) return d.Refuser("PAS_ASSEZ_GOLD");
    std::vector<std::pair<int, int>> cartes;
    // Albums that are not open are drawn again, so one has to be open for the loop to end. The
    // same card may come more than once.
    while (int(cartes.size()) < offre.At(1).Int()) {
        int album = Random::Range(0, Albums());
        if (Ouvert(c, album)) cartes.push_back({album, Random::Range(0, Nombre("nb_pieces_par_puzzle"))});
    }
    d.bloc.Set("puzzles_livres", Livrer(c, cartes)).Set("nb_gold", d.joueur.gold);
    Montrer(d, c);
}

// So many keys of one kind make one of the next type.
void Forger(Demande& d) {
    DossierCartes c(d.joueur);
    int type = d.Entier("type", -1);
    if (type < 0 || type + 1 >= Nombre("nb_type_cles")) return d.Refuser("NIV_MAX");
    if (!c.Depenser(type, d.Entier("modele", -1), Nombre("nb_cles_pour_upgrade"))) return d.Refuser("PAS_ASSEZ_DE_CLE");
    int modele = Random::Range(0, Modeles(type + 1));
    ++c.cles[type + 1][modele];
    std::vector<Json> livrees(Nombre("nb_type_cles"), Json::List());
    livrees[type + 1] = Json::List({modele});
    d.bloc.Set("cles_livrees", Json::List(livrees));
    Montrer(d, c);
}

void CreerEchange(Demande& d) {
    DossierCartes c(d.joueur);
    int album = d.Entier("num_puzzle", -1), carte = d.Entier("num_carte", -1);
    int* copies = Carte(c, album, carte);
    if (!copies || *copies < 2) return d.Refuser("CARTE_ECHANGE_NON_DISPONIBLE");
    const int moi = d.joueur.no_joueur, ami = d.Entier("no_joueur_ami");
    const std::vector<int> amis = Amis(d.joueur);
    if (ami == moi || !std::count(amis.begin(), amis.end(), ami)) return d.Refuser("ECHANGE_INVALIDE");
    // Player 12 whose numero is 4 names this trade 12-5. The number is used up only below, once
    // the friend's stage has been checked.
    Cartes::Echange echange{std::to_string(moi) + "-" + std::to_string(c.numero + 1), ami, album, carte, 0, EN_COURS, d.monde.Heure()};
    if (Joueur* autre = d.monde.Trouver(ami)) {
        DossierCartes siennes(*autre);
        if (siennes.etape < Nombre("etape_tresor_min_pour_activation_echanges")) return d.Refuser("FORGE_INDISPO_AMI");
        siennes.echanges.push_back(echange);
        siennes.echanges.back().ami = moi;
        siennes.echanges.back().recu = true;
    }
    // The card leaves at once, so the same copy cannot be offered twice. It comes back if the
    // trade is cancelled or refused.
    --*copies;
    ++c.numero;
    c.echanges.push_back(echange);
    d.bloc.Set("echange", EcrireEchange(d, echange));
    Montrer(d, c);
}

void AnnulerEchange(Demande& d) {
    DossierCartes c(d.joueur);
    Cartes::Echange* e = Trouver(d, c, false);
    if (!e) return;
    // Once answered, a trade ends through Recolter, which delivers what is due.
    if (e->status != EN_COURS) return d.Refuser("ECHANGE_DEJA_VALIDE");
    ++c.cartes[e->album][e->carte];
    if (Joueur* autre = d.monde.Trouver(e->ami)) {
        DossierCartes siennes(*autre);
        Effacer(siennes, e->id);
    }
    // e points into c.echanges, so it is read before Effacer takes the trade out.
    d.bloc.Set("id_echange_annule", e->id);
    Effacer(c, d.Texte("id_echange"));
    Montrer(d, c);
}

void AccepterEchange(Demande& d) {
    DossierCartes c(d.joueur);
    Cartes::Echange* e = Trouver(d, c, true);
    if (!e) return;
    int* donnee = Carte(c, d.Entier("num_puzzle", -1), d.Entier("num_carte", -1));
    if (d.Entier("num_puzzle", -1) != e->album) return d.Refuser("ECHANGE_TYPE_INVALIDE");
    // One copy is enough here, though offering a trade takes two.
    if (!donnee || *donnee < 1) return d.Refuser("PAS_ASSEZ_DE_CARTES");
    --*donnee;
    // The offerer's record gets the number of the card given, from which CarteDue finds what he
    // collects.
    Repondre(d, *e, ACCEPTE, Identifiant(e->album, d.Entier("num_carte")));
    d.bloc.Set("cartes_livrees", Livrer(c, {{e->album, e->carte}})).Set("id_echange_accepte", e->id);
    Effacer(c, d.Texte("id_echange"));
    Montrer(d, c);
}

void RefuserEchange(Demande& d) {
    DossierCartes c(d.joueur);
    const Cartes::Echange* e = Trouver(d, c, true);
    if (!e) return;
    // No card moves now: the offerer takes his own back with RecolterRefus.
    Repondre(d, *e, REFUSE, 0);
    d.bloc.Set("id_echange_refus", d.Texte("id_echange"));
    Effacer(c, d.Texte("id_echange"));
}

void Recolter(Demande& d, Status attendu) {
    DossierCartes c(d.joueur);
    Cartes::Echange* e = Trouver(d, c, false);
    if (!e) return;
    if (e->status != attendu) return d.Refuser(attendu == ACCEPTE ? "ECHANGE_NON_VALIDE" : "ECHANGE_NON_DISPONIBLE");
    d.bloc.Set("cartes_livrees", Livrer(c, {{e->album, CarteDue(*e)}})).Set("id_echange_recolte", e->id);
    Effacer(c, d.Texte("id_echange"));
    Montrer(d, c);
}
void RecolterEchange(Demande& d) { Recolter(d, ACCEPTE); }
void RecolterRefus(Demande& d) { Recolter(d, REFUSE); }

// "offer,album,card", as the client names one of the mole's offers
void RepondreTaupe(Demande& d, bool oui) {
    DossierCartes c(d.joueur);
    int offre = -1, album = -1, carte = -1;
    sscanf(d.Texte("id_echange").c_str(), "%d,%d,%d", &offre, &album, &carte);
    // Values that could not be read stay at -1 and match nothing. Album and card are compared as
    // well because erasing an offer moves the later ones: what was offer 2 becomes 1.
    bool connue = offre >= 0 && offre < int(c.taupe.size()) && c.taupe[offre][0] == album && c.taupe[offre][1] == carte;
    int* donnee = oui && connue ? Carte(c, album, d.Entier("num_carte_reponse", -1)) : nullptr;
    // -1 is for an unknown offer, -3 for no card to give. A refusal gives nothing and needs no
    // card.
    int status = !connue ? -1 : oui && (!donnee || *donnee < 1) ? -3 : 0;
    d.bloc.Set("status", status).Set("cartes_livrees", ParAlbum(Albums()));
    if (status == 0) {
        if (oui) {
            --*donnee;
            d.bloc.Set("cartes_livrees", Livrer(c, {{album, carte}}));
        }
        c.taupe.erase(c.taupe.begin() + offre);
    }
    Montrer(d, c);
}
void AccepterTaupe(Demande& d) { RepondreTaupe(d, true); }
void RefuserTaupe(Demande& d) { RepondreTaupe(d, false); }

// A complete album gives one copy of each card for its keys.
void RecolterAlbum(Demande& d) {
    DossierCartes c(d.joueur);
    int album = d.Entier("num_puzzle", -1);
    if (!Ouvert(c, album) || !Complet(c, album)) return d.Refuser("NON_COLLECTABLE");
    // An album with two copies of every card is still complete after this and can be collected
    // again.
    for (int& copies : c.cartes[album]) --copies;
    c.recolte = true;
    int type = ParamAlbum(album, 0), nombre = ParamAlbum(album, 1);
    c.cles[type][c.motifs[album]] += nombre;
    std::vector<Json> livrees(Nombre("nb_type_cles"), Json::List());
    // The model is repeated for each key: 3 keys of model 2 are [2, 2, 2].
    livrees[type] = Json::List(std::vector<Json>(nombre, c.motifs[album]));
    d.bloc.Set("cles_livrees", Json::List(livrees));
    Montrer(d, c);
}

void ChangerMotif(Demande& d) {
    DossierCartes c(d.joueur);
    int album = d.Entier("num_puzzle", -1);
    // A complete album keeps its model until it is collected.
    if (!Ouvert(c, album) || Complet(c, album)) return d.Refuser("PUZZLE_COLLECTABLE");
    int type = ParamAlbum(album, 0);
    if (!d.joueur.PayerJetons(int(Param("cout_changement_motif").At(type).Int()))) return d.Refuser("PAS ASSEZ DE JETONS");
    c.motifs[album] = (c.motifs[album] + 1) % Modeles(type);
    d.racine.Set("jetons", d.joueur.Jetons());
    Montrer(d, c);
}

void EntrerEnJeu(Demande& d) {
    DossierCartes c(d.joueur);
    OffresDuJour(d, c);
    d.bloc.Set("data_echanges", Echanges(d, c)).Set("data_tresor", c.DataTresor());
    Montrer(d, c);
}

}  // namespace

// The record

DossierCartes::DossierCartes(Joueur& joueur) : Dossier(joueur.donnees, "cartes") {
    // Has to be read before the resizing, after which no record looks new.
    const bool nouveau = cartes.empty();
    // Also for a player whose record was made when there were fewer
    cles.resize(Nombre("nb_type_cles"));
    for (int type = 0; type < int(cles.size()); ++type) cles[type].resize(Modeles(type));
    cartes.resize(Albums());
    for (auto& album : cartes) album.resize(Nombre("nb_pieces_par_puzzle"));
    motifs.resize(Albums());
    // Brings a model back into range where its type has fewer than the record says, since
    // RecolterAlbum uses it as an index into cles.
    for (int album = 0; album < Albums(); ++album) motifs[album] %= Modeles(ParamAlbum(album, 0));
    if (!nouveau) return;
    for (int carte = 0; carte < 3; ++carte) cartes[0][carte] = 1;  // an album that is begun asks to be gone on with
}

// Ends the trades with a player who is gone. Offers to him bring their card, the friend's if he
// had accepted and otherwise the player's own; offers from him just go, as they took nothing from
// this player.
void FinirEchanges(Joueur& joueur, int parti) {
    DossierCartes c(joueur);
    std::erase_if(c.echanges, [&](const Cartes::Echange& e) {
        if (e.ami == parti && !e.recu) ++c.cartes[e.album][CarteDue(e)];
        return e.ami == parti;
    });
}

// Invented friends

void RepondrePourAmi(const Cartes& c, Cartes::Echange& e, bool accepte) {
    if (e.recu || e.status != EN_COURS || !Personnage::Trouver(e.ami)) return;
    e.status = accepte ? ACCEPTE : REFUSE;
    // Set for a refusal too, where CarteDue does not look at it. A card that the player lacks is
    // preferred.
    e.reponse = Identifiant(e.album, CarteOfferte(c, e.album));
}

void OffrirEchange(Joueur& joueur, Cartes& c) {
    std::vector<int> amis = Amis(joueur);
    std::erase_if(amis, [](int ami) { return !Personnage::Trouver(ami); });
    if (amis.empty() || c.etape < Nombre("etape_tresor_min_pour_activation_echanges")) return;
    const int album = AlbumEchange(c);
    const int carte = CarteOfferte(c, album);
    const int ami = amis[size_t(Random::Range(0, int(amis.size())))];
    // Three parts, as in 7-12-5, keep it apart from the two-part ids of CreerEchange.
    const std::string id = std::to_string(ami) + "-" + std::to_string(joueur.no_joueur) + "-" + std::to_string(++c.numero);
    c.echanges.push_back({.id = id, .ami = ami, .album = album, .carte = carte, .recu = true});
}

bool Cartes::Depenser(int type, int modele, int nombre) {
    if (type < 0 || type >= int(cles.size()) || modele < 0 || modele >= int(cles[type].size())) return false;
    // A negative number would add keys.
    if (nombre < 1 || cles[type][modele] < nombre) return false;
    cles[type][modele] -= nombre;
    return true;
}

Json Cartes::DataCollections() const {
    Json listes = Json::Object({{"liste_cles", Json::List()}, {"liste_puzzles", Json::List()}});
    for (const auto& type : cles) Json(listes["liste_cles"]).Add(Json::ListOf(type));
    for (const auto& album : cartes) Json(listes["liste_puzzles"]).Add(Json::ListOf(album));
    return listes.Set("liste_rewards", Json::ListOf(motifs)).Set("has_recolte_cle", int(recolte)).Set("nb_offres_taupes", int(taupe.size()));
}

// Each stage of the path asks for keys; the type rises every second one.
int Cartes::TypeClesEtape() const { return std::min(etape / 2, Nombre("nb_type_cles") - 1); }
// Even stages ask for 2 keys and odd ones for 4: stage 3 gives 2 + 1 * 2 = 4, of type 3 / 2 = 1.
// Stage 7 would ask for 4 without its own case.
int Cartes::ObjectifEtape() const { return etape == 7 ? 1 : 2 + etape % 2 * 2; }  // the golden door has one lock

Json Cartes::DataTresor() const {
    return Json::Object({{"num_etape_tresor", etape}, {"nb_cle_objectif", ObjectifEtape()}, {"type_cle_objectif", TypeClesEtape()},
                         {"type_cle_max", TypeClesEtape()}, {"nb_cle", clesEtape}, {"nb_clic_caverne", 0}, {"tuto_caverne_ok", 1},
                         {"clic_caverne", 0}, {"cout_annulation", 10}});
}

// The one who offered closes a trade with 7 after 6, or with 9 after 8.
const Service Services::collections = {
    "service_collections", "CLIENT__collections",
    {{1, Maj}, {2, AcheterCoffre}, {3, Forger}, {4, CreerEchange}, {5, AnnulerEchange}, {6, AccepterEchange}, {7, RecolterEchange},
     {8, RefuserEchange}, {9, RecolterRefus}, {10, AccepterTaupe}, {11, RefuserTaupe}, {12, RecolterAlbum}, {13, ChangerMotif}},
    EntrerEnJeu};
