#include "Scripts/ComportementByDevice/AtlasLoader.h"

void AtlasLoader::CheckUnautorisedAtlases() {}
