#include "Scripts/Effets/AnimGainWinBox.h"

#include "engine/core/Statics.h"
#include "engine/data/Describe.h"

DESCRIBE(AnimGainWinBox, AsyncBehaviour) {}

bool AnimGainWinBox::finAnimation = AtLoad(finAnimation, true);
