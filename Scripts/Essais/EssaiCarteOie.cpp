#include "Scripts/Merge/MiniJeux/Dice/OieMapPreview.h"
#include "engine/data/Describe.h"

/// The map of the dice board by itself: the pig climbs, the wolf comes after it, and the board is scrolled by hand.
class EssaiCarteOie : public AsyncBehaviour {
    COMPONENT(EssaiCarteOie)
public:
    void Started() override { Jouer(); }

private:
    Task<> Jouer();
    void Voir(float part) { carte->MajScroll(BAS + (HAUT - BAS) * part, true); }

    static constexpr float BAS = -2.23f, HAUT = -71.6f, FIN = 64.6f;
    Ref<OieMapPreview> carte;
};

DESCRIBE(EssaiCarteOie, AsyncBehaviour) { REQUIRED(carte); }

Task<> EssaiCarteOie::Jouer() {
    carte->Init(10, BAS, BAS, HAUT, -1, 0, {this, [this] { Voir(0.5f); }}, {this, [this] { Voir(0); }});
    for (;;) {
        for (int pas = 0; pas <= 10; ++pas) {
            carte->MajPosCochonPx(FIN * float(pas) / 10);
            if (pas == 3) carte->ApparitionLoup();
            if (pas > 3) carte->MajPosLoupPx(FIN * float(pas - 3) / 10);
            if (pas == 6) Voir(0.6f);
            carte->SetEtatLoup(pas > 8);
            co_await AsyncDelay(0.5f);
        }
        carte->MajPositionPx(0, -1, false);
    }
}
