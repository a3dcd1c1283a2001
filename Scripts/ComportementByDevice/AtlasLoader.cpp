#include "Scripts/ComportementByDevice/AtlasLoader.h"

#include "engine/draw/Atlas.h"

void AtlasLoader::CheckUnautorisedAtlases() {}

void AtlasLoader::PreloadAtlasPig(int num) { IsAnimationPigLoading(num); }
bool AtlasLoader::IsAnimationPigLoading(int num) { return Atlas::IsArriving("AtlasPig" + std::to_string(num)); }
