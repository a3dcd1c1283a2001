#pragma once
#include <vector>

#include "Scripts/Effets/Bonus/GainBonus.h"

/// The gains whose symbols leave the reels: one after the other they duck, jump, bounce and fly off enlarged. The first
/// that arrives sets off the rest of the show.
class GainBonusSymboles : public GainBonus {
    COMPONENT(GainBonusSymboles)
public:
    void Destroyed() override;  ///< the mascot comes back

protected:
    struct Envol {
        Vec3 repos, arrivee;      ///< local places
        float duree = 0;
        float grandit, taille;    ///< its scales: on the way, and when it arrives
        float penche = 0;         ///< degrees
    };
    Task<> Envoler(Ref<SceneObject> symbole, Envol envol);  ///< ends when it has arrived

    /// The reels that match, in the order in which their symbols leave.
    std::vector<int> IndexAffiches() const;

    void RemplacerCochon(bool remplace);  ///< by his double
    Ref<SceneObject> cochonDouble;        ///< there may be none

    float tpsFadeCaseBlanc = 0.2f, tpsJumpHaut = 0.2f, tpsJumpBas = 0.2f;
    float offsetYJumpHaut = 1, offsetYJumpBas = -1.1f;  ///< from its place on the reel
};
