#include "Scripts/Actions/ActionsMiniJeu.h"

#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"

void ActionsMiniJeu::StartMinijeuFromGainEnAttente(const Json&) { ParamsMiniJeux::ResetMinijeuEnCours(); }
