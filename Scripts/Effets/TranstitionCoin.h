#pragma once
#include <memory>

#include "Scripts/Chargement/CoinFall.h"
#include "Scripts/Effets/AnimTransitionInfo.h"
#include "engine/core/Wait.h"

/// Covers every change of screen with a rain of coins.
class TranstitionCoin : public Component {
    COMPONENT(TranstitionCoin)
public:
    /// The caller watches the record. When the token is cancelled the coins vanish without its OnComplete.
    static void StartTransition(const std::shared_ptr<AnimTransitionInfo>& infos, CancelToken token = {});

    void Created() override;

private:
    Task<> Decouvrir(std::shared_ptr<AnimTransitionInfo> infos, CancelToken token);
    Ref<CoinFall> coinFall;
};
