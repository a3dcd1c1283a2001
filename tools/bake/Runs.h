#pragma once
#include "tools/bake/Bakery.h"

/// Bakes assets/courses/NAME.txt into courses/NAME.bytes: recorded runs of balls that fall, one after another, into a
/// scoop on a hinge, and the one in which it tips over and lets all go. They are the same at every bake, and each starts
/// where the one before it ended.
///
/// The hinge is at 0 0; lengths are measured in balls, angles in degrees, anticlockwise.
///   places 12               so many balls fill it
///   pelle -3 2 -1 0 1 0     the scoop's outline when it is empty, point by point
///   penche 0 14 110         its angle when it is empty, full, and tipped over
///   mur -6 1 -5 -3          the same for what stands still; any number of such lines
///   entree 1 5 -1 -6        where a ball comes in, and its speed
///   sortie -4 -4            where one leaves
void BakeRuns(Batch& batch, const std::string& name);
