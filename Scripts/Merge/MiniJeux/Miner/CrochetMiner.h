#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class CircleCollider;
class GrapinMiner;
class ItemMiner;

/// The claw's two jaws, and what they meet while the cable runs out. The tag of what they touch tells what it is:
/// ItemInvader can be caught, Obstacle sends them back, BossInvader is the big dragon, ProjectileBoss a ball of fire.
class CrochetMiner : public AsyncBehaviour {
    COMPONENT(CrochetMiner)
public:
    void DisplayCrochetOuvert(bool ouvert);
    float GetRadius() const;
    void ChangeRadius(float radius);
    void ActiveFeu(bool active);

    void Created() override;
    void OverlapBegan(const Contact& contact) override { Toucher(contact); }
    void OverlapStayed(const Contact& contact) override { Toucher(contact); }  ///< it was thrown where it already touches

private:
    void Toucher(const Contact& contact);
    void ToucherItem(ItemMiner& item);
    void ToucherObstacle(const Contact& contact);

    Ref<GrapinMiner> grapin;
    Ref<SceneObject> pinceDroite, pinceGauche, feu;
    Ref<CircleCollider> colliderCrochet;
    float rotationDroite = -72, rotationGauche = -108;
};

/// Draws things into the claw from further away.
class CrochetAimanteMiner : public AsyncBehaviour {
    COMPONENT(CrochetAimanteMiner)
public:
    void ChangeRadius(float radius);

    void Created() override;
    void OverlapBegan(const Contact& contact) override { Attirer(contact); }
    void OverlapStayed(const Contact& contact) override { Attirer(contact); }

private:
    void Attirer(const Contact& contact);

    Ref<GrapinMiner> grapin;
    Ref<CircleCollider> collider;
};
