/*
 * Runs three text and bar effects side by side. The letters of the title and the filling of the
 * bar are coroutines that Started sets off without waiting for them, while Tourner changes the
 * outlined text and may show the title again.
 */
#include "Scripts/Utilities/AnimTextContour.h"
#include "Scripts/Utilities/SpriteProgressBar.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

/// Brings the template Essais/Animations to life.
class EssaiAnimations : public AsyncBehaviour {
    COMPONENT(EssaiAnimations)
public:
    Ref<Text> titre;
    Ref<AnimTextContour> contours;
    Ref<SpriteProgressBar> barre;

    void Started() override;
    void Tourner(std::string vers);

private:
    Task<> Montrer();
    Task<> Remplir();
    Task<> montre_;
};

DESCRIBE(EssaiAnimations, AsyncBehaviour) {
    REQUIRED(titre);
    REQUIRED(contours);
    REQUIRED(barre);
    METHOD(Tourner);
}

void EssaiAnimations::Started() {
    Texte::Adjust2LineText(titre);
    // Kept before Tourner is called below, which looks at it to see whether the title is still
    // being shown.
    montre_ = Montrer();
    Remplir();
    Tourner("C'est parti !");
}

Task<> EssaiAnimations::Montrer() {
    ApparitionTexte manner{.delaiInter = 0.05f, .duration = 0.4f, .ease = Easing::OutBack, .couleur = Color::Hex(0xFFC428)};
    co_await Texte::ShowTextCharByCharScaledFromTop(*titre, manner);
}

Task<> EssaiAnimations::Remplir() {
    barre->SetSize(5);
    // Has no end: about a hundred steps of 0.03 seconds fill the bar in some three seconds, then
    // it starts again from 0.
    for (float progress = 0;; progress = progress < 1 ? progress + 0.01f : 0) {
        barre->SetProgression(progress);
        co_await AsyncDelay(0.03f);
    }
}

void EssaiAnimations::Tourner(std::string vers) {
    contours->ScaleFadeHaut(vers, Color::Hex(0x7FDCFF), 0, 2);
    // A call during the show leaves it alone, so that two runs never move the same letters.
    if (!montre_.IsRunning()) montre_ = Montrer();
}
