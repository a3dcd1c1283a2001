#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "Scripts/ServerDatas/PHP_Base.h"
#include "server/ServeurLocal.h"

/// The game without a window, against a server of its own. A frame is a sixtieth of a second of game time and takes no
/// time; the clocks stand still while a request is under way, as if every reply came at once.
class Jeu : public testing::Test {
protected:
    void SetUp() override;
    void TearDown() override;

    /// Starts the program again. The device keeps what it knew, and the server its players.
    void Demarrer();
    /// The whole login, up to the player's texts. False when it did not end well.
    bool Connecter();
    /// Sends a request and waits for its end; false when it failed.
    bool Envoyer(const std::shared_ptr<PHP_Base>& request);

    /// Frames go by until something holds; false after so many seconds of game time.
    static bool Jusqua(const std::function<bool()>& fini, double secondes = 60);
    /// Game time goes by, whether or not the server answers meanwhile.
    static void Passer(double secondes);

    std::unique_ptr<ServeurLocal> serveur;
};
