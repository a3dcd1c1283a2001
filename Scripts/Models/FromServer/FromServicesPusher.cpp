#include "Scripts/Models/FromServer/FromServicesPusher.h"

#include "engine/core/Statics.h"

Json FromServicesPusher::LastDatas = AtLoad(LastDatas);
