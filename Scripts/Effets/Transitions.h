#pragma once
#include "Scripts/Effets/EcranCharge.h"
#include "Scripts/Effets/TranstitionCoin.h"

enum class TypeTransition { Glitch, Off, On, Coin };

/// Changes of screen as features ask for them. Whatever the kind, coins rain.
class Transitions {
public:
    static void DoTransition(TypeTransition, Action<> OnTransition, Action<> OnComplete = {}) {
        TranstitionCoin::DoTransition(std::move(OnTransition), std::move(OnComplete));
    }

    /// Loads a template with a T behind the coins, see EcranCharge. None when a newer one or a restart of the game took over.
    template <class T>
    static Task<Ref<T>> TransitionFromResources(TypeTransition, std::string name,
                                                Action<TranstitionCoin::Infos, Ref<T>> OnTransition,
                                                Action<Ref<T>> OnComplete = {}) {
        const CancelSource source = TranstitionCoin::NouveauChargement();
        const Action<TranstitionCoin::Infos> couvrir =
            Unowned{[token = CancelToken(source)](TranstitionCoin::Infos infos) { TranstitionCoin::StartTransition(infos, token); }};
        return EcranCharge::Charger<T>(couvrir, source, std::move(name), std::move(OnTransition), std::move(OnComplete));
    }
};
