/*
 * Plays launches in levels built without a home view, and tries out their machines, paths,
 * counters and jackpot shows. Demander asks the server for a launch, which leaves its steps in
 * ModelPusher::SequencesLanceBille; Rejouer plays what lies there, so a test may also put steps of
 * its own in. Afterwards the machines must hold what the server's state says. The last tests open
 * viewer pages and press their buttons in place of building a level.
 */
#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/CompteurMachine.h"
#include "Scripts/CoinPusher/ConstructeurNiveau.h"
#include "Scripts/CoinPusher/Machines/MachineBonus.h"
#include "Scripts/CoinPusher/Machines/MachineSortie.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/Machines/Reserves/ReserveCoinPusher.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/AnimationGainBonus.h"
#include "Scripts/Merge/MiniJeux/Cash/SlotColonne.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "engine/core/Time.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"
#include "tests/EnJeu.h"

/// A level without a home view. Launches are the server's own.
class NiveauTest : public EnJeu {
protected:
    // Takes the state from ModelPusher, so a test that orders a certain level or number of balls
    // has to log in again before it calls this.
    void Batir(int numero) {
        niveau = ConstructeurNiveau::Construire(numero, {});
        niveau->InitNiveau(ModelPusher::GetNiveau(numero));
    }
    /// What the server answers, without playing it.
    void Demander(bool droite) {
        Obtenir<>([&](auto fin) { ActionsPusher::LancerBille(niveau->numNiveau, droite, fin); });
    }
    bool Rejouer() {
        bool fini = false;
        niveau->StartSequence(Unowned{[&] { fini = true; }});
        const auto au_bout = [&] { return fini; };
        return Attendre(au_bout) || Attendre(au_bout);  // ten balls that empty a reserve take nearly a minute
    }
    Ref<NiveauCoinPusher> niveau;
};

/// A level, and a machine that balls pass when a way leads there.
class LancersTest : public NiveauTest, public testing::WithParamInterface<std::pair<int, const char*>> {};

TEST_P(LancersTest, ComeToTheirEndAndLeaveWhatTheServerSays) {
    // The machine's name serves twice: as the order that leads the balls past it, and to look the
    // machine up in the level.
    const auto [numero, passe] = GetParam();
    // The level and its balls come with the login, so both orders stand before Entrer.
    serveur.Ordonner("niveau", std::to_string(numero));
    serveur.Ordonner("billes", "50");
    Entrer();
    Batir(numero);
    bool videe = false;
    for (int i = 0; i < 12; ++i) {
        SCOPED_TRACE("launch " + std::to_string(i));
        serveur.Ordonner("passe", passe);
        if (i % 3 == 0) serveur.Ordonner("mange", "1");  // to the wolf, where there is one
        // Null when the machine is of another kind; then dedans stays 0 and videe cannot become
        // true.
        const Ref<ReserveCoinPusher> reserve = niveau->GetMachine(passe).As<ReserveCoinPusher>();
        const int dedans = reserve ? reserve->GetNbBilles() : 0;
        // Elsewhere the sides take turns, starting with the left at launch 0.
        Demander(i % 2 || numero == 2);  // only the right cannon reaches the reserve
        ASSERT_TRUE(Rejouer());
        videe |= reserve && reserve->GetNbBilles() < dedans;
        EXPECT_EQ(niveau->GetMachineStart()->GetNbBilles(), ModelPusher::GetNiveau(numero).nbBillesNiveau);
        // The numbers that the replay left are noted before InitNiveau overwrites them with the
        // server's. Read afterwards, they would agree whatever the replay had done.
        std::map<std::string, int> avant;
        for (const auto& machine : niveau->_machineCoinPushers) avant[machine->_idMachine] = machine->GetNbBilles();
        niveau->InitNiveau(ModelPusher::GetNiveau(numero));
        for (const auto& machine : niveau->_machineCoinPushers) EXPECT_EQ(machine->GetNbBilles(), avant[machine->_idMachine]) << machine->_idMachine;
    }
    // Works both ways: with a RES machine at least one launch must leave fewer balls in it than
    // before, and with other machines the flag must stay false.
    EXPECT_EQ(videe, std::string_view(passe).starts_with("RES")) << "twelve balls empty the reserve";
}

