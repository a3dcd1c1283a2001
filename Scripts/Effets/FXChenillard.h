#pragma once
#include <vector>

#include "engine/scene/Component.h"

class SpriteRenderer;

/// OFF: all dark. The light circles either way, climbs from both ends to the middle, or falls from there to both ends.
enum class TypeAnimeChenillard { OFF, TourneEnRond, TourneEnRondRev, Monte, Descend };

struct CycleChenillard {
    float speed = 0;         ///< seconds a step
    int decalage = 0;        ///< lamps from one light to the next, and steps of a cycle, beside a dark one; 0: a single light
    float decalageFade = 0;  ///< steps that a lamp takes to fade; 0: as long as a cycle
    float delaiFade = 0;     ///< seconds before it begins to
    TypeAnimeChenillard type = TypeAnimeChenillard::OFF;
    int nbRepeat = 0;        ///< cycles before the next record; 0: for ever
    float offset = 0;        ///< the pattern starts further on, by this share of the lamps
    bool Yoyo = false;       ///< the other way round after each cycle
};

/// Lamps in a row or ring with lights that chase each other and fade behind them.
class FXChenillard : public Component {
    COMPONENT(FXChenillard)
public:
    // The show, from its start

    void SetCycles(std::vector<CycleChenillard> show);
    void SetCycle(const CycleChenillard& cycle) { SetCycles({cycle}); }
    /// Not used yet.
    void SetMonte(float speed, bool yoyo) { SetCycle({.speed = speed, .type = TypeAnimeChenillard::Monte, .Yoyo = yoyo}); }
    /// Not used yet.
    void SetTourneEnRond(float speed, bool yoyo) {
        SetCycle({.speed = speed, .type = TypeAnimeChenillard::TourneEnRond, .Yoyo = yoyo});
    }
    void SetClignote(float speed, int decalage, float decalageFade, float delaiFade) {
        SetCycle({speed, decalage, decalageFade, delaiFade, TypeAnimeChenillard::TourneEnRond});
    }
    void Clear();  ///< dark, until there is another show

    bool stop = false;  ///< for good; lamps that are lit still fade

    void Enabled() override;
    void FrameStep() override;

private:
    void MajParams();  ///< takes over the record that is due
    void Eteindre();
    void Avancer();
    void FinirCycle();
    bool EstAllumee(int lamp) const;
    void Allumer(SpriteRenderer& lamp);

    std::vector<Ref<SpriteRenderer>> SpritesRenderers;
    std::vector<CycleChenillard> cycles;
    int stepFinal = -1;  ///< the step at which it stops for good; -1: none

    CycleChenillard actuel_;  ///< as it plays now, with nothing left open
    int offset_ = 0;          ///< in lamps
    int cycleActu_ = 0, repeatCeCycle_ = 0, step_ = 0;
    float tActu_ = 0;
};
