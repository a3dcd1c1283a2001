#pragma once

/// The mini-games.
class MiniJeux {
public:
    static void PauseMiniJeu(bool pause) {}
};
