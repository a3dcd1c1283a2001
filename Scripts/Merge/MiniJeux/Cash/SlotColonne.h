#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class Text;

/// A reel: a strip of symbols that spins and stops a little too far, then right. It only moves them up and down; what
/// hides those outside its window belongs to the template. Places on the strip are counted in symbols.
class SlotColonne : public AsyncBehaviour {
    COMPONENT(SlotColonne)
public:
    void StartRotating(int delay);  ///< after so many milliseconds
    /// Ends when it stands still on that symbol of the table, after whole turns; below 0: on the one that has passed the
    /// middle last. LENTEUR: how many times as long as usual it takes.
    Task<bool> StopAtposition(int pos, float lenteur = 1);

    float PositionSlots() const { return _positionSlots; }  ///< not used yet
    void SetPositionSlots(float position);
    float SlotsPosToLocalPos(int idslot) const;  ///< the height at which that symbol of the strip stands
    float SlotsScale(float pos) const;           ///< symbols are smaller further from the middle; not used yet

    int GetPosRemap(int pos) const;            ///< where on the strip a symbol of the table stands; -1: nowhere
    Ref<SceneObject> GetBonSlot() const;       ///< the symbol that it stopped on, as it is seen; only tests use it yet
    Ref<SceneObject> GetSlotPosition() const;  ///< and the table's at the same place; not used yet
    void DisplaySlot(bool active);             ///< not used yet

    bool Rotate = false, RotateComplete = false;

    void Created() override;
    void FrameStep() override;

protected:
    std::vector<Ref<SceneObject>> slots;         ///< the table: by a symbol's number
    std::vector<Ref<SceneObject>> slotsAffiche;  ///< the strip, in its order; the table when it is empty

private:
    static Ref<SceneObject> At(const std::vector<Ref<SceneObject>>& liste, int place);
    float Tour(float position) const;  ///< within one turn

    bool alignDepartCentre = true;  ///< begins with a whole symbol in its middle
    float Spacing = 3.5f;
    float scalePetit = 0.8f;

    // Speeds, in symbols a second

    float vitesse = 0, vitesse_min = 1, vitesse_max = 20;
    float acceleration = 1.5f;  ///< factor a frame
    float DiviseurStop = 12;    ///< while it stops, on average
    int MinTourStop = 2, MaxTourStop = 6;  ///< whole turns before it stops; the second is not reached

    float _positionSlots = 0;
    float RotateDelay = 0;
    bool accelerating = false, decelerating = false;
    int IndexPosFinal = -1;
    float StartStop = 0, DeltaStop = 0, DureeStop = 0;
    double DebutStop = 0;
};

/// A reel of numbers, which it makes itself. No template uses it yet.
class SlotColonneAttaque : public SlotColonne {
    COMPONENT(SlotColonneAttaque)
public:
    void InitSlots(const std::vector<int>& listNum);

private:
    Ref<SceneObject> numeroColonne;     ///< what numbers are copied from
    Ref<SceneObject> maxText, minText;  ///< top and bottom of what is seen
};

/// Three reels side by side.
class Les3Slots : public Component {
    COMPONENT(Les3Slots)
public:
    void LancerLesRouleaux();
    Task<> StopperLesRouleaux(int pos0, int pos1, int pos2);         ///< together; not used yet
    /// Each when the one before stands still. When the first two agree everybody holds his breath: the third takes its time.
    Task<> StopperLesRouleauxUnParUn(int pos0, int pos1, int pos2, float lenteur = 1);

    void DisplaySlots(bool active);
    void DisplaySlots(bool active, const std::vector<int>& listAffiche);  ///< all but those in the list, whatever ACTIVE is
    Ref<SlotColonne> GetSlotColonnes(int index) const { return index == 2 ? slot3 : index == 1 ? slot2 : slot1; }

private:
    Ref<SlotColonne> slot1, slot2, slot3;
};
