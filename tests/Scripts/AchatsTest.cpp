/*
 * Buys token packs through the game's real purchase code, with a store and a server that can be
 * ordered to fail, and compares the balance with what was paid. A purchase goes from Acheter,
 * which stops at the store's window, to Repondre; Transmettre then moves the network alone, while
 * Passer lets the game read answers and send what follows. Relancer stands for a kill and a new
 * start, after which Livre tells how many tokens came since `avant`. The rule behind nearly all
 * the tests is that a paid order is delivered exactly once, to the right player, whichever step
 * was lost.
 */
#include <algorithm>
#include <filesystem>
#include <functional>
#include <random>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Boutique/AppStore_IAPv5.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/ComportementByDevice/ConnectWithApple.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/ToServer/RequetesBoutique.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "engine/device/Purchases.h"
#include "engine/files/Files.h"
#include "tests/EnJeu.h"

namespace {

/// Purchases for money, against a store and a server that fail at each step.
struct AchatsTest : EnJeu {
    void SetUp() override {
        EnJeu::SetUp();
        Ouvrir();
    }
    /// As the first view does it.
    void Ouvrir(bool pret = true) {
        EXPECT_EQ(std::get<0>(Obtenir<bool>([](auto fin) { AppStore_IAPv5::Initialize(fin); })), pret);
        Passer(0.1);
        Repos();
    }
    /// The program is killed, and started again.
    void Relancer(bool nouveau = false) {
        Entrer(nouveau);
        // The same player keeps the balance from before his purchase, so that Livre still counts
        // what a restart delivers. A new player is measured from his own first balance, which is
        // known only after Entrer.
        avant = nouveau ? ModelJoueur::jetonsTotal() : avant;
        Ouvrir();
        Calme();
    }
    void Calme() {
        // Several rounds, because an answer can lead to another request and a retry can wait for
        // game time. Together they let at least ten seconds pass.
        for (int i = 0; i < 4; ++i) {
            Passer(2.5);
            Attendre([] { return Http::Running() == 0; });
            Repos();
        }
    }

    /// What was sent arrives and is answered; the game has not read it yet.
    static void Transmettre() {
        while (Http::Running() > 0) Http::Update(1);
    }

    /// Nothing is under way but what the server holds back.
    bool RetientLeReste() const {
        const auto ports = serveur.Retenus();
        return ports && Http::AllRunFrom(*ports);
    }

    /// Up to the store's question.
    void Acheter() {
        avant = ModelJoueur::jetonsTotal();
        // Emptied for each purchase, since the callback takes a result that is already there for a
        // second call.
        fini.reset();
        // Offer 4 is the pack of 120 tokens that the tests count with.
        AppStore_IAPv5::BuyConsumable(ParamsAchatsJetons::liste_offres.at(4), Unowned{[this](const AppStore_IAPv5::Resultat& r) {
            EXPECT_FALSE(fini) << "told once";
            fini = r;
        }});
        ASSERT_TRUE(Attendre([] { return bool(FenetreDoublure::Ouverte()); }));
    }
    // The store's window has to be open, which Acheter makes sure of.
    void Repondre(const char* reponse) {
        FenetreDoublure::Ouverte()->Repondre(reponse);
    }
    bool Fini() {
        return Attendre([this] { return fini.has_value(); });
    }
    int Livre() const { return ModelJoueur::jetonsTotal() - avant; }

