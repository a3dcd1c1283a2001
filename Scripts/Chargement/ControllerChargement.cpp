/*
 * Changes the language of the texts and fetches shared pictures. A language change adds its
 * listener to langueOK, sends one of two requests if needed, and ends in LocaleLoaded, which calls
 * the listeners and refreshes the view. Pictures go through three queues, so that slow ones of one
 * kind do not hold up another; finished flags are also kept as sprites by country. StopAllloading,
 * registered as a reset action, drops the flags, the waiting callers and the listeners.
 */
#include "Scripts/Chargement/ControllerChargement.h"

#include <map>

#include "Scripts/Chargement/ImageLoader.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/locale/Culture.h"

using C = ControllerChargement;

CustomEvent C::langueOK = AtLoad(langueOK);

PROGRAM_LOAD(ControllerChargement) { StaticManager::AddResetStaticAction(&ControllerChargement::StopAllloading); }

/// The language that a player has chosen, while the server has not taken it.
static struct Choix {
    int joueur = 0;
    std::string langue;
} choix = AtLoad(choix);

void C::ChangeLangue(const std::string& langue, bool force, bool maj, const Action<>& onChanged, bool resetApresMaj) {
    if (onChanged) langueOK.AddListener(onChanged);
    bool stale = ModelPersonalisationTextes::SetLangue(ModelLangue::IsLangueDispo(langue) ? langue : "en");
    // The right texts are already held, so the listeners are answered without a request.
    if (!stale && !force) return LocaleLoaded();

    if (maj) {
        auto request = std::make_shared<PHP_ChangeLangue>();
        // Noted before sending: if a restart cuts the request off, RedemanderLangue finds the
        // choice here.
        choix = {ModelJoueur::IDJoueur, langue};
        request->callback_empty = Unowned{[resetApresMaj] {
            // Cleared before ResetGame, so that this restart finds no choice to ask for again.
            choix = {};
            resetApresMaj ? GameController::ResetGame() : LocaleLoaded();
        }};
        ControllerExternalData::SendAction(request);
    } else {
        auto request = std::make_shared<PHP_GetTextes>();
        request->callback_data = &C::GetTextesComplete;
        ControllerExternalData::SendAction(request);
    }
}

bool C::RedemanderLangue(const Action<>& onChanged) {
    const Choix coupe = std::exchange(choix, {});
    // A choice made under another player's id is dropped, not passed on to the present player.
    if (coupe.langue.empty() || coupe.joueur != ModelJoueur::IDJoueur) return false;
    ChangeLangue(coupe.langue, true, true, onChanged, false);
    // ChangeLangue has just noted the choice again. Without this line, a second interruption would
    // make it be asked for once more.
    choix = {};  // once
    return true;
}

void C::GetTextesComplete(const Json& datas) {
    ModelPersonalisationTextes::FromGetTextDatas(datas);
    LocaleLoaded();
}

void C::LocaleLoaded() {
    // The list is emptied before the calls, so each listener runs once, and one added during them
    // waits for the next change.
    std::exchange(langueOK, {}).Invoke();
    GameController::UpdateView();
}

void C::RemoveListenerLangue(const Action<>& onChanged) { langueOK.RemoveListener(onChanged); }

// Pictures

static struct {
    ImageLoader drapeaux, caverne{50}, gagnants{50, true};
    std::map<std::string, Shared<Sprite>> ImagesFlagsLoaded;
} images = AtLoad(images);

void C::LoadImageFlag(const std::string& pays, const Action<Shared<Sprite>>& onLoaded) {
    constexpr int PLUS_PETIT = 100;  // pixels: less is no flag
    if (pays.size() != 2) return onLoaded(nullptr);
    if (auto found = images.ImagesFlagsLoaded.find(pays); found != images.ImagesFlagsLoaded.end()) return onLoaded(found->second);
    std::string url = Texte::Replace(ParamServeur::URL_IMAGES_FLAGS, {"{iso_pays}"}, {Culture("en-US").Lower(pays)});
    // Unowned, so that the flag is kept for later even if the one who asked is gone; OwnerExists
    // is checked only before answering him.
    images.drapeaux.AddToLoad(url, Unowned{[pays, onLoaded](const Shared<Texture>& texture) {
        Shared<Sprite> drapeau;
        if (texture && texture->Width() >= PLUS_PETIT && texture->Height() >= PLUS_PETIT) {
            // Several may have asked for one country before its picture came: the first answer
            // makes the sprite, the others share it. A picture of 99 by 200 gets none and is not
            // remembered.
            Shared<Sprite>& known = images.ImagesFlagsLoaded[pays];
            if (!known) known = SpriteUtils::Create(texture);
            drapeau = known;
        }
        if (onLoaded.OwnerExists()) onLoaded(drapeau);
    }});
}

void C::LoadImageCaverne(const std::string& url, const Action<Shared<Texture>>& onComplete) { images.caverne.AddToLoad(url, onComplete); }
void C::CancelLoadCaverne(const Action<Shared<Texture>>& onComplete) { images.caverne.Remove(onComplete); }
void C::LoadImageGagnant(const std::string& url, const Action<Shared<Texture>>& onComplete) { images.gagnants.AddToLoad(url, onComplete); }
void C::CancelLoadGagnant(const Action<Shared<Texture>>& onComplete) { images.gagnants.Remove(onComplete); }

void C::ClearAllLoadedImages() { images.ImagesFlagsLoaded.clear(); }

void C::StopAllloading() {
    ClearAllLoadedImages();
    // RemoveAll and not Clear: only those who wait are dropped, while a download under way may
    // still finish.
    for (ImageLoader* loader : {&images.drapeaux, &images.caverne, &images.gagnants}) loader->RemoveAll();
    langueOK.RemoveAllListeners();
}
