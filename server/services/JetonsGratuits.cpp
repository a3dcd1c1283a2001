// One free token a day from and to each friend.

#include <algorithm>

#include "server/Personnages.h"
#include "server/Sauvegarde.h"
#include "server/services/Social.h"

namespace {

// One day's free tokens of one player; Montrer shows both lists.
struct Echanges {
    int jour = 0;
    std::vector<int> envoyes;               ///< profile numbers of the friends who got one today
    std::vector<std::vector<int>> recus;    ///< profile number, and 1 once it is in the purse
    template <class F>
    void Champs(F champ) {
        champ("jour", jour), champ("envoyes", envoyes), champ("recus", recus);
    }
};

int MaxParJour() { return int(Monde::Params()["jetons_gratuits"]["max_jetons_amis_par_jour"].Int()); }

// Every other invented friend thinks of the player each day.
struct DossierEchanges : Dossier<Echanges> {
    // A record of another day is emptied when it is opened, so tokens not taken lapse with their
    // day. Friend number and day decide by parity: friend 4 gives on day 7 (11 is odd) but not on
    // day 8.
    DossierEchanges(Monde& monde, Joueur& joueur) : Dossier(joueur.donnees, "jetons_amis") {
        if (jour == monde.Jour()) return;
        jour = monde.Jour();
        envoyes.clear();
        recus.clear();
        for (int ami : Amis(joueur))
            if (const Personnage* p = Personnage::Trouver(ami); p && (ami + jour) % 2) recus.push_back({p->Ugc(), 0});
    }
    // Tokens still waiting do not use up the daily limit.
    int Pris() const {
        return int(std::count_if(recus.begin(), recus.end(), [](const auto& recu) { return recu[1] == 1; }));
    }
    void Montrer(Demande& d) const {
        Json reception = Json::List();
        for (const auto& recu : recus) reception.Add(Json::ListOf(recu));
        d.bloc.Set("infos_echanges_jetons", Json::Object({{"nb_recu_today", Pris()}, {"nb_envoi_today", int(envoyes.size())},
                                                          {"reception", reception}, {"envoi", Json::ListOf(envoyes)}}));
        d.bloc.Set("status", "OK").Set("liste_amis", ListeAmis(d.monde, d.joueur)).Set("data_joueur", d.joueur.DataJoueur());
    }
};

void Afficher(Demande& d) { DossierEchanges(d.monde, d.joueur).Montrer(d); }

void Envoyer(Demande& d) {
    DossierEchanges e(d.monde, d.joueur);
    const int ugc = d.Entier("ugc_ami"), moi = Ugc(d.monde, d.joueur.no_joueur);
    const std::vector<int> amis = Amis(d.joueur);
    // The request names a friend by profile number while Amis gives player numbers, so each is
    // translated first; 0 matches nobody.
    const auto ami = std::find_if(amis.begin(), amis.end(), [&](int a) { return ugc && Ugc(d.monde, a) == ugc; });
    const bool possible = ami != amis.end() && int(e.envoyes.size()) < MaxParJour() && !std::count(e.envoyes.begin(), e.envoyes.end(), ugc);
    if (possible) e.envoyes.push_back(ugc);
    // Opening the friend's record brings it to today before the entry goes in; in an older one it
    // would be cleared at his next visit.
    if (Joueur* autre = possible && moi ? d.monde.Trouver(*ami) : nullptr) DossierEchanges(d.monde, *autre).recus.push_back({moi, 0});
    d.bloc.Set("status_envoi", possible ? 0 : -3);
    e.Montrer(d);
}

void Recevoir(Demande& d) {
    DossierEchanges e(d.monde, d.joueur);
    // The whole pair is looked for: once it has become {ugc, 1} it is not found again, so a token
    // cannot be taken twice.
    auto recu = std::find(e.recus.begin(), e.recus.end(), std::vector<int>{d.Entier("ugc_ami"), 0});
    bool possible = recu != e.recus.end() && e.Pris() < MaxParJour();
    if (possible) {
        (*recu)[1] = 1;
        d.joueur.AjouterJetons(1);
    }
    d.bloc.Set("status_reception", possible ? 0 : -1).Set("jetons", d.joueur.Jetons());
    // Comes last, so that the counts and the player's data include this token.
    e.Montrer(d);
}

}  // namespace

const Service Services::jetonsGratuits = {"services_jetons_gratuits", "CLIENT__jetons_gratuits", {{1, Afficher}, {2, Envoyer}, {3, Recevoir}}};
