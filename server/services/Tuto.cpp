// The first conversation with the mascot: what is your name, where do you live, here are some pearls. Then a launch to each side.

#include "Scripts/Utilities/ExtensionsDico.h"
#include "server/services/Social.h"
#include "server/services/Tuto.h"

namespace {

// [id, kind, [[mascot's clip, ms, loops]], text, [buttons], [next step by button], tokens, pearls, interaction]
const Json& Etapes() {
    // Read once and kept for good, so references and pointers to a step stay valid. A next step is
    // written as its offset within the hundred: 4 under step 103 leads to 104. Step 107 names none
    // and ends the tutorial.
    static const Json etapes = Json::Read(R"([
        [101, 0, [[4, 2000, 1]],  4201, [4202],             [2],       0, 0, -1],
        [102, 1, [[0, 2000, 1]],  4203, [4204],             [3],       0, 0, -1],
        [103, 0, [[15, 2000, 1]], 339,  [1124, 1125, 343],  [4, 4, 4], 0, 0, 4],
        [104, 2, [[0, 2000, 1]],  4205, [1119, 4206],       [5, 5],    0, 0, 6],
        [105, 0, [[4, 2000, 1]],  4207, [4208],             [6],       0, 10, -1],
        [106, 3, [[15, 2000, 1]], 4209, [],                 [7],       0, 0, 9],
        [107, 3, [[4, 2000, 1]],  4210, [],                 [],        0, 0, 10]])");
    return etapes;
}
constexpr int PREMIERE = 101, LANCERS = 106;
enum { SAISIT_NOM = 1, CHOISIT_PAYS = 2 };  // kinds of steps
// No step in the table above has ACHETE_PERLES; it takes effect with steps given through
// DonnerTuto.
enum { DIT_GENRE = 4, ACHETE_PERLES = 5 };  // interactions
constexpr int SIESTE = 5;  // seconds until another name may be tried

// What is explained once, when a launch brings it, by the reply's key
const Json& Explications() {
    // Each key serves twice: it names the explanation in the reply, and the player's mark in
    // "inconnus" that he still needs it.
    static const Json explications = Json::Read(R"({
        "lampe_accu_1": [
            [201, 3, [[4, 2000, 1]],  4223, [4212], [], 0, 0, 17],
            [202, 3, [[15, 2000, 1]], 4224, [],     [], 0, 0, 18]],
        "lampe_accu_3": [
            [211, 3, [[4, 2000, 1]],  4225, [],     [], 0, 0, 19]],
        "decouverte_salle_des_perles": [
            [221, 3, [[4, 2000, 1]],  4211, [4212], [], 0, 0, 13]],
        "vidage_salle_des_perles": [
            [231, 3, [[4, 2000, 1]],  4213, [4212], [], 0, 0, 14],
            [232, 3, [[15, 2000, 1]], 4214, [4215], [], 0, 0, 15],
            [233, 3, [[4, 2000, 1]],  4216, [4212], [], 0, 0, 16]],
        "remontee_niveau": [
            [241, 3, [[0, 2000, 1]],  4217, [4218], [], 0, 0, 20],
            [242, 3, [[15, 2000, 1]], 4219, [4220], [], 0, 0, 21],
            [243, 3, [[4, 2000, 1]],  4221, [],     [], 0, 0, 22],
            [244, 3, [[15, 2000, 1]], 4222, [4212], [], 0, 0, 23]]})");
    return explications;
}

// In the player's data: "etapes" in place of the usual ones, "inconnus" for each explanation that he still needs
constexpr const char* TUTO = "tuto";

const Json& EtapesDe(const Joueur& joueur) {
    // Looks the record up without creating one. A player's own steps replace the whole table and
    // are not mixed with it.
    const auto donnees = joueur.donnees.find(TUTO);
    return donnees != joueur.donnees.end() && donnees->second["etapes"] ? donnees->second["etapes"] : Etapes();
}

const Json* Trouver(const Joueur& joueur, int id) {
    // The pointer leads into the fixed table or into the player's own data, so it must not be kept
    // once his steps are replaced or erased.
    for (const Json& etape : EtapesDe(joueur).Items())
        if (etape.At(0).Int() == id) return &etape;
    return nullptr;
}

int Suivante(const Json& etape, int choix) {
    // A negative choice counts as the first button. Steps without buttons are left this way too,
    // such as 106, which leads to 107.
    const Json& suivante = etape.At(5).At(size_t(std::max(0, choix)));
    // 103 / 100 * 100 gives 100, and an offset of 4 makes 104. With no next step the result is 0,
    // which means that the tutorial is over.
    return suivante ? int(etape.At(0).Int()) / 100 * 100 + int(suivante.Int()) : 0;
}

// "48856;2351", in thousandths of a degree, becomes the country there
std::string PaysChoisi(const std::string& pays) {
    const size_t entre = pays.find(';');
    // Text without a semicolon is taken as the country itself. Otherwise atoi stops at the
    // semicolon, so the first call reads 48856 and the second starts just after it.
    return entre == pays.npos ? pays : PaysProche(atoi(pays.c_str()), atoi(pays.c_str() + entre + 1));
}

