/*
 * Has the server draw a mini-game, lets the client's classes play it, and compares the two
 * accounts. Data goes round in a circle: Etat fills the client through FromServerDatas, the client
 * plays, its list of actions goes to Avancer, and the gains that come back are added up in gold
 * and jetons. The client's side is static, so one game is in progress at a time, and Program is
 * loaded and unloaded around each test. The parameter is the seed and, by its last digit, also an
 * argument of the draw.
 */
#include "server/services/MiniJeu.h"

#include <gtest/gtest.h>

#include "Scripts/Merge/MiniJeux/Cash/ParamsMiniJeu_Cashmode.h"
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Merge/MiniJeux/Wheel/ParamsMiniJeu_GrumboWheel.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/core/Random.h"
#include "engine/files/Files.h"

/// Games that the server draws, played by the client's own classes: both must count alike.
class MiniJeuTest : public testing::TestWithParam<int> {
protected:
    void SetUp() override {
        Program::Load({&engineDeclarations, &gameDeclarations});
        Random::Seed(unsigned(GetParam()));
    }
    void TearDown() override { Program::Unload(); }

    void Commencer(MiniJeuxType jeu) {
        static const Json params = Json::Read(Files::Read("assets/serveur/params.json").value_or(""));
        // The parameters 0 to 11 give 0 to 9, then 0 and 1 again under other seeds.
        partie = MiniJeu::Tirer(jeu, GetParam() % 10, 0, params);
        ParamsMiniJeux::FromServerDatas(partie.Etat());
        ASSERT_TRUE(ParamsMiniJeux::MinijeuEnCours());
    }
    void Rapporter(const std::optional<std::string>& liste) {
        // A client with nothing to tell is reported as "none". Avancer gives only what is new
        // since the last report, so the gains have to be summed.
        MiniJeu::Gains gains = partie.Avancer(liste.value_or("none"));
        gold += gains.gold;
        jetons += gains.jetons;
        EXPECT_EQ(gold, ModelJoueur::gold) << "what is taken counts at once";
        EXPECT_EQ(partie.Etat()["nb_etoiles_recolte"].Int(), ParamsMiniJeux::NbEtoileRecolte);
        EXPECT_EQ(partie.Etat()["nb_coups_restants"].Int(), ParamsMiniJeux::NbCoupsRestants);
        EXPECT_EQ(partie.Gagne(), ParamsMiniJeux::Gagne());
    }

    // Only a placeholder until a game is drawn.
    MiniJeu partie{Json()};
    int gold = 0, jetons = 0;
};

TEST_P(MiniJeuTest, Cards) {
    using C = ParamsMiniJeu_GrumboClubs;
    Commencer(MiniJeuxType::Clubs);
    int won = 0;
    while (ParamsMiniJeux::NbCoupsRestants > 0) {
        // Each round draws twice and reports after each draw, so the server also gets a list that
        // stops halfway. The second draw has to carry the result, whose gain is the round's.
        C::GetTirage();
        partie = MiniJeu(partie.Etat());  // kept and read again in the middle of a draw
        Rapporter(C::GetListeActionsNiveaux());
        C::Tirage last = C::GetTirage();
        ASSERT_TRUE(last.resultat);
        won += C::ListItems.at(last.resultat->at(0))._gainGold;
        Rapporter(C::GetListeActionsNiveaux());
    }
    EXPECT_EQ(gold, won);
    Rapporter(C::GetListeActionsNiveaux());
    EXPECT_EQ(gold, won) << "steps that are told again count once";
    // A list shorter than what has already been counted brings nothing either.
    EXPECT_EQ(partie.Avancer("1").gold, 0);
}

TEST_P(MiniJeuTest, Wheel) {
    using W = ParamsMiniJeu_GrumboWheel;
    Commencer(MiniJeuxType::Wheel);
    // Taken before the first wheel, where no token is due.
    W::CollecteJetonParcours();
    int won = 0;
    while (ParamsMiniJeux::NbCoupsRestants > 0) {
        won += W::GetTirage().gainGold;
        Rapporter(W::GetListeActionsNiveaux());
    }
    // With the one before the loop this makes ten calls, far more than there are tokens to pay.
    for (int i = 0; i < 9; ++i) W::CollecteJetonParcours();
    Rapporter(W::GetListeActionsNiveaux());
    EXPECT_EQ(gold, won);
    EXPECT_EQ(jetons, GetParam() % 10 == 0 ? 2 : 3) << "no more tokens than lie there, and none before the first wheel";
    ParamsMiniJeux::FromServerDatas(partie.Etat());
    // The count is of tokens picked up, not paid: all ten are still there, though 2 or 3 were
    // given.
    EXPECT_EQ(W::NbJetonsPris(), 10) << "taken up again, it still knows them";
}

