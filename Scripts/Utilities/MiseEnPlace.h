#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Color.h"
#include "engine/math/Easing.h"

class Drawable;
class SpriteRenderer;

// Aids for laying objects out. The game itself does not call them.

/// A circle about its object, as large and turned as that is; a mirrored one runs the other way.
class Circle : public Component {
    COMPONENT(Circle)
public:
    float radius = 1;
    std::vector<Ref<SceneObject>> list;

    Vec3 EvaluatePosition(float t) const;  ///< at a share of the turn
    void PositionnerLeLongCercle(const std::vector<Ref<SceneObject>>& objects, bool faceDirection) const;
    void Placer() { PositionnerLeLongCercle(list, false); }

    /// The share of a turn each second at which so many objects, and the gap behind them, pass at a speed.
    static float GetTempsEnFonctionDeLaVitesseEtDuNombre(float vitesse, int nombre) { return 1 / (float(nombre + 1) * vitesse); }
    /// The same without the gap, for any radius.
    static float GetTempsEnFonctionDeLaVitesseEtDuNombre(float radius, float vitesse, int nombre);  ///< not used yet

private:
    float Rayon() const;
};

/// Spreads the objects between the first and the last.
class AligneObject : public Component {
    COMPONENT(AligneObject)
public:
    std::vector<Ref<SceneObject>> listObjets;
    bool alignX = true;                      ///< otherwise downwards
    bool SamePosY = true, SamePosX = true;   ///< the other place is the first one's
    void PlaceObjet();
};

/// Spreads objects between two marks, half a step from each.
class Dispatch : public Component {
    COMPONENT(Dispatch)
public:
    enum class Axis { Vertical, Horizontal } axis = Axis::Vertical;
    std::vector<Ref<SceneObject>> items;
    Ref<SceneObject> debut, fin;
    void Dispatcher();
};

/// Orders sprites one before the other. No template uses it yet.
class FixLayers : public Component {
    COMPONENT(FixLayers)
public:
    std::vector<Ref<SpriteRenderer>> renderers;
    int startIndex = 0, increment = 1;
    void Fix();
};

/// Sprites that lie one behind the other and change colour with the distance.
class RandomZ : public Component {
    COMPONENT(RandomZ)
public:
    std::vector<Ref<SpriteRenderer>> renderers;
    float min = 0, max = 0;
    Color colorMin, colorMax;
    Easing Ease = Easing::Linear;
    void Fix();
};
