// The treasure path, the cave of gifts at its end, and those who won there.

#include <algorithm>

#include "server/Personnages.h"
#include "server/Textes.h"
#include "server/services/Collections.h"

namespace {

// Runs a hunt in two parts: keys advance the player along a path, and at its end they win gifts in
// a cave. The cards record holds his keys and his stage on the path, the cave record what he has
// spent on each gift. A gift is unlocked with gold, filled with one type of key after the other,
// and won when the last type is complete; until then its keys can be bought back. AvecCadeau holds
// the checks that these three operations share. The list of winners is computed from tables and
// from nothing the players did.
constexpr int PRIX[] = {20, 60, 350, 250, 300, 600, 900, 500};  // of each gift; its names are texts 4001 and 4101 onwards
// The number of gifts follows the price table, and so do the size of the cave record and the range
// of valid positions.
constexpr int CADEAUX = std::size(PRIX), COUT_ANNULATION = 10;

/// What becomes of a won gift: a step a day.
constexpr struct {
    int etat, sousEtat;
    const char* page;
} LIVRAISON[] = {{1, -1, "pages/livraison"}, {7, -1, ""}, {8, 0, "pages/colis"}, {9, -1, ""}};

// The number of stages on the path; a player who has reached it is at the end, where the cave is.
int EtapesTresor() { return int(Monde::Params()["caverne"]["nb_etapes_tresor"].Int()); }
// Integer division, so the need grows with each full 150 of the price and by one with each type:
// the gift at 350 takes 3, 4 and 5 keys of types 0, 1 and 2, the one at 20 takes 1, 2 and 3.
int Requises(int position, int type) { return 1 + PRIX[position] / 150 + type; }

struct Caverne {
    struct Cadeau {
        // Not both at once: winning clears enCours, and a won gift can't be unlocked again.
        bool enCours = false, gagne = false;
        std::vector<int> cles;  ///< spent, by type
        int jour = 0;           ///< when it was won
        template <class F>
        void Champs(F champ) {
            champ("enCours", enCours), champ("gagne", gagne), champ("cles", cles), champ("jour", jour);
        }
    };
    std::vector<Cadeau> cadeaux;
    template <class F>
    void Champs(F champ) {
        champ("cadeaux", cadeaux);
    }
};

struct DossierCaverne : Dossier<Caverne> {
    DossierCaverne(Joueur& joueur, int types) : Dossier(joueur.donnees, "caverne") {
        // Brings a new or shorter record to full size, with zeros for what it lacked. The rest of
        // the code indexes gifts and key types without a check and relies on this, and on there
        // being at least one type.
        cadeaux.resize(CADEAUX);
        for (Cadeau& cadeau : cadeaux) cadeau.cles.resize(types);
    }
};

// The first type of key that the gift still lacks.
int Etape(const Caverne::Cadeau& cadeau, int position) {
    // Stops at the last type even when that one is full, so the result can serve as an index for a
    // won gift too. With needs of 3, 4 and 5 and {3, 1, 0} spent, the answer is 1.
    int type = 0;
    while (type + 1 < int(cadeau.cles.size()) && cadeau.cles[type] >= Requises(position, type)) ++type;
    return type;
}

Json EcrireCadeau(const Caverne::Cadeau& cadeau, int position, const Monde& monde) {
    // Days since the win choose the row, and the last row holds from then on: won on day 10, the
    // gift is at row 2 on day 12 and at row 3 from day 13. For a gift not yet won, status_gain is
    // -1 whatever the row.
    const auto& livraison = LIVRAISON[std::clamp(monde.Jour() - cadeau.jour, 0, int(std::size(LIVRAISON)) - 1)];
    int type = Etape(cadeau, position), depensees = 0;
    std::vector<int> requises;
    for (int t = 0; t < int(cadeau.cles.size()); ++t) {
        requises.push_back(Requises(position, t));
        depensees += cadeau.cles[t];
    }
    return Json::Object({
        {"id_lot_gp", position + 1}, {"position", position}, {"position_affichage", position}, {"heure_maj", 1},
        {"cheque_cadeau", 0}, {"prix", PRIX[position]}, {"status_gain", cadeau.gagne ? livraison.etat : -1},
        {"status_gain_sous", livraison.sousEtat}, {"url_documents", *livraison.page ? monde.adresse + livraison.page : ""}, {"en_cours", int(cadeau.enCours)}, {"gagne", int(cadeau.gagne)},
        {"cle_requises", Json::ListOf(requises)}, {"cle_utilisees", Json::ListOf(cadeau.cles)}, {"remboursable", int(depensees > 0)},
        {"etape_actu_type", type}, {"etape_actu_nb", cadeau.cles[type]}, {"etape_actu_total", Requises(position, type)},
        {"nom_court", 4001 + position}, {"nom_long", 4101 + position}});
}

// What the player lacks to receive gifts. That the path is not finished is no such reason: its stage tells that.
constexpr int OUVERTE = 0;
// Without an order the text is empty and reads as 0, which is OUVERTE.
int EtatCaverne(Demande& d) { return atoi(d.monde.Ordre("caverne").c_str()); }

// The path

void Montrer(Demande& d) {
    DossierCartes c(d.joueur);
    d.bloc.Set("data_tresor", c.DataTresor()).Set("data_joueur", d.joueur.DataJoueur()).Set("etat_caverne", EtatCaverne(d));
    d.bloc.Set("data_caverne", DataCaverne(d));
}

void Avancer(Demande& d) {
    DossierCartes c(d.joueur);
    if (d.Entier("type_cle", -1) != c.TypeClesEtape()) return d.Refuser("TYPE_CLE_INCORRECT");
    // Capped at what the stage still lacks, so surplus keys stay with the player: with 8 of 10
    // laid down, an offer of 5 spends 2.
    const int nombre = std::min(d.Entier("nb_cle"), c.ObjectifEtape() - c.clesEtape);
    // The end of the path is tested before Depenser, so that no key is spent once there is no
    // stage left.
    if (c.etape >= EtapesTresor() || !c.Depenser(c.TypeClesEtape(), d.Entier("modele_cle", -1), nombre))
        return d.Refuser("PAS_ASSEZ_DE_CLE");
    c.clesEtape += nombre;
    bool terminee = c.clesEtape >= c.ObjectifEtape();
    if (terminee) {
        ++c.etape;
        // The next stage starts from nothing; the cap above means that there is no remainder to
        // carry over.
        c.clesEtape = 0;
    }
    d.bloc.Set("data_tresor", c.DataTresor()).Set("data_collections", c.DataCollections()).Set("etape_termine", int(terminee));
    d.bloc.Set("data_caverne", DataCaverne(d));
}

// The cave. Every operation names a gift by its place.

using Refus = const char*;
// enCours is the state that the gift must be in for this operation. The operation itself, faire,
// returns null when it succeeds or the code of its refusal.
void AvecCadeau(Demande& d, bool enCours, Refus (*faire)(Demande&, DossierCartes&, Caverne::Cadeau&, int position)) {
    DossierCartes c(d.joueur);
    DossierCaverne caverne(d.joueur, int(c.cles.size()));
    int position = d.Entier("position", -1);
    if (c.etape < EtapesTresor() || EtatCaverne(d) != OUVERTE) return d.Refuser("CAVERNE_FERMEE", EtatCaverne(d));
    // Must come before the gift is looked up, as the position is the client's and -1 stands for a
    // missing one.
    if (position < 0 || position >= CADEAUX) return d.Refuser("POSITION_CADEAU_INVALIDE");
    Caverne::Cadeau& cadeau = caverne.cadeaux[position];
    if (cadeau.gagne) return d.Refuser("CADEAU_DEJA_GAGNE");
    if (cadeau.enCours != enCours) return d.Refuser(enCours ? "CADEAU_NON_DEBLOQUE" : "CADEAU_DEJA_DEBLOQUE");
    // Nothing is undone after a refusal, so each operation has to refuse before it changes the
    // gift. On success the reply is written afterwards and shows the new state.
    if (Refus refus = faire(d, c, cadeau, position)) return d.Refuser(refus);
    d.bloc.Set("data_cadeau", EcrireCadeau(cadeau, position, d.monde)).Set("data_collections", c.DataCollections());
    d.bloc.Set("data_tresor", c.DataTresor());
}

void Debloquer(Demande& d) {
    // The lambda captures nothing, which is what lets it pass as a plain function pointer; all it
    // needs comes in as parameters.
    AvecCadeau(d, false, [](Demande& d, DossierCartes&, Caverne::Cadeau& cadeau, int position) -> Refus {
        // A hundred gold for each unit of the price: 2,000 for the gift at 20, and 90,000 for the
        // one at 900.
        if (!d.joueur.PayerGold(PRIX[position] * 100)) return "PAS_ASSEZ_GOLD";
        cadeau.enCours = true;
        return nullptr;
    });
    // Sent after a refusal too. AvecCadeau has returned by now and its records are closed, so
    // DataCaverne opens them afresh.
    d.bloc.Set("nb_gold", d.joueur.gold);
    d.bloc.Set("data_caverne", DataCaverne(d));
}

void AvancerCadeau(Demande& d) {
    AvecCadeau(d, true, [](Demande& d, DossierCartes& c, Caverne::Cadeau& cadeau, int position) -> Refus {
        // Limited to the type in progress: keys beyond its need are not spent and do not count
        // towards the next type.
        int type = Etape(cadeau, position), nombre = std::min(d.Entier("nb_cle"), Requises(position, type) - cadeau.cles[type]);
        // The type is compared first, so a key of the wrong type is refused without being spent.
        if (d.Entier("type_cle", -1) != type || !c.Depenser(type, d.Entier("modele_cle", -1), nombre)) return "PAS_ASSEZ_DE_CLE";
        cadeau.cles[type] += nombre;
        // Types are filled in order, so a complete last type means that all of them are complete.
        cadeau.gagne = cadeau.cles.back() >= Requises(position, int(cadeau.cles.size()) - 1);
        if (cadeau.gagne) {
            cadeau.enCours = false;
            // Delivery counts its steps from this day.
            cadeau.jour = d.monde.Jour();
        }
        d.bloc.Set("cadeau_gagne", int(cadeau.gagne));
        return nullptr;
    });
}

// The keys come back, for a few tokens.
void Rembourser(Demande& d) {
    AvecCadeau(d, true, [](Demande& d, DossierCartes& c, Caverne::Cadeau& cadeau, int) -> Refus {
        // Checked before the payment, so that nobody pays tokens to get nothing back.
        if (std::all_of(cadeau.cles.begin(), cadeau.cles.end(), [](int n) { return n == 0; })) return "AUCUNE_CLE_DEPENSE";
        if (!d.joueur.PayerJetons(COUT_ANNULATION)) return "PAS_ASSEZ_JETONS";
        // The gift remembers how many keys of each type were spent but not which model, so they
        // all come back as model 0. The exchange empties the gift in the same step.
        for (size_t type = 0; type < cadeau.cles.size(); ++type) c.cles[type][0] += std::exchange(cadeau.cles[type], 0);
        // The gold is not returned, and Debloquer has to be paid again before more keys can be
        // laid down.
        cadeau.enCours = false;
        d.racine.Set("jetons", d.joueur.Jetons());
        return nullptr;
    });
}

// Winners: enough for the strip that the login view shows

int NbGagnants(Demande& d) {
    const std::string ordre = d.monde.Ordre("gagnants");
    // No order means 72 winners. An order is held between 0 and 10,000, and one that is not a
    // number gives 0.
    return ordre.empty() ? 72 : std::clamp(atoi(ordre.c_str()), 0, 10'000);
}

Json Gagnants(Demande& d, int debut, int nombre) {
    const int total = NbGagnants(d);
    const Json& textes = Textes::En(d.joueur.langue).simples;
    const auto& tous = Personnage::Tous();
    Json liste = Json::List();
    double valeur = 0;
    for (int i = 0; i < total; ++i) {
        // Every run of eight winners gets each gift once, and the next run starts one further: 0,
        // 5, 2, 7, 4, 1, 6, 3, then 1, 6 and so on.
        int cadeau = (i * 5 + i / 8) % CADEAUX;
        valeur += PRIX[cadeau];
        // Skips only the entry and not the turn, because prix_total covers all winners and not
        // just the page asked for.
        if (i < debut || i >= debut + nombre) continue;
        // The most recent comes first: with 72 winners the ids run from 72 down to 1, and each win
        // lies three days before the one above it. The two names are taken three places apart in
        // the table.
        liste.Add(Json::Object({{"name", textes[std::to_string(4001 + cadeau)]}, {"url", d.monde.adresse + "cadeaux/" + std::to_string(cadeau + 1) + ".png"},
                                {"id_gagnant", std::to_string(total - i)}, {"prix", PRIX[cadeau]}, {"nom", tous[(i + 3) % tous.size()].nom},
                                {"prenom", tous[i % tous.size()].nom}, {"date_gain", (d.monde.Jour() - i * 3) * Monde::JOUR}}));
    }
    return Json::Object({{"startActu", debut}, {"total", total}, {"prix_total", valeur}, {"data", liste}});
}

void Carrousel(Demande& d) { d.bloc.Set("gagnants", Gagnants(d, 0, 60)); }
void Livres(Demande& d) { d.bloc.Set("gagnants", Gagnants(d, d.Entier("start"), d.Entier("count"))); }

void EntrerEnJeu(Demande& d) {
    d.bloc.Set("data_caverne", DataCaverne(d)).Set("gagnants", Gagnants(d, 0, 60));
    d.bloc.Set("chasse_au_tresor_active", 1).Set("pays_eligible", 1);
}

}  // namespace

Json DataCaverne(Demande& d) {
    DossierCaverne caverne(d.joueur, int(DossierCartes(d.joueur).cles.size()));
    Json liste = Json::List();
    for (int i = 0; i < CADEAUX; ++i) liste.Add(EcrireCadeau(caverne.cadeaux[i], i, d.monde));
    return Json::Object({{"etat_caverne", EtatCaverne(d)}, {"liste_cadeaux", liste}});
}

void LivrerCadeaux(Monde& monde, Joueur& joueur, int etape) {
    DossierCaverne caverne(joueur, int(DossierCartes(joueur).cles.size()));
    // Moves every gift as if won that many days ago, so 2 leads to row 2 of LIVRAISON. A gift not
    // yet won keeps its status of -1, and gets its true day when it is won.
    for (Caverne::Cadeau& cadeau : caverne.cadeaux) cadeau.jour = monde.Jour() - etape;
}

Json Cadeaux(Joueur& joueur) {
    Json liste = Json::List();
    // The loop refers to a member of the temporary record, which keeps the whole record alive
    // until the loop ends. A won gift gives -1, an unlocked one its spent keys, a locked one an
    // empty list.
    for (const Caverne::Cadeau& cadeau : DossierCaverne(joueur, int(DossierCartes(joueur).cles.size())).cadeaux)
        liste.Add(cadeau.gagne ? Json(-1) : cadeau.enCours ? Json::ListOf(cadeau.cles) : Json::List());
    return liste;
}

const Service Services::tresor = {
    "service_tresor", "CLIENT__tresor",
    {{1, Montrer}, {2, Avancer}, {3, Debloquer}, {4, AvancerCadeau}, {5, Rembourser}}, EntrerEnJeu};
// Both operations only compute a page of winners. The strip shown on entry is sent by the other
// service's EntrerEnJeu.
const Service Services::preCaverne = {.cle = "service_pre_caverne", .bloc = "CLIENT__pre_caverne",
                                      .operations = {{1, Carrousel}, {2, Livres}}, .lecture = true};
