#include "Scripts/PopUps/PopupsInterActions.h"

#include "engine/core/Statics.h"

CustomEvent PopupsInterActions::AffichePopupsComplete = AtLoad(AffichePopupsComplete);

void PopupsInterActions::PreventInterruptions(const std::string&) {}
void PopupsInterActions::StopPreventInterruptions(const std::string&, bool) {}
bool PopupsInterActions::CanShowRewards() { return true; }
void PopupsInterActions::AffichePopupsIfPossible() {}
void PopupsInterActions::AffichePopupsAuLogin() {}
