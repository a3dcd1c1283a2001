/*
 * Checks the things around the machines of the home view one by one: a level's banner, the launch
 * buttons, the gauge of a locked level, the shield counter and the compliment banner. Each test
 * makes its object from a template, sets the static models that the object reads, and lets steady
 * frames pass with Play. Callbacks made by Dire add a word to one shared string, and Told returns
 * that string and empties it. An expectation on Told therefore covers just what was told since the
 * one before, and a callback that comes twice shows up as a repeated word.
 */
#include <gtest/gtest.h>

#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/InfoNiveauPusher.h"
#include "Scripts/CoinPusher/NiveauBloquer.h"
#include "Scripts/Effets/AnimGainWinBox.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/UI/BoutonDynamique.h"
#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "tests/SansPartie.h"

namespace {

/// What the home view has around its machines, each alone.
struct AccueilTest : SansPartie {};

TEST_F(AccueilTest, TheBannerOfALevelEndsInOneWayOnly) {
    Ref<InfoNiveauPusher> banniere = Templates::Instantiate<InfoNiveauPusher>("Pusher/Banniere");
    // Shows the banner and then hangs both endings on it. The order matters: without a banner in
    // view, SurNiveau tells the normal end at once, as the next lines check.
    auto arriver = [&](bool tuto = false) {
        banniere->AffichageInfo(false, tuto);
        banniere->SurNiveau(Dire("fini "), Dire("coupe "));
    };
    banniere->SurNiveau(Dire("fini "), Dire("coupe "));
    EXPECT_EQ(Told(), "fini ") << "it was not shown";

    arriver();
    // The banner is still there after 1.3 seconds and has ended by 2.3.
    Play(1.3f);
    EXPECT_EQ(Told(), "");
    Play(1);
    EXPECT_EQ(Told(), "fini ");

    arriver();
    banniere->SkipToOnComplete();
    // The wait goes past the normal end of the banner, so a second "fini " from its own timing
    // would be seen.
    Play(3);
    EXPECT_EQ(Told(), "fini ");

    arriver();
    banniere->StopAffichage();
    Play(3);
    EXPECT_EQ(Told(), "coupe ");

    arriver(true);
    banniere->SkipToOnComplete();
    EXPECT_EQ(Told(), "") << "a tap does not end a tutorial";
}

TEST_F(AccueilTest, APressedLaunchButtonPutsBothToRestUntilTheyComeAgain) {
    Ref<BoutonInterrupteur> lanceurs = Templates::Instantiate<BoutonInterrupteur>("Pusher/Lanceurs");
    lanceurs->SetActionBoutons(Unowned{[this](bool droite) { told += droite ? "droite " : "gauche "; }});
    // With true the buttons leave the view. Without it, as in the loop below, they stay there but
    // can't be pressed.
    lanceurs->DesactiveBouton(true);
    EXPECT_FALSE(lanceurs->GetBtnDroit()->Object().IsActive());

    for (const auto& [bouton, cote] : {std::pair(lanceurs->GetBtnDroit(), "droite "), std::pair(lanceurs->GetBtnGauche(), "gauche ")}) {
        lanceurs->SetBoutonNormal();
        Play(0.4f);
        bouton->OnClick();
        EXPECT_EQ(Told(), cote);
        // Pressing one side has to block the other too, or a second launch could follow the first.
        EXPECT_FALSE(lanceurs->GetBtnGauche()->isActive || lanceurs->GetBtnDroit()->isActive);
        lanceurs->DesactiveBouton();
        Play(0.4f);
        EXPECT_TRUE(bouton->Object().IsActive()) << "it stays in view, grey";
    }
}

TEST_F(AccueilTest, TheGaugeOfALockedLevelShowsHowMuchGoldIsThere) {
    ParamsCoinPusher::infos_deblocage_des_niveaux = std::vector{0, 0, 5000};
    Ref<NiveauBloquer> verrou = Templates::Instantiate<NiveauBloquer>("NiveauBloquer");
    const Ref<SpriteRenderer> jauge = verrou->Object().FindChild("Banderole/Panneau/Jauge/Remplie")->Get<SpriteRenderer>();
    // Level 2 needs 5000. 1250 is a quarter of that and gives 3.525, which fits 1.8 + 0.25 × 6.9
    // and not a quarter of 8.7. 40 shows no bar at all, and gold beyond the goal doesn't widen it
    // past 8.7.
    const struct { int gold; float largeur; } cas[] = {{40, 0}, {1250, 3.525f}, {5000, 8.7f}, {90000, 8.7f}};
    for (const auto& [gold, largeur] : cas) {
        ModelJoueur::gold = gold;
        verrou->Bloquer(2);
        EXPECT_NEAR(jauge->Size().x, largeur, 1e-3) << gold;
    }
    // The bar is still full from the last case. Without gold, a gauge that was drawn again would
    // shrink and be noticed.
    ModelJoueur::gold = 0;
    verrou->MajJauge(1);
    EXPECT_NEAR(jauge->Size().x, 8.7f, 1e-3) << "a level without a goal leaves it alone";
}

TEST_F(AccueilTest, WonShieldsBringTheirCounterAndTakeItAwayAgain) {
    Ref<CompteurBouclier> compteur = Templates::Instantiate<CompteurBouclier>("Pusher/Boucliers");
    const Ref<SceneObject> encart = compteur->Object().FindChild("Encart");
    ModelJoueur::boucliers = 2;
    // A gain of zero calls back at once, before a frame passes.
    CompteurBouclier::AnimationGainBouclier(0, {}, Dire("rien "));
    EXPECT_EQ(Told(), "rien ");
    CompteurBouclier::AnimationGainBouclier(2, {}, Dire("compte "));
    Play(0.5f);
    EXPECT_TRUE(encart->IsActive());
    EXPECT_EQ(Told(), "");
    Play(5);
    EXPECT_EQ(Told(), "compte ");
    EXPECT_FALSE(encart->IsActive());

    const Ref<TextPro_RotatingCounter2> chiffre = encart->GetAll<TextPro_RotatingCounter2>().front();
    ModelJoueur::boucliers = 5;  // with three of a launch that shows them one by one
    // The counter starts from the 2 it showed before and goes up by each gain: 3, 4, 5. The fourth
    // gain leaves it at 5, since it doesn't show more than the player owns.
    for (const auto& [gagnes, montre] : {std::pair{1, 3}, {1, 4}, {1, 5}, {1, 5}}) {
        CompteurBouclier::_AjouterBoucliers(gagnes);
        Play(1);
        EXPECT_EQ(chiffre->CurrentValue(), montre);
    }
}

TEST_F(AccueilTest, MachinesWaitForTheNewestComplimentOnly) {
    ModelPrincipal::NoCompliment = true;
    AnimGainWinBox::PlayAnimationTirelire();
    EXPECT_TRUE(AnimGainWinBox::finAnimation) << "the server wants none";

    ModelPrincipal::NoCompliment = false;
    ParamsDialoguesGrumbo::FromServerDatas(Json::Read(R"([{"type": 44, "version": "1", "datas": [[[4401, 0, [], 3880, [], [], 0, 0, -1]]]}])"));
    ParamsDialoguesGrumbo::ForceRegenDialogueAutorises();
    Ref<SceneObject> banniere = Templates::Instantiate("Pusher/Compliment");
    Play(0.1f);
    AnimGainWinBox::PlayAnimationTirelire();
    EXPECT_FALSE(AnimGainWinBox::finAnimation);
    Play(1);
    AnimGainWinBox::Disparition();
    AnimGainWinBox::PlayAnimationTirelire();
    // The second compliment began one second after the first. It is still running after 2.5
    // seconds and over after 4, so an end that belongs to the first has to be ignored in between.
    Play(2.5f);
    EXPECT_FALSE(AnimGainWinBox::finAnimation) << "the end of the first one does not count";
    Play(1.5f);
    EXPECT_TRUE(AnimGainWinBox::finAnimation);

    AnimGainWinBox::PlayAnimationTirelire();
    Scene::Destroy(banniere);
    // A frame has to pass for the destruction to take effect and release whoever waits.
    Play(0.1f);
    EXPECT_TRUE(AnimGainWinBox::finAnimation) << "nobody waits for a banner that is gone";
}

}  // namespace
