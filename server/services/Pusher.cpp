#include "server/Service.h"

static void EntrerEnJeu(Demande& d) {
    d.bloc.Set("niveaux", d.joueur.Niveaux()).Set("niv_max_avant", d.joueur.niveauMaxVu).Set("niv_max_apres", d.joueur.niveauMax);
}

const Service Services::pusher = {"service_pusher", "CLIENT__pusher", {}, EntrerEnJeu};
