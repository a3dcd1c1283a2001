// The player's profile, his friends, linked accounts, and the bonus that the maker's games share.

#include "server/services/Social.h"

#include <algorithm>

#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Utf.h"
#include "server/Personnages.h"
#include "server/Sauvegarde.h"
#include "server/services/Collections.h"
#include "server/services/Niveaux.h"

namespace {

// Answers the client's requests about a player's profile, friends, linked accounts and shared
// bonus, and gives other services the same data through free functions. Each handler opens a
// record over the player's saved data, Profil or Bonus, changes its fields and writes the reply
// into d.bloc. Opening a record can itself change it: a profile gets its first friends, a bonus
// moves on to the present day. Friend lists hold numbers only, and FicheAmi turns each one into
// what the client shows, whether it belongs to an invented player or to one of this server.
struct Profil {
    int ugc = 0, photo = 0;  ///< the profile's number, and the version of its picture; 0 for none
    std::string apple, google, email;
    std::vector<int> amis;
    int validation = 0, edition = 1;  ///< the state of its review; whether it may be edited
    // False only until the profile is first opened; DossierProfil then sets it, and hands out the
    // first friends on that occasion alone.
    bool connu = false;
    template <class F>
    void Champs(F champ) {
        // Hands each field with its key to whatever visits the record. A new field has to be added
        // here too, or no visitor sees it.
        champ("ugc", ugc), champ("photo", photo), champ("apple", apple), champ("google", google), champ("email", email);
        champ("amis", amis), champ("connu", connu);
        champ("validation", validation), champ("edition", edition);
    }
};

struct DossierProfil : Dossier<Profil> {
    explicit DossierProfil(Joueur& joueur) : Dossier(joueur.donnees, "profil") {
        // The flag is tested rather than an empty list, so a player who has removed all his
        // friends does not get these six back at the next opening.
        if (!std::exchange(connu, true)) amis = {3, 7, 10, 14, 18, 23};  // so that nobody starts alone
    }
    // Keeps the list free of duplicates. The result tells ValiderInvitation whether the friend is
    // new or was there already.
    bool Ajouter(int ami) {
        const bool nouveau = !std::count(amis.begin(), amis.end(), ami);
        if (nouveau) amis.push_back(ami);
        return nouveau;
    }
    void Retirer(int ami) { std::erase(amis, ami); }
    /// Friends name him by it before he has an account too.
    int Numero(const Joueur& joueur) const { return 9000 + joueur.no_joueur; }
    // The client reads these values by position. It gets the stored ugc, which stays 0 until an
    // account is linked, while FicheAmi shows friends the result of Numero.
    Json ProfilSocial(const Joueur& joueur) const { return Json::List({ugc, photo, joueur.pseudo, edition, validation}); }
    Json Infos(Demande& d) const {
        return Json::Object({{"url_photos", d.monde.adresse + "photos/"},
                             {"assoc", Json::Object({{"ugc_id", ugc}, {"droit_de_signalement", 1}, {"email", email},
                                                     {"num_joueurs", Json::List({0, 0, d.joueur.no_joueur})}})},
                             {"profil_social", ProfilSocial(d.joueur)}});
    }
};

// The shared bonus. Only this game is installed here; its task is to launch pearls.

struct Bonus {
    int jour = 0, debut = 0, etape = 0;  ///< the day, pearls launched before it, and how far in the week
    bool pris = false;
    template <class F>
    void Champs(F champ) {
        champ("jour", jour), champ("debut", debut), champ("etape", etape), champ("pris", pris);
    }
};

constexpr int GAINS_BONUS[] = {1, 2, 2, 3, 3, 4, 8};  // tokens, by day of the week
// PERLES_BONUS is the number of launches that earns the day's gain. CE_JEU is what jeu_recolte
// must name, and also the place, counted from 0, of this game's entry in the list that Infos
// builds.
constexpr int PERLES_BONUS = 20, JETONS = 3, OBJECTIF_PARTIE = 2, OBJECTIF_PERLES = 3, CE_JEU = 2;

struct DossierBonus : Dossier<Bonus> {
    explicit DossierBonus(Demande& d) : DossierBonus(d.monde, d.joueur) {}
    DossierBonus(Monde& monde, Joueur& joueur) : Dossier(joueur.donnees, "multibonus") {
        // The day changes when the record is first opened on it. The step moves on only if the
        // last bonus was taken, so a missed day costs no progress: step 2 not taken is still step
        // 2 a week later, and step 6 taken goes back to 0.
        if (jour == monde.Jour()) return;
        if (std::exchange(pris, false)) etape = (etape + 1) % int(std::size(GAINS_BONUS));
        jour = monde.Jour();
        debut = joueur.nbBillesJouees;
    }
    // Counts from the total at the first opening of the day, capped for the display: with debut at
    // 130, 145 launches give 15, and 160 or more give 20.
    int Fait(const Joueur& joueur) const { return std::min(joueur.nbBillesJouees - debut, PERLES_BONUS); }
    Json Infos(const Joueur& joueur) const {
        Json jours = Json::List(), ailleurs = Json::List({0, 0, 3, 0, 0, OBJECTIF_PARTIE});
        for (int gain : GAINS_BONUS) jours.Add(Json::List({gain, JETONS}));
        // 2 is taken, 1 is ready to be taken, 0 is still to be earned. Taken comes first, as the
        // count stays at 20 after the harvest.
        int etat = pris ? 2 : Fait(joueur) >= PERLES_BONUS ? 1 : 0;
        return Json::List({Json::List({ailleurs, ailleurs, Json::List({etape, Fait(joueur), PERLES_BONUS, etat, 0, OBJECTIF_PERLES})}),
                           joueur.prochainJour, Json::List({0, 0, 1}), 1, Json::List({0, 0, 0}), Json::List({jours, jours, jours})});
    }
};

void MontrerBonus(Demande& d) { d.bloc.Set("infos_multibonus", DossierBonus(d).Infos(d.joueur)); }

void RecolterBonus(Demande& d) {
    DossierBonus b(d);
    // All three conditions are settled before anything is paid, and pris is what stops a second
    // payment on the same day.
    bool possible = d.Entier("jeu_recolte", -1) == CE_JEU && !b.pris && b.Fait(d.joueur) >= PERLES_BONUS;
    d.bloc.Set("recolte", 1).Set("type_gain", JETONS).Set("status", possible ? "OK" : b.pris ? "DEJA_COLLECTE" : "NON_RECOLTABLE");
    if (possible) {
        d.joueur.AjouterJetons(GAINS_BONUS[b.etape]);
        d.bloc.Set("gain_jeton", GAINS_BONUS[b.etape]);
        // Set before Infos is called below, so that the reply shows state 2. The step itself waits
        // for the next day, which keeps today's gain on display.
        b.pris = true;
    }
    d.bloc.Set("nb_apres", d.joueur.jetons).Set("infos_multibonus", b.Infos(d.joueur));
    d.racine.Set("jetons", d.joueur.Jetons());  // what the purse did not hold went to the reserve
}

// The profile

bool ChangerNom(Demande& d) {
    std::string nom = d.Texte("pseudo");
    // Nothing is written before the name is accepted, so a refused name leaves the gender as it
    // was too. An empty gender keeps the old one.
    if (!NomPossible(nom)) return false;
    d.joueur.pseudo = nom;
    if (!d.Texte("genre").empty()) d.joueur.genre = d.Texte("genre");
    return true;
}

/// When a refused name may be changed again.
int ProchainNom(Demande& d) {
    // An order that is empty or not a number reads as 0, and the reply then gives no time. With
    // 30, the answer is the present hour plus 30.
    const int attente = atoi(d.monde.Ordre("attente_nom").c_str());
    return attente > 0 ? d.monde.Heure() + attente : 0;
}

void MajProfil(Demande& d) {
    DossierProfil p(d.joueur);
    // The name is checked first: when it is refused, a picture sent with it is not kept either and
    // its version does not move.
    if (!ChangerNom(d)) {
        d.bloc.Set("status", "prenom_invalide").Set("next_edit_pseudo", ProchainNom(d));
        return;
    }
    if (const std::string image = d.Texte("picture"); !image.empty()) {
        // The version rises with each picture, and a value above 0 is also what ugc_social_ok
        // reports.
        ++p.photo;
        d.monde.GarderPhoto(Vigenere::GetImgUGC(p.ugc), image);
    }
    d.bloc.Set("status", "OK").Set("profil_social", p.ProfilSocial(d.joueur)).Set("ugc_social_ok", int(p.photo > 0));
    d.bloc.Set("liste_amis", ListeAmis(d.monde, d.joueur)).Set("genre", d.joueur.genre);
}

void MajInvite(Demande& d) {
    bool change = ChangerNom(d);
    d.bloc.Set("prenom_invalide", int(!change)).Set("next_edit_pseudo", change ? 0 : ProchainNom(d)).Set("data_joueur", d.joueur.DataJoueur());
}

// Only marks the player. He stays in monde.joueurs, since d.joueur still refers to him while the
// request is answered; Oublier is what erases.
void Supprimer(Demande& d) { d.joueur.supprime = true; }
void Signaler(Demande& d) { d.bloc.Set("status", d.monde.Prendre("signalement") == "0" ? "droits_insuffisants" : "OK"); }

void MajPays(Demande& d) {
    d.joueur.pays = d.Texte("iso_pays");
    d.bloc.Set("iso_pays", d.joueur.pays).Set("pays_eligible", 1);
}

void RetirerAmi(Demande& d) {
    const int ami = d.Entier("idj_ami");
    DossierProfil(d.joueur).Retirer(ami);
    // Friendship goes both ways, so he leaves the other's list as well. Trouver gives null when no
    // player of this server has that number, and then one list is all there is to change.
    if (Joueur* autre = d.monde.Trouver(ami)) DossierProfil(*autre).Retirer(d.joueur.no_joueur);
    d.bloc.Set("liste_amis", ListeAmis(d.monde, d.joueur));
}

// The link names a friend by his public id, or by the number of his profile.
void ValiderInvitation(Demande& d) {
    enum { AMI = 0, PERIMEE = 1, SOI_MEME = 2, DEJA_AMI = 6 };
    // Text that does not begin with a number gives 0, which the test on ugc below keeps from
    // matching a player's profile number.
    const int ugc = atoi(d.Texte("ami").c_str());
    int ami = 0, status = PERIMEE;
    for (const Personnage& p : Personnage::Tous())
        if (p.Ugc() == ugc) ami = p.no_joueur;
    // Runs after the invented players, so a match here prevails. When neither loop finds anybody,
    // ami stays 0 and the status stays PERIMEE.
    for (const auto& [numero, joueur] : d.monde.joueurs)
        if (joueur.idj_public == d.Texte("ami") || (ugc && Ugc(d.monde, numero) == ugc)) ami = numero;
    if (ami == d.joueur.no_joueur) status = SOI_MEME;
    else if (ami) {
        // The status speaks for the asking player's list alone. The other list is completed in
        // either case, which also mends a friendship that only one side had.
        status = DossierProfil(d.joueur).Ajouter(ami) ? AMI : DEJA_AMI;
        if (Joueur* autre = d.monde.Trouver(ami)) DossierProfil(*autre).Ajouter(d.joueur.no_joueur);
    }
    d.bloc.Set("statusint", status).Set("ami", ugc).Set("liste_amis", ListeAmis(d.monde, d.joueur));
}

// Accounts of another company. As the client sends no proof of who signed in, this is good for one machine only. An id
// that this server never gave links and opens nothing.

void Associer(Demande& d, std::string Profil::*compte, const char* compagnie) {
    enum { DEJA_LIE, LIE, AUTRE_JOUEUR };
    const std::string id = d.Texte("id_assoc");
    // The id has to be known for this very company: one given out for Apple is unknown when it
    // comes in through Google.
    const bool connu = std::any_of(d.monde.comptes.begin(), d.monde.comptes.end(),
                                   [&](const auto& c) { return c.id == id && c.compagnie == compagnie; });
    int action = connu ? LIE : DEJA_LIE;
    Joueur* autre = nullptr;
    // The player himself is left out, since finding the id on his own profile is no conflict.
    // Testing connu before the comparison keeps an unknown empty id from matching a guest, whose
    // account fields are empty.
    for (auto& [numero, joueur] : d.monde.joueurs)
        if (numero != d.joueur.no_joueur && connu && DossierProfil(joueur).*compte == id) autre = &joueur;
    if (autre) action = AUTRE_JOUEUR;
    // An order may replace the computed action, which serves as the default.
    action = d.monde.PrendreEntier("sync_action", action);
    // When the order asks for another player and nobody holds the id, one is created, because the
    // reply below reads autre.
    if (action == AUTRE_JOUEUR && !autre) autre = &d.monde.Nouveau();
    d.bloc.Set("action", action);
    if (action == AUTRE_JOUEUR) {
        // This branch hands over the other player's number, base and password and returns before
        // any linking, so the present player's profile gains no account here.
        Remplacer(d.joueur);
        d.bloc.Set("nouveau_no_joueur", autre->no_joueur).Set("nouveau_no_base", autre->no_base).Set("nouveau_mdp", autre->mdp);
        return;
    }
    DossierProfil p(d.joueur);
    // An unknown id leaves the profile untouched, even when an order has set the action to LIE.
    if (connu) {
        p.*compte = id;
        if (!d.Texte("email").empty()) p.email = d.Texte("email");
        p.ugc = p.Numero(d.joueur);
        // Fills in a missing name only. The first name is used from two bytes on, otherwise the
        // pseudo that was sent.
        if (d.joueur.pseudo.empty()) d.joueur.pseudo = d.Texte("prenom").size() > 1 ? d.Texte("prenom") : d.Texte("pseudo");
    }
    d.bloc.Set("id_apple", p.apple).Set("id_google", p.google).Set("nb_jeton", d.joueur.jetons).Set("ugc_social_ok", int(p.photo > 0));
    d.bloc.Set("ugc_infos", p.Infos(d)).Set("gain_jeton", 0).Set("gain_gem", 0);
}
void AssocierApple(Demande& d) {
    Associer(d, &Profil::apple, "Apple");
    // Associer does not change which player d.joueur is, so this is the asking player's list even
    // when the reply names another one.
    d.bloc.Set("liste_amis", ListeAmis(d.monde, d.joueur));
}
void AssocierGoogle(Demande& d) {
    Associer(d, &Profil::google, "Google");
    d.bloc.Set("liste_amis", ListeAmis(d.monde, d.joueur));
}

void EntrerEnJeu(Demande& d) {
    d.bloc.Set("liste_amis", ListeAmis(d.monde, d.joueur)).Set("tuto_multibonus", 0).Set("multibonus_actif", 1);
    MontrerBonus(d);
    DossierProfil p(d.joueur);
    d.bloc.Set("ugc_infos", p.Infos(d)).Set("id_apple", p.apple).Set("id_google", p.google).Set("ugc_social_ok", int(p.photo > 0));
}

}  // namespace

