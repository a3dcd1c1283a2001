#pragma once
#include "Scripts/Audio/SFXManager.h"
#include "engine/core/Shared.h"
#include "engine/data/Event.h"
#include "engine/scene/Component.h"

class Sprite;
class SpriteRenderer;
class TouchArea;

/// What the buttons of the world share: who is told, how they look, and how they pulse, blink and are held.
class Abs_Bouton : public Component {
    COMPONENT(Abs_Bouton)
public:
    // Who is told. Code sets the actions, templates author the event lists.

    Action<> action;               ///< a click
    Action<int> actionID;          ///< a click, with ID
    Event<> onclick;
    Event<int> onclickID;
    int ID = 0;
    Action<> Pressed, Released;
    Event<> onPress, onRelease;
    Action<> LongPress;
    float LongPressDelay = 1;      ///< seconds

    bool isActive = true;          ///< an inactive button reacts to nothing

    // Its background

    Ref<SpriteRenderer> fondBouton;  ///< none: the one of its object
    Shared<Sprite> spriteBase, spriteAlternatif, spriteGris;
    bool DoClignotement = false;     ///< blinks between the base and the alternative sprite
    float SpeedClignotement = 0.3f;  ///< seconds

    // Its scale, as shares of the scale at rest

    Vec3 ScaleInitial;             ///< at rest; zero: the scale its object has when it is created
    void SetBaseScale(float scale) { SetBaseScale(Vec3(scale, scale, scale)); }
    void SetBaseScale(const Vec3& scale) { ScaleInitial = scale; }
    float Over, Down = 0.97f;      ///< hovered, pressed
    bool doFX = true;
    bool DoScale = false;          ///< pulses
    bool SmoothScale = true;       ///< otherwise the pulse jumps
    float SizeForScale = 1.1f;     ///< at the pulse's peak
    float SpeedScale = 0.25f;      ///< seconds from rest to peak
    Task<> FakeDownEffect();       ///< looks pressed for a moment; nobody is told
    void Surgir(float taille, float duree, float attente = 0);  ///< grows, and answers once it has
    void Rentrer(float duree, float attente = 0);               ///< shrinks, and answers no more

    // Its touch area

    bool coliderDisabled = false;
    void DisableCollider() { SetCollider(false); }
    void EnableCollider() { SetCollider(true); }
    const Ref<TouchArea>& leCollider() const { return bCollider; }

    bool IsLongPressed() const { return longPressed; }  ///< not used yet

    void Created() override;

protected:
    explicit Abs_Bouton(float over) : Over(over) {}

    /// A phase that changes at the end of each half-period.
    struct Battement {
        float t = 0;
        bool phase = false;
        bool Avancer(float demiPeriode);  ///< by this frame; true when the phase is another now
    };
    void Pulser(float demiPeriode);
    void Tenir();  ///< one more frame held down
    void Lacher() { longPressed = false, tPressed = 0; }
    virtual void Enfoncer();  ///< takes the scale of a pressed button
    void SetCollider(bool actif);

    Ref<TouchArea> bCollider;
    Battement clignotement, pulsation{0, true};
    float tPressed = 0;
    bool longPressed = false;
};
