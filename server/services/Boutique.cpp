// The shop: which offers are live for the player, purchases with what he holds, and deliveries of what the store sold.

#include <algorithm>
#include <optional>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "server/Magasin.h"
#include "server/Service.h"
#include "server/services/Tuto.h"

using X = ExtensionsDico;

namespace {

constexpr const char* BIENVENUE = "bienvenue";
constexpr int PREMIERE_PROMO = 1;  // the tier of extra balls and shields

const Json& Param(const char* section, const char* liste) { return Monde::Params()[section][liste]; }
int Nombre(const Json& offre, size_t place) { return TypeFromServer::GetInt(offre.At(place)); }

/// The offer with a number, or null. Numbers are the first value of every offer.
Json Offre(const Json& liste, int num) {
    for (const Json& offre : liste.Items())
        if (Nombre(offre, 0) == num) return offre;
    return {};
}

// Timed offers. Each has its end, in the player's data.

Json& Memoire(Demande& d) { return d.joueur.donnees["boutique"]; }
int Fin(Demande& d, const char* quoi) { return X::GetInt(Memoire(d), quoi); }
bool EnCours(Demande& d, const char* quoi) { return Fin(d, quoi) > d.monde.Heure(); }
int PalierPromo(Demande& d, int quand) { return Fin(d, "promo") > quand ? PREMIERE_PROMO : 0; }
int PalierPromo(Demande& d) { return PalierPromo(d, d.monde.Heure()); }

// Orders name the seconds for which a promotion or the special offers run.
void CommencerOffres(Demande& d) {
    if (!Memoire(d).Find(BIENVENUE)) Memoire(d).Set(BIENVENUE, d.monde.Heure() + Monde::JOUR);
    for (const char* quoi : {"promo", "speciale"})
        if (int secondes = d.monde.PrendreEntier(quoi)) Memoire(d).Set(quoi, d.monde.Heure() + secondes);
}

int Etat(Demande& d) {
    const std::string ordre = d.monde.Ordre("etat_boutique");
    return ordre.empty() ? EtatBoutique(d.joueur) : atoi(ordre.c_str());
}

Json DataBoutique(Demande& d) {
    CommencerOffres(d);
    // Balls for tokens come in one set for each number of open levels. Who plays on the map has them all.
    const int ouverts = std::min(d.joueur.niveauMax + 1, int(d.joueur.niveaux.size()));
    Json billes = Json::List(), niveaux = Json::List();
    const auto& offres = Param("achat_billes", "liste_offres").Items();
    for (int i = 0; i < int(offres.size()); ++i)
        if (int(offres[i].At(2).Items().size()) == ouverts) billes.Add(i);
    const auto toutes = [](const Json& liste) {
        Json places = Json::List();
        for (int i = 0; i < int(liste.Items().size()); ++i) places.Add(i);
        return places;
    };
    for (const Json& niveau : Param("achat_billes", "liste_instant_niveaux").Items()) niveaux.Add(toutes(niveau));

    bool promo = EnCours(d, "promo");
    return Json::Object({
        {"etat_boutique", Etat(d)},
        {"offres_achat_promos", Json::Object({{"fin_promo", promo ? Fin(d, "promo") : 0},
                                              {"num_promo", promo ? 1 : -1},
                                              {"palier_promo", PalierPromo(d)},
                                              {"url_image", d.monde.adresse + "promos/1.png"}})},
        {"offres_achat_jetons", Json::Object({{"heure_fin_welcome", EnCours(d, BIENVENUE) ? Fin(d, BIENVENUE) : 0},
                                              {"heure_fin_special", EnCours(d, "speciale") ? Fin(d, "speciale") : 0}})},
        {"offres_achat_billes", billes},
        {"offres_instant_billes", Json::Object({{"instant_welcome", 0}, {"instant_speciale", 0},
                                                {"instant_standard", toutes(Param("achat_billes", "liste_instant_std"))},
                                                {"instant_niveaux", niveaux}})},
        {"palier_offres_billes", 0},
    });
}

// Deliveries

/// Adds balls to the levels that are open; the reply tells how many each got, and the levels' new state under NIVEAUX.
void LivrerBilles(Demande& d, const Json& billes, const Json& enPlus, const char* niveaux) {
    Json livre = Json::List(), changes = Json::List();
    for (int i = 0; i <= d.joueur.niveauMax && i < int(billes.Items().size()); ++i) {
        int nombre = Nombre(billes, i) + Nombre(enPlus, i);
        d.joueur.niveaux.at(i).billes += nombre;
        livre.Add(nombre);
        if (nombre > 0) changes.Add(d.joueur.Niveau(i));
    }
    d.bloc.Set("billes_livre", livre).Set(niveaux, changes);
}

// Purchases with what the player holds

void AchatBoucliers(Demande& d) {
    Json offre = Offre(Param("achat_boucliers", "liste_offres"), d.Entier("id_offre", -1));
    bool paye = offre && d.joueur.PayerJetons(Nombre(offre, 1));
    if (paye) d.joueur.boucliers += Nombre(offre, 2) + (PalierPromo(d) ? Nombre(offre.At(3), PalierPromo(d)) : 0);
    d.bloc.Set("status", paye ? "OK" : offre ? "pas_assez_jetons" : "offre_inconnue");
    d.bloc.Set("jetons", d.joueur.Jetons()).Set("nb_boucliers", d.joueur.boucliers);
}

void AchatMedailles(Demande& d) {
    Json offre = Offre(Param("achat_medailles", "liste_offres"), d.Entier("id_offre", -1));
    bool paye = offre && d.joueur.PayerMedailles(Nombre(offre, 1));
    if (paye) LivrerBilles(d, offre.At(2), {}, "niveaux_maj");
    d.bloc.Set("status", paye ? "OK" : offre ? "pas_assez_medailles" : "offre_inconnue").Set("medailles", d.joueur.medailles);
}

void AchatBilles(Demande& d) {
    Json offre = Offre(Param("achat_billes", "liste_offres"), d.Entier("id_offre", -1));
    bool ouverte = offre && int(offre.At(2).Items().size()) <= d.joueur.niveauMax + 1;
    bool paye = ouverte && d.joueur.PayerJetons(Nombre(offre, 1));
    if (paye) LivrerBilles(d, offre.At(2), offre.At(5).At(size_t(PalierPromo(d))), "liste_pusher"), FinirAchatForce(d);
    d.bloc.Set("status", paye ? "OK" : ouverte ? "pas_assez_jetons" : "offre_inconnue").Set("jetons", d.joueur.Jetons());
}

// Purchases that the store made

struct Produit {
    Json offre;
    bool jetons = false;
    int niveau = -1;         ///< that the balls are for, and that they open
    bool bienvenue = false;  ///< it is for once
};

Produit Trouver(const std::string& id) {
    auto dans = [&](const Json& liste, size_t place) {
        for (const Json& offre : liste.Items())
            if (offre.At(place).Text() == id) return offre;
        return Json();
    };
    if (Json pack = dans(Param("achat_jetons", "liste_offres"), 2))
        return {pack, true, -1, Nombre(pack, 5) != 0};
    if (Json billes = dans(Param("achat_billes", "liste_instant_welcome"), 4)) return {billes, false, -1, true};
    if (Json billes = dans(Param("achat_billes", "liste_instant_speciale"), 4)) return {billes};
    if (Json billes = dans(Param("achat_billes", "liste_instant_std"), 4)) return {billes};
    const auto& niveaux = Param("achat_billes", "liste_instant_niveaux").Items();
    for (int i = 0; i < int(niveaux.size()); ++i)
        if (Json billes = dans(niveaux[i], 4)) return {billes, false, i};
    return {};
}

/// A payment that the client announced: the promotion of then still counts for an order up to its end, which may have been
/// paid although its answer was lost.
struct Annonce {
    int palier = 0;
    int fin = 0;  ///< 0: under way
    bool Couvre(int date) const { return !fin || date <= fin; }
};

std::optional<Annonce> Annoncee(Demande& d, const std::string& id) {
    const Json* annonce = Memoire(d)["paiements"].Find(id);
    if (!annonce) return std::nullopt;
    return Annonce{Nombre(*annonce, 0), Nombre(*annonce, 1)};
}

void Annoncer(Demande& d, std::optional<Annonce> annonce) {
    Json paiements = Json::Object();
    for (const auto& [id, autre] : Memoire(d)["paiements"].Members())
        if (id != d.Texte("id_offre")) paiements.Set(id, autre);
    if (annonce) paiements.Set(d.Texte("id_offre"), Json::List({annonce->palier, annonce->fin}));
    Memoire(d).Set("paiements", paiements);
}

const char* Valider(Demande& d, const Produit& produit, int& palier) {
    const std::string transaction = d.Texte("id_transac"), recu = d.Texte("receipt");
    if (!produit.offre) return "erreur_validation";  // it may have been paid: its order stays open
    if (recu.empty() || recu == "null" || transaction.empty() || transaction == "null") return "erreur_validation";
    Magasin::Vente vente;
    const auto reponse = Magasin::Verifier(d.monde.adresseMagasin, recu, vente);
    if (reponse == Magasin::Reponse::Absente) return "must_retry";
    if (reponse == Magasin::Reponse::Fausse || vente.produit != d.Texte("id_offre") || vente.commande != transaction) return "achat_refuse";
    // Another player of this device may have got it, when his reply was lost.
    auto& livrees = d.monde.ventesLivrees;
    if (std::find(livrees.begin(), livrees.end(), transaction) != livrees.end()) return "deja_livre";
    // What another player of this device bought waits until he plays again, if he can.
    const bool autre = vente.acheteur != d.joueur.idj_public && std::any_of(d.monde.joueurs.begin(), d.monde.joueurs.end(), [&](const auto& j) {
                           return j.second.idj_public == vente.acheteur && !j.second.remplace;
                       });
    if (autre) return "must_retry";
    // Whatever has ended since he paid: it is his.
    const auto annonce = Annoncee(d, d.Texte("id_offre"));
    palier = annonce && annonce->Couvre(vente.date) ? annonce->palier : PalierPromo(d, vente.date);
    livrees.push_back(transaction);
    return "OK";
}

// Absent keys would switch the adverts off.
void AjouterPubs(Demande& d) {
    Demande login{d.monde, d.joueur, d.champs, Json::Object()};
    if (Services::videos.auLogin) Services::videos.auLogin(login);
    for (const char* nom : {"infos_video_ads", "infos_jetons_gratuits_ads"})
        if (const Json* infos = login.bloc.Find(nom)) d.bloc.Set(nom, *infos);
}

void AchatOffre(Demande& d) {
    const std::string id = d.Texte("id_offre");
    Produit produit = Trouver(id);
    std::string status = d.monde.Prendre("achat");  // a test's choice
    int promo = PalierPromo(d);
    if (status.empty()) status = Valider(d, produit, promo);
    if (status == "OK") {
        if (produit.niveau > d.joueur.niveauMax) d.joueur.niveauMax = d.joueur.niveauMaxVu = produit.niveau;
        if (produit.jetons) {
            d.joueur.AjouterJetons(Nombre(produit.offre, 1));
            d.bloc.Set("nb_jeton_livre", Nombre(produit.offre, 1));
        } else {
            LivrerBilles(d, produit.offre.At(2), produit.offre.At(3).At(size_t(promo)), "niveaux_maj");
        }
        Annoncer(d, std::nullopt);
        if (produit.bienvenue) Memoire(d).Set(BIENVENUE, std::min(Fin(d, BIENVENUE), d.monde.Heure()));
        Memoire(d).Set("sans_pub", d.monde.Heure() + Monde::JOUR * int(Param("achat_jetons", "jours_sans_pub_apres_achat").Int()));
        d.bloc.Set("benef_CUR", d.Texte("devise")).Set("benef_CUR_value", X::GetFloat(d.champs, "montant"));
    }
    if (status == "deja_livre") d.bloc.Set("niveaux_maj", d.joueur.Niveaux());
    if (status == "OK" || status == "deja_livre")
        d.bloc.Set("nb_jeton", d.joueur.jetons).Set("gold", d.joueur.gold).Set("niv_max", d.joueur.niveauMax).Set("mode_x10_dispo", 1);
    d.bloc.Set("status", status).Set("id_offre", id).Set("data_joueur", d.joueur.DataJoueur());
    AjouterPubs(d);
}

void EntrerEnJeu(Demande& d) {
    d.bloc.Set("data_boutique", DataBoutique(d)).Set("etat_boutique", Etat(d));
    d.bloc.Set("affiche_boucliers_dans_boutique", int(d.monde.Ordre("vend_boucliers") == "1"));
}

/// Every reply of the shop tells its state after the operation.
template <Service::Operation OPERATION>
void Puis(Demande& d) {
    OPERATION(d);
    d.bloc.Set("data_boutique", DataBoutique(d));
}
void Regarder(Demande&) {}
void CommencerPaiement(Demande& d) { Annoncer(d, Annonce{PalierPromo(d)}); }
void AnnulerPaiement(Demande& d) {
    if (auto annonce = Annoncee(d, d.Texte("id_offre"))) Annoncer(d, Annonce{annonce->palier, d.monde.Heure()});
}

}  // namespace

const Service Services::boutique = {
    .cle = "service_boutique",
    .bloc = "CLIENT__boutique",
    .operations = {{0, Puis<AchatOffre>}, {2, Puis<Regarder>}, {3, Puis<AchatBoucliers>}, {4, Puis<AchatMedailles>},
                   {5, Puis<AchatBilles>}, {6, Puis<CommencerPaiement>}, {7, Puis<AnnulerPaiement>}},
    .auLogin = EntrerEnJeu,
};
