#pragma once
#include <string>

#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "engine/core/Action.h"
#include "engine/scene/Component.h"

/// A machine of a pusher level: takes balls, holds them, sends them on. Its id is how launch steps name it.
class MachineCoinPusher : public Component {
    COMPONENT(MachineCoinPusher)
public:
    bool IsSameId(const std::string& id) const { return _idMachine == id; }

    /// Plays a step that names this machine, and calls ONCOMPLETE once when the level may go on.
    virtual void PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) = 0;
    virtual void SetParam(const Json& param) {}  ///< a list, or null when the level sent none
    virtual void SetNumNiveau(int numNiveau);

    int NumNiveau = 0;
    int coutBille = 0;  ///< what one ball is worth on this level

protected:
    std::string _idMachine;
};
