/*
 * Registers AsyncBehaviour as a kind of Component, without fields.
 */
#include "Scripts/Utilities/AsyncBehaviour.h"

#include "engine/data/Describe.h"

DESCRIBE(AsyncBehaviour, Component) {}
