/*
 * Gives the two statics their empty values when the program loads and again at each reset, through
 * the same function.
 */
#include "Scripts/Actions/ActionsMessagerie.h"

#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"

int ActionsMessagerie::MessagerieValide;
Action<> ActionsMessagerie::OnRecupMessagesComplete;

static void ResetVars() {
    ActionsMessagerie::MessagerieValide = 0;
    ActionsMessagerie::OnRecupMessagesComplete = {};
}
PROGRAM_LOAD(ActionsMessagerie) {
    ResetVars();
    StaticManager::AddResetStaticAction(&ResetVars);
}
