/*
 * The start and each click send the mask to the next target, and after the last one a turn hides
 * it.
 */
#include "Scripts/UI/RoundedRectMask.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// Moves the veil of Essais/Voile from one thing to the next.
class EssaiVoile : public Component {
    COMPONENT(EssaiVoile)
public:
    void Started() override { Suivant(); }
    void PointerClicked(const PointerEvent&) override { Suivant(); }

private:
    void Suivant();
    Ref<RoundedRectMask> voile;
    std::vector<Ref<SceneObject>> cibles;
    size_t prochaine_ = 0;
};

DESCRIBE(EssaiVoile, Component) {
    REQUIRED(voile);
    REQUIRED(cibles);
}

void EssaiVoile::Suivant() {
    if (prochaine_ < cibles.size()) voile->SetMaskAutoAnime(*cibles[prochaine_], 0.6f, 0.8f, Easing::OutCubic, true);
    else voile->Hide(0.6f, true, 1);
    // With three targets the index runs 0, 1, 2, 3 and back to 0; 3 is the turn that hides.
    prochaine_ = (prochaine_ + 1) % (cibles.size() + 1);
}
