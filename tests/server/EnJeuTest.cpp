/*
 * Launches balls, buys and plays mini-games through the client's own calls, then compares the
 * balances in the static models with what the server has counted. Gains in a mini-game are added
 * here at once and reported later: OnFocusOut sends what is waiting, Repos waits for the traffic
 * to end, and Entrer starts again from the server's numbers. Several tests lose an answer on
 * purpose, to see that a repeated request counts once. RepriseTest takes four games through a
 * restart after each step.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Actions/ActionsRecompensesExternes.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Merge/MiniJeux/Cash/ParamsMiniJeu_Cashmode.h"
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Merge/MiniJeux/Wheel/ParamsMiniJeu_GrumboWheel.h"
#include "Scripts/Models/FromServer/FromServicesMiniJeux.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsBoucliers.h"
#include "Scripts/Models/Params/ParamsAchatsMedailles.h"
#include "Scripts/Models/ToServer/RequetesBoutique.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "tests/EnJeu.h"

using namespace testing;

/// Launches, purchases and mini-games, from the call of a screen to the balances.
class EnJeuTest : public EnJeu {
protected:
    // False can mean a refusal made on this side or one that came from the server; the tests tell
    // them apart by the status and the balance.
    static bool Boucliers(int place) {
        return std::get<0>(Obtenir<bool>([&](auto fin) { ParamsAchatsBoucliers::liste_offres.at(place)->Acheter(fin); }));
    }
};

TEST_F(EnJeuTest, LaunchWhoseReplyIsLostCountsOnce) {
    // Read before the launch, because the start of the sequence must carry the number of balls
    // from before it.
    int billes = ModelPusher::GetNiveau(0).nbBillesNiveau;
    serveur.Ordonner("coupe", "200");
    Obtenir<>([](auto fin) { ActionsPusher::LancerBille(0, true, fin); });
    ASSERT_FALSE(ModelPusher::SequencesLanceBille.empty());
    for (const EtapeBille& etape : ModelPusher::SequencesLanceBille) Hey::LOGSTD(etape->ToString());
    Hey::LOGSTD(fmt::format("gold {}, balls {}", ModelJoueur::gold, ModelPusher::GetNiveau(0).nbBillesNiveau));
    const auto& depart = ModelPusher::SequencesLanceBille[0]->As<SequenceStart>();
    EXPECT_TRUE(depart.aDroite);
    EXPECT_EQ(depart.nbBilles, billes);
    EXPECT_EQ(ModelJoueur::nb_billes_jouees, 1);
    // The first check saw the local count. Entering again fetches the server's, which would show 2
    // if the repeated launch had been counted twice.
    Entrer();
    EXPECT_EQ(ModelJoueur::nb_billes_jouees, 1);
}

TEST_F(EnJeuTest, ShieldsAreBoughtAndRefused) {
    int jetons = ModelJoueur::jetonsTotal(), prix = ParamsAchatsBoucliers::liste_offres.at(2)->nb_jetons;
    EXPECT_TRUE(Boucliers(2));
    EXPECT_EQ(ModelJoueur::boucliers, 5);
    EXPECT_TRUE(Boucliers(2));
    EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons - 2 * prix);
    EXPECT_FALSE(Boucliers(2)) << "refused without asking";

    // Raises the local balance alone, so that the check on this side lets the purchase through.
    // The server refuses it, and its answer must also put the true balance back in place of the
    // 99.
    ModelJoueur::jetons = 99;
    EXPECT_FALSE(Boucliers(2)) << "the server knows better";
    EXPECT_EQ(FromValidePaiementMobile::status_achat_bouclier, StatusAchatBouclier::pas_assez_de_jetons);
    EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons - 2 * prix);
    EXPECT_TRUE(Boucliers(0));
    EXPECT_EQ(ModelJoueur::boucliers, 11);
}

TEST_F(EnJeuTest, PurchaseWhoseReplyIsLostCountsOnce) {
    int jetons = ModelJoueur::jetonsTotal(), billes = ModelPusher::GetNiveau(0).nbBillesNiveau;
    ASSERT_EQ(ModelAchatBilles::ListeOffres.size(), 3u);
    auto offre = ModelAchatBilles::ListeOffres[0];
    // The purchase is carried out and its answer dropped. The repeated request must still report
    // what was delivered, while tokens and balls move by one purchase.
    serveur.Ordonner("coupe", "0");
    EXPECT_TRUE(std::get<0>(Obtenir<bool>([&](auto fin) { offre->Acheter(fin); })));
    EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons - offre->nbJetons);
    EXPECT_EQ(ModelPusher::GetNiveau(0).nbBillesNiveau, billes + offre->nbBilles[0]);
    EXPECT_THAT(FromValidePaiementMobile::EchangeJetonsBillesRecues, ElementsAre(offre->nbBilles[0]));
}

TEST_F(EnJeuTest, StorePurchaseIsDeliveredOnce) {
    // Pays at the test store and returns its answer, whose order and receipt valider then hands to
    // the game's server. The request is a local object, so the wait has to end before it goes out
    // of scope.
    auto payer = [this](const char* produit) {
        HttpRequest vente(magasin.Adresse() + "acheter");
        HttpForm champs;
        champs.Add("produit", produit);
        vente.SetBody(std::move(champs));
        vente.Send();
        EXPECT_TRUE(Attendre([&] { return vente.Done(); }));
        return Json::Read(vente.Body());
    };
    auto valider = [](const char* produit, const Json& commande) {
        auto request = std::make_shared<PHP_Boutique_AchatOffre>();
        request->id_offre = produit;
        request->transaction_id = commande["commande"].Text();
        request->receipt = commande["recu"].Text();
        // The callback must be in place before the request is sent, as Obtenir waits for it. It
        // carries no value, so the outcome is read from the static status afterwards.
        Obtenir<>([&](auto fin) {
            request->callback_empty = fin;
            ControllerExternalData::SendAction(request);
        });
        return FromValidePaiementMobile::status_achat_offre;
    };
    int jetons = ModelJoueur::jetonsTotal();
    const Json payee = payer("jetons.120");
    // A refused receipt must not use up the order: the same payment is accepted two calls later
    // with the product it was made for, and refused as already delivered after that.
    EXPECT_EQ(valider("jetons.300", payee), StatusAchatOffre::achat_refuse) << "the receipt is for less";
    EXPECT_EQ(valider("jetons.120", Json::Object({{"commande", "A"}, {"recu", "made up"}})), StatusAchatOffre::achat_refuse);
    EXPECT_EQ(valider("jetons.120", payee), StatusAchatOffre::success);
    EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons + 120);
    EXPECT_EQ(valider("jetons.120", payee), StatusAchatOffre::deja_livre);
    EXPECT_EQ(valider("jetons.speciale", payer("jetons.speciale")), StatusAchatOffre::success) << "paid while it ended";
    // Chosen so that jetons + 120 in the last check is exactly the total held now: neither the
    // unknown product nor the balls may add a token.
    jetons = ModelJoueur::jetonsTotal() - 120;
    EXPECT_EQ(valider("rien", payee), StatusAchatOffre::erreur_validation) << "the order stays open";
    EXPECT_EQ(valider("billes.parcours3", payer("billes.parcours3")), StatusAchatOffre::success);
    // Levels count from 0, so the third course is level 2.
    EXPECT_EQ(ModelPusher::NiveauMax, 2) << "balls for a closed level open it";
    EXPECT_EQ(ModelPusher::GetNiveau(2).nbBillesNiveau, 64);
    EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons + 120);
}

TEST_F(EnJeuTest, OffersAreAskedForOnceWhenTheyAreDue) {
    // Static, so that the callback can reach it without a capture; it is emptied because it would
    // otherwise keep its entries when the test is repeated in one process.
    static std::vector<bool> asked;
    asked.clear();
    auto maj = [](bool force) { ActionsBoutique::MajBoutique([](bool fresh) { asked.push_back(fresh); }, force, false); };
    maj(false);
    EXPECT_THAT(asked, ElementsAre(false)) << "what the login told still holds";
    serveur.Ordonner("promo", "600");
    const int sent = requetes.nbActions;
    // The second call comes while the first request is still on its way. Both callbacks must get
    // true, yet the number of requests grows by one.
    maj(true);
    maj(false);
    ASSERT_TRUE(Repos());
    EXPECT_THAT(asked, ElementsAre(false, true, true));
    EXPECT_EQ(requetes.nbActions, sent + 1) << "the second joined the first";
    // The promotion was ordered for 600 seconds, which leaves ten for the exchange itself.
    EXPECT_GT(ModelAchatPromos::TempsRestant(), 590);
    EXPECT_EQ(ModelAchatBilles::ListeOffres.at(0)->GetNbBillesAddPromo().size(), 1u);
    // Moves the end to the present moment, so the bonus has to vanish by the clock alone, with no
    // new answer from the server.
    ModelAchatPromos::HeureFinPromo = ModelPrincipal::GetTimeStamp();
    EXPECT_TRUE(ModelAchatBilles::ListeOffres.at(0)->GetNbBillesAddPromo().empty()) << "it has ended";
}

TEST_F(EnJeuTest, WheelIsPlayedOverScrambledRequests) {
    using W = ParamsMiniJeu_GrumboWheel;
    serveur.Ordonner("minijeu", "1");
    Entrer();
    ASSERT_EQ(ParamsMiniJeux::MinijeuActu, MiniJeuxType::Wheel);
    int gold = ModelJoueur::gold, jetons = ModelJoueur::jetonsTotal(), coups = ParamsMiniJeux::NbCoupsRestants;
    // Collected tokens are held back for a common report. Without the loss of focus below nothing
    // would have to be sent yet, and the restart would not find the two tokens.
    W::CollecteJetonParcours();
    W::CollecteJetonParcours();
    StaticManager::OnFocusOut();  // sends the report that waits for more
    ASSERT_TRUE(Repos());
    Entrer();
    EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons += 2);
    gold += W::GetTirage().gainGold;
    ASSERT_TRUE(Repos());
    // The report of the next spin arrives but its answer doesn't. The gold and the remaining spins
    // after the restart show whether it was counted once.
    serveur.Ordonner("coupe", "0");  // an answer that is lost
    gold += W::GetTirage().gainGold;
    ASSERT_TRUE(Repos());
    Entrer();
    EXPECT_EQ(ModelJoueur::gold, gold) << "the server counted what was reported";
    EXPECT_EQ(ParamsMiniJeux::NbCoupsRestants, coups - 2) << "and the game goes on after a restart";

    while (ParamsMiniJeux::NbCoupsRestants > 0 && !ParamsMiniJeux::Gagne()) gold += W::GetTirage().gainGold;
    // The wheel decides by chance whether the game is won, so both ways must hold. Buying back
    // gives 3 more spins for CoutRachat tokens, and it makes sense after a loss alone.
    if (!ParamsMiniJeux::Gagne()) {
        EXPECT_TRUE(std::get<0>(Obtenir<bool>([](auto fin) { ActionsMiniJeu::RachatMinijeu(fin); })));
        EXPECT_EQ(ParamsMiniJeux::NbCoupsRestants, 3);
        EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons - ParamsMiniJeux::CoutRachat);
    }
    Obtenir<>([](auto fin) { ActionsMiniJeu::FinMinijeu(fin); });
    EXPECT_EQ(ModelJoueur::gold, gold);
    EXPECT_EQ(ModelJoueur::medailles, FromServiceMinijeuBase::MedaillesGagnees);
    EXPECT_FALSE(ParamsMiniJeux::MinijeuEnCours());
}

/// The reward's reply was made before the server knew of the token and the spin, and the ping's before it knew of another token.
TEST_F(EnJeuTest, RepliesOnTheirWayLeaveWhatWasTakenMeanwhile) {
    using W = ParamsMiniJeu_GrumboWheel;
    serveur.Ordonner("minijeu", "1");
    serveur.Ordonner("fin_minijeu", "gagne");
    serveur.Ordonner("jetons", "29");
    Entrer();
    const int gold = ModelJoueur::gold;
    // Not waited for: the spin and the token are taken while this request is under way. Its answer
    // brings older balances, which must be combined with the new gains: gold + gain + 1000, and 29
    // + 1 = 30 tokens.
    ActionsRecompensesExternes::RecupererRecompenseExterneCode("TIRELIRE", {});
    W::GetTirage();
    const int gain = ModelJoueur::gold - gold;
    W::CollecteJetonParcours();
    EXPECT_GT(gain, 0);
    ASSERT_TRUE(Repos());
    EXPECT_EQ(ModelJoueur::gold, gold + gain + 1000);
    EXPECT_EQ(ModelJoueur::jetonsTotal(), 30);
    W::CollecteJetonParcours();
    // jetons stops at 30, while the token above it still counts in jetonsTotal, which must be 31
    // after the refresh and after the restart.
    EXPECT_EQ(ModelJoueur::jetons, 30) << "the purse is full";
    ControllerExternalData::SendRefreshSession();
    ASSERT_TRUE(Repos());
    EXPECT_EQ(ModelJoueur::jetonsTotal(), 31);
    StaticManager::OnFocusOut();
    ASSERT_TRUE(Repos());
    Entrer();
    EXPECT_EQ(ModelJoueur::gold, gold + gain + 1000) << "as the server counts";
    EXPECT_EQ(ModelJoueur::jetonsTotal(), 31);
}

/// The program is killed after each step of a mini-game: the next start takes it up there, also when it was the last one.
class RepriseTest : public EnJeu, public WithParamInterface<std::tuple<MiniJeuxType, const char*>> {
protected:
    // Plays one step of the given game. A throw of the dice and the action of the square it leads
    // to belong together, and for the miner the next gold not yet caught is found before the claw
    // is launched, then brought up by its place in the list.
    static void Jouer(MiniJeuxType jeu) {
        using D = ParamsMiniJeu_GrumboDice;
        using M = ParamsMiniJeu_Miner;
        if (jeu == MiniJeuxType::Clubs) ParamsMiniJeu_GrumboClubs::GetTirage();
        if (jeu == MiniJeuxType::Wheel) ParamsMiniJeu_GrumboWheel::GetTirage();
        if (jeu == MiniJeuxType::Dice) {
            D::TirageDesCochon();
            D::AppliquerActionCase();
        }
        if (jeu == MiniJeuxType::Miner) {
            const auto& objets = M::NiveauEnCours.liste_items;
            const auto reste = std::ranges::find_if(objets, [](const auto& objet) { return !objet.attrape && objet.typeitem == TypeGainSTD::Gold; });
            M::LancerPinceMiner();
            ActionsMiniJeu::RemonterItemMiner(int(reste - objets.begin()), true, false);
        }
    }
    // The miner has no spins to run out of, so for that game winning is the one way to end here.
    static bool Fini() { return ParamsMiniJeux::Gagne() || (ParamsMiniJeux::MinijeuActu != MiniJeuxType::Miner && ParamsMiniJeux::NbCoupsRestants < 1); }
    // What must survive a restart, as four numbers that compare in one go. The miner's items take
    // the place of the spins, and the cards of the clubs count as 0 in other games or once the
    // game is over.
    static std::array<int, 4> Etat() {
        using J = ParamsMiniJeux;
        return {int(J::MinijeuActu), J::NbEtoileRecolte, J::MinijeuActu == MiniJeuxType::Miner ? ParamsMiniJeu_Miner::NiveauEnCours.NbItems : J::NbCoupsRestants,
                J::MinijeuActu == MiniJeuxType::Clubs && !Fini() ? ParamsMiniJeu_GrumboClubs::NbCartesAAfficher() : 0};
    }
};

TEST_P(RepriseTest, TheNextStartTakesItUp) {
    const auto [jeu, fin] = GetParam();
    serveur.Ordonner("minijeu", std::to_string(int(jeu)));
    serveur.Ordonner("fin_minijeu", fin);
    Entrer();
    for (int pas = 0; !Fini(); ++pas) {
        ASSERT_LT(pas, 20);
        // The state before the step is what the server knows so far. It is replaced by the state
        // after the step, unless that step is reported with the end of the game; then the restart
        // must come back to the state before.
        auto connu = Etat();
        Jouer(jeu);
        // The wheel's last spin and the claw's last gold are reported with the game's end
        const bool avecLaFin = jeu == MiniJeuxType::Wheel ? ParamsMiniJeux::NbCoupsRestants < 1 : jeu == MiniJeuxType::Miner && Fini();
        if (!avecLaFin) connu = Etat();
        StaticManager::OnFocusOut();
        ASSERT_TRUE(Repos());
        Entrer();
        ASSERT_EQ(Etat(), connu) << "after step " << pas;
        // The step that was not reported is gone after the restart and has to be played again, or
        // the loop would not reach the end.
        if (avecLaFin) Jouer(jeu);
    }
    Obtenir<>([](auto fini) { ActionsMiniJeu::FinMinijeu(fini); });
    Entrer();
    EXPECT_FALSE(ParamsMiniJeux::MinijeuEnCours());
}
// Four games with three endings each make twelve runs.
INSTANTIATE_TEST_SUITE_P(Games, RepriseTest, Combine(Values(MiniJeuxType::Clubs, MiniJeuxType::Wheel, MiniJeuxType::Dice, MiniJeuxType::Miner),
                                                     Values("gagne", "loup", "perdu")));

TEST_F(EnJeuTest, TheMoneyBoxBeginsAgainWithItsFirstSpin) {
    using C = ParamsMiniJeu_Cashmode;
    serveur.Ordonner("minijeu", std::to_string(int(MiniJeuxType::Cash)));
    Entrer();
    const int gold = ModelJoueur::gold, tirages = C::TiragesRestants();
    // The spin is not reported before the restart, so neither its gold nor the spin used may
    // remain.
    C::TirageJackpot();
    Entrer();
    EXPECT_EQ(C::TiragesRestants(), tirages);
    EXPECT_EQ(ModelJoueur::gold, gold);
}
