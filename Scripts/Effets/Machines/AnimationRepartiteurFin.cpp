#include "Scripts/Effets/Machines/AnimationRepartiteurFin.h"

#include "engine/data/Describe.h"

DESCRIBE(AnimationRepartiteurFin, AnimationRepartiteur) {}

void AnimationRepartiteurFin::MajCadre(int sortie) {}
