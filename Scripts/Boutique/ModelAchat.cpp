/*
 * Splits the server's shop data among the models of promotions, tokens and balls; the shop state
 * goes to ModelPrincipal and the tier of the ball offers stays here.
 */
#include "Scripts/Boutique/ModelAchat.h"

#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

int ModelAchat::PalierOffreBilles = AtLoad(PalierOffreBilles);

void ModelAchat::FromServerData(const Json& datas) {
    const Json& boutique = datas["data_boutique"];
    // Leaves before the first assignment, so that an answer without shop data does not wipe the
    // offers already known.
    if (!boutique.IsObject()) return;
    ModelPrincipal::EtatBoutique = ExtensionsDico::GetInt(boutique, "etat_boutique");
    ModelAchatPromos::FromServer(boutique["offres_achat_promos"]);
    ModelAchatJetons::FromServer(boutique["offres_achat_jetons"]);  // first: timed ball offers end with those of tokens
    ModelAchatBilles::FromServer(boutique["offres_achat_billes"]);
    ModelAchatBilles::FromServerInstant(boutique["offres_instant_billes"]);
    PalierOffreBilles = ExtensionsDico::GetInt(boutique, "palier_offres_billes");
}
