/*
 * Copies the "init" block of a reply straight into static settings of other classes, so whoever
 * reads those settings later never sees the reply itself.
 */
#include "Scripts/Models/FromServer/FromInit.h"

#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/ExtensionsDico.h"

using X = ExtensionsDico;

RetourServeur FromInit::PaseDatas(const Json& reply) {
    const Json& block = reply["init"];
    // Checked before the first write: a reply without this block fails and leaves the settings of
    // all these classes as they were.
    if (!block.IsObject()) return RetourServeur::ACTION_NON_VALIDE;
    ModelPrincipal::url_apple_store = X::GetString(block, "url_apple");
    ModelPrincipal::url_google_store = X::GetString(block, "url_google");
    ModelPrincipal::BlocageInvites = X::GetIntBool(block, "bloquer_invite_android");
    ModelLangue::FromList(block["langues"]);
    ParamServeur::Init(block["assets"], block["services"], block["urls"]);
    AttributionProvider::UseSingular = X::GetIntBool(block, "singular_actif");
    AttributionProvider::LogIOSPurchases = X::GetIntBool(block, "firebase_log_ios_purchase");
    AttributionProvider::LogAndroidPurchases = X::GetIntBool(block, "firebase_log_android_purchase");
    return RetourServeur::SUCCESS;
}
