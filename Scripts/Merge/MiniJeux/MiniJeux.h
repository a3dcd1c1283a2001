#pragma once

/// The mini-games.
class MiniJeux {
public:
    static bool pauseMiniJeu;  ///< what moves in a game holds still
    static void PauseMiniJeu(bool pause) { pauseMiniJeu = pause; }
};
