/*
 * Fills one card with an offer: amount, price, promotion badge, ball picture and the action of the
 * buy button. The card has no field for the offer; the button's action holds it, along with the
 * callback that buys.
 */
#include "Scripts/Boutique/ItemOffreBilleInstantane.h"

#include <algorithm>

#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

DESCRIBE(ItemOffreBilleInstantane, Component) {
    REQUIRED(txtPrix);
    REQUIRED(nbBillesOffre);
    FIELD(nbBillesEnPlusOffre);
    REQUIRED(textPerle);
    REQUIRED(btnAchat);
    FIELD(parentPromo);
    REQUIRED(perle);
    REQUIRED(spNiv);
}

void ItemOffreBilleInstantane::InitOffreBille(Shared<OffreInstantBille> offre, const Achat& Acheter, int niveau) {
    // The index is held at 0 for a negative level, while the promotion tests NIVEAU itself and so
    // adds nothing. With 200 balls and 50 more for the level, the card shows 250 and the detail
    // 200+50.
    const size_t parcours = size_t(std::max(niveau, 0));
    const int base = parcours < offre->nb_billes.size() ? offre->nb_billes[parcours] : 0;
    int enPlus = 0;
    if (const std::vector<int> promo = offre->GetNbBillesAddPromo(); niveau >= 0 && parcours < promo.size()) enPlus = std::max(promo[parcours], 0);

    nbBillesOffre->SetText(Texte::ToSpacedString(base + enPlus));
    textPerle->SetText(ModelTexte::GetTextePerles(enPlus ? -1 : base));
    if (parentPromo) parentPromo->SetActive(enPlus > 0);
    if (nbBillesEnPlusOffre)
        nbBillesEnPlusOffre->SetText(Texte::ToSpacedString(base) + "+" + Texte::ToSpacedString(enPlus) + Texte::THIN_SPACE + "<sprite=21>");
    // Levels past the last picture share it: with 3 pictures, level 5 shows index 2.
    if (!spNiv.empty()) perle->SetSprite(spNiv[std::min(parcours, spNiv.size() - 1)]);

    btnAchat->SetText(offre->PrixAffiche());
    btnAchat->action = {this, [offre, Acheter, bouton = Ref<SceneObject>(btnAchat->Object())] { Acheter(offre, bouton); }};
}
