/*
 * Logs a player in against the test server and follows the account through language changes,
 * wipes, lost sessions and broken replies. Most tests give the server an order with Ordonner, send
 * a request or log in again, and then read the static models, the stored preferences and the
 * dialog on screen. Those models are shared by the whole program, so a test has to note old values
 * before it acts. Waiting is done by stepping the game with Passer, Attendre or Repos.
 */
#include <gmock/gmock.h>

#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/FromServer/FromTuto.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Models/ToServer/RequetesPusher.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/data/Templates.h"
#include "engine/device/Dialogs.h"
#include "tests/EnJeu.h"

using namespace testing;
using P = PreferencesJoueur;

class LoginTest : public EnJeu {
protected:
    // An empty title stands for no dialog, so one comparison covers both cases.
    static std::string DialogueMontre() { return Dialogs::Shown() ? Dialogs::Shown()->title : ""; }
};

TEST_F(LoginTest, FillsTheModelsAndKeepsThePlayer) {
    int player = ModelJoueur::IDJoueur;
    EXPECT_GT(player, 0);
    EXPECT_TRUE(ModelJoueur::IsCompteActif());
    EXPECT_FALSE(ModelPusher::ParamsNiveaux.empty());
    EXPECT_GT(ParamsGlobal::JetonsMax, 0);
    EXPECT_GT(ModelLangue::ListeLangues.size(), 1u);
    EXPECT_EQ(ModelPersonalisationTextes::VersionActu, "fr_m");
    EXPECT_EQ(ModelTexte::GetTexte(8), "Redémarrer");

    // Copied before the second login; otherwise the stored password would be compared with itself.
    std::string mdp = P::mdp;
    Entrer();
    EXPECT_EQ(ModelJoueur::IDJoueur, player);
    EXPECT_EQ(std::string(P::mdp), mdp);
}

TEST_F(LoginTest, LanguageSwitchBringsItsTexts) {
    bool changed = false;
    ModelLangue::SetLangueActuelle("en", Unowned{[&changed] { changed = true; }});
    ASSERT_TRUE(Attendre([&] { return changed; }));
    EXPECT_EQ(ModelTexte::GetTexte(8), "Restart");
    EXPECT_EQ(ModelJoueur::Langue(), "en");

    changed = false;
    // The language is already loaded, so the callback has to run within this call: no frame is
    // stepped before the check.
    ControllerChargement::ChangeLangue("en", false, false, Unowned{[&changed] { changed = true; }}, false);
    EXPECT_TRUE(changed) << "the texts are there";

    Program::Unload();
    Program::Load({&engineDeclarations, &gameDeclarations});
    // The texts asked for are French, but the language chosen earlier was stored and wins, before
    // any server has answered.
    ModelPersonalisationTextes::Init("fr");
    EXPECT_EQ(ModelTexte::GetTexte(8), "Restart") << "known before any request";
    Entrer();
    EXPECT_EQ(ModelTexte::GetTexte(8), "Restart") << "the server knows the account's language";
}

TEST_F(LoginTest, AfterAWipeTheNextPlayerKeepsHisLanguage) {
    const struct {
        // Refers to the preference itself, so the assignment in the loop writes to the store.
        const P::Text& stored;
        const char* langue;
    } cases[] = {{P::TxtPerso_Langue, "fr"}, {P::TxtPerso_Langue, "en"}, {P::langue_joueur, "fr"}};  // the device's; the player's own
    for (const auto& c : cases) {
        // The wipe has to come before the write, or it would take the language under test with it.
        P::ResetAll();
        c.stored = std::string(c.langue);
        bool entre = false;
        ComportementLogin::Start(Unowned{[&](bool) { entre = true; }});
        ASSERT_TRUE(Attendre([&] { return entre; }));
        EXPECT_EQ(ModelJoueur::Langue(), c.langue);
        EXPECT_EQ(ModelPersonalisationTextes::Langue, c.langue) << "a change of gender asks for texts in it";
        EXPECT_EQ(ModelPersonalisationTextes::VersionActu.substr(0, 2), c.langue);
    }
}

TEST_F(LoginTest, RequestsBeforeTheLoginAreDropped) {
    ControllerExternalData::Clear();
    bool answered = false;
    auto ping = std::make_shared<PHP_RefreshSession>();
    // Both ways of ending set the same flag, so silence really means that the request was dropped,
    // not that it failed.
    ping->callback_empty = ping->callback_fail = Unowned{[&answered] { answered = true; }};
    ControllerExternalData::SendAction(ping);
    Passer(1);
    EXPECT_FALSE(answered);
    // Set by hand in place of a login. The same ping that was dropped before is now answered.
    ControllerExternalData::LoginReady = true;
    ControllerExternalData::SendAction(ping);
    EXPECT_TRUE(Attendre([&] { return answered; }));
}

