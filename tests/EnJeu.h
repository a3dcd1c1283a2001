#pragma once
#include <gtest/gtest.h>

#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/EtatRequetes.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/files/Files.h"
#include "server/ServeurLocal.h"

/// A player who is logged in against a server of his own, without a view. Frames pass only inside Attendre and Entrer.
class EnJeu : public testing::Test {
protected:
    void SetUp() override {
        Files::Empty(Files::DataFolder());
        Entrer();
    }
    void TearDown() override { Program::Unload(); }

    /// Starts the program, anew when it runs, and logs in.
    void Entrer() {
        Program::Unload();
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::SetService(serveur.Adresse());
        PreferencesJoueur::Accepted_CGU = 1;
        static bool entre;
        entre = false;
        ComportementLogin::Start([](bool) { entre = true; });
        ASSERT_TRUE(Attendre([] { return entre; }));
    }

    /// Lets frames pass until it is so; false when that takes too many.
    template <class Condition>
    static bool Attendre(Condition condition) {
        for (int frame = 0; frame < 3000 && !condition(); ++frame) Frame::StepSteadily();
        return condition();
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

    ServeurLocal serveur;
};