TEST_P(MiniJeuTest, Dice) {
    using D = ParamsMiniJeu_GrumboDice;
    Commencer(MiniJeuxType::Dice);
    // Only a win ends the loop; whoever runs out of draws buys more and goes on.
    for (int buys = 0; !ParamsMiniJeux::Gagne(); ) {
        int before = D::PositionCochon();
        auto roll = D::TirageDesCochon();
        ASSERT_TRUE(roll);
        EXPECT_EQ(before + roll->tirage_total(), roll->position_apres_tirage);
        // Takes every square passed, with the last one marked as the landing: from 4 with a roll
        // of 5, squares 5 to 9, and 9 is the landing.
        for (int i = before + 1; i <= roll->position_apres_tirage; ++i) D::RecolterCase(i, i == roll->position_apres_tirage);
        ActionCaseDice action = D::AppliquerActionCase();
        // The action may carry the piece further, and those squares are taken too. If it does not
        // move forward, the loop does nothing.
        for (int i = roll->position_apres_tirage + 1; i <= D::PositionCochon(); ++i) D::RecolterCase(i, i == D::PositionCochon());
        Rapporter(D::GetListeActionsNiveaux());
        // The first two wolves are bought back, which must put the stars at the square reached by
        // the roll. From the third on the loss is accepted.
        if (action == ActionCaseDice::Loup && ++buys < 3) {
            EXPECT_GT(partie.RacheterLoup(), 0);
            EXPECT_EQ(partie.Etat()["nb_etoiles_recolte"].Int(), roll->position_apres_tirage);
        } else if (ParamsMiniJeux::Gagne() || ParamsMiniJeux::NbCoupsRestants > 0) {
            EXPECT_EQ(partie.Racheter(), 0) << "there are draws left";
            continue;
        }
        if (ParamsMiniJeux::NbCoupsRestants < 1) {
            EXPECT_EQ(partie.Racheter(), 3);
        }
        // Something was bought on the server's side alone, so the client has to read the state
        // again before it plays on.
        ParamsMiniJeux::FromServerDatas(partie.Etat());
    }
    EXPECT_EQ(gold, ModelJoueur::gold);
    EXPECT_EQ(jetons, ModelJoueur::jetonsTotal());
}

TEST_P(MiniJeuTest, DiceAsOrdered) {
    using enum ActionCaseDice;
    using D = ParamsMiniJeu_GrumboDice;
    const std::pair<const char*, std::vector<ActionCaseDice>> ends[] = {
        {"gagne", {DoubleDes, SuperMan}}, {"loup", {Marteau, LoupBloque, Loup}}, {"perdu", {Rien, Rien}}};
    for (const auto& [fin, actions] : ends) {
        // The last argument orders how the game ends, so each draw has to give just the action
        // listed.
        partie = MiniJeu::Tirer(MiniJeuxType::Dice, 0, 0, Json(), fin);
        ParamsMiniJeux::FromServerDatas(partie.Etat());
        for (ActionCaseDice action : actions) {
            ASSERT_TRUE(D::TirageDesCochon());
            EXPECT_EQ(D::AppliquerActionCase(), action) << fin;
            Rapporter(D::GetListeActionsNiveaux());
        }
        EXPECT_EQ(ParamsMiniJeux::Gagne(), fin == std::string("gagne"));
        // Only "perdu" uses up its draws; the wolf's game is neither won nor out of draws.
        EXPECT_EQ(ParamsMiniJeux::NbCoupsRestants < 1, fin == std::string("perdu"));
    }
}

