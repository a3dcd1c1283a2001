/*
 * Shows four chest offers one below the other, and under them the same four chests opened. The
 * number of the row picks the texts, the price figures, the chest and how much lies in it, so that
 * each row tests another amount. Both kinds are copies of templates, placed before they are
 * filled.
 */
#include "Scripts/Collections/ItemCoffreLingot.h"
#include "Scripts/Collections/ItemOffreCoffre.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// Fills Essais/Coffres.
class EssaiCoffres : public Component {
    COMPONENT(EssaiCoffres)
public:
    void Started() override;

private:
    Ref<ItemOffreCoffre> offre;
    Ref<ItemCoffreLingot> coffre;
};

DESCRIBE(EssaiCoffres, Component) {
    REQUIRED(offre);
    REQUIRED(coffre);
}

void EssaiCoffres::Started() {
    ParamsCollections::param_puzzles = {{0, 3, 0}, {1, 4, 0}, {2, 4, 0}};
    for (int id = 0; id < 4; ++id) {
        // Picks the text id of this row out of a table, which therefore needs at least four
        // entries.
        const auto texte = [id](const auto& ids) { return ModelTexte::GetTexte(ids[id]); };
        const Ref<ItemOffreCoffre> ligne = Scene::Copy(offre, Object());
        ligne->Object().SetLocalPosition({0, 4.6f - 1.8f * float(id), 0});
        ligne->Init({5000 * (id + 1), 3 * (id + 1), 0}, texte(ModelTexte::COLLECTION_POPUP_TITRES_OFFRES_COFFRE),
                    texte(ModelTexte::COLLECTION_POPUP_DESCRIPTION_OFFRES_COFFRE),
                    texte(ModelTexte::COLLECTION_POPUP_TEXTE_BANNIERE_OFFRES_COFFRE), {}, id, id > 0, false);
        const Ref<ItemCoffreLingot> ouvert = Scene::Copy(coffre, Object());
        // Two by two: 0 and 1 lie above, 2 and 3 below, with the even ones on the left.
        ouvert->Object().SetLocalPosition({id % 2 ? 1.3f : -1.3f, id < 2 ? -3.2f : -4.9f, 0});
        ouvert->Object().SetLocalScale(0.5f);
        ouvert->Init(id);
        // The second and third lists grow with the number: both are empty for chest 0, and hold 6
        // and 3 entries for chest 3.
        ouvert->OuvertureBoite({{1, 2}, std::vector<int>(id * 2, 0), std::vector<int>(id, 0)});
        ouvert->DisplayGlow(true);
    }
}
