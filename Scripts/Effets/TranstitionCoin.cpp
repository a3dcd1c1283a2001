#include "Scripts/Effets/TranstitionCoin.h"

#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(TranstitionCoin, Component) {
    REQUIRED(coinFall);
}

static Ref<TranstitionCoin> instance = AtLoad(instance);

void TranstitionCoin::Created() {
    instance = this;
    StaticManager::AddResetStaticAction({coinFall.Get(), &CoinFall::ResetAndHide});
}

void TranstitionCoin::StartTransition(const std::shared_ptr<AnimTransitionInfo>& infos, CancelToken token) {
    if (!instance) {
        infos->CallOnTransition();
        return infos->CallOnComplete();
    }
    instance->coinFall->In({instance.Get(), [infos, token] {
        infos->CallOnTransition();
        instance->Decouvrir(infos, token);
    }});
}

Task<> TranstitionCoin::Decouvrir(std::shared_ptr<AnimTransitionInfo> infos, CancelToken token) {
    while (!infos->VueLoaded && !token.IsCancelled()) co_await NextFrame();
    if (token.IsCancelled()) coinFall->ResetAndHide();
    else coinFall->Out(Unowned{[infos] { infos->CallOnComplete(); }});
}