INSTANTIATE_TEST_SUITE_P(Niveaux, LancersTest, testing::Values(
    std::pair(0, ""), std::pair(1, "A1_6"), std::pair(1, "MAN5"), std::pair(2, "RES5"), std::pair(3, "POU4"), std::pair(3, "A3M8"),
    std::pair(4, "A3M8"), std::pair(4, "MAN7"), std::pair(4, "X2_4"), std::pair(5, "A4_6"), std::pair(6, "RES6"), std::pair(6, "MAN7"),
    std::pair(7, "RES6"), std::pair(7, "MAN8")));

TEST_F(NiveauTest, EachGainOfTheJackpotIsPlayedToItsEnd) {
    serveur.Ordonner("niveau", "3");
    serveur.Ordonner("billes", "12");
    Entrer();
    Batir(3);
    // "rien" stands first and last, so a launch without a gain is also played after all the
    // others.
    for (const char* gain : {"rien", "billes10", "billes20", "bouclier", "attaque", "trefle", "roue", "des", "pince", "cash", "rien"}) {
        SCOPED_TRACE(gain);
        // The first order settles what the jackpot gives, the second makes sure that the ball gets
        // to it.
        serveur.Ordonner("issue", gain);
        serveur.Ordonner("passe", "REP5");  // past the tray
        Demander(true);
        // Guards the cast below: the bonus has to be the last step of the launch.
        ASSERT_TRUE(ModelPusher::SequencesLanceBille.back()->Est<SequenceBonus>());
        ASSERT_TRUE(Rejouer());
        EXPECT_FALSE(niveau->GetMachineBonus()->AnimEncours);
        // The reels must stop on what was drawn: a 4 in the first place means that the first
        // column shows Symbole4.
        const std::vector<int> tires = ModelPusher::SequencesLanceBille.back()->As<SequenceBonus>().Slots;
        for (int i = 0; i < 3; ++i)
            EXPECT_EQ(niveau->Object().GetInChildren<Les3Slots>()->GetSlotColonnes(i)->GetBonSlot()->name, "Symbole" + std::to_string(tires[i]));
        EXPECT_EQ(niveau->GetMachineStart()->GetNbBilles(), ModelPusher::GetNiveau(3).nbBillesNiveau);
        niveau->InitNiveau(ModelPusher::GetNiveau(3));
    }
}

TEST_F(NiveauTest, ReelsStandStillWithinThreeSeconds) {
    Batir(3);
    const Ref<Les3Slots> rouleaux = niveau->Object().GetInChildren<Les3Slots>();
    for (int i = 0; i < 30; ++i) {
        rouleaux->LancerLesRouleaux();
        Passer(0.5);
        const double debut = Time::Now();
        // The three remainders vary the symbols: round 17 asks for 7, 2 and 3. As 10 and 3 have no
        // common factor, the 30 rounds go through each pair of the first two once.
        const Task<> arret = rouleaux->StopperLesRouleauxUnParUn(i % 10, i % 3, i % 7);
        EXPECT_TRUE(Attendre([&] { return !arret.IsRunning(); }));
        // Measured in game time from the call to stop, without the half second of spinning before
        // it.
        EXPECT_LE(Time::Now() - debut, 3) << i;
    }
}

