#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

/// A bulb of the lights around the gold counter.
class LumiereCompteurGold : public Component {
    COMPONENT(LumiereCompteurGold)
public:
    void Show();
    void Hide();
    void Created() override { Hide(); }

private:
    Ref<SceneObject> Lumiere;  ///< what glows when it is lit
};

/// Bulbs around the gold counter that light one after another while gold pours in, again and again.
class LumieresCompteurGold : public Component {
    COMPONENT(LumieresCompteurGold)
public:
    void AfficherLumieresCompteurGold(float sizeX, float sizeY);  ///< around a rectangle of this size
    void StopLumieres();

    void FrameStep() override;

private:
    void DestroyLumieres();
    void Ajouter(const Vec3& place, float angle, float scaleY);

    Ref<LumiereCompteurGold> modeleLumiere;
    float SpaceMin = 0.1f, SpaceMax = 0.2f;  ///< between two bulbs
    float vitesse = 0.05f;                   ///< seconds from one to the next

    std::vector<Ref<LumiereCompteurGold>> Lumieres;  ///< in the order in which they light
    bool IsPlaying = false;
    float tActu = 0;
    size_t IndexActu = 0;
};

/// A fixed row of bulbs that light one by one in a loop.
class LumieresGainGold : public AsyncBehaviour {
    COMPONENT(LumieresGainGold)
public:
    static void PlayAnim();
    static void StopAnim();

    void AnimLumieres();
    void StopAnimLumieres();

    void Created() override;
    void Enabled() override;
    void Started() override;
    void Destroyed() override;

private:
    Task<> AnimLumieresAsync();
    void Eteindre();

    std::vector<Ref<SceneObject>> ampoulesOn;  ///< the lit bulbs, in order
    Ref<SceneObject> parentsLumieres;
    float delay = 0.2f;
    Task<> boucle;
};
