#pragma once
#include <string>

#include "Scripts/Utilities/CustomEvent.h"
#include "engine/core/Shared.h"

class Json;
class Sprite;
class Texture;

/// What is loaded for the whole game: the texts of the player's language, and pictures that many screens show.
class ControllerChargement {
public:
    // Texts

    /// Changes their language; one that is not offered becomes English. ONCHANGED runs once, when the texts are there.
    /// FORCE fetches them also when those held are right. MAJ changes the language of the account as well, and then
    /// RESETAPRESMAJ restarts the game.
    static void ChangeLangue(const std::string& langue, bool force, bool maj, const Action<>& onChanged, bool resetApresMaj);
    /// Asks again for the player's choice that a restart has cut off; false when there is none.
    static bool RedemanderLangue(const Action<>& onChanged);
    static void RemoveListenerLangue(const Action<>& onChanged);  ///< not used yet
    static CustomEvent langueOK;                                  ///< the texts of the chosen language are there

    // Pictures. What cannot be had is answered by none.

    static void LoadImageFlag(const std::string& pays, const Action<Shared<Sprite>>& onLoaded);  ///< of a country, by two letters
    static void LoadImageCaverne(const std::string& url, const Action<Shared<Texture>>& onComplete);  ///< a gift
    static void CancelLoadCaverne(const Action<Shared<Texture>>& onComplete);
    static void LoadImageGagnant(const std::string& url, const Action<Shared<Texture>>& onComplete);  ///< a winner's
    static void CancelLoadGagnant(const Action<Shared<Texture>>& onComplete);
    static void ClearAllLoadedImages();  ///< flags that are shown stay with those who show them

    /// Leaving a view, and every logout.
    static void StopAllloading();

private:
    static void GetTextesComplete(const Json& datas);
    static void LocaleLoaded();
};
