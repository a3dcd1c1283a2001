/*
 * Runs light patterns over a set of lamps, one record after the other. FrameStep turns time into
 * steps, Avancer moves the step on and asks EstAllumee about each lamp, and Allumer lights a lamp
 * and lets a tween fade it. MajParams fills in open values in the copy actuel_, so the records
 * stay as given. While its type is OFF no step is taken, which also covers an empty list.
 */
#include "Scripts/Effets/FXChenillard.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/tween/Tweens.h"

using enum TypeAnimeChenillard;

RECORD(CycleChenillard) {
    FIELD(speed);
    FIELD(decalage);
    FIELD(decalageFade);
    FIELD(delaiFade);
    FIELD(type);
    FIELD(nbRepeat);
    FIELD(offset);
    FIELD(Yoyo);
}

DESCRIBE(FXChenillard, Component) {
    REQUIRED(SpritesRenderers);
    FIELD(cycles);
    FIELD(stepFinal);
    METHOD(Clear);
}

// The show

void FXChenillard::SetCycles(std::vector<CycleChenillard> show) {
    // Goes back to record 0 first, since the old index could lie beyond the end of a shorter list.
    Clear();
    cycles = std::move(show);
    MajParams();
}

void FXChenillard::Enabled() {
    Clear();
    MajParams();
}

void FXChenillard::Clear() {
    cycleActu_ = 0;
    actuel_.type = OFF;
    tActu_ = 0;
    Eteindre();
}

void FXChenillard::Eteindre() {
    for (const auto& lamp : SpritesRenderers) {
        Tweens::Kill(lamp);
        lamp->SetAlpha(0);
    }
}

void FXChenillard::MajParams() {
    if (cycles.empty()) return;
    actuel_ = cycles[cycleActu_];
    const int lamps = int(SpritesRenderers.size());
    const bool fromBothEnds = actuel_.type == Monte || actuel_.type == Descend;
    offset_ = int(std::ceil(actuel_.offset * float(lamps)));
    // With 9 lamps, a light from both ends needs 5 steps and a circling one 9.
    if (actuel_.decalage == 0) actuel_.decalage = fromBothEnds ? (lamps + 1) / 2 : lamps;
    if (actuel_.decalageFade <= 0) actuel_.decalageFade = float(actuel_.decalage);
    // A step of 0 s would keep the loop in FrameStep from ever ending.
    actuel_.speed = std::max(actuel_.speed, 0.001f);
    step_ = -1;
    repeatCeCycle_ = 0;
    if (actuel_.type == OFF) Eteindre();
}

// Its steps

void FXChenillard::FrameStep() {
    tActu_ += Time::Delta();
    while (!stop && actuel_.type != OFF && tActu_ >= actuel_.speed) {
        tActu_ -= actuel_.speed;
        Avancer();
    }
}

void FXChenillard::Avancer() {
    const int before = step_++, steps = std::max(actuel_.decalage, 1);
    if (stepFinal != -1) {
        // On a ring stepFinal names the place with the offset included: with 9 steps, 2 and an
        // offset of 4 give -2, thus 7. Once that step has been shown, nothing more is lit.
        int last = stepFinal - offset_;
        last += last < 0 ? steps : last >= steps ? -steps : 0;
        stop = last == before;
        if (stop) return;
    }
    if (step_ >= std::max(steps, 2)) FinirCycle();
    for (int lamp = 0; lamp < int(SpritesRenderers.size()); ++lamp)
        if (EstAllumee(lamp)) Allumer(*SpritesRenderers[lamp]);
}

void FXChenillard::FinirCycle() {
    if (actuel_.nbRepeat > 0 && ++repeatCeCycle_ >= actuel_.nbRepeat) {
        cycleActu_ = (cycleActu_ + 1) % int(cycles.size());
        MajParams();
    } else if (actuel_.Yoyo) {
        // Indexed by the enum's value, so both have to keep the same order.
        static constexpr TypeAnimeChenillard REVERSE[] = {OFF, TourneEnRondRev, TourneEnRond, Descend, Monte};
        actuel_.type = REVERSE[int(actuel_.type)];
    }
    // Avancer still asks the lamps at -1 before step 0 comes. Monte and Descend light none then,
    // nor does TourneEnRond without an offset: that is the dark step between cycles.
    step_ = -1;
}

bool FXChenillard::EstAllumee(int lamp) const {
    const int lamps = int(SpritesRenderers.size()), last = lamps - 1, group = actuel_.decalage;
    auto part = [group](int number) { return group == 0 ? number : number % group; };
    if (actuel_.type == TourneEnRond || actuel_.type == TourneEnRondRev) {
        const int steps = std::max(group, 1), shifted = step_ + offset_;
        const int place = actuel_.type == TourneEnRond ? lamp : lamps - 2 - lamp;
        return part(place) == (shifted >= steps ? shifted - steps : shifted);
    }
    int place = lamp + offset_;
    if (place > last) place -= last;
    const bool beyondMiddle = place > last / 2;
    // With 9 lamps and no offset, Monte lights lamps 0 and 8 at step 0, and lamp 4 alone at step
    // 4.
    return part(beyondMiddle == (actuel_.type == Monte) ? last - place : place) == step_;
}

void FXChenillard::Allumer(SpriteRenderer& lamp) {
    // A fade from an earlier step would otherwise go on darkening the lamp.
    Tweens::Kill(lamp);
    lamp.SetAlpha(1);
    Tweens::Fade(lamp, 0, actuel_.speed * actuel_.decalageFade).Delay(std::max(actuel_.delaiFade, 0.f));
}