TEST_F(LoginTest, ATutorialClickEndsWithItsSession) {
    // Static because the action registered below captures nothing and is not removed at the end of
    // the test.
    static bool overlay;
    serveur.Ordonner("tuto");
    Entrer();
    Templates::Instantiate("Cadre/Chargement");
    StaticManager::AddOnOverlayShowHideAction([](bool visible) { overlay = visible; });
    for (bool textes : {false, true}) {  // restarted at once, or while the texts change after the question of the gender
        ComportementErreurs::PreventResetGame = false;
        ModelTuto::FromServer(Json::Read("[[101,0,[],7,[8]]]"), TypeTuto::STD);
        ModelTuto::GetTutoActu()->ClicBouton(0, {}, "");
        FromTuto::ChargementDesTextes = textes;
        // In the second pass the request made by the click comes to rest before the reset; in the
        // first pass the reset comes right on top of it.
        if (textes) Repos();
        GameController::ResetGame();
        ASSERT_TRUE(Attendre([] { return !GameController::IsDeco; })) << textes;
        // Time for a late overlay or dialog to show itself, which would belong to the session that
        // is gone.
        Passer(3);
        EXPECT_FALSE(overlay) << textes;
        EXPECT_EQ(DialogueMontre(), "") << textes;
    }
}

// What goes wrong on the way

TEST_F(LoginTest, ServerThatStaysDownEndsWithoutInternet) {
    // The session is good and only the address changes, so each new attempt fails in the same way
    // until the game gives up.
    ParamServeur::SetService("http://127.0.0.1:9");
    EXPECT_FALSE(Envoyer(std::make_shared<PHP_RefreshSession>()));
    EXPECT_TRUE(GameController::IsDeco);
    EXPECT_EQ(DialogueMontre(), ModelTexte::GetTexte(22));
    // An unreachable server must not cost the player his stored number, without which he could not
    // come back to his account.
    EXPECT_NE(P::no_joueur(), 0);
}

TEST_F(LoginTest, WhoLogsInElsewhereIsToldHere) {
    // The login is sent by hand with the same account and another uid. It goes past the game's own
    // session code, so the game learns of it only when its next request is refused.
    HttpForm ailleurs;
    for (const auto& [nom, valeur] : {std::pair<const char*, std::string>{"uid", "elsewhere"}, {"xml_id", "1"}, {"mdp", P::mdp}}) ailleurs.Add(nom, valeur);
    ailleurs.Add("no_joueur", ModelJoueur::IDJoueur);
    HttpRequest login(serveur.Adresse() + "SERVICES/login.php");
    login.SetBody(ailleurs);
    login.Send();
    ASSERT_TRUE(Attendre([&] { return login.Done(); }));
    EXPECT_FALSE(Envoyer(std::make_shared<PHP_Pusher_LancerBille>(0, true)));
    EXPECT_EQ(DialogueMontre(), ModelTexte::GetTexte(15));
    // Logging in again takes the session back from the other device.
    GameController::ResetGame();
    ASSERT_TRUE(Attendre([] { return !GameController::IsDeco; }));
    EXPECT_TRUE(Envoyer(std::make_shared<PHP_RefreshSession>())) << "he goes on here";
}

TEST_F(LoginTest, SlowServerShowsItselfAfterFourSeconds) {
    Templates::Instantiate("Cadre/Chargement");
    serveur.Ordonner("delai", "100");
    bool answered = false;
    auto ping = std::make_shared<PHP_RefreshSession>();
    ping->callback_empty = Unowned{[&answered] { answered = true; }};
    ControllerExternalData::SendAction(ping);
    // The two waits lie on either side of the limit: at 3.9 seconds nothing may show, at 4.1 the
    // overlay must.
    Passer(3.9);
    EXPECT_FALSE(ScreenLoader::HasOverlayReseau);
    Passer(0.2);
    EXPECT_TRUE(ScreenLoader::HasOverlayReseau);
    Passer(12);  // its time is over, and it is sent again
    // Only callback_empty is set, so a request that ended in failure would leave this waiting in
    // vain.
    EXPECT_TRUE(Attendre([&] { return answered; }));
    Passer(1);
    EXPECT_FALSE(ScreenLoader::HasOverlayReseau);
}

