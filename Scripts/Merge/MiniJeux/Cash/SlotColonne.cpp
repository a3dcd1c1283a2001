/*
 * Moves reels by a single number, the position counted in symbols, from which the height of each
 * symbol on the strip is worked out. StartRotating sets the flags, and FrameStep speeds the reel
 * up and moves it frame by frame. StopAtposition plans the way to the chosen symbol, then waits
 * until FrameStep has covered it and raised RotateComplete. The group of three starts its reels
 * slightly apart and stops them together or in turn.
 */
#include "Scripts/Merge/MiniJeux/Cash/SlotColonne.h"

#include "Scripts/Utilities/Hey.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(SlotColonne, AsyncBehaviour) {
    FIELD(slots);
    FIELD(slotsAffiche);
    FIELD(alignDepartCentre);
    FIELD(Spacing);
    FIELD(scalePetit);
    FIELD(vitesse_min);
    FIELD(vitesse_max);
    FIELD(acceleration);
    FIELD(DiviseurStop);
    FIELD(MinTourStop);
    FIELD(MaxTourStop);
}

void SlotColonne::Created() {
    // The strip must be settled first: GetPosRemap looks symbols up in it, and those of the table
    // that it lacks are hidden, since SetPositionSlots moves the strip's symbols and no others.
    if (slotsAffiche.empty()) slotsAffiche = slots;
    for (int i = 0; i < int(slots.size()); ++i)
        if (GetPosRemap(i) < 0) slots[i]->SetActive(false);
    const int nombre = int(slotsAffiche.size());
    SetPositionSlots(alignDepartCentre ? float(Random::Range(0, nombre)) : Random::Range(0.f, float(nombre)));
}

// The strip

Ref<SceneObject> SlotColonne::At(const std::vector<Ref<SceneObject>>& liste, int place) {
    return place >= 0 && place < int(liste.size()) ? liste[place] : Ref<SceneObject>();
}

int SlotColonne::GetPosRemap(int pos) const {
    // The first match counts: if the table is A, B, C and the strip C, A, B, A, symbol 0 gives
    // place 1.
    const auto place = std::find(slotsAffiche.begin(), slotsAffiche.end(), At(slots, pos));
    return place == slotsAffiche.end() ? -1 : int(place - slotsAffiche.begin());
}

// Between StartRotating and StopAtposition the index is -1, and both getters return an empty
// reference.
Ref<SceneObject> SlotColonne::GetBonSlot() const { return At(slotsAffiche, IndexPosFinal); }
Ref<SceneObject> SlotColonne::GetSlotPosition() const { return At(slots, IndexPosFinal); }

void SlotColonne::DisplaySlot(bool active) {
    if (Ref<SceneObject> symbole = GetSlotPosition()) symbole->SetActive(active);
}

float SlotColonne::Tour(float position) const { return slotsAffiche.empty() ? 0 : std::fmod(position, float(slotsAffiche.size())); }

float SlotColonne::SlotsPosToLocalPos(int idslot) const {
    // Symbols rise as the position grows, and one that is two spacings or more from the middle is
    // moved by a whole turn to close the loop. With 6 symbols, a spacing of 3.5 and position 5.5,
    // symbol 5 stands at 1.75, while symbol 0 would be at 19.25 and comes to -1.75, just below it.
    const float y = Spacing * (Tour(_positionSlots) - float(idslot)), tour = Spacing * float(slotsAffiche.size());
    return y <= -2 * Spacing ? y + tour : y >= 2 * Spacing ? y - tour : y;
}

float SlotColonne::SlotsScale(float pos) const { return 1 + std::min(std::abs(pos / Spacing), 1.f) * (scalePetit - 1); }

void SlotColonne::SetPositionSlots(float position) {
    _positionSlots = position;
    for (int i = 0; i < int(slotsAffiche.size()); ++i) slotsAffiche[i]->SetLocalY(SlotsPosToLocalPos(i));
}

// Spinning

void SlotColonne::StartRotating(int delay) {
    Rotate = accelerating = true;
    RotateComplete = decelerating = false;
    IndexPosFinal = -1;
    vitesse = vitesse_min;
    RotateDelay = float(delay) / 1000;
}

