#pragma once
#include <memory>

#include "Scripts/Chargement/CoinFall.h"
#include "Scripts/Effets/AnimTransitionInfo.h"
#include "engine/core/Wait.h"

/// Covers every change of screen with a rain of coins.
class TranstitionCoin : public Component {
    COMPONENT(TranstitionCoin)
public:
    using Infos = std::shared_ptr<AnimTransitionInfo>;

    /// The caller watches the record. When the token is cancelled the coins vanish without its OnComplete.
    static void StartTransition(const Infos& infos, CancelToken token = {});

    /// The callbacks come when the screen is covered, and when the coins leave.
    static Task<> DoTransition(Action<> OnTransition, Action<> OnComplete = {});

    /// For a screen that is loaded behind the coins: it stops when a newer one, or a restart of the game, takes over.
    static CancelSource NouveauChargement();

    static void ResetGame();

    void Created() override;
    void Enabled() override;

private:
    Task<> Decouvrir(Infos infos, CancelToken token);
    Ref<CoinFall> coinFall;
    Infos dernier;  ///< has the coins: an older one leaves them alone
};