bool NomPossible(const std::string& nom) {
    // The minimum of 3 is measured on the trimmed name, the limit of 60 on the bytes as they came,
    // and in UTF-8 an accented letter takes more than one of them.
    return Utf::Length(Texte::Rogner(nom)) >= 3 && nom.size() <= 60 && nom.find_first_of("<>{}\"\\") == nom.npos;
}

std::vector<int> Amis(Joueur& joueur) {
    const DossierProfil profil(joueur);  // const, so that the list is copied and not taken out of what is saved
    return profil.amis;
}

void ReglerProfil(Joueur& joueur, int validation, int edition) {
    DossierProfil profil(joueur);
    if (validation >= 0) profil.validation = validation;
    if (edition >= 0) profil.edition = edition;
}

void DonnerAmis(Joueur& joueur, int nombre) {
    DossierProfil profil(joueur);
    // Drops all friends, those of this server included, but only on his side.
    profil.amis.clear();
    // The size is cast to int so that a negative number gives an empty list instead of turning
    // into a huge unsigned one. If Foule holds fewer players than asked, the list is shorter.
    for (const Personnage& p : Personnage::Foule())
        if (int(profil.amis.size()) < nombre) profil.amis.push_back(p.no_joueur);
}

void FaireBonus(Monde& monde, Joueur& joueur) {
    DossierBonus bonus(monde, joueur);
    // The record is opened first, which settles the change of day; otherwise the next opening
    // would overwrite debut. For a player with 0 launches debut becomes -20, and Fait gives 20.
    bonus.debut = joueur.nbBillesJouees - PERLES_BONUS;
}