void Valider(Demande& d) {
    Joueur& joueur = d.joueur;
    int id = d.Entier("sequence"), choix = d.Entier("choix");
    // Only the step that the player is at counts. A repeated or late message finds no step, so it
    // gives nothing and is answered with the steps that remain.
    const Json* etape = id == joueur.tuto ? Trouver(joueur, id) : nullptr;
    const int genre = etape ? int(etape->At(1).Int()) : 0;
    if (genre == SAISIT_NOM && !d.Entier("skipped")) {
        // A refused name returns before the gifts and before the step moves, so the player stays
        // at this step and can try again.
        if (!NomPossible(d.Texte("prenom"))) {
            d.bloc.Set("erreur_prenom", 1).Set("next_edit_pseudo", d.monde.Heure() + SIESTE).Set("sequences_tuto", EtapesTuto(joueur));
            return;
        }
        joueur.pseudo = d.Texte("prenom");
        d.bloc.Set("prenom_joueur", joueur.pseudo);
    }
    // Goes by the interaction and not by the kind: step 103 is of kind 0, like others that ask
    // nothing.
    if (etape && etape->At(8).Int() == DIT_GENRE) {
        joueur.genre = choix == 0 ? "m" : choix == 1 ? "f" : "a";
        d.bloc.Set("genre", joueur.genre).Set("no_genre", int(choix > 1));
    }
    if (genre == CHOISIT_PAYS) {
        joueur.pays = PaysChoisi(d.Texte("iso_pays"));
        d.bloc.Set("iso_pays", joueur.pays).Set("pays_eligible", 1);
    }
    if (etape) {
        joueur.AjouterJetons(int(etape->At(6).Int()));
        joueur.niveaux[0].billes += int(etape->At(7).Int());
        d.bloc.Set("jetons_livres", etape->At(6)).Set("jetons", joueur.Jetons());
        d.bloc.Set("gain_perles", etape->At(7)).Set("niveau_pusher", joueur.Niveau(0));
        // The gifts are paid in the same block that moves the step, so sending the answer again
        // does not bring them twice. The reply below reads the new step.
        joueur.tuto = Suivante(*etape, choix);
    }
    d.bloc.Set("sequences_tuto", EtapesTuto(joueur)).Set("etat_boutique", EtatBoutique(joueur)).Set("chasse_au_tresor_active", 1);
}

// The order "tuto" begins it again.
void EntrerEnJeu(Demande& d) {
    if (d.monde.PrendreEntier("tuto")) CommencerTuto(d.joueur);
    d.bloc.Set("sequences_tuto", EtapesTuto(d.joueur));
}

}  // namespace

void CommencerTuto(Joueur& joueur) {
    // Erases any steps of his own along with the marks. OublierMachines has to come afterwards,
    // since it writes the marks back into this same record.
    joueur.donnees.erase(TUTO);
    joueur.tuto = PREMIERE;
    OublierMachines(joueur);
}

void FinirAchatForce(Demande& d) {
    const Json* etape = Trouver(d.joueur, d.joueur.tuto);
    // Does nothing unless the current step waits for a purchase, so it can be called after any
    // other purchase as well.
    if (!etape || etape->At(8).Int() != ACHETE_PERLES) return;
    d.joueur.tuto = Suivante(*etape, 0);
    d.bloc.Set("etape_tuto_validee", 1).Set("sequences_tuto", EtapesTuto(d.joueur)).Set("etat_boutique", EtatBoutique(d.joueur));
}

void OublierMachines(Joueur& joueur) {
    Json inconnus = Json::Object();
    // Marks every explanation as needed again, while steps of the player's own under "etapes"
    // stay.
    for (const auto& [cle, etapes] : Explications().Members()) inconnus.Set(cle, 1);
    joueur.donnees[TUTO].Set("inconnus", inconnus);
}

void DonnerTuto(Joueur& joueur, const Json& etapes) {
    // The first step given is where he starts, whatever its number.
    joueur.tuto = int(etapes.At(0).At(0).Int());
    joueur.donnees[TUTO].Set("etapes", etapes);
}

bool Expliquer(Joueur& joueur, const std::string& cle, Json& bloc) {
    const auto donnees = joueur.donnees.find(TUTO);
    // A player without a record has no explanation waiting; OublierMachines is what creates the
    // marks.
    if (donnees == joueur.donnees.end()) return false;
    Json inconnus = donnees->second["inconnus"];
    if (!inconnus[cle].Int()) return false;
    inconnus.Set(cle, 0);
    bloc.Set(cle, Explications()[cle]);
    return true;
}

Json EtapesTuto(const Joueur& joueur) {
    Json liste = Json::List();
    for (const Json& etape : EtapesDe(joueur).Items())
        if (joueur.tuto && etape.At(0).Int() >= joueur.tuto) liste.Add(etape);
    return liste;
}

// 2 once the tutorial is over, 0 before the launches, 1 from step 106 on: step 104 gives 0 and
// step 107 gives 1.
int EtatBoutique(const Joueur& joueur) { return !joueur.tuto ? 2 : joueur.tuto < LANCERS ? 0 : 1; }

const Service Services::tuto = {"service_tuto", "CLIENT__tuto", {{1, Valider}}, EntrerEnJeu};
