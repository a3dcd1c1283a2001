/*
 * Plays levels of the claw game built from the real templates and the server's parameters, and
 * checks what claw, ice, dragon, cart and animals do over time. Poser() puts up one level with its
 * claw; a test then lets frames pass or touches an item by hand and looks at the result. The state
 * of the running level and the pause are static, so a test that changes them affects whatever is
 * put up afterwards.
 */
#include "Scripts/Merge/MiniJeux/Miner/AnimalMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/DragonMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ItemMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/NiveauMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "engine/data/Templates.h"
#include "engine/files/Files.h"
#include "tests/SansPartie.h"

/// A claw level with what the server puts into it, without a clock.
struct PinceTest : SansPartie {
    // The order matters: the parameters are read first, the running level is made from the plan,
    // and only then does SetNiveau() fill the template. A failed ASSERT leaves only this method,
    // not the test that called it.
    void Poser(int numero) {
        ParamsMiner::section.FromDictionary(Json::Read(Files::Read("assets/serveur/params.json").value_or(""))["miner"]);
        ParamsMiniJeu_Miner::NiveauEnCours = DataNiveauMiner::FromServer(PlanMiner::De(numero).Params(), {}, 60, false);
        ParamsMiniJeu_Miner::NiveauEnCours.NbItems = 0;  // nothing is reported
        niveau = Templates::Instantiate<NiveauMiner>("MiniJeux/NiveauMiner_" + std::to_string(numero));
        grapin = Templates::Instantiate<GrapinMiner>("MiniJeux/Miner/Grapin");
        grapin->Object().SetPosition({0, 2, 0});
        grapin->Preparer();
        // Static, so the callback can set it without capturing it. The next lines rely on
        // InitNiveauMiner() calling back before it returns.
        static bool pose;
        ActionsMiniJeu::InitNiveauMiner(Unowned{[this](const ParamNiveauMiner& param) { pose = niveau->SetNiveau(param, *grapin); }});
        ASSERT_TRUE(pose) << numero;
    }
    Ref<NiveauMiner> niveau;
    Ref<GrapinMiner> grapin;
};

TEST_F(PinceTest, TheClawBringsUpWhatItTouchesAndAnythingElseSendsItBack) {
    Poser(0);
    static Ref<ItemMiner> remonte;
    remonte = nullptr;
    // Relacher() hands over what the claw holds and frees it, so this must be called for the claw
    // to be ready again.
    grapin->onRemonte = {grapin.Get(), [this] { remonte = grapin->Relacher(); }};
    grapin->LancerGrapin();  // straight down, where a rock lies
    Play(0.2f);
    EXPECT_TRUE(grapin->Descend());
    Play(5);
    ASSERT_TRUE(remonte);
    EXPECT_EQ(remonte->_index, 4);
    EXPECT_FALSE(grapin->hasLanceGrapin());

    // With the item out of the way the claw gets a second to return to its swing. Two positions
    // 0.2 seconds apart then show whether it moves.
    remonte->Object().SetActive(false);
    Play(1);
    const float avant = grapin->Crochet().Position().x;
    Play(0.2f);
    EXPECT_NE(grapin->Crochet().Position().x, avant) << "it swings again";
}

TEST_F(PinceTest, TheClawRunsOutInEachFrame) {
    Poser(0);
    const Vec3 depart = grapin->Crochet().Position();
    std::vector<float> pas;
    grapin->LancerGrapin();
    // Collects how far the claw gets in each of twelve frames. exchange() stores the new distance
    // and returns the old one: distances 0.1 and 0.2 give the steps 0.1 and 0.1. The first frame
    // after the launch counts too, so a claw that starts late fails.
    for (float avant = 0; pas.size() < 12;) {
        Frame::Step(1 / 60.0);
        const float chemin = (grapin->Crochet().Position() - depart).Length();
        pas.push_back(chemin - std::exchange(avant, chemin));
    }
    for (float p : pas) EXPECT_NEAR(p, pas.back(), pas.back() * 0.01f);
}

TEST_F(PinceTest, IceBreaksFromBelowAndOnlyThenGivesItsGold) {
    Poser(7);
    // Item 3 lies on item 2. IsTouched() is not just a question: it hits the ice and tells whether
    // that moved it on by a stage.
    const auto haut = niveau->Item(3).As<ItemMinerGlace>(), bas = niveau->Item(2).As<ItemMinerGlace>();
    ASSERT_TRUE(haut && bas);
    EXPECT_FALSE(haut->Glace()->IsTouched()) << "the block below is whole";
    // The first grip only starts to break the ice, and the item stays where it is. Two more hits
    // are taken, the third finds the last stage, and after that a grip catches the item. With it
    // gone, the block above can be broken.
    bas->CallActionMerge(false);
    EXPECT_FALSE(bas->isAttraped);
    EXPECT_TRUE(bas->Glace()->IsTouched());
    EXPECT_TRUE(bas->Glace()->IsTouched());
    EXPECT_FALSE(bas->Glace()->IsTouched()) << "its last stage";
    bas->CallActionMerge(false);
    EXPECT_TRUE(bas->isAttraped);
    EXPECT_TRUE(haut->Glace()->IsTouched());
}

