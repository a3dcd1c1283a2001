#include "Scripts/Boutique/ModelAchat.h"

#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/ExtensionsDico.h"

void ModelAchat::FromServerData(const Json& block) {
    const Json& boutique = block["data_boutique"];
    ModelPrincipal::EtatBoutique = ExtensionsDico::GetInt(boutique, "etat_boutique", ModelPrincipal::EtatBoutique);
}
