/*
 * Computes positions, drawing orders and colours for lists of objects from a few settings. Each
 * component offers its method through DESCRIBE and works through its list in order, so the order
 * of the list decides which object goes where. A call overwrites what it sets and keeps no state
 * of its own, and an empty list changes nothing.
 */
#include "Scripts/Utilities/MiseEnPlace.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(Circle, Component) {
    FIELD(radius);
    FIELD(list);
    METHOD(Placer);
}

float Circle::Rayon() const { return radius * Object().WorldScale().y; }

// On an unturned object a t of 0.25 lies straight above the centre; with a negative x scale it
// becomes 0.75, straight below.
Vec3 Circle::EvaluatePosition(float t) const {
    const SceneObject& object = Object();
    if (object.WorldScale().x < 0) t = 1 - t;
    float angle = object.Angles().z * DEG + t * 2 * PI;
    return object.Position() + Vec3(std::cos(angle), std::sin(angle)) * Rayon();
}

void Circle::PositionnerLeLongCercle(const std::vector<Ref<SceneObject>>& objects, bool faceDirection) const {
    for (size_t i = 0; i < objects.size(); ++i) {
        // Divided by the count, not one less, so the last does not land on the first: four objects
        // stand at 0, 90, 180 and 270 degrees.
        Vec3 place = EvaluatePosition(float(i) / float(objects.size())), out = place - Object().Position();
        objects[i]->SetPosition(place);
        // Taking off 90 degrees points the object's up axis outwards; one straight above the
        // centre stays unturned.
        if (faceDirection) objects[i]->SetAngles({0, 0, std::atan2(out.y, out.x) / DEG - 90});
    }
}

// The radius does not enter the result. Four objects at 0.5 give 0.5, where the overload with the
// gap gives 0.4.
float Circle::GetTempsEnFonctionDeLaVitesseEtDuNombre(float, float vitesse, int nombre) { return 1 / (float(nombre) * vitesse); }

DESCRIBE(AligneObject, Component) {
    REQUIRED(listObjets);
    FIELD(alignX);
    FIELD(SamePosY);
    FIELD(SamePosX);
    METHOD(PlaceObjet);
}

void AligneObject::PlaceObjet() {
    if (listObjets.size() < 3) return;
    const Vec3 first = listObjets.front()->Position();
    // The ends stay put and have one gap fewer than there are objects: four over a length of 6 get
    // a step of 2.
    const float step = (listObjets.back()->Position() - first).Length() / float(listObjets.size() - 1);
    for (size_t i = 1; i + 1 < listObjets.size(); ++i) {
        Vec3 place = listObjets[i]->Position();
        if (alignX) place = {first.x + step * float(i), SamePosY ? first.y : place.y, 0};
        else place = {SamePosX ? first.x : place.x, first.y - step * float(i), 0};
        listObjets[i]->SetPosition(place);
    }
}

DESCRIBE(Dispatch, Component) {
    FIELD(axis);
    REQUIRED(items);
    REQUIRED(debut);
    REQUIRED(fin);
    METHOD(Dispatcher);
}

void Dispatch::Dispatcher() {
    const Vec3 start = debut->Position(), step = (fin->Position() - start) / float(items.size());
    for (size_t i = 0; i < items.size(); ++i) {
        // From 0 to 8, four items stand at 1, 3, 5 and 7.
        float steps = float(i) + 0.5f;
        if (axis == Axis::Vertical) items[i]->SetY(start.y + steps * step.y);
        else items[i]->SetX(start.x + steps * step.x);
    }
}

DESCRIBE(FixLayers, Component) {
    REQUIRED(renderers);
    FIELD(startIndex);
    FIELD(increment);
    METHOD(Fix);
}

void FixLayers::Fix() {
    for (size_t i = 0; i < renderers.size(); ++i) renderers[i]->order = startIndex + int(i) * increment;
}

DESCRIBE(RandomZ, Component) {
    REQUIRED(renderers);
    FIELD(min);
    FIELD(max);
    FIELD(colorMin);
    FIELD(colorMax);
    FIELD(Ease);
    METHOD(Fix);
}

void RandomZ::Fix() {
    for (size_t i = 0; i < renderers.size(); ++i) {
        // The share stops short of 1: from a max of 8 to a min of 0, four sprites lie at 8, 6, 4
        // and 2.
        float t = float(i) / float(renderers.size());
        // Clamped because some easings overshoot. Only the colour is eased; the depth stays
        // linear.
        renderers[i]->color = Lerp(colorMax, colorMin, Clamp01(::Ease(Ease, t)));
        renderers[i]->Object().SetLocalZ(Lerp(max, min, t));
    }
}
