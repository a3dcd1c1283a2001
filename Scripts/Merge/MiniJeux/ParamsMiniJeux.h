#pragma once

/// The mini-game that is under way, as it is kept to go on after a restart.
class ParamsMiniJeux {
public:
    static constexpr bool MinijeuEnCours = false;
    static void ResetMinijeuEnCours() {}
};
