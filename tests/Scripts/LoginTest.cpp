#include <gmock/gmock.h>

#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "engine/data/Templates.h"
#include "engine/device/Dialogs.h"
#include "tests/Scripts/Jeu.h"

using namespace testing;
using P = PreferencesJoueur;

class LoginTest : public Jeu {
protected:
    static std::string DialogueMontre() { return Dialogs::Shown() ? Dialogs::Shown()->title : ""; }
};

TEST_F(LoginTest, FillsTheModelsAndKeepsThePlayer) {
    ASSERT_TRUE(Connecter());
    int player = ModelJoueur::IDJoueur;
    EXPECT_GT(player, 0);
    EXPECT_TRUE(ModelJoueur::IsCompteActif());
    EXPECT_FALSE(ModelPusher::ParamsNiveaux.empty());
    EXPECT_GT(ParamsGlobal::JetonsMax, 0);
    EXPECT_GT(ModelLangue::ListeLangues.size(), 1u);
    EXPECT_EQ(ModelPersonalisationTextes::VersionActu, "fr_m");
    EXPECT_EQ(ModelTexte::GetTexte(8), "Redémarrer");

    std::string mdp = P::mdp;
    Demarrer();
    ASSERT_TRUE(Connecter());
    EXPECT_EQ(ModelJoueur::IDJoueur, player);
    EXPECT_EQ(std::string(P::mdp), mdp);
}

TEST_F(LoginTest, LanguageSwitchBringsItsTexts) {
    ASSERT_TRUE(Connecter());
    bool changed = false;
    ModelLangue::SetLangueActuelle("en", Unowned{[&changed] { changed = true; }});
    ASSERT_TRUE(Jusqua([&] { return changed; }));
    EXPECT_EQ(ModelTexte::GetTexte(8), "Restart");
    EXPECT_EQ(ModelJoueur::Langue(), "en");

    changed = false;
    ControllerChargement::ChangeLangue("en", false, false, Unowned{[&changed] { changed = true; }}, false);
    EXPECT_TRUE(changed) << "the texts are there";

    Demarrer();
    EXPECT_EQ(ModelTexte::GetTexte(8), "Restart") << "known before any request";
    ASSERT_TRUE(Connecter());
    EXPECT_EQ(ModelTexte::GetTexte(8), "Restart") << "the server knows the account's language";
}

TEST_F(LoginTest, RequestsBeforeTheLoginAreDropped) {
    bool answered = false;
    auto ping = std::make_shared<PHP_RefreshSession>();
    ping->callback_empty = ping->callback_fail = Unowned{[&answered] { answered = true; }};
    ControllerExternalData::SendAction(ping);
    Passer(1);
    EXPECT_FALSE(answered);
    ASSERT_TRUE(Connecter());
    ControllerExternalData::SendAction(ping);
    EXPECT_TRUE(Jusqua([&] { return answered; }));
}

// What goes wrong on the way

TEST_F(LoginTest, ServerThatStaysDownEndsWithoutInternet) {
    ASSERT_TRUE(Connecter());
    serveur.reset();
    EXPECT_FALSE(Envoyer(std::make_shared<PHP_RefreshSession>()));
    EXPECT_TRUE(GameController::IsDeco);
    EXPECT_EQ(DialogueMontre(), ModelTexte::GetTexte(22));
    EXPECT_NE(P::no_joueur(), 0);
}

TEST_F(LoginTest, SlowServerShowsItselfAfterFourSeconds) {
    ASSERT_TRUE(Connecter());
    Templates::Instantiate("Cadre/Chargement");
    serveur->Ordonner("delai", "100");
    bool answered = false;
    auto ping = std::make_shared<PHP_RefreshSession>();
    ping->callback_empty = Unowned{[&answered] { answered = true; }};
    ControllerExternalData::SendAction(ping);
    Passer(3.9);
    EXPECT_FALSE(ScreenLoader::HasOverlayReseau);
    Passer(0.2);
    EXPECT_TRUE(ScreenLoader::HasOverlayReseau);
    Passer(12);  // its time is over, and it is sent again
    EXPECT_TRUE(Jusqua([&] { return answered; }));
    Passer(1);
    EXPECT_FALSE(ScreenLoader::HasOverlayReseau);
}

TEST_F(LoginTest, LostSessionIsRenewedBehindThePlayersBack) {
    ASSERT_TRUE(Connecter());
    int player = ModelJoueur::IDJoueur;
    serveur->Ordonner("erreur", "101");
    EXPECT_TRUE(Envoyer(std::make_shared<PHP_RefreshSession>()));
    EXPECT_EQ(ModelJoueur::IDJoueur, player);
    EXPECT_FALSE(GameController::IsDeco);
}

TEST_F(LoginTest, OnlyTheServersOwnWordCostsTheAccount) {
    ASSERT_TRUE(Connecter());
    int player = P::no_joueur();
    const std::string id = "\"xml_id\":\"?\",\"status\":";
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
        P::SetNoJoueur(player);
        ControllerExternalData::Clear();
        ControllerExternalData::LoginReady = true;
        serveur->Ordonner("corps:service_ping", c.body);
        EXPECT_FALSE(Envoyer(std::make_shared<PHP_RefreshSession>())) << c.body;
        EXPECT_EQ(P::no_joueur(), c.kept ? player : 0) << c.body;
        EXPECT_EQ(P::Accepted_CGU, 1);
    }
}
