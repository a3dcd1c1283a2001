/*
 * Describes the base of the bonuses, with tpsFade as its field.
 */
#include "Scripts/Effets/Bonus/GainBonus.h"

#include "Scripts/Effets/AnimationGainBonus.h"
#include "engine/data/Describe.h"

DESCRIBE(GainBonus, AsyncBehaviour) { FIELD(tpsFade); }
