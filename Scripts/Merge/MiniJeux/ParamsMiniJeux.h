#pragma once
#include <string>

/// The mini-game that is being played.
class ParamsMiniJeux {
public:
    /// Takes up the one that a login reply brings, scrambled with the reply's id. False when none is running.
    static bool FromLogin(const std::string& datas, const std::string& xml_id);
    static void ResetMinijeuEnCours();
    static bool MinijeuEnCours();
};
