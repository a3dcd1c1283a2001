#include "Scripts/Caverne/DefilementGagnants.h"

#include "Scripts/Caverne/GagnantParentRV.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(DefilementGagnants, AsyncBehaviour) {
    FIELD(SpeedDefilement);
    FIELD(Espacement);
    FIELD(StartEnDehors);
    REQUIRED(ItemGagnant);
}

void DefilementGagnants::Init() {
    ResetItems();
    const auto& gagnants = ModelCarouselGagnants::Gagnants;
    if (gagnants.size() < NB_GAGNANTS) return;
    const float scale = Object().WorldScale().x, largeur = ResolutionUtils::SpriteViewWidth();
    const float gauche = largeur / 2 / scale;
    PositionSortie = gauche + Espacement / scale;
    const float debut = StartEnDehors ? largeur + 1.5f - gauche : -gauche;
    for (int c = 0; c < NB_PAR_LIGNE; ++c) {
        Ref<GagnantParentRV> carte = Scene::Copy(ItemGagnant, Object())->Get<GagnantParentRV>();
        carte->Object().name = "l1_" + std::to_string(c);
        carte->Object().SetLocalPosition({Espacement * float(c) + debut, 0, 0});
        carte->Object().SetActive(true);
        carte->indexActu = c;
        carte->SetGagnantGFirst(gagnants[size_t(c)], 0);
        Gagnants1.push_back(carte);
    }
}

void DefilementGagnants::ResetItems() {
    for (const Ref<GagnantParentRV>& carte : Gagnants1)
        if (carte) Scene::Destroy(Ref<SceneObject>(carte->Object()));
    Gagnants1.clear();
}

void DefilementGagnants::FrameStep() {
    const auto& gagnants = ModelCarouselGagnants::Gagnants;
    if (isPaused) return;
    for (size_t i = 0; i < Gagnants1.size(); ++i) {
        if (!Gagnants1[i]) continue;
        GagnantParentRV& carte = *Gagnants1[i];
        float x = carte.Object().LocalPosition().x - SpeedDefilement * Time::Delta();
        if (x < -PositionSortie) {
            x += Espacement * NB_PAR_LIGNE;
            carte.indexActu += NB_PAR_LIGNE;
            if (carte.indexActu >= NB_GAGNANTS) carte.indexActu = int(i);
            if (size_t(carte.indexActu) < gagnants.size()) carte.SetGagnantG(gagnants[size_t(carte.indexActu)]);
        }
        carte.Object().SetLocalX(x);
    }
}
