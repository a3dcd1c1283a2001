#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class MachineCoinPusher;
class NiveauCoinPusher;

/// A level to look at, without a server. Balls go on coming to one of its machines: a reserve fills and empties, an eater
/// eats.
class EssaiNiveau : public AsyncBehaviour {
    COMPONENT(EssaiNiveau)
public:
    int niveau = 0;
    int dedans = 8;       ///< balls in each machine
    std::string nourrir;  ///< that machine's id
    void Created() override;

protected:
    Ref<NiveauCoinPusher> construit;

private:
    Task<> Nourrir(Ref<MachineCoinPusher> machine);
};
