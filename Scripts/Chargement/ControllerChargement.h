#pragma once
#include <string>

#include "Scripts/Utilities/CustomEvent.h"

class Json;

/// What is loaded for the whole game: the texts of the player's language.
class ControllerChargement {
public:
    // Texts

    /// Changes their language; one that is not offered becomes English. ONCHANGED runs once, when the texts are there.
    /// FORCE fetches them also when those held are right. MAJ changes the language of the account as well, and then
    /// RESETAPRESMAJ restarts the game.
    static void ChangeLangue(const std::string& langue, bool force, bool maj, const Action<>& onChanged, bool resetApresMaj);
    static void RemoveListenerLangue(const Action<>& onChanged);
    static CustomEvent langueOK;  ///< the texts of the chosen language are there

    /// Leaving a view, and every logout.
    static void StopAllloading();

private:
    static void GetTextesComplete(const Json& datas);
    static void LocaleLoaded();
};
