/*
 * Shows five steps in a circle, the first on start and another at each touch. Suivant picks the
 * step from numero; four of them speak through Dire and send things flying from one common point,
 * and the last one takes the bubble away.
 */
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Effets/ParticuleGains.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// The mascot tells of gains, for Essais/Gains; a touch goes on to the next one.
class EssaiGains : public Component {
    COMPONENT(EssaiGains)
public:
    // The next step to show, counted on without a limit and reduced modulo 5. A scene may set it
    // to start elsewhere: 3 begins with the balls.
    int numero = 0;

    void Started() override { Suivant(); }
    void PointerClicked(const PointerEvent&) override { Suivant(); }

private:
    void Suivant();
    void Dire(const char* texte, EmplacementBulle ou = EmplacementBulle::HAUT);
    void Eclater(ParticuleGains::TypeGain type, const Ref<SceneObject>& icone);

    Ref<CochonCoinPusher> cochon;
    Ref<BulleParlerCochon> bulle;
    Ref<SceneObject> pieces, jetons, boucliers;
};

DESCRIBE(EssaiGains, Component) {
    FIELD(numero);
    REQUIRED(cochon);
    REQUIRED(bulle);
    REQUIRED(pieces);
    REQUIRED(jetons);
    REQUIRED(boucliers);
}

void EssaiGains::Dire(const char* texte, EmplacementBulle ou) {
    // The same place goes into the options and into GetPosBulle, so that the bubble's layout and
    // its position agree.
    OptionsBulle options{.emplacement = ou, .cochon = cochon};
    bulle->AfficherBulleCochon(texte, cochon->GetPosBulle(ou), {}, options);
}

void EssaiGains::Eclater(ParticuleGains::TypeGain type, const Ref<SceneObject>& icone) {
    // The burst starts at the icon's own position, of which only x and y are used.
    ParticuleGains::StartParticuleGain(type, 5, icone->Position().xy(), {}, 30, SortingLayer::SurFX, icone, false);
}

void EssaiGains::Suivant() {
    using Type = FXGains::TypeGain;
    constexpr Vec2 ICI{0, 0.5f};
    // Built before the switch, but only the gold step hands it over, as onComplete, so its coins
    // burst once the flight is over. The token step calls Eclater itself and bursts without
    // waiting.
    Action<> eclat(this, [this] { Eclater(ParticuleGains::TypeGain::GOLD, pieces); });
    // The value before the increment decides: 7 shows case 2 and leaves 8 for the next touch.
    switch (numero++ % 5) {
        case 0:
            Dire("Bravo ! Voilà ton or !");
            // nb and cnt are separate numbers, here 20 and 12500, while the shields and the tokens
            // use the same one for both.
            FXGains::StartFXGain({.type = Type::GOLD3D, .nb = 20, .from = ICI, .to = pieces, .itemStartScale = 0.15f, .cnt = 12500,
                                  .sortingLayer = SortingLayer::SurFX, .sortingOrder = 3, .onComplete = eclat});
            break;
        case 1:
            Dire("5 shields keep the wolf away from your gold while you sleep.");
            FXGains::StartFXGain({.type = Type::BOUCLIER, .nb = 5, .from = ICI, .to = boucliers, .itemStartScale = 0.11f, .cnt = 5,
                                  .sortingLayer = SortingLayer::SurFX, .sortingOrder = 3});
            break;
        case 2:
            Dire("Les jetons ouvrent les cadeaux de la caverne. Garde-les bien, car le loup rôde, et il adore tout ce qui "
                 "brille ! Quand tu en auras dix, reviens me voir : je te montrerai la carte du trésor.");
            FXGains::StartFXGain({.type = Type::JETON, .nb = 8, .from = ICI, .to = jetons, .cnt = 8,
                                  .sortingLayer = SortingLayer::SurFX, .sortingOrder = 3});
            Eclater(ParticuleGains::TypeGain::JETON, jetons);
            break;
        case 3:
            Dire("Balls for everyone!", EmplacementBulle::DROIT);
            FXGains::StartFXMultibilles({.nbBilles = {12, 8, 5, 3}, .positionDepart = ICI, .positionArriveeGlobal = cochon->Object()});
            break;
        // Reached with remainder 4, so the round ends without a bubble before the gold comes
        // again.
        default: bulle->DisappearBulleParlerCochon();
    }
}
