/*
 * Reads the result of a sign-in: the action and the identity that goes with it are stored at once,
 * and the player's own models are updated only when the account is linked to him. The caller acts
 * on the static fields and then calls Reset.
 */
#include "Scripts/Models/FromServer/FromSyncUGC.h"

#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromSyncUGC;
using X = ExtensionsDico;

int F::action = AtLoad(action), F::nouveau_no_joueur = AtLoad(nouveau_no_joueur), F::nouveau_no_base = AtLoad(nouveau_no_base);
std::string F::nouveau_mdp = AtLoad(nouveau_mdp);
int F::GainGemConnectFB = AtLoad(GainGemConnectFB), F::GainJetonsConnectFB = AtLoad(GainJetonsConnectFB);

// 0 is also the action of a linked account, so after Reset the field no longer tells whether a
// reply came.
void F::Reset() {
    action = nouveau_no_joueur = nouveau_no_base = GainGemConnectFB = GainJetonsConnectFB = 0;
    nouveau_mdp.clear();
}

RetourServeur F::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__sync_ugc"];
    if (!block.IsObject()) return RetourServeur::ACTION_NON_VALIDE;
    action = X::GetInt(block, "action");
    nouveau_no_joueur = X::GetInt(block, "nouveau_no_joueur");
    nouveau_no_base = X::GetInt(block, "nouveau_no_base");
    nouveau_mdp = X::GetString(block, "nouveau_mdp");
    // Other actions, such as 2, stop here, so the ids, tokens and friends of the current player
    // stay untouched.
    if (action != 0 && action != 1) return RetourServeur::SUCCESS;

    GainGemConnectFB = X::GetInt(block, "gain_gem");
    GainJetonsConnectFB = X::GetInt(block, "gain_jeton");
    ModelJoueur::ID_APPLE = X::GetString(block, "id_apple", ModelJoueur::ID_APPLE);
    ModelJoueur::ID_GOOGLE = X::GetString(block, "id_google", ModelJoueur::ID_GOOGLE);
    ModelJoueur::jetons = X::GetInt(block, "nb_jeton", ModelJoueur::jetons);
    ModelJoueur::UGCSocialOK = X::GetInt(block, "ugc_social_ok");
    ModelAmis::FromListAmis(block["liste_amis"]);
    if (block["ugc_infos"].IsObject()) ModelProfilSocial::FromLogin(block["ugc_infos"]);
    return RetourServeur::SUCCESS;
}