TEST(AnimationGainBonus, ReelsThatMatchPulse) {
    // Two equal symbols give their two places, so {7, 4, 4} gives 1 and 2. Without a pair all
    // three places are given, even for {1}, so the result can name places that the draw does not
    // have.
    const std::pair<std::vector<int>, std::vector<int>> cas[] = {
        {{4, 4, 7}, {0, 1}}, {{7, 4, 4}, {1, 2}}, {{2, 5, 2}, {0, 2}}, {{3, 3, 3}, {0, 1, 2}}, {{1, 2, 3}, {0, 1, 2}}, {{1}, {0, 1, 2}}};
    for (const auto& [tires, gagnants] : cas) EXPECT_EQ(AnimationGainBonus::IndexGagnants(tires), gagnants);
}

TEST_F(NiveauTest, EachShowOfTheJackpotEnds) {
    const char* jeux[] = {"Trefle", "Roue", "De", "Flipper", "Pince", "Cash", "Attaque", "Billes10", "Billes20", "Bouclier"};
    for (const std::string nom : jeux)
        for (const std::vector<int>& tires : {std::vector{1, 1, 1}, {1, 2, 1}}) {
            SCOPED_TRACE(nom);
            // This reference turns false once the object is destroyed, which is what the last
            // check of the loop waits for.
            const Ref<SceneObject> objet = Templates::Instantiate("Bonus/" + nom);
            const Ref<AnimationGainBonus> spectacle = objet->Get<AnimationGainBonus>();
            const Task<> joue = nom == "Bouclier" ? spectacle->PlayAnimationBouclier(tires, 2, {})
                                                  : spectacle->PlayAnimation(tires, {}, nom.starts_with("Billes") ? 10 : 0);
            EXPECT_TRUE(Attendre([&] { return !joue.IsRunning(); }));
            // The shows leave in different ways: the attack has to be sent off, the shield goes by
            // itself, and the others end with PlayAnimationFinBille unless they are already gone.
            if (nom == "Attaque") spectacle->DisparitionAttaque();
            else if (objet && nom != "Bouclier") spectacle->PlayAnimationFinBille();
            EXPECT_TRUE(Attendre([&] { return !objet; })) << "it stays on the screen";
        }
}

TEST_F(NiveauTest, AMachinesValueFollowsWhatLeavesWhileItStillCountsWhatCameIn) {
    const Ref<SceneObject> objet = Templates::Instantiate("Machines/Compteur");
    const Ref<CompteurMachine> compteur = objet->Get<CompteurMachine>();
    const Ref<TextPro_RotatingCounter2> chiffres = objet->GetInChildren<TextPro_RotatingCounter2>();
    compteur->SetValue(12000);
    compteur->SetValueAnimated(14000, 2000, false);
    Passer(0.5);
    // If the count had already reached its end, the checks below would prove nothing.
    ASSERT_LT(chiffres->CurrentValue(), 14000) << "it still counts";
    // 12000 is where the count began and 10000 lies below it. Each must show at once and still
    // stand a moment later, which fails if the running count goes on writing its own numbers.
    for (const int reste : {12000, 10000}) {
        compteur->SetValue(reste);
        EXPECT_EQ(chiffres->CurrentValue(), reste);
        Passer(0.1);
        EXPECT_EQ(chiffres->CurrentValue(), reste);
    }
}

TEST_F(NiveauTest, TheExitTraySendsOnWhatItHoldsAndNoMore) {
    Batir(0);
    const Ref<MachineSortie> sortie = niveau->GetMachineSortie();
    sortie->InitNbBillesMachine(40);  // more than it has slots
    int arrivees = 0;
    // Both calls share this counter, so after the second one it holds the arrivals of the two
    // together.
    const Action<> arrivee(Unowned{[&] { ++arrivees; }});
    const Task<> trois = sortie->PlayAnimSortie(3, arrivee);
    EXPECT_TRUE(Attendre([&] { return !trois.IsRunning(); }));
    EXPECT_EQ(std::pair(arrivees, sortie->GetNbBilles()), std::pair(3, 37));
    // Asks for 100 when 37 are left: those 37 go out, which makes 3 + 37 = 40 arrivals and an
    // empty tray.
    const Task<> toutes = sortie->PlayAnimSortie(100, arrivee);
    EXPECT_TRUE(Attendre([&] { return !toutes.IsRunning(); }));
    EXPECT_EQ(std::pair(arrivees, sortie->GetNbBilles()), std::pair(40, 0));
}

