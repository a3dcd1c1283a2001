// One free token a day from and to each friend.

#include <algorithm>

#include "server/Personnages.h"
#include "server/Sauvegarde.h"
#include "server/services/Social.h"

namespace {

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

// Every other friend thinks of the player each day.
struct DossierEchanges : Dossier<Echanges> {
    explicit DossierEchanges(Demande& d) : Dossier(d.joueur.donnees, "jetons_amis") {
        if (jour == d.monde.Heure() / 86400) return;
        jour = d.monde.Heure() / 86400;
        envoyes.clear();
        recus.clear();
        for (int ami : Amis(d.joueur))
            if ((ami + jour) % 2) recus.push_back({Personnage::Trouver(ami)->Ugc(), 0});
    }
    int Pris() const {
        return int(std::count_if(recus.begin(), recus.end(), [](const auto& recu) { return recu[1] == 1; }));
    }
    void Montrer(Demande& d) const {
        Json reception = Json::List();
        for (const auto& recu : recus) reception.Add(Json::ListOf(recu));
        d.bloc.Set("infos_echanges_jetons", Json::Object({{"nb_recu_today", Pris()}, {"nb_envoi_today", int(envoyes.size())},
                                                          {"reception", reception}, {"envoi", Json::ListOf(envoyes)}}));
        d.bloc.Set("status", "OK").Set("liste_amis", ListeAmis(d.joueur)).Set("data_joueur", d.joueur.DataJoueur());
    }
};

void Afficher(Demande& d) { DossierEchanges(d).Montrer(d); }

void Envoyer(Demande& d) {
    DossierEchanges e(d);
    int ami = d.Entier("ugc_ami");
    bool possible = int(e.envoyes.size()) < MaxParJour() && !std::count(e.envoyes.begin(), e.envoyes.end(), ami);
    if (possible) e.envoyes.push_back(ami);
    d.bloc.Set("status_envoi", possible ? 0 : -3);
    e.Montrer(d);
}

void Recevoir(Demande& d) {
    DossierEchanges e(d);
    auto recu = std::find(e.recus.begin(), e.recus.end(), std::vector<int>{d.Entier("ugc_ami"), 0});
    bool possible = recu != e.recus.end() && e.Pris() < MaxParJour();
    if (possible) {
        (*recu)[1] = 1;
        d.joueur.AjouterJetons(1);
    }
    d.bloc.Set("status_reception", possible ? 0 : -1).Set("jetons", d.joueur.Jetons());
    e.Montrer(d);
}

}  // namespace

const Service Services::jetonsGratuits = {"services_jetons_gratuits", "CLIENT__jetons_gratuits", {{1, Afficher}, {2, Envoyer}, {3, Recevoir}}};
