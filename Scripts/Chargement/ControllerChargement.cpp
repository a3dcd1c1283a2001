#include "Scripts/Chargement/ControllerChargement.h"

#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"

using C = ControllerChargement;

CustomEvent C::langueOK = AtLoad(langueOK);

PROGRAM_LOAD(ControllerChargement) { StaticManager::AddResetStaticAction(&ControllerChargement::StopAllloading); }

void C::ChangeLangue(const std::string& langue, bool force, bool maj, const Action<>& onChanged, bool resetApresMaj) {
    if (onChanged) langueOK.AddListener(onChanged);
    bool stale = ModelPersonalisationTextes::SetLangue(ModelLangue::IsLangueDispo(langue) ? langue : "en");
    if (!stale && !force) return LocaleLoaded();

    if (maj) {
        auto request = std::make_shared<PHP_ChangeLangue>();
        request->callback_empty = resetApresMaj ? Action<>(&GameController::ResetGame) : Action<>(&C::LocaleLoaded);
        ControllerExternalData::SendAction(request);
    } else {
        auto request = std::make_shared<PHP_GetTextes>();
        request->callback_data = &C::GetTextesComplete;
        ControllerExternalData::SendAction(request);
    }
}

void C::GetTextesComplete(const Json& datas) {
    ModelPersonalisationTextes::FromGetTextDatas(datas);
    LocaleLoaded();
}

void C::LocaleLoaded() {
    langueOK.Invoke();
    langueOK.RemoveAllListeners();
    GameController::UpdateView();
}

void C::RemoveListenerLangue(const Action<>& onChanged) { langueOK.RemoveListener(onChanged); }

void C::StopAllloading() { langueOK.RemoveAllListeners(); }