/// What the wolf took can be bought back once, also by who comes back to the game, until he plays on or buys draws.
TEST_P(MiniJeuTest, WolfWaitsForAnAnswer) {
    using P = ParamsMiniJeux;
    const std::string steps[] = {"1,1,1,1,1", "1,1,1", "1,1,1,1"};  // each ends one step after the wolf
    for (MiniJeuxType jeu : {MiniJeuxType::Clubs, MiniJeuxType::Wheel, MiniJeuxType::Dice}) {
        // The table is indexed by the type's number, so these three types must be 0, 1 and 2, in
        // the order of the table. Cutting two characters drops the last step: "1,1,1" becomes
        // "1,1".
        const std::string next = steps[int(jeu)], wolf = next.substr(0, next.size() - 2);
        const Json params = Json::Read(Files::Read("assets/serveur/params.json").value_or(""));
        // Plays someone who comes back: the client forgets the game, reads the server's state, and
        // says what the wolf still holds.
        auto resume = [&] {
            P::ResetMinijeuEnCours();
            P::FromServerDatas(partie.Etat());
            return P::NbEtoilesPerteLoup;
        };
        auto meet = [&] {
            partie = MiniJeu::Tirer(jeu, 0, 0, params, "loup");
            partie.Avancer(wolf);
            return resume();
        };
        // left is read after meet has run, so it is the number of stars once the wolf has taken
        // his share.
        const int taken = meet(), left = P::NbEtoileRecolte;
        EXPECT_GT(taken, 0) << int(jeu);
        EXPECT_EQ(partie.RacheterLoup(), taken);
        EXPECT_EQ(partie.RacheterLoup(), 0) << "nothing is paid twice";
        EXPECT_EQ(resume(), 0);
        EXPECT_EQ(P::NbEtoileRecolte, left + taken);

        meet();
        partie.Avancer(next);
        EXPECT_EQ(partie.RacheterLoup(), 0) << "he has played on: " << int(jeu);

        meet();
        Json state = partie.Etat();
        // Draws are only sold when none are left, so the state is set to 0 by hand. Buying them
        // must then end the wolf's offer.
        partie = MiniJeu(state.Set("nb_coups_restants", 0));
        EXPECT_GT(partie.Racheter(), 0);
        EXPECT_EQ(resume(), 0);
    }
}

TEST_P(MiniJeuTest, Claw) {
    using M = ParamsMiniJeu_Miner;
    Commencer(MiniJeuxType::Miner);
    M::NiveauRecu();
    // Counted before the first throw, so the loop does not depend on what happens to the list as
    // objects are pulled up.
    const int objects = int(M::NiveauEnCours.liste_items.size());
    for (int i = 0; i < objects; ++i) {
        M::LancerPinceMiner();
        M::RemonterPinceMiner(i, false, false);
        Rapporter(M::GetListeActionsNiveaux());
    }
    EXPECT_TRUE(ParamsMiniJeux::Gagne());
    EXPECT_EQ(gold, M::GoldCollected);
    const bool force = std::ranges::any_of(M::NiveauEnCours.liste_items, [](const DataCadeauMiner& item) { return item.typeitem == TypeGainSTD::MinerBonus; });
    ParamsMiniJeux::FromServerDatas(partie.Etat());
    // This asks for something only if the level held a MinerBonus; otherwise the bound is 0.
    EXPECT_GE(M::NiveauEnCours.BonusActif, force) << "taken up again, the super force stays";
    // The client starts the level over and claims object 0 a second time, which the server has
    // already paid.
    M::NiveauRecu();
    M::RemonterPinceMiner(0, true, false);
    EXPECT_EQ(partie.Avancer(M::GetListeActionsNiveaux()).gold, 0) << "each object once, whatever the log says";
}

TEST_P(MiniJeuTest, MoneyBox) {
    Commencer(MiniJeuxType::Cash);
    while (ParamsMiniJeu_Cashmode::TiragesRestants() > 0) ASSERT_TRUE(ParamsMiniJeu_Cashmode::TirageJackpot());
    EXPECT_GT(ModelJoueur::gold, 0);
    // No actions are reported in this game: Tout gives the whole gain at once, and it must equal
    // the sum of the client's draws.
    EXPECT_EQ(partie.Tout().gold, ModelJoueur::gold);
}

INSTANTIATE_TEST_SUITE_P(Seeds, MiniJeuTest, testing::Range(0, 12));
