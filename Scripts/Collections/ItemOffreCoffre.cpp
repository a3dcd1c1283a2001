/*
 * Fills in a chest for sale in both of its layouts, the row and the large one, and shows one of
 * them. Init writes the title, price, chest and purchase action to each; isSeul then decides which
 * parent is active and which layout the text getters and the arrow refer to.
 */
#include "Scripts/Collections/ItemOffreCoffre.h"

#include <fmt/format.h>

#include "Scripts/Collections/ItemCoffreLingot.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

RECORD(PresentationOffre) {
    REQUIRED(parent);
    REQUIRED(titre);
    REQUIRED(info);
    REQUIRED(achat);
    REQUIRED(coffre);
}

DESCRIBE(ItemOffreCoffre, AsyncBehaviour) {
    REQUIRED(normal);
    REQUIRED(seul);
    REQUIRED(txtBanniere);
    REQUIRED(rendererBanniere);
    REQUIRED(spritesBanniere);
    REQUIRED(parentBanniere);
    REQUIRED(fleche);
}

void ItemOffreCoffre::Init(const InfoOffreCle& infoOffreCle, const std::string& titre, const std::string& description,
                           const std::string& banniere, const Action<int>& onForger, int id, bool afficheBanniere, bool seulOffre) {
    isSeul = seulOffre;
    for (const PresentationOffre* p : {&normal, &seul}) {
        // The comparison is true for exactly one of the two, so one layout is shown and the other
        // hidden.
        p->parent->SetActive((p == &seul) == isSeul);
        p->titre->SetText(titre);
        // The large layout has a text of its own and leaves the description unused.
        p->info->SetText(p == &seul ? ModelTexte::GetTexte(1594) : description);
        p->coffre->Init(id);
        p->achat->ID = id;
        p->achat->actionID = onForger;
        p->achat->ReactiveBouton();
        p->achat->SetText(Texte::ToTextGoldWithSprite(infoOffreCle.prix_gold));
    }
    // Offers 0 to 2 share the first banner and those from 3 up take the second. The bool serves as
    // index further down: false is 0, true is 1.
    const bool leGrand = id > 2;
    txtBanniere->SetText(fmt::format("<material=\"ZavEzovari SDF{}\">{}", leGrand ? " Noir" : "", banniere));
    // With too short a list of sprites, the banner keeps the picture it has.
    if (leGrand < int(spritesBanniere.size())) rendererBanniere->SetSprite(spritesBanniere[leGrand]);
    parentBanniere->SetActive(afficheBanniere);
    DisplayFleche(false);
    // Placed from the button of the layout in use, 0.25 lower: a button at y 1 puts the arrow at
    // 0.75.
    fleche->SetLocalPosition((isSeul ? seul : normal).achat->Object().LocalPosition() - Vec3(0, 0.25f, 0));
}

const Ref<Text>& ItemOffreCoffre::GetTxtCout() const { return (isSeul ? seul : normal).achat->texte(); }

void ItemOffreCoffre::DisplayFleche(bool active) { fleche->SetActive(active); }

void ItemOffreCoffre::DesactiveBoutonAchat() {
    normal.achat->DisableCollider();
    DisplayFleche(false);
}
