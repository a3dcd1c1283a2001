#pragma once
#include "tools/bake/Bakery.h"

/// Throws balls onto a table of the pinball and records their ways: courses/NAME_gauche.bytes and NAME_droite.bytes, four
/// runs into each slot for either side, slot by slot. They are the same at every bake.
///
/// The table is its template, assets/templates/Flipper/NAME.template: the objects of its Murs and Elements stand one a line,
/// with the shape on that line or in the template that they are made from. Elements are numbered in their order.
void BakeThrows(Batch& batch, const std::string& name);
