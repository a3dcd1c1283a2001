#pragma once
#include <memory>
#include <string>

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

    /// Makes an object of a template behind the coins, and yields what FIND finds in it. One that needs more time sets the
    /// record's VueReady false until then. None when a newer one or a restart of the game took over.
    using Find = Ref<Component> (*)(const SceneObject&);
    static Task<Ref<Component>> TransitionFromResources(std::string name, Find find, Action<Infos, Ref<Component>> OnTransition,
                                                        Action<Ref<Component>> OnComplete);

    static void ResetGame();

    void Created() override;
    void Enabled() override;

private:
    Task<> Decouvrir(Infos infos, CancelToken token);
    Ref<CoinFall> coinFall;
    Infos dernier;  ///< has the coins: an older one leaves them alone
};
