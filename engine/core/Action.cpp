/*
 * Logs callbacks whose owner is gone: one that ended early as information, one left out as a
 * warning.
 */
#include "engine/core/Action.h"

#include "engine/core/Log.h"

void LogUseByFinished(const MissingReference& what) {
    Log::Info(std::string("A callback of an object that is gone ended early: ") + what.what());
}
void LogCallOfFinalised() { Log::Warning("A callback was left out: its object is gone since the last view change"); }
