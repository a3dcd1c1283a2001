#pragma once

/// The views of the game, each a template below "Vues/".
enum class TypeVue {
    vide,  ///< none
    Home,  ///< the settings view
    Login,
    Caverne,
    CoinPusher  ///< the home screen
};
