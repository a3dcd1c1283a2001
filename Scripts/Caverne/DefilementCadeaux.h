#pragma once
#include <memory>
#include <vector>

#include "Scripts/Caverne/ModelCadeauxGagnes.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class CouvreEcran;
class GagnantParentRV;
class SnapScrollScaler;
class SpriteSnapScrollControllerSteps;

/// All gifts that players have won, one a page. A few cards serve the pages around the current one, and more gifts are
/// fetched as the player nears the last.
class DefilementCadeaux : public AsyncBehaviour {
    COMPONENT(DefilementCadeaux)
public:
    DefilementCadeaux();
    ~DefilementCadeaux() override;

    void Init();
    void Unload();
    void OnPageChange(float position);
    void OnInfosLoaded(const ModelCadeauxGagnes::Liste& gagnants);  ///< the server's reply

    void Destroyed() override;

private:
    void MontrerPages(int nombre);
    void PlacerCartes(int page);
    void Montrer(GagnantParentRV& carte, int index);

    Ref<SpriteSnapScrollControllerSteps> scrollerSnap;
    Ref<SnapScrollScaler> scrollScaler;
    Ref<SceneObject> itemGagnant;
    Vec3 posItemGagnant;  ///< in its page
    int marges = 4;       ///< pages with a card on each side of the current one

    std::vector<Ref<GagnantParentRV>> PouleGagnants;
    std::vector<Ref<SceneObject>> ItemsListe;  ///< the pages, at least one for each card
    std::unique_ptr<CouvreEcran> charge_;      ///< the first gifts are on their way
    bool IsLoading = false;
    float LastPage = 0;
    int LastPageInt = -1;
};
