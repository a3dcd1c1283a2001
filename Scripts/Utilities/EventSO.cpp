/*
 * Registers the integer form of the shared event asset, declaring no fields.
 */
#include "Scripts/Utilities/EventSO.h"

#include "engine/data/Describe.h"

DESCRIBE(IntEventSO, Asset) {}
