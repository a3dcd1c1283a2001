#pragma once
#include <gtest/gtest.h>

#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/EtatRequetes.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/net/Http.h"
#include "server/Magasin.h"
#include "server/ServeurLocal.h"

/// A player who is logged in against a server of his own, without a view. Frames pass only inside the operations here, a
/// sixtieth of a second of game time each, and the clocks stand still while an answer is on its way.
class EnJeu : public testing::Test {
protected:
    void SetUp() override { Entrer(true); }
    void TearDown() override { Program::Unload(); }

    /// Starts the program, anew when it runs, and logs in: the player that the device knows, or a new one.
    void Entrer(bool nouveau = false) {
        Program::Unload();
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::SetService(Adresse());
        serveur.AvecMagasin(AdresseMagasin());
        Doublures::Choisir("Magasin=" + AdresseMagasin());
        if (nouveau) PreferencesJoueur::ResetAll();
        PreferencesJoueur::Accepted_CGU = 1;
        if (!notifs) PreferencesJoueur::DemandeNotifs = -1;
        ModelPersonalisationTextes::Init("fr");
        static bool entre;
        entre = false;
        ComportementLogin::Start([](bool) {
            entre = true;
            GameController::IsDeco = false;
        });
        ASSERT_TRUE(Attendre([] { return entre; }));
    }

    /// Lets frames pass until it is so; false when that takes too many. Once replies have taken too long, game time goes on
    /// without them.
    template <class Condition>
    static bool Attendre(Condition condition) {
        int patience = 10'000;  // milliseconds
        for (int frame = 0; frame < 3000 && !condition(); ++frame) {
            for (; Http::Running() > 0 && patience > 0; --patience) {
                Http::Update(1);
                Frame::Step(0);
            }
            Frame::Step();
        }
        return condition();
    }

    /// Game time goes by, whether or not the server answers meanwhile.
    static void Passer(double secondes) {
        for (int frame = 0; frame < secondes * 60; ++frame) Frame::Step();
    }

    /// Sends a request and waits for its end; false when it failed.
    static bool Envoyer(const std::shared_ptr<PHP_Base>& request) {
        auto reussi = std::make_shared<std::optional<bool>>();
        request->callback_empty = Unowned{[reussi] { *reussi = true; }};
        request->callback_fail = Unowned{[reussi] { *reussi = false; }};
        ControllerExternalData::SendAction(request);
        return Attendre([&] { return reussi->has_value(); }) && **reussi;
    }

    /// Until no request is under way.
    static bool Repos() {
        return Attendre([] { return !requetes.actionActu && requetes.queue.empty(); });
    }

    /// Asks something that tells its end, and waits for that.
    template <class... Reponse, class Demande>
    static std::tuple<Reponse...> Obtenir(Demande demande) {
        auto reponse = std::make_shared<std::optional<std::tuple<Reponse...>>>();
        demande(Action<Reponse...>(Unowned{[reponse](Reponse... valeurs) { reponse->emplace(valeurs...); }}));
        EXPECT_TRUE(Attendre([&] { return reponse->has_value(); }));
        return reponse->value_or(std::tuple<Reponse...>());
    }

    bool notifs = false;  ///< the device registers for push messages, with a request at some moment after the login
    virtual std::string Adresse() { return serveur.Adresse(); }
    virtual std::string AdresseMagasin() { return magasin.Adresse(); }
    ServeurLocal serveur;
    Magasin magasin;
};