    std::optional<AppStore_IAPv5::Resultat> fini;
    int avant = 0;
};

TEST_F(AchatsTest, PaidDeliveredConfirmed) {
    Acheter();
    Repondre("Oui");
    ASSERT_TRUE(Fini());
    EXPECT_TRUE(fini->success && fini->validatedByServer);
    EXPECT_EQ(Livre(), 120);
    Relancer();
    EXPECT_EQ(Livre(), 120);
}

TEST_F(AchatsTest, NothingIsChargedUnlessThePlayerPays) {
    Acheter();
    Repondre("Non");
    ASSERT_TRUE(Fini());
    // A player who says no gets no error message, while a refused payment below is an error with a
    // message and not a cancellation.
    EXPECT_TRUE(fini->canceled && fini->errorMessage.empty());
    magasin.Ordonner("suite", "refuse");
    Acheter();
    Repondre("Oui");
    ASSERT_TRUE(Fini());
    EXPECT_FALSE(fini->success || fini->canceled || fini->errorMessage.empty());
    Acheter();
    Relancer();  // while the store asks
    EXPECT_EQ(Livre(), 0);
}

// Each ends with the game killed after the payment.
TEST_F(AchatsTest, WhatWasPaidComesOnceWhateverHappens) {
    for (const char* panne : {"killed at the payment", "answer of the store lost", "answer of the server lost", "server down", "store away"}) {
        SCOPED_TRACE(panne);
        const std::string quoi = panne;
        if (quoi.starts_with("answer of the store")) magasin.Ordonner("suite", "perdu");
        Acheter();
        Repondre("Oui");
        // The store has now taken the payment, but the game hasn't read its answer. Faults of the
        // server are ordered only after this, so that they hit the check of the order and not the
        // payment.
        Transmettre();
        if (quoi.starts_with("answer of the server")) serveur.Ordonner("coupe", "0");
        if (quoi == "server down") serveur.Ordonner("statut", "500");
        if (quoi == "store away") magasin.Ordonner("absent", "1");
        if (quoi != "killed at the payment") {
            // The game reads the store's answer and sends what follows, that request is carried
            // out or fails, and the game then sees the result. A game killed at the payment skips
            // all three.
            Passer(0.1);
            Transmettre();
            Passer(0.1);
        }
        magasin.Ordonner("absent", "0");
        Relancer();
        EXPECT_EQ(Livre(), 120);
        // The second start would show an order that is delivered again. Acheter takes a new
        // balance in each round, so it is 120 every time.
        Relancer();
        EXPECT_EQ(Livre(), 120);
    }
}

/// The program is killed with its server and its store, which keep what they had written.
struct AchatsTuesTest : AchatsTest {
    void SetUp() override {
        // The files of an earlier test have to go before Renaitre opens them, and the server and
        // store must exist before the base SetUp, which asks for their addresses to log in.
        for (const char* fichier : {"serveur", "magasin"}) std::filesystem::remove(Fichier(fichier));
        Renaitre();
        AchatsTest::SetUp();
        ASSERT_TRUE(Envoyer(std::make_shared<PHP_Boutique_GetOffres>(true)));  // the server would give a silent player's place away
    }
    static std::string Fichier(const std::string& nom) { return Files::DataFolder() + "/tue-" + nom + ".json"; }
    std::string Adresse() override { return leServeur->Adresse(); }
    std::string AdresseMagasin() override { return leMagasin->Adresse(); }

    // Stops the game first, then replaces server and store by new ones that read the same files.
    // The old ones are gone before the new ones open them. The program is left unloaded, so Entrer
    // has to follow.
    void Renaitre() {
        Program::Unload();
        leServeur.reset();
        leMagasin.reset();
        leServeur = std::make_unique<ServeurLocal>(ServeurLocal::Options{.fichier = Fichier("serveur")});
        leMagasin = std::make_unique<Magasin>(Fichier("magasin"));
        leServeur->AvecMagasin(leMagasin->Adresse());
    }

