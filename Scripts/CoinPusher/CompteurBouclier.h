#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class SortingGroup;
class TextPro_RotatingCounter2;

/// The player's shields, at the right edge of the home view. Without one on the screen what is static does nothing.
class CompteurBouclier : public AsyncBehaviour {
    COMPONENT(CompteurBouclier)
public:
    static void _UpdateBoucliers(int value = -1);
    static void _AjouterBoucliers(int nb);  ///< of a launch, which may bring more of those that the player has already
    static void _ChangeSortingBouclier(bool derriereOverlay, bool afficherEncard = false);
    static Ref<SceneObject> GetPosBouclier();  ///< where shields fly to
    /// Shields fly in from a point and are counted.
    static void AnimationGainBouclier(int nbBoucliers, const Vec3& posDepart, const Action<>& onComplete);

    /// At once below 1, and what the player has below 0; otherwise the digits roll.
    void UpdateTxtBoucliers(int value = -1, const Action<>& onComplete = {});
    void ChangeSortingBouclier(bool derriereOverlay, bool afficherEncard = false);
    void AfficherBoucliers(bool active);  ///< a player without shields sees none
    void OnResize();                      ///< keeps to the edge

    void Enabled() override;
    void Destroyed() override;

private:
    void SetValue(int value);
    Task<> SetValueAnimated(int value, Action<> onComplete);
    Task<> AnimationGainBouclierAsync(int nbBoucliers, Vec3 posDepart, Action<> onComplete);

    static Ref<CompteurBouclier> instance;

    Ref<SceneObject> encardBouclier, trBouclier;
    Ref<SortingGroup> sortingBouclier;
    Ref<TextPro_RotatingCounter2> txTextProRotatingCounter2;
    float posYHide = 0.18f, posYShow = -0.24f;
    float posXOffsetBouclier = 0.4f, sizeEncardBouclier = 0.86f;  ///< the gap to the edge, and its own width
    float dureeTxtGainBouclier = 2;
    bool isAfficher = false;
};
