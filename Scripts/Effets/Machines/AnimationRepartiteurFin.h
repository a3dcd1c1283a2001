#pragma once
#include "Scripts/Effets/Machines/AnimationRepartiteur.h"

class MachineBonus;
class MachineSortie;
class MachineTirelire;

/// The win box: its frame leads to the exit that its balls take, whose pipe lights up.
class AnimationRepartiteurFin : public AnimationRepartiteur {
    COMPONENT(AnimationRepartiteurFin)
public:
    void OnCompleteTrajetBilleEntree(int nbBilles) override;
    void IncrementeRepartiteur(int nbBilles) override { OnCompleteTrajetBilleEntree(nbBilles); }
    void MajAffichage(int nbBilles) override;
    void SetSortie(int sortie) override;
    void Reset() override;
    Task<> AnimationSortie(int sortie, bool isVidage) override;
    void Monter(const std::vector<Ref<TrajetBille>>& sorties) override;

    void MajCadre(int sortie);  ///< the frame alone; beyond the three exits it leads nowhere

private:
    Shared<NiveauStaticSO> _niveauStaticSo;
    Ref<SpriteRenderer> _renderer, ecran_renderer;  ///< frame and screen
    Ref<SceneObject> toScale;
    float repos = 1.15f, grand = 1.25f;  ///< its scale
    Ref<MachineTirelire> machineTirelire;
    Ref<MachineSortie> machineSortie;
    Ref<MachineBonus> machineBonus;
    float tpsAnimationSortie = 0.3f;
};
