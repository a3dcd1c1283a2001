#include "Scripts/Boutique/CarteBoutique.h"

#include <cmath>

#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(CarteBoutique, Component) {
    REQUIRED(txtPrix);
    REQUIRED(txtNombre);
    REQUIRED(txtIcone);
    REQUIRED(txtDetail);
    REQUIRED(btnAchat);
    REQUIRED(eclat);
}

void CarteBoutique::Init(const std::string& icone, const std::string& nombre, const std::string& detail, const std::string& prix, bool enAvant,
                         const Action<>& acheter) {
    txtIcone->SetText(icone);
    txtNombre->SetText(nombre);
    txtDetail->SetText(detail);
    btnAchat->SetText(prix, false);
    btnAchat->action = acheter;
    eclat->SetActive(enAvant);
}

void CarteBoutique::FrameStep() {
    constexpr float SEUIL = 4.3f;
    const bool visible = std::abs(btnAchat->Object().Position().y) < SEUIL;
    if (visible == cliquable) return;
    cliquable = visible;
    if (visible) btnAchat->EnableCollider();
    else btnAchat->DisableCollider();
}
