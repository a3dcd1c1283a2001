/*
 * Separates the end of a thing from the freeing of its memory: the Life record outlives the thing
 * until no reference or hold is left, and the limbo list keeps destroyed things until a pass may
 * delete them.
 */
#include "engine/core/Tracked.h"

#include <vector>

namespace {

std::vector<Tracked*> limbo;

void Forget(Life* life) {
    if (!life->thing && life->refs == 0 && life->holds == 0) delete life;
}

// Deleting one may free others, or send new ones here: go on until a pass deletes nothing.
template <class Test>
void DeleteWhere(Test&& free) {
    for (bool again = true; again;) {
        again = false;
        std::vector<Tracked*> kept, ended;
        // The list is emptied and refilled before anything is deleted, so a destructor may add to
        // it.
        for (Tracked* thing : std::exchange(limbo, {})) (free(*thing->LifeOf()) ? ended : kept).push_back(thing);
        limbo.insert(limbo.begin(), kept.begin(), kept.end());
        for (Tracked* thing : ended) delete thing;
        again = !ended.empty();
    }
}

}  // namespace

Tracked::Tracked() : life_(new Life{this}) {}

Tracked::~Tracked() {
    life_->gone = true;
    life_->thing = nullptr;
    Forget(life_);
}

// Letting go never deletes the thing itself; that is left to the limbo.
Hold::~Hold() {
    if (!life_) return;
    --life_->holds;
    Forget(life_);
}

void ReleaseReference(Life* life) {
    --life->refs;
    Forget(life);
}

void Limbo::Add(Tracked* gone) {
    if (gone->LifeOf()->holds == 0) delete gone;
    else limbo.push_back(gone);
}

void Limbo::Sweep() {
    if (!limbo.empty()) DeleteWhere([](const Life& life) { return life.holds == 0; });
}

void Limbo::Finalise() {
    DeleteWhere([](const Life& life) { return life.running == 0; });
}

int Limbo::Count() { return int(limbo.size()); }
