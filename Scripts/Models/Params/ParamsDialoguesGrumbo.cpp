#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"

#include "Scripts/Utilities/Json.h"

std::vector<std::string> ParamsDialoguesGrumbo::FromServerDatas(const Json&) { return {}; }
Json ParamsDialoguesGrumbo::ToDatas() { return Json::List(); }
void ParamsDialoguesGrumbo::ForceRegenDialogueAutorises() {}
EtapesTuto ParamsDialoguesGrumbo::GetSequence(TypeSequenceDialogue) { return {}; }
EtapesTuto ParamsDialoguesGrumbo::GetSequenceMaya(bool, bool) { return {}; }
