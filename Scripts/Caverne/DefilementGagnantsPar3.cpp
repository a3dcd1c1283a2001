/*
 * Shifts a row of winner cards one place to the left at a fixed interval. Init sets the cards on
 * their places, FrameStep counts the seconds, and Avancer slides each card; the one that leaves on
 * the left comes back on the far right through Rentrer with the next winner. A card's indexActu is
 * its place in the row, not its winner, and it rests at posItemsGagnant[indexActu + 1].
 */
#include "Scripts/Caverne/DefilementGagnantsPar3.h"

#include "Scripts/Caverne/GagnantParentRV.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(DefilementGagnantsPar3, AsyncBehaviour) {
    METHOD(Init);
    FIELD(SpeedDefilement);
    FIELD(scaleItemMilieu);
    REQUIRED(ItemGagnant);
    REQUIRED(posItemsGagnant);
}

constexpr int MILIEU = 1;

void DefilementGagnantsPar3::Init() {
    const auto& gagnants = ModelCarouselGagnants::Gagnants;
    if (gagnants.size() < ItemGagnant.size() || posItemsGagnant.size() <= ItemGagnant.size()) return;
    for (size_t place = 0; place < ItemGagnant.size(); ++place) {
        GagnantParentRV& carte = *ItemGagnant[place];
        carte.indexActu = int(place);
        // A card that calls this makes the row wait a full interval again.
        carte.onRetournee = {this, &DefilementGagnantsPar3::ResetTimerDeplacement};
        carte.Object().SetPosition(posItemsGagnant[place + 1]->Position());
        carte.Object().SetLocalScale(place == MILIEU ? scaleItemMilieu : 1);
        carte.SetGagnantGFirst(gagnants[place], 0);
    }
    // The next winner after those on show; with 4 cards and 4 winners it is 0 again.
    indexDefilement = ItemGagnant.size() % gagnants.size();
    timerDefilement = 0;
    IsInit = true;
}

void DefilementGagnantsPar3::Unload() {
    for (const auto& carte : ItemGagnant) carte->UnloadDatas();
}

void DefilementGagnantsPar3::FrameStep() {
    if (!IsInit) return;
    if (timerDefilement < SpeedDefilement) {
        timerDefilement += Time::Delta();
        return;
    }
    timerDefilement = 0;
    for (const auto& carte : ItemGagnant) Avancer(*carte);
}

void DefilementGagnantsPar3::Avancer(GagnantParentRV& carte) {
    constexpr float DUREE = 0.15f;
    const bool sort = carte.indexActu == 0;
    // The old index is already the place one to the left, so it must be read before indexActu
    // changes: the card with index 2 rests at place 3 and goes to place 2.
    const Vec3 but = posItemsGagnant[size_t(carte.indexActu)]->Position();
    carte.indexActu = sort ? int(ItemGagnant.size()) - 1 : carte.indexActu - 1;
    Tweens::Scale(carte.Object(), carte.indexActu == MILIEU ? scaleItemMilieu : 1, DUREE);
    const Action<> rentrer(this, [this, carte = Ref<GagnantParentRV>(carte)] { Rentrer(*carte); });
    // Only the card that leaves has something to do at the end, once it has reached place 0.
    Tweens::Move(carte.Object(), but, DUREE).OnEnd(sort ? rentrer : Action<>());
}

void DefilementGagnantsPar3::Rentrer(GagnantParentRV& carte) {
    const auto& gagnants = ModelCarouselGagnants::Gagnants;
    carte.Object().SetPosition(posItemsGagnant.back()->Position());
    if (indexDefilement < gagnants.size()) carte.SetGagnantG(gagnants[indexDefilement]);
    if (++indexDefilement >= gagnants.size()) indexDefilement = 0;
}
