/*
 * Starts with the base class, which reports packs as done at once.
 */
#include "Scripts/ComportementByDevice/AssetPacks.h"

#include "engine/core/Statics.h"

std::shared_ptr<AssetPacks> AssetPacks::Store = AtLoad(Store, std::make_shared<AssetPacks>());
