#pragma once
#include "engine/core/Shared.h"

struct SequenceBille;

/// One step of a launch, for who hands it on; SequenceBille.h tells what steps say. Nobody changes one once it is built.
using EtapeBille = Shared<const SequenceBille>;
