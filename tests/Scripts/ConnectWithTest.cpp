#include "Scripts/ComportementByDevice/ConnectWithApple.h"
#include "Scripts/ComportementByDevice/ConnectWithGoogle.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "engine/device/SignIn.h"
#include "tests/EnJeu.h"

/// Accounts of other companies, chosen in the stand-in's window.
class ConnectWith : public EnJeu {
protected:
    /// Whether the sign-in ended with the same player.
    static bool Choisir(const std::string& reponse) {
        // Shared with the callback, which may still be held after this function has returned
        // because the player changed.
        auto fini = std::make_shared<bool>();
        ConnectWithApple::Connect(Unowned{[fini] { *fini = true; }});
        EXPECT_TRUE(Attendre([] { return bool(FenetreDoublure::Ouverte()); }));
        FenetreDoublure::Ouverte()->Repondre(reponse);
        const int joueur = PreferencesJoueur::no_joueur();
        Attendre([&] { return *fini || PreferencesJoueur::no_joueur() != joueur; });
        return *fini;
    }
};

TEST_F(ConnectWith, AnAccountTakesThePlayerToAnotherDevice) {
    EXPECT_TRUE(Choisir("Non"));
    EXPECT_FALSE(ModelJoueur::CompteUGC());
    EXPECT_TRUE(Choisir("Nouveau"));
    EXPECT_TRUE(ModelJoueur::CompteUGC());
    const int premier = PreferencesJoueur::no_joueur();

    Entrer(true);
    ASSERT_NE(PreferencesJoueur::no_joueur(), premier);
    // This answer leads back to the first player, so the wait ends on the changed number and not
    // on the callback.
    EXPECT_FALSE(Choisir("0"));
    EXPECT_EQ(PreferencesJoueur::no_joueur(), premier);
    Entrer();
    EXPECT_TRUE(ModelJoueur::CompteUGC());
}

TEST_F(ConnectWith, AnIdThatWasNeverGivenLinksNothing) {
    auto requete = std::make_shared<PHP_ConnectApple>();
    requete->id_apple = "1234";
    EXPECT_TRUE(Envoyer(requete));
    EXPECT_FALSE(ModelJoueur::CompteUGC());
}

TEST_F(ConnectWith, EverySignInEndsOnce) {
    struct Service : SignInService {
        std::vector<std::pair<bool, Action<std::optional<Account>>>> demandes;
        std::string scope;
        void Configure(const Application& application) override { scope += application.appleScope; }
        void SignIn(Company, bool silent, const Action<std::optional<Account>>& answered) override { demandes.push_back({silent, answered}); }
    };
    auto service = std::make_shared<Service>();
    SignInService::Device = service;
    std::string suite;
    auto dire = [&](const char* quoi) { return Action<>(Unowned{[&suite, quoi] { suite += quoi; }}); };

    ConnectWithGoogle::SignIn(dire("a"), true, false);
    service->demandes.at(0).second({});
    EXPECT_EQ(suite, "") << "he is asked after all";
    // Configure appends, so a second call would show the text twice.
    EXPECT_EQ(service->scope, "name+email") << "told once";
    ASSERT_EQ(service->demandes.size(), 2u);
    // The empty answer brought a second request, and this one is not silent.
    EXPECT_FALSE(service->demandes[1].first);
    ConnectWithGoogle::SignIn(dire("b"), true, true);
    EXPECT_EQ(suite, "a") << "replaced";
    // The answer to the replaced request and the second answer to the last one must add nothing;
    // otherwise the text would hold a third letter.
    service->demandes[1].second({});
    service->demandes.at(2).second({});
    service->demandes[2].second({});
    EXPECT_EQ(suite, "ab");
}