TEST_F(NiveauTest, AReplayEndsWhateverItsStepsSay) {
    Batir(0);
    // From an empty list to steps out of order, unknown machines and ways that do not exist. Each
    // replay must still call its end.
    const std::string steps[] = {
        "[]",
        R"([{"from": "LANCEMENT", "to": "STA0"}, {"from": "STA0", "to": "REP8", "count": 1}])",
        R"([{"to": "REP99", "from": "STA0"}, {"to": "REP8", "from": "REF15", "count": 1}])",  // no such machine; no such way
        R"([{"from": "REF15", "to": "REF15", "action": "OUT", "sortie": 9}, {"from": "REF15", "to": "FT_99"}])",
    };
    Passer(0.1);  // it wakes
    const Ref<SceneObject> nombre = niveau->GetMachineStart()->Object().FindChild("Nombre");
    for (const std::string& liste : steps) {
        // Aiming hides the number on the start machine. The replay has to bring it back, even when
        // it has no step to play.
        const Task<> vise = niveau->AnimStartMachine(true);
        EXPECT_TRUE(Attendre([&] { return !vise.IsRunning(); }));
        EXPECT_FALSE(nombre->IsActive());
        ModelPusher::SequencesLanceBille = SequenceBille::GetSequences(liste);
        EXPECT_TRUE(Rejouer()) << liste;
        EXPECT_TRUE(nombre->IsActive()) << liste;
    }
}

// Three balls leave one distributor: the first two hurry, the third waits for them and goes on as usual.
TEST_F(NiveauTest, BallsOfOneDistributorLeaveTogether) {
    Batir(0);
    std::string liste = "[";
    // Writes two steps for each ball, with the counts that hold after it. The first ball leaves 2
    // in REP8 and makes 1 in REP9, the next leaves 1 and makes 2, and the last leaves 0 and makes
    // 3.
    for (int bille = 2; bille >= 0; --bille)
        liste += R"({"from": "REP8", "to": "REP8", "count": )" + std::to_string(bille) + R"(}, {"from": "REP8", "to": "REP9", "count": )" +
                 std::to_string(3 - bille) + "}" + (bille ? ", " : "]");
    ModelPusher::SequencesLanceBille = SequenceBille::GetSequences(liste);
    bool fini = false;
    niveau->StartSequence(Unowned{[&] { fini = true; }});
    // Early enough to catch the balls on their way: two or more active at once under REP9 show
    // that they do not wait for each other's arrival.
    Passer(0.4);
    const Ref<SceneObject> arrivee = niveau->GetMachine("REP9")->Object();
    int enRoute = 0;
    for (SceneObject* objet : arrivee->Children()) enRoute += objet->name == "Bille" && objet->IsActive();
    EXPECT_GE(enRoute, 2);
    EXPECT_TRUE(Attendre([&] { return fini; }));
    EXPECT_EQ(niveau->GetMachine("REP9")->GetNbBilles(), 3);
}

TEST_F(NiveauTest, BallsGetFasterDownhillAndTellHowFast) {
    Batir(0);
    const Ref<TrajetBille> pente = niveau->GetMachine("REP10")->_trajetBilles.front();
    // Zero means not yet arrived; the callback at the end of the path replaces it with the final
    // speed.
    float vitesse = 0;
    bool marque = false;
    pente->AddEvent(50, Unowned{[&] { marque = true; }});
    const Ref<BilleCoinPusher> bille = Templates::Instantiate<BilleCoinPusher>("Machines/Bille");
    pente->PlayTrajet(bille, {}, {.speedAvant = 3, .onCompleteWithSpeed = Unowned{[&](float v) { vitesse = v; }}});
    EXPECT_TRUE(Attendre([&] { return vitesse > 0; }));
    EXPECT_TRUE(marque);
    EXPECT_GT(vitesse, 3);
    EXPECT_LT(vitesse, 12);
    // The path keeps the speed it reported, so the two must be exactly equal.
    EXPECT_EQ(pente->lastSpeed, vitesse);
}

