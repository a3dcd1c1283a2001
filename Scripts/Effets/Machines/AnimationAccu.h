#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"
#include "engine/tween/Tween.h"

class Animator;
class Sprite;
class SpriteRenderer;
class SRMovieClip;

/// The lever that opens an accumulator. Closed it stands at 0 degrees.
struct LevierAccu {
    Ref<SceneObject> levier;
    float angleOuvertLevier = 0;
    bool levierInverse = false;  ///< mirrored: it opens the other way round

    Tween Tourner(float angle, float duree, float delai = 0) const;
    float Ouvert() const { return levierInverse ? -angleOuvertLevier : angleOuvertLevier; }
    bool LaissePasser() const;
};

/// How an accumulator shows its ways, and how it opens. A way is in state 0 while it is free, and in another once a ball has
/// taken it.
class AnimationAccu : public AsyncBehaviour {
    COMPONENT(AnimationAccu)
public:
    using Etats = std::vector<int>;

    /// Shows every way as it is, without a move. PROCHAINS: the ways that the next ball may take.
    void SetEtatsChemin(const Etats& etats, const Etats& prochains = {});
    virtual Task<> AnimationEtatChemin(int chemin, Etats etats) = 0;  ///< a ball has just taken that way
    virtual Task<> AnimationCheminMort(Etats etats);                  ///< a ball has taken the one that frees the others
    virtual Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) = 0;  ///< the last way is taken; ends when balls may leave
    virtual void ResetAnim() = 0;                                     ///< they have left

    void Enabled() override;

protected:
    virtual void Montrer() = 0;  ///< the states
    bool Change(int chemin, const Etats& etats) const;
    void ResetEtatCheminsApresVidage();
    Task<> Ouvrir(LevierAccu levier, float delai);  ///< until a ball fits through

    Etats _etatsCheminInit;
};

/// A bulb for each way. When all are lit, arcs jump over them.
class AnimAccuAmpoule : public AnimationAccu {
    COMPONENT(AnimAccuAmpoule)
public:
    Task<> AnimationEtatChemin(int chemin, Etats etats) override;
    Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) override;
    void ResetAnim() override;

protected:
    void Montrer() override;

private:
    std::vector<Ref<SceneObject>> ampoulesEteint, ampoulesAllume;
    std::vector<Ref<SRMovieClip>> electricite;
    LevierAccu levier;
    float tpsLevierVidageTuto = 2;
};

/// A traffic light for each way, and one for the lever.
class AnimAccuLumiere : public AnimationAccu {
    COMPONENT(AnimAccuLumiere)
public:
    Task<> AnimationEtatChemin(int chemin, Etats etats) override;
    Task<> AnimationVidage(int chemin, Etats etats, bool isTuto) override;
    void ResetAnim() override;

protected:
    void Montrer() override;

private:
    std::vector<Ref<SpriteRenderer>> lumieresChemins;
    Ref<SpriteRenderer> lumiereLevier;
    Shared<Sprite> rouge, vert;
    LevierAccu levier;
};