TEST_F(LoginTest, LaunchCountsOnceWhateverHappens) {
    int player = ModelJoueur::IDJoueur;
    // Each trouble strikes one launch. Where the reply breaks off after the launch was counted,
    // sending it again must bring back that same launch and not play a second one.
    const std::pair<const char*, const char*> troubles[] = {
        {"erreur", "101"},               // the session is lost, and renewed behind the player's back
        {"erreur", "108"},               // come again
        {"coupe:service_pusher", "40"},  // the launch counted, its reply broke off
        {"coupe:service_pusher", "0"},
        {"statut:service_pusher", "503"},
    };
    for (auto [order, value] : troubles) {
        int before = ModelJoueur::nb_billes_jouees;
        // Emptied so that steps left by the previous launch cannot pass for this one's reply.
        ModelPusher::SequencesLanceBille.clear();
        serveur.Ordonner(order, value);
        EXPECT_TRUE(Envoyer(std::make_shared<PHP_Pusher_LancerBille>(0, true))) << order << " " << value;
        ASSERT_FALSE(ModelPusher::SequencesLanceBille.empty()) << "the launch's own reply";
        const auto& depart = ModelPusher::SequencesLanceBille[0]->As<SequenceStart>();
        // The first step tells how many balls were launched. With one ball the count goes from,
        // say, 10 to 11; a launch counted twice would give 12.
        EXPECT_EQ(ModelJoueur::nb_billes_jouees, before + depart.nbBillesLancees) << order << " " << value;
        EXPECT_EQ(ModelJoueur::IDJoueur, player);
        EXPECT_FALSE(GameController::IsDeco);
    }
}

TEST_F(LoginTest, ARenewedSessionLeavesWhatThePlayerIsAt) {
    serveur.Ordonner("minijeu", std::to_string(int(MiniJeuxType::Wheel)));
    Entrer();
    ASSERT_TRUE(ParamsMiniJeux::MinijeuEnCours());
    // Raises the model by 7 without telling the server. If renewing the session filled the model
    // again from the server's figures, these 7 would be gone.
    const int etoiles = ParamsMiniJeux::NbEtoileRecolte += 7;  // the server hears of the last draws later
    serveur.Ordonner("erreur", "101");
    EXPECT_TRUE(Envoyer(std::make_shared<PHP_RefreshSession>()));
    EXPECT_EQ(ParamsMiniJeux::NbEtoileRecolte, etoiles);

    // This time the lost session hits the language change itself. The renewed login must not put
    // the old language back over the new one.
    serveur.Ordonner("erreur", "101");
    ModelLangue::SetLangueActuelle("en", [] {});
    ASSERT_TRUE(Repos());
    EXPECT_EQ(ModelJoueur::Langue(), "en");
    EXPECT_EQ(ModelTexte::GetTexte(8), "Restart");
}

TEST_F(LoginTest, OnlyTheServersOwnWordCostsTheAccount) {
    int player = P::no_joueur();
    const std::string id = "\"xml_id\":\"?\",\"status\":";
    // The account is kept when the fatal word is merely a friend's name, or when the reply is cut
    // short or has something in front of it. It is lost when the word is the status, the message
    // of an error or the whole body, or when the status carries the id 3004.
    const struct {
        std::string body;
        bool kept;
    } cases[] = {
        {R"({"status":"OK","liste_amis":[[1,"MAUVAIS_MDP"]]})", true},
        {R"({"status":"OK","liste_amis":[[1,"MAUVAIS_MDP")", true},
        {R"(x{"status":"OK","nom":"JOUEUR_INNEXISTANT"})", true},
        {R"({"status":"OK","CLIENT__tuto":{"erreur":{"msg":"MAUVAIS_MDP"}}})", false},
        {R"({"status":"JOUEUR_INNEXISTANT"})", false},
        {"MAUVAIS_MDP", false},
        {R"({"status":{"id":3004,"message":"x"}})", false},
    };
    for (const auto& c : cases) {
        ComportementErreurs::PreventResetGame = false;
        // An earlier case may have cleared the number and closed the session, so each one starts
        // by putting both back.
        P::SetNoJoueur(player);
        ControllerExternalData::Clear();
        ControllerExternalData::LoginReady = true;
        serveur.Ordonner("corps:service_ping", c.body);
        EXPECT_FALSE(Envoyer(std::make_shared<PHP_RefreshSession>())) << c.body;
        EXPECT_EQ(P::no_joueur(), c.kept ? player : 0) << c.body;
        // Losing the account does not take back the player's consent to the terms.
        EXPECT_EQ(P::Accepted_CGU, 1);
    }
}