int Ugc(Monde& monde, int no_joueur) {
    if (const Personnage* p = Personnage::Trouver(no_joueur)) return p->Ugc();
    Joueur* joueur = monde.Trouver(no_joueur);
    // Uses Numero and not the stored ugc, so a guest has a number as well: player 12 is 9012.
    return joueur ? DossierProfil(*joueur).Numero(*joueur) : 0;
}

void DonnerCompte(Monde& monde, Joueur& joueur) {
    DossierProfil profil(joueur);
    profil.apple = monde.NouveauCompte("Apple").id;
    profil.ugc = profil.Numero(joueur);
    profil.photo = 1;
    if (joueur.pseudo.empty()) joueur.pseudo = joueur.NomProvisoire();
}

void Remplacer(Joueur& joueur) {
    const DossierProfil profil(joueur);
    // One with a linked account is not marked, as he can be found again through Associer.
    joueur.remplace = profil.apple.empty() && profil.google.empty();
}

void Oublier(Monde& monde, int parti) {
    // He goes first, so the loop meets only those who stay. Any reference to him is dead from here
    // on, which is why the function takes his number.
    monde.joueurs.erase(parti);
    for (auto& [numero, joueur] : monde.joueurs) {
        DossierProfil(joueur).Retirer(parti);
        FinirEchanges(joueur, parti);
        EpargnerJoueur(joueur, parti);
    }
}

