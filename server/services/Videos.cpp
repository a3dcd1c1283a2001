// Adverts, and the tokens that watching them brings: a little more each time, until the next day.

#include "Scripts/Utilities/ExtensionsDico.h"
#include "server/Service.h"

namespace {

constexpr const char* ETAPE = "videos";  // [day, step of the ladder]
constexpr int BILLES_ENTRE_PUBS = 40;

const Json& Gains() { return Monde::Params()["jetons_gratuits"]["liste_offres_videos"]; }

// A step counts only on the day it was stored with. On the next day this gives 0 again, so nothing
// has to reset the entry.
int Etape(Demande& d) {
    const Json& vue = d.joueur.donnees[ETAPE];
    return vue.At(0).Int() == d.monde.Jour() ? int(vue.At(1).Int()) : 0;
}

// A purchase brings days without adverts: then the tokens come without them, all at once.
bool SansPub(Demande& d) { return TypeFromServer::GetInt(d.joueur.donnees["boutique"]["sans_pub"]) > d.monde.Heure(); }

void Infos(Demande& d) {
    int etape = Etape(d);
    bool reste = etape < int(Gains().Items().size());
    // The next interstitial is due at the first multiple of 40 above the balls played: 0 gives 40,
    // 39 gives 40, and 40 gives 80.
    d.bloc.Set("infos_video_ads", Json::Object({{"affiche_interstitials", 1}, {"affiche_rewarded", 1}, {"is_vip", int(SansPub(d))},
        {"next_interstitial", (d.joueur.nbBillesJouees / BILLES_ENTRE_PUBS + 1) * BILLES_ENTRE_PUBS}, {"next_rewarded", 0},
        {"ad_zone_interstitial_android", "locale"}}));
    // -1 tells the game that the ladder is used up for today.
    d.bloc.Set("infos_jetons_gratuits_ads", Json::Object({{"jetons_etape", reste ? etape : -1}, {"jetons_heure_next", d.joueur.prochainJour}}));
}

// What adverts earned and how they were watched: the last reports.
void Noter(Demande& d, const char* quoi) {
    constexpr size_t GARDES = 50;
    Json& notes = d.joueur.donnees[quoi];
    std::vector<Json> liste = notes.Items();
    liste.push_back(Json::Read(d.Texte("datas")));
    // A call adds one report, so dropping the oldest one is enough to stay at 50.
    if (liste.size() > GARDES) liste.erase(liste.begin());
    notes = Json::List(std::move(liste));
}
void NoterGain(Demande& d) { Noter(d, "gains_pubs"); }
void NoterVue(Demande& d) {
    Noter(d, "vues_pubs");
    Infos(d);
}

void Recompenser(Demande& d) {
    int etape = Etape(d);
    // The game names the step it claims. When step 2 is paid, 3 is stored, so the same request
    // sent twice fails here and brings only the balance. A missing step reads as -1, which matches
    // none.
    if (etape >= int(Gains().Items().size()) || d.Entier("etape", -1) != etape) {
        d.bloc.Set("erreur", Json::Object({{"msg", "ETAPE_INVALIDE"}})).Set("jetons", d.joueur.Jetons());
        return;
    }
    // With five gains and step 2, an advert pays index 2 and stores 3. Without adverts, indexes 2
    // to 4 are paid together and 5 is stored.
    const int fin = SansPub(d) ? int(Gains().Items().size()) : etape + 1;
    int total = 0;
    Json gains = Json::List();
    for (int i = etape; i < fin; ++i) {
        total += int(Gains().At(size_t(i)).Int());
        gains.Add(Gains().At(size_t(i)));
    }
    d.joueur.AjouterJetons(total);
    // This has to be stored before Infos, which reads the step again for the reply.
    d.joueur.donnees[ETAPE] = Json::List({d.monde.Jour(), fin});
    d.bloc.Set("jetons", d.joueur.Jetons()).Set("gain_jetons", total).Set("liste_gains_jetons", gains);
    Infos(d);
}

void Afficher(Demande& d) {
    Infos(d);
    d.bloc.Set("data_joueur", d.joueur.DataJoueur());
}

}  // namespace

const Service Services::videos = {"services_video_ads", "CLIENT__video", {{1, NoterGain}, {2, NoterVue}, {3, Recompenser}, {4, Afficher}}, Infos};
