#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"

bool ParamsMiniJeux::FromLogin(const std::string&, const std::string&) { return false; }
void ParamsMiniJeux::ResetMinijeuEnCours() {}
bool ParamsMiniJeux::MinijeuEnCours() { return false; }