TEST_F(NiveauTest, MachinesThatWerePutThereByHandAreFoundWithTheirWays) {
    Entrer();
    Batir(0);
    const Ref<MachineCoinPusher> sortie = niveau->GetMachineSortie();
    const Ref<TrajetBille> trajet = sortie->_trajetBilles.at(0);
    // Rebuilds what a level made by hand looks like: the path hangs under the exit machine and
    // does not name its end.
    trajet->Object().SetParent(sortie->Object());
    trajet->_idMachineFin = {};
    niveau->_machineCoinPushers.clear();
    // The list of machines is empty by now and has to be filled first, before the paths can be
    // given the machines at which they end.
    niveau->RecupMachinesNiveau();
    niveau->RecupIdFin();
    EXPECT_EQ(trajet->_idMachineFin, sortie);
}

/// The page of the viewer on which machines do what they can, and how many balls these hold after a press.
struct CommandesTest : NiveauTest {
    // Only clicks; a test that wants the machines at rest afterwards uses Presser.
    void Toucher(const char* bouton) { page->FindChild("Boutons/" + std::string(bouton))->Get<BoutonSprite>()->OnClick(); }
    void Presser(const char* bouton) {
        Toucher(bouton);
        // The animation gets half a second to begin. Asked at once, the wait could find nothing
        // running and end too early.
        Passer(0.5);
        EXPECT_TRUE(Attendre([&] { return !niveau->AnimMachineEnCours() && !niveau->GetMachineBonus()->AnimEncours; })) << bouton;
        Passer(1);
    }
    int Billes(const char* id) { return niveau->GetMachine(id)->GetNbBilles(); }
    void Ouvrir(const char* nom) {
        page = Templates::Instantiate(nom);
        // Puts the page's own level in the fixture's place for it, so Billes and Presser work on
        // the page and Batir is not needed.
        niveau = page->GetInChildren<NiveauCoinPusher>();
    }
    Ref<SceneObject> page;
};

TEST_F(CommandesTest, ABallWaitsForAClosedEater) {
    Ouvrir("Essais/Commandes");
    // Touched and not pressed, because the ball is held up at the closed eater and Presser would
    // report a failure. The final Presser opens it and so checks that the ball then gets to its
    // end.
    Toucher("Ferme");
    Toucher("Garde");
    Passer(10);
    EXPECT_TRUE(niveau->AnimMachineEnCours());
    Presser("Ouvre");
}

TEST_F(CommandesTest, MachinesDoWhatTheyAreTold) {
    // The page, the machine that gathers balls and the reserve, in that order.
    const std::tuple<const char*, const char*, const char*> pages[] = {
        {"Essais/Commandes", "A4M9", "RES6"}, {"Essais/CommandesAscenseur", "A5_8", "RES6"}};
    for (const auto& [nom, accu, reserve] : pages) {
        SCOPED_TRACE(nom);
        Ouvrir(nom);
        // The order of the presses matters, since the numbers build on each other: 8 balls after
        // Garde become 9 with Lance, and none are left after Mort and Lampe.
        Presser("Mange");
        Presser("Garde");
        EXPECT_EQ(Billes(accu), 8);
        Presser("Lance");
        EXPECT_EQ(Billes(accu), 9);
        Presser("Mort");
        Presser("Lampe");
        EXPECT_EQ(Billes(accu), 0);
        Presser("Double");
        Presser("Un");
        EXPECT_EQ(Billes(reserve), 9);
        Presser("Vide");
        EXPECT_EQ(Billes(reserve), 0);
        Presser("Billes");
        Presser("Bouclier");
    }
}