TEST_F(PinceTest, TheBigDragonBurnsItsGroupsInTurnUnlessItIsStunned) {
    Poser(9);
    const Ref<DragonMiner> dragon = niveau->GetDragon();
    const auto brule = [this](int index) { return niveau->Item(index)->isBurned; };
    // Gives up after 600 frames, ten seconds of play, so a dragon that never attacks fails the
    // checks instead of hanging the test.
    const auto attendre = [&] { for (int i = 0; i < 600 && !dragon->dragonIsAttacking(); ++i) Play(1.f / 60); };
    attendre();
    Play(0.5f);
    EXPECT_LT(dragon->Object().Right().y, -0.2f) << "it bows to what it burns";
    // The touch comes half a second into the attack, before the flame. An interrupted attack does
    // not use up its group: items 0 and 1 are the target again next time.
    dragon->IsTouched();
    Play(1.5f);
    EXPECT_FALSE(brule(0)) << "stunned before its flame came";
    attendre();
    Play(1.5f);
    EXPECT_TRUE(brule(0) && brule(1)) << "the same group again";
    EXPECT_FALSE(brule(2));
    // Lets the running attack end. Otherwise the wait below would return at once for the same one.
    Play(1);
    attendre();
    Play(1.5f);
    EXPECT_TRUE(brule(2) && brule(3));
}

TEST_F(PinceTest, ACartWhoseGiftsAreGoneSendsTheClawBack) {
    Poser(5);
    const auto chariot = niveau->Item(6).As<AnimalMiner>();
    ASSERT_TRUE(chariot);
    const auto prise = chariot->Object().FindChild("Prise");
    EXPECT_TRUE(prise->IsActive());
    // As after a restart, when its gift was brought up before
    ParamsMiniJeu_Miner::NiveauEnCours.liste_items.at(1).attrape = true;
    // A second copy of the level, built after the gift was marked as caught. SetNiveau() has to
    // work this out from the stored list, since nothing happens to the cart in play.
    const auto repris = Templates::Instantiate<NiveauMiner>("MiniJeux/NiveauMiner_5");
    ActionsMiniJeu::InitNiveauMiner(Unowned{[&](const ParamNiveauMiner& param) { repris->SetNiveau(param, *grapin); }});
    const auto vide = repris->Item(6).As<AnimalMiner>();
    EXPECT_TRUE(vide->isObstacle);
    EXPECT_FALSE(vide->Object().FindChild("Prise")->IsActive());
}

TEST_F(PinceTest, ZonesHideOnlyAnimalsThatBelongToNoGame) {
    const auto animal = Templates::Instantiate("MiniJeux/Miner/Tortue")->GetInChildren<AnimalMiner>();
    const auto zone = Templates::Instantiate("MiniJeux/Miner/Zone");
    const auto prise = animal->Object().FindChild("Prise");
    // Both still stand where their templates put them, so the zone covers the animal. Its grip
    // loses the tag by which the claw knows an item.
    Play(0.2f);
    EXPECT_NE(prise->tag, ItemMiner::TAG);
    EXPECT_EQ(animal->Object().tag, "Obstacle");
    zone->SetPosition({9, 0, 0});
    Play(0.2f);
    EXPECT_EQ(prise->tag, ItemMiner::TAG) << "soon after it has left";

    Poser(0);
    // From here on the animal belongs to a game, and the same zone on top of it must leave the tag
    // alone. The level is put up first because SetItem() needs a claw.
    animal->SetItem(ResultatMiner(0, 0, 0, 0, 0, 0, true, false, 0), 0, *grapin);
    zone->SetPosition(animal->Object().Position());
    Play(0.2f);
    EXPECT_EQ(prise->tag, ItemMiner::TAG);
}

TEST_F(PinceTest, EveryLevelLivesAndItsPausesHoldIt) {
    for (int numero = 0; numero < 10; ++numero) {
        Poser(numero);
        Play(2);
        // The flag is shared by all claws and must be lowered again below, or the next level would
        // stand still from its start. Compared exactly: a held claw does not move at all.
        GrapinMiner::pauseMiner = true;
        const Vec3 avant = grapin->Crochet().Position();
        Play(0.5f);
        EXPECT_EQ(grapin->Crochet().Position(), avant);
        GrapinMiner::pauseMiner = false;
        // Level and claw are removed and some frames pass, so that the next level does not meet
        // the things of this one.
        Scene::Destroy(Ref<SceneObject>(niveau->Object()));
        Scene::Destroy(Ref<SceneObject>(grapin->Object()));
        Play(0.1f);
    }
}