    std::unique_ptr<ServeurLocal> leServeur;
    std::unique_ptr<Magasin> leMagasin;
};

TEST_F(AchatsTuesTest, AtEachStepOfAPurchase) {
    leServeur->Ordonner("compte", "1");  // or what he bought would be that of the next guest
    bool fin = false;
    // Each round kills everything one step later than the one before, until a round gets through
    // the whole purchase.
    for (int pas = 1; !fin; ++pas) {
        SCOPED_TRACE("killed after step " + std::to_string(pas));
        Acheter();
        Repondre("Oui");
        // Even steps move the network, odd ones let the game run until it sends something or has
        // finished. With pas at 3, an answer arrives, the game reads it and asks again, and that
        // answer arrives but stays unread.
        for (int i = 0; i < pas; ++i) {  // an answer arrives; the game reads it, and asks for the next thing
            if (i % 2 == 0) Transmettre();
            else while (!fini && Http::Running() == 0) Frame::Step();
        }
        fin = fini && Http::Running() == 0;
        // The login of another player below replaces these values and `avant`, so they are kept
        // here to bring the buyer back.
        const int acheteur = PreferencesJoueur::no_joueur(), base = PreferencesJoueur::no_base, avantAchat = avant;
        const std::string mdp = PreferencesJoueur::mdp;

        Renaitre();
        // A new player on the same device meets the open order first and must get nothing from it.
        Relancer(true);
        EXPECT_EQ(Livre(), 0) << "for another account";

        PreferencesJoueur::SetNoJoueur(acheteur);
        PreferencesJoueur::mdp = mdp, PreferencesJoueur::no_base = base;
        // Written to the device, because Renaitre unloads the program and the next login takes the
        // player that the device knows.
        PreferencesJoueur::Save();
        Renaitre();
        // The buyer's first start finds neither the store nor a working server, so the shop can't
        // open. The order has to outlast that too.
        leMagasin->Ordonner("absent");
        leServeur->Ordonner("statut", "500");
        Entrer();
        Ouvrir(false);
        avant = avantAchat;
        leMagasin->Ordonner("absent", "0");

        // Killed twice more, each time with a shop service that fails at first. The first pass has
        // to deliver, the second must not add to it.
        for (int i = 0; i < 2; ++i) {
            Renaitre();
            leServeur->Ordonner("statut:service_boutique", "500");
            Relancer();
            EXPECT_EQ(Livre(), 120);
        }
    }
}

// Whatever meets whatever: in the end all that the store sold is delivered, once.
TEST_F(AchatsTuesTest, AnyTroubleAtAnyMoment) {
    // Taken once for all seeds: the store's file keeps the orders of every round, so the sum below
    // also goes back to the start.
    const int depart = ModelJoueur::jetonsTotal();
    const auto& offres = ParamsAchatsJetons::liste_offres;
    std::mt19937 hasard;
    const auto tirer = [&](size_t nombre) { return hasard() % nombre; };
    // Buys a random pack and pays if the store's window is there within five frames. When the
    // store is away or another purchase is under way, there may be no window, and then nothing is
    // paid here.
    const auto payer = [&] {
        AppStore_IAPv5::BuyConsumable(offres.at(tirer(offres.size())), {});
        for (int frame = 0; frame < 5 && !FenetreDoublure::Ouverte(); ++frame) Frame::Step();
        if (FenetreDoublure::Ouverte()) Repondre("Oui");
    };
    const std::vector<std::pair<const char*, std::function<void()>>> rencontres = {
        {"answer of the server lost", [&] { leServeur->Ordonner("coupe:service_boutique", "0"); }},
        {"server down", [&] { leServeur->Ordonner("statut:service_boutique", "500"); }},
        {"server slow", [&] { leServeur->Ordonner("delai:service_boutique", "0.1"); }},
        {"answer of the store lost", [&] { leMagasin->Ordonner("suite", "perdu"); }},
        {"deferred", [&] { leMagasin->Ordonner("suite", "differe"); }},
        {"approved", [&] { leMagasin->Ordonner("accord"); }},
        {"store away", [&] { leMagasin->Ordonner("absent"); }},
        {"store back", [&] { leMagasin->Ordonner("absent", "0"); }},
        {"the player leaves", [] { ControllerExternalData::EnvoyerAvantArret(); }},
        {"the game starts anew", [] {
            AppStore_IAPv5::ResetBoutique();
            AppStore_IAPv5::Initialize({});
        }},
        {"all killed", [&] {
            Renaitre();
            Entrer();
            AppStore_IAPv5::Initialize({});
        }},
    };
    for (unsigned graine = 1; graine <= 8; ++graine) {
        // Each round draws from its own seed, so a failing round can be drawn again by its number.
        // The trace lists what happened in it.
        hasard.seed(graine);
        std::string suite;
        for (int pas = 0; pas < 6; ++pas) {
            const auto& [nom, arrive] = rencontres[tirer(rencontres.size())];
            suite += std::string(nom) + ", ";
            // A payment comes first, then the trouble, each followed by 0 to 199 frames, so that
            // the trouble falls at different points of a purchase.
            for (const auto& quoi : {std::function<void()>(payer), arrive}) {
                quoi();
                for (size_t frame = tirer(200); frame > 0; --frame) {
                    // Network time moves by a millisecond in one frame out of eight and stands
                    // still in the others, which spreads the answers over many frames.
                    Http::Update(frame % 8 == 0);
                    Frame::Step();
                }
            }
        }
        SCOPED_TRACE(suite);
        // The store comes back and approves the deferred payments. Without that, some orders would
        // rightly stay open and the sums could not agree.
        leMagasin->Ordonner("absent", "0");
        leMagasin->Ordonner("accord");
        Renaitre();
        for (int i = 0; i < 2; ++i) Relancer();
        int vendus = 0;
        // What was sold is read from the store's own file and not from the game, so an order that
        // the game forgot is counted as well.
        for (const Json& commande : Json::Read(Files::Read(Fichier("magasin")).value_or("")).Items()) {
            EXPECT_EQ(commande["etat"].Text(), "confirmee");
            for (const auto& offre : offres)
                if (offre->id_offre() == commande["produit"].Text()) vendus += offre->nb_jetons;
        }
        // Stops at the first difference, since the sums run on and would be wrong in all later
        // rounds.
        ASSERT_EQ(ModelJoueur::jetonsTotal() - depart, vendus);
    }
}

TEST_F(AchatsTest, AnotherAccountOfTheDeviceDoesNotGetItAgain) {
    Acheter();
    Repondre("Oui");
    Transmettre();
    serveur.Ordonner("coupe", "0");  // delivered, yet the game never hears of it and does not confirm
    Passer(0.1);
    Transmettre();
    // The store still has the order open, so the new player's game can find it. The server has
    // already delivered it to the buyer and must not do so a second time.
    Relancer(true);
    EXPECT_EQ(Livre(), 0);
}

// The game is installed anew: a guest of before cannot be played any more, an account can.
TEST_F(AchatsTest, AnOpenOrderFollowsAGuestAndWaitsForAnAccount) {
    for (const bool compte : {false, true}) {
        SCOPED_TRACE(compte);
        Entrer(true);
        if (compte) serveur.Ordonner("compte", "1");
        Ouvrir();
        Acheter();
        Repondre("Oui");
        ASSERT_TRUE(Fini());  // the server has heard of him: a new account is another player
        // This second order is paid, but the game is installed anew before it reads the store's
        // answer.
        Acheter();
        Repondre("Oui");
        Transmettre();
        Relancer(true);
        // What a guest paid for goes to the new player, and the order is closed. What belongs to
        // an account is not given to him and stays open at the store, as the count below checks.
        EXPECT_EQ(Livre(), compte ? 0 : 120);
        std::optional<size_t> ouvertes;
        PurchaseService::Device->FindOpenOrders(Unowned{[&](const auto& ordres) { ouvertes = ordres ? ordres->size() : 0; }});
        EXPECT_TRUE(Attendre([&] { return ouvertes.has_value(); }));
        EXPECT_EQ(ouvertes, compte ? 1u : 0u);
    }
}

TEST_F(AchatsTest, AStoreThatWasSilentAtTheStartSellsAndDeliversLater) {
    Acheter();
    Repondre("Oui");
    Transmettre();
    magasin.Ordonner("absent");
    Entrer();
    Ouvrir(false);
    EXPECT_EQ(ParamsAchatsJetons::liste_offres.at(4)->prix, "");
    magasin.Ordonner("absent", "0");
    // The test calls nothing here: the game itself has to turn to the store again, load the prices
    // and find the paid order.
    Passer(30);
    Calme();
    EXPECT_EQ(Livre(), 120);
    EXPECT_EQ(ParamsAchatsJetons::liste_offres.at(4)->prix, "7,99 €");
}

// The purchase fails for the player, who was charged: of an offer that has ended since.
TEST_F(AchatsTest, ALateAnswerOfTheStoreIsMadeGoodInTheSameRun) {
    const auto& offres = ParamsAchatsJetons::liste_offres;
    // A special offer can leave the list while the test runs, so the test holds on to the offer
    // itself and not to its place.
    const auto offre = *std::find_if(offres.begin(), offres.end(), [](const auto& o) { return o->isSpecial; });
    for (const char* panne : {"answer lost", "paid after five minutes"}) {
        SCOPED_TRACE(panne);
        const bool tard = std::string(panne).starts_with("paid");
        if (!tard) magasin.Ordonner("suite", "perdu");
        avant = ModelJoueur::jetonsTotal();
        std::optional<bool> achete;
        ActionsBoutique::AchatOffre(offre, Unowned{[&](bool ok, const std::string&) { achete = ok; }});
        ASSERT_TRUE(Attendre([] { return bool(FenetreDoublure::Ouverte()); }));
        // One second more than five minutes, with the store's window still open. The player's
        // answer comes only after that.
        if (tard) Passer(301);
        Repondre("Oui");
        ASSERT_TRUE(Attendre([&] { return achete.has_value(); }));
        // The buyer is told of a failure although he was charged. The tokens then have to come
        // without a restart, and the restart after that must not bring them again.
        EXPECT_FALSE(*achete);
        Calme();
        EXPECT_EQ(Livre(), offre->nb_jetons);
        Relancer();
        EXPECT_EQ(Livre(), offre->nb_jetons);
    }
}

TEST_F(AchatsTest, ALateApprovalIsDelivered) {
    magasin.Ordonner("suite", "differe");
    Acheter();
    Repondre("Oui");
    ASSERT_TRUE(Fini());
    // A deferred payment ends like a cancelled one for whoever waits. The order is delivered once
    // the store approves it, in the same run and without a new purchase.
    EXPECT_TRUE(fini->canceled);
    Calme();
    EXPECT_EQ(Livre(), 0);
    magasin.Ordonner("accord");
    Calme();
    EXPECT_EQ(Livre(), 120);
}

TEST_F(AchatsTest, ASecondPurchaseFailsAlone) {
    Acheter();
    bool refuse = false;
    AppStore_IAPv5::BuyConsumable(ParamsAchatsJetons::liste_offres.at(0), Unowned{[&](const AppStore_IAPv5::Resultat& r) { refuse = !r.success; }});
    // The refusal comes inside the call, before a frame passes, and the first purchase has not
    // been told anything.
    EXPECT_TRUE(refuse && !fini);
    Repondre("Oui");
    ASSERT_TRUE(Fini());
    EXPECT_TRUE(fini->success);
    EXPECT_EQ(Livre(), 120);
}

TEST_F(AchatsTest, TwoAtOnceWhileThePlayerLeaves) {
    magasin.Ordonner("suite", "perdu");
    Acheter();
    Repondre("Oui");
    ASSERT_TRUE(Fini());
    const int depart = avant;
    const double heure = double(time(nullptr));
    serveur.SuivreHorloge(heure);
    // The server's clock stands at `heure`, so a delay of 60 holds the shop's answers back until
    // the test moves that clock on.
    serveur.Ordonner("delai:service_boutique", "60");
    serveur.Ordonner("achat", "must_retry");  // for the first of them
    // Attendre would hold game time still while the server keeps its answer. Here each frame moves
    // both the network and the game, so the second purchase can go on behind the first.
    auto passer = [](auto jusqua) {
        for (int frame = 0; frame < 2000 && !jusqua(); ++frame) {
            Http::Update(1);
            Frame::Step();
        }
        return jusqua();
    };
    ASSERT_TRUE(passer([] { return bool(requetes.actionActu); })) << "the lost one is found and checked";
    AppStore_IAPv5::BuyConsumable(ParamsAchatsJetons::liste_offres.at(4), {});
    ASSERT_TRUE(passer([] { return bool(FenetreDoublure::Ouverte()); }));
    Repondre("Oui");
    ASSERT_TRUE(passer([] { return !requetes.queue.empty(); })) << "the new one waits behind it";
    // The first check is released while the second is sent because the player leaves, so the
    // server has both to deal with.
    serveur.SuivreHorloge(heure + 60);
    ControllerExternalData::EnvoyerAvantArret();
    Transmettre();
    Relancer();
    // Two packs of 120, one from the lost answer and one from the new purchase.
    EXPECT_EQ(ModelJoueur::jetonsTotal() - depart, 240);
}

// Nobody waits for an order that was left open, so the game goes on while it cannot be checked.
TEST_F(AchatsTest, AShopThatFailsAloneDoesNotStopTheGame) {
    Acheter();
    Repondre("Oui");
    Transmettre();
    for (const char* panne : {"statut", "delai"}) {
        SCOPED_TRACE(panne);
        Entrer();
        const std::string ordre = std::string(panne) + ":service_boutique";
        // The count of cleared queues is noted after the login. Were it to change in the loop, the
        // trouble of the shop would have restarted the game.
        const int connexions = requetes.nbClears;
        const double heure = double(time(nullptr));
        int joue = 0;
        AppStore_IAPv5::Initialize({});
        // A hundred seconds of game time, with the server's clock moved on by a sixtieth of a
        // second per frame to match.
        for (int frame = 0; frame < 60 * 100; ++frame) {
            serveur.SuivreHorloge(heure + frame / 60.);
            // Ordered again in each frame, so that every try of the shop meets the fault and not
            // just the first.
            serveur.Ordonner(ordre, panne[0] == 's' ? "500" : "60");
            // An ordinary request goes out every ten seconds, ten in all, and at least five must
            // be answered while the shop fails.
            if (frame % 600 == 0) {
                auto ping = std::make_shared<PHP_RefreshSession>();
                ping->callback_empty = Unowned{[&joue] { ++joue; }};
                ControllerExternalData::SendAction(ping);
            }
            while (!RetientLeReste()) Http::Update(1);
            Frame::Step();
        }
        EXPECT_EQ(requetes.nbClears, connexions) << "no restart";
        EXPECT_GE(joue, 5);
        serveur.Ordonner(ordre, "");
    }
    Relancer();
    EXPECT_EQ(Livre(), 120);
}

TEST_F(AchatsTest, TheGameStartsAnewUnderTheWindowOfTheStore) {
    Acheter();
    // The shop is reset while the window is open, so the payment below reaches a game that no
    // longer knows who asked for it. It is delivered as an open order, without the old callback.
    AppStore_IAPv5::ResetBoutique();
    Ouvrir();
    Calme();
    Repondre("Oui");
    Calme();
    EXPECT_EQ(Livre(), 120);
    EXPECT_FALSE(fini) << "who waited for it is gone";
}

// In another language, or with packs that the server added.
TEST_F(AchatsTest, EachStartOfTheGameAsksForThePrices) {
    const auto pack = ParamsAchatsJetons::liste_offres.at(4);
    EXPECT_EQ(pack->prix, "7,99 €");
    ModelJoueur::SetLangue("en");
    for (const char* absent : {"0", "1"}) {
        // The second round has no store. The shop still opens, and the price stays as the first
        // round left it.
        magasin.Ordonner("absent", absent);
        AppStore_IAPv5::ResetBoutique();
        Ouvrir();
        EXPECT_EQ(pack->prix, "€7.99");
    }
}

TEST_F(AchatsTest, AnOfferThatEndsWhileTheServerIsSilent) {
    const auto& offres = ParamsAchatsJetons::liste_offres;
    const auto offre = *std::find_if(offres.begin(), offres.end(), [](const auto& o) { return o->isSpecial; });
    avant = ModelJoueur::jetonsTotal();
    serveur.Ordonner("statut:service_boutique", "500");  // it never hears that the payment has begun
    ActionsBoutique::AchatOffre(offre, {});
    // Waits by single frames, up to one second, for a window that has to open although the server
    // fails.
    for (int frame = 0; frame < 60 && !FenetreDoublure::Ouverte(); ++frame) Frame::Step();
    Repondre("Oui");
    Transmettre();
    Relancer();
    EXPECT_EQ(Livre(), offre->nb_jetons);
}

// He pays, and signs in to his account before the order is delivered.
TEST_F(AchatsTest, WhatAGuestBoughtComesToHisAccount) {
    auto entrerAvec = [](const char* reponse) {
        bool fini = false;
        ConnectWithApple::Connect(Unowned{[&fini] { fini = true; }});
        EXPECT_TRUE(Attendre([] { return bool(FenetreDoublure::Ouverte()); }));
        FenetreDoublure::Ouverte()->Repondre(reponse);
        const int joueur = PreferencesJoueur::no_joueur();
        // Signing in either ends with the callback or changes the player, so the wait takes
        // whichever comes first.
        EXPECT_TRUE(Attendre([&] { return fini || PreferencesJoueur::no_joueur() != joueur; }));
        Repos();
    };
    entrerAvec("Nouveau");
    const int compte = PreferencesJoueur::no_joueur(), jetons = ModelJoueur::jetonsTotal();
    Entrer(true);
    Ouvrir();
    // The guest is charged but gets nothing yet, and the store then stays away during the sign-in.
    // The order is therefore still open when the player has become the account.
    magasin.Ordonner("suite", "perdu");
    Acheter();
    Repondre("Oui");
    ASSERT_TRUE(Fini());
    magasin.Ordonner("absent");
    entrerAvec("0");
    ASSERT_EQ(PreferencesJoueur::no_joueur(), compte);
    magasin.Ordonner("absent", "0");
    Relancer();
    // Counted from the account's own balance, noted before the guest existed.
    EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons + 120);
}

// Who does not see his balls come orders them again.
TEST_F(AchatsTest, AnOrderThatASlowServerReachesAfterTheNextLoginIsNotCarriedOut) {
    const int jetons = ModelJoueur::jetonsTotal();
    const double heure = double(time(nullptr));
    serveur.SuivreHorloge(heure);
    serveur.Ordonner("delai:service_boutique", "60");
    ModelAchatBilles::ListeOffres.at(0)->Acheter({});
    const auto retenues = [this](size_t nombre) {
        const auto ports = serveur.Retenus();
        return ports && ports->size() == nombre;
    };
    // Game time stands still until the server holds the order, so that the game can't give up on
    // it meanwhile.
    while (!retenues(1)) {
        Http::Update(1);
        Frame::Step(0);
    }
    // The new login comes while the order is still held back. Only then does the clock let the
    // server reach it.
    Entrer();
    serveur.SuivreHorloge(heure + 60);
    while (!retenues(0)) Http::Update(1);
    // The balance is asked of the server itself, since the game would not hear of tokens spent by
    // an order from before its login.
    EXPECT_EQ(serveur.Avoirs()["jetons"].Int(), jetons);
}

}  // namespace
