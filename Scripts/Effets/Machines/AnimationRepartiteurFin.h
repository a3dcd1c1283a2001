#pragma once
#include "Scripts/Effets/Machines/AnimationRepartiteur.h"

/// The win box's frame leads to the exit that its balls take.
class AnimationRepartiteurFin : public AnimationRepartiteur {
    COMPONENT(AnimationRepartiteurFin)
public:
    void MajCadre(int sortie);
    void SetSortie(int sortie) override { MajCadre(sortie); }
};
