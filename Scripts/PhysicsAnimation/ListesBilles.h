#pragma once
#include <array>
#include <optional>

#include "Scripts/PhysicsAnimation/RecordingDataBille.h"
#include "Scripts/PhysicsAnimation/RecordingMultiple.h"
#include "engine/data/Asset.h"

/// Ways of one ball by the side on which it starts, in six lists each.
class TrajetBillesSO : public Asset {
    ASSET(TrajetBillesSO)
public:
    using Trajets = std::vector<RecordingDataBille>;
    int Niveau = 0;  ///< for which they are
    std::array<Trajets, 6> ListeTrajetsDroite, ListeTrajetsGauche;

    /// Any of any list; none when that list is empty.
    std::optional<RecordingDataBille> PickRandom(bool isRight) const;
    Trajets GetAllDroite() const { return Joindre(ListeTrajetsDroite); }
    Trajets GetAllGauche() const { return Joindre(ListeTrajetsGauche); }
    /// By its place in the joined lists of a side.
    std::optional<RecordingDataBille> GetAnime(bool droite, int id) const;  ///< not used yet

private:
    static Trajets Joindre(const std::array<Trajets, 6>& listes);
};

class BillesAccuSO : public Asset {
    ASSET(BillesAccuSO)
public:
    std::vector<RecordingMultiple> ListeBilles;
};
