#include "server/Service.h"

static void EntrerEnJeu(Demande& d) { d.bloc.Set("sequences_tuto", Json::List()); }

const Service Services::tuto = {"service_tuto", "CLIENT__tuto", {}, EntrerEnJeu};
