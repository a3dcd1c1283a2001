/*
 * Hands out recorded ways of a ball for one side, by chance or by number.
 */
#include "Scripts/PhysicsAnimation/ListesBilles.h"

#include "engine/core/Random.h"
#include "engine/data/Describe.h"

DESCRIBE(TrajetBillesSO, Asset) { FIELD(Niveau); }
DESCRIBE(BillesAccuSO, Asset) {}

std::optional<RecordingDataBille> TrajetBillesSO::PickRandom(bool isRight) const {
    // The list is drawn before the way, so ways in short lists come up more often.
    const Trajets& liste = (isRight ? ListeTrajetsDroite : ListeTrajetsGauche)[Random::Range(0, 6)];
    if (liste.empty()) return {};
    return liste[Random::Range(0, int(liste.size()))];
}

std::optional<RecordingDataBille> TrajetBillesSO::GetAnime(bool droite, int id) const {
    const Trajets tous = droite ? GetAllDroite() : GetAllGauche();
    // Numbers run on through the lists: after a first list of 4, id 5 is the second way of the
    // next.
    if (id < 0 || id >= int(tous.size())) return {};
    return tous[id];
}

TrajetBillesSO::Trajets TrajetBillesSO::Joindre(const std::array<Trajets, 6>& listes) {
    Trajets tous;
    for (const Trajets& liste : listes) tous.insert(tous.end(), liste.begin(), liste.end());
    return tous;
}
