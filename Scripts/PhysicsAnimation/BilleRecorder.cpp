#include "Scripts/PhysicsAnimation/BilleRecorder.h"

#include "engine/core/Statics.h"

bool BilleRecorder::IsPlayingSimulation = AtLoad(IsPlayingSimulation, false);
