#pragma once
#include "tools/bake/Bakery.h"

/// Bakes assets/atlases/NAME.txt into atlases/NAME.png and atlases/NAME.atlas, or, when the recipe says
/// "files FOLDER", into one picture a sprite.
///
/// A recipe's line: `sprite size picture settings + picture settings ...`. Sizes are hundredths of a world unit; the
/// line `detail N` gives the pixels for each. `include FILE name=value ...` reads another recipe, in which $name stands
/// for the value. `{a,b,c}` in the sprite's name makes one sprite each, with `{}` in the
/// rest of the line standing for the chosen word; `{*}` are all countries that have a flag. Settings of the sprite
/// itself: border, pivot (from 0 to 1 from the lower left), joint (the same point in hundredths from the upper left),
/// trim.
void BakeAtlas(Batch& batch, const std::string& name);