Json FicheAmi(Monde& monde, int no_joueur) {
    if (const Personnage* p = Personnage::Trouver(no_joueur)) return p->Ami();
    Joueur* joueur = monde.Trouver(no_joueur);
    // The empty value is what ListeAmis tests in order to leave him out.
    if (!joueur) return {};
    const DossierProfil profil(*joueur);
    const std::string nom = joueur->pseudo.empty() ? joueur->NomProvisoire() : joueur->pseudo;
    const Notoriete connu = NotorieteDe(monde, *joueur);
    return Json::List({no_joueur, joueur->no_base, profil.Numero(*joueur), profil.photo, nom, joueur->pays, connu.likes, connu.grade,
                       joueur->genre, connu.rang});
}

Json ListeAmis(Monde& monde, Joueur& joueur) {
    Json liste = Json::List();
    // A number that leads to nobody is skipped in the reply but stays in the saved list.
    for (int ami : Amis(joueur))
        if (Json fiche = FicheAmi(monde, ami)) liste.Add(fiche);
    return liste;
}

const Service Services::ugc = {
    "service_ugc", "CLIENT__services_ugc",
    {{1, MajProfil}, {2, Supprimer}, {4, Signaler}, {6, MontrerBonus}, {7, RecolterBonus}, {8, MajInvite}, {9, MajPays},
     {12, RetirerAmi}, {14, ValiderInvitation}},
    EntrerEnJeu};
const Service Services::syncUgc = {"service_sync_ugc", "CLIENT__sync_ugc", {{1, AssocierApple}, {2, AssocierGoogle}}};