Task<bool> SlotColonne::StopAtposition(int pos, float lenteur) {
    int tours = 0;
    IndexPosFinal = GetPosRemap(pos);
    if (IndexPosFinal >= 0) {
        tours = Random::Range(MinTourStop, MaxTourStop);
    } else {
        if (pos >= 0) Hey::LOGError("a reel has no symbol " + std::to_string(pos));
        IndexPosFinal = int(Tour(_positionSlots));
    }
    StartStop = _positionSlots;
    DebutStop = Time::Now();
    // The way is lengthened by whole turns until it covers the turns drawn, so it still ends on
    // the chosen symbol. With 6 symbols, from 10.5 to symbol 2 in 2 turns, it grows from -8.5 to
    // 15.5 and ends at 26, which is 2 after four turns. At a divisor of 12 that lasts about 1.3
    // seconds. With no turns drawn, it merely has to reach 0 or more.
    DeltaStop = float(IndexPosFinal) - StartStop;
    while (!slotsAffiche.empty() && DeltaStop < float(tours * int(slotsAffiche.size()))) DeltaStop += float(slotsAffiche.size());
    DureeStop = DeltaStop / DiviseurStop * lenteur;
    decelerating = true;
    while (Rotate && !RotateComplete) co_await WaitForNextFrame();
    co_return true;
}

void SlotColonne::FrameStep() {
    if (!Rotate) return;
    RotateDelay -= Time::Delta();
    if (RotateDelay > 0) return;
    if (accelerating) {
        // The factor applies per frame, not per second: with the default values, 1 reaches the
        // limit of 20 on the eighth frame.
        vitesse = std::min(vitesse * acceleration, vitesse_max);
        accelerating = vitesse < vitesse_max;
    }
    if (!decelerating) {
        SetPositionSlots(_positionSlots + Time::Delta() * vitesse);
        return;
    }
    const float passe = float(Time::Now() - DebutStop);
    if (passe >= DureeStop) {
        // The bare index shows the same picture as the end of the curve, whole turns apart, and
        // keeps the position from growing spin after spin. Testing the time first also keeps a
        // duration of 0 out of the division below.
        SetPositionSlots(float(IndexPosFinal));
        Rotate = false;
        RotateComplete = true;
        return;
    }
    constexpr float DEPASSE = 0.15f;
    const float reste = passe / DureeStop - 1;
    // RESTE runs from -1 to 0, and the factor from 0 to 1, fast at first: about 0.89 at half time.
    // It passes 1 slightly near the end, then comes back.
    SetPositionSlots(StartStop + (reste * reste * ((1 + DEPASSE) * reste + DEPASSE) + 1) * DeltaStop);
}

// Numbers

DESCRIBE(SlotColonneAttaque, SlotColonne) {
    REQUIRED(numeroColonne);
    REQUIRED(maxText);
    REQUIRED(minText);
}

void SlotColonneAttaque::InitSlots(const std::vector<int>& listNum) {
    const float bas = minText->Position().y, haut = maxText->Position().y;
    constexpr float LOIN = 32767;
    slots.clear();
    for (int numero : listNum) {
        const Ref<SceneObject> copie = Scene::Copy(numeroColonne, Object());
        if (Ref<Text> texte = copie->GetInChildren<Text>(true)) {
            texte->SetText(std::to_string(numero));
            texte->clip = Rect{-LOIN, bas, 2 * LOIN, haut - bas};
        }
        slots.push_back(copie);
    }
    // Replaced here as well, because Created copies the table into the strip only when the strip
    // is empty.
    slotsAffiche = slots;
}

// Three of them

DESCRIBE(Les3Slots, Component) {
    REQUIRED(slot1);
    REQUIRED(slot2);
    REQUIRED(slot3);
}

void Les3Slots::LancerLesRouleaux() {
    constexpr int DECALAGE = 100;
    for (int i = 0; i < 3; ++i) GetSlotColonnes(i)->StartRotating(i * DECALAGE);
}

Task<> Les3Slots::StopperLesRouleaux(int pos0, int pos1, int pos2) {
    // All three stops are asked for before the first wait, so that the reels slow down side by
    // side.
    const Task<bool> arrets[] = {slot1->StopAtposition(pos0), slot2->StopAtposition(pos1), slot3->StopAtposition(pos2)};
    for (const Task<bool>& arret : arrets) co_await arret;
}

Task<> Les3Slots::StopperLesRouleauxUnParUn(int pos0, int pos1, int pos2, float lenteur) {
    constexpr float SANS_SUSPENSE = 0.6f;
    co_await slot1->StopAtposition(pos0, lenteur);
    co_await slot2->StopAtposition(pos1, lenteur);
    // At a LENTEUR of 1 the third reel takes 0.6 of its usual time when the first two differ. When
    // they agree the factor is 1, whatever LENTEUR is.
    co_await slot3->StopAtposition(pos2, pos0 == pos1 ? 1 : lenteur * SANS_SUSPENSE);
}

void Les3Slots::DisplaySlots(bool active) {
    for (int i = 0; i < 3; ++i) GetSlotColonnes(i)->Object().SetActive(active);
}

void Les3Slots::DisplaySlots(bool, const std::vector<int>& listAffiche) {
    for (int i = 0; i < 3; ++i)
        GetSlotColonnes(i)->Object().SetActive(std::find(listAffiche.begin(), listAffiche.end(), i) == listAffiche.end());
}
