#include "engine/core/Action.h"

#include "engine/core/Log.h"

void LogCallOfFinalised() { Log::Warning("A callback was left out: its object is gone since the last view change"); }
