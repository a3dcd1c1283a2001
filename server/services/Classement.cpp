// The world's ranking, likes between players, and grades.

#include <algorithm>

#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Random.h"
#include "server/Personnages.h"
#include "server/Sauvegarde.h"
#include "server/Service.h"
#include "server/services/Social.h"

namespace {

struct Renommee {
    int likes = 0, grade = 0;
    int dernierLike = 0;              ///< when the player last gave one
    int jour = 0, jetonsDuJour = 0;   ///< tokens that likes brought that day
    int versJeton = 0;                ///< likes given since the last token
    std::vector<int> aimes;           ///< players liked that day
    // The same number stands here once for each like, since Likes counts the repeats. Unlike
    // aimes, it is not cleared on a new day.
    std::vector<int> donnes;          ///< who got each like ever given
    template <class F>
    void Champs(F champ) {
        champ("likes", likes), champ("grade", grade), champ("dernierLike", dernierLike), champ("jour", jour);
        champ("jetonsDuJour", jetonsDuJour), champ("versJeton", versJeton), champ("aimes", aimes), champ("donnes", donnes);
    }
};

int Param(const char* nom) { return int(Monde::Params()["ranking"][nom].Int()); }

struct DossierRenommee : Dossier<Renommee> {
    explicit DossierRenommee(Demande& d) : DossierRenommee(d.monde, d.joueur) {}
    DossierRenommee(Monde& monde, Joueur& joueur) : Dossier(joueur.donnees, "renommee") {
        dernierLike = std::min(dernierLike, monde.Heure());  // the clock may have been ahead then
        // A new day clears the tokens and the liked players, so the same one can be liked again.
        // versJeton stays: likes go on counting towards the next token.
        if (jour == monde.Jour()) return;
        jour = monde.Jour();
        jetonsDuJour = 0;
        aimes.clear();
    }
    // Adds the player's own likes to the character's: 10 of his and three entries in donnes make
    // 13.
    int Likes(const Personnage& p) const { return p.likes + int(std::count(donnes.begin(), donnes.end(), p.no_joueur)); }
    // Climbs while the next rank's threshold is reached, so the list must rise. With thresholds 0,
    // 10 and 50, 12 likes merit grade 1.
    int GradeMerite() const {
        int merite = 0;
        const auto& rangs = Monde::Params()["ranking"]["liste_des_rangs"].Items();
        while (merite + 1 < int(rangs.size()) && likes >= rangs[merite + 1].At(0).Int()) ++merite;
        return merite;
    }
    // Equal likes leave the player ahead: with 5 likes against characters of 9, 5 and 2 he is
    // second.
    int Rang() const {
        const auto& tous = Personnage::Tous();
        return 1 + int(std::count_if(tous.begin(), tous.end(), [&](const Personnage& p) { return p.likes > likes; }));
    }
    Json Infos() const {
        return Json::Object({{"rang", Rang()}, {"nb_likes", likes}, {"grade", grade}, {"last_like", dernierLike},
                             {"nb_jetons_today", jetonsDuJour}, {"nb_likes_jeton", versJeton}, {"liste_infos_likes", Json::ListOf(aimes)},
                             {"grade_new", GradeMerite() > grade ? GradeMerite() : -1}});
    }
};

void Afficher(Demande& d) {
    constexpr size_t LIKES = 6, RANG = 9;  // places in a player's list
    DossierRenommee r(d);
    Json liste = Json::List();
    int rang = 0;
    auto moi = [&] {
        ++rang;
        return FicheAmi(d.monde, d.joueur.no_joueur).Add(d.joueur.NomProvisoire()).Add("");
    };
    for (const Personnage& p : Personnage::Tous()) {
        // Tous must go from most to least likes for this place to fit the ranking. Against 9, 5
        // and 2, a player with 5 goes in after the 9, and rang then makes the next character
        // third.
        if (rang + 1 == r.Rang()) liste.Add(moi());
        Json autre = Json::List();
        const Json valeurs = p.Liste();
        for (size_t i = 0; i < valeurs.Items().size(); ++i)
            autre.Add(i == LIKES ? Json(r.Likes(p)) : i == RANG ? Json(rang + 1) : valeurs.At(i));
        ++rang;
        liste.Add(autre);
    }
    // When every character has more likes, the loop ends before the player's turn.
    if (rang + 1 == r.Rang()) liste.Add(moi());
    d.bloc.Set("ranking", liste).Set("infos_classement", r.Infos()).Set("data_joueur", d.joueur.DataJoueur());
}

// "player_base". Who is liked often likes back.
void Liker(Demande& d) {
    DossierRenommee r(d);
    const Personnage* aime = Personnage::Trouver(atoi(d.Texte("joueur_to_like").c_str()));
    const char* status = "OK";
    // The first check that fails names the status, and nothing changes unless all pass. The pause
    // includes its last second: after a like at 1000 with a pause of 60, 1060 is refused and 1061
    // accepted.
    if (!aime) status = "FAIL";
    else if (std::count(r.aimes.begin(), r.aimes.end(), aime->no_joueur)) status = "DEJA_LIKE";
    else if (r.jetonsDuJour >= Param("max_jetons_par_jour")) status = "LIKE_INDISPONIBLE_NOMBRE";
    else if (d.monde.Heure() <= r.dernierLike + Param("temps_rechargement_like")) status = "LIKE_INDISPONIBLE_TEMPS";
    else {
        r.aimes.push_back(aime->no_joueur);
        r.donnes.push_back(aime->no_joueur);
        r.dernierLike = d.monde.Heure();
        // The upper end is not drawn: 0, 1 or 2 likes come back.
        r.likes += Random::Range(0, 3);
        // A token resets this count and adds to the day's, which stops further likes once it
        // reaches the maximum.
        if (++r.versJeton >= Param("nb_likes_pour_un_jeton")) {
            r.versJeton = 0;
            ++r.jetonsDuJour;
            d.joueur.AjouterJetons(1);
            status = "OK_ET_GAIN_JETON";
        }
        d.bloc.Set("nb_likes_joueur", Json::List({aime->no_joueur, r.Likes(*aime), aime->grade}));
    }
    d.bloc.Set("status", status).Set("infos_classement", r.Infos()).Set("jetons", d.joueur.Jetons());
}

void PasserGrade(Demande& d) {
    DossierRenommee r(d);
    int gain = 0;
    if (r.GradeMerite() > r.grade) {
        // One grade at a time: from grade 1 with likes for 3, this call gives the balls of grade 2
        // and the next call those of 3.
        gain = int(Monde::Params()["ranking"]["liste_des_rangs"].At(++r.grade).At(1).Int());
        d.joueur.niveaux[0].billes += gain;
        d.bloc.Set("data_pusher", d.joueur.Niveau(0));
    }
    d.bloc.Set("gain_perles", gain).Set("infos_classement", r.Infos());
}

void EntrerEnJeu(Demande& d) {
    DossierRenommee r(d);
    d.bloc.Set("infos_classement", r.Infos()).Set("fake_nom", d.joueur.NomProvisoire());
}

}  // namespace

int RangMondial(Monde& monde, Joueur& joueur) { return DossierRenommee(monde, joueur).Rang(); }
Notoriete NotorieteDe(Monde& monde, Joueur& joueur) {
    const DossierRenommee r(monde, joueur);
    return {r.likes, r.grade, r.Rang()};
}

Json MeriterGrade(Monde& monde, Joueur& joueur, int grade) {
    DossierRenommee r(monde, joueur);
    const auto& rangs = Monde::Params()["ranking"]["liste_des_rangs"].Items();
    // Raises the likes to the threshold of the grade and never lowers them. The grade is held to
    // the list, so 99 among five ranks counts as 4. The player still has to take it through
    // PasserGrade.
    r.likes = std::max(r.likes, int(rangs[size_t(std::clamp(grade, 0, int(rangs.size()) - 1))].At(0).Int()));
    return Json::List({r.grade, r.GradeMerite()});
}

const Service Services::classement = {"services_classement_mondial", "CLIENT__concours_mondial",
                                      {{1, Afficher}, {2, Liker}, {3, PasserGrade}}, EntrerEnJeu};
