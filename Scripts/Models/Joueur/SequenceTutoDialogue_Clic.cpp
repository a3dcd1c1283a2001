/*
 * Carries out a press on a step's button by one of three routes: the timed bonus, a short
 * tutorial, or the player's own tutorial. Each route hands a status and the next step, or none, to
 * the caller's callback. Requests to validate a tutorial step leave through Envoyer, and their
 * answer runs ApresReponse, which waits for the texts, closes the overlay and reports the status
 * held by FromTuto. The VALIDER overlay and the timer that may open it are shared by all these
 * presses, so whoever closes the one must also remove the other.
 */
#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/ComportementByDevice/DeviceLocation.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Models/FromServer/FromTuto.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Wait.h"

using Etape = SequenceTutoDialogue;
using Status = StatusValidationEtapeTuto;
using enum InteractionTuto;
using enum TypeDialogueGrumbo;

static constexpr const char* VALIDER = "validerEtapeTuto";
static constexpr int TEXTE_PAYS_INCONNU = 1293, TEXTE_LOCALISATION_COUPEE = 1294;

// isMinuteGrumbo is tested first, so typeTuto has no say for a step of the timed bonus. Only
// ClicTuto uses the typed text and skipEtape.
void Etape::ClicBouton(int indexBouton, OnComplete onComplete, const std::string& prenom_ou_pays, bool skipEtape) {
    EtapeTuto keep = shared_from_this();  // the callback may drop the list that holds this step
    if (isMinuteGrumbo) ClicMinuteGrumbo(indexBouton, onComplete);
    else if (typeTuto != TypeTuto::STD) ClicTutoSpecial(indexBouton, onComplete);
    else ClicTuto(indexBouton, onComplete, prenom_ou_pays, skipEtape);
}

// The server's answer

static void ShowOverlayAvecLoader() { ScreenLoader::ShowOverlay(VALIDER, 0.3f); }

// Drops a pending timer on a static reset, so that the overlay does not open afterwards for a
// press made before it.
PROGRAM_LOAD(SequenceTutoDialogue) {
    StaticManager::AddResetStaticAction([] { SetTimeout::Remove(&ShowOverlayAvecLoader); });
}

/// COUVERT: the player waits for it below the overlay, which another step's answer leaves alone.
static Task<> ApresReponse(const SessionDeJeu&, EtapeTuto etape, int indexBouton, Etape::OnComplete onComplete, bool couvert) {
    while (FromTuto::ChargementDesTextes) co_await NextFrame();
    // The timer goes first: left running, it could open the overlay again after HideOverlay has
    // closed it.
    if (couvert) SetTimeout::Remove(&ShowOverlayAvecLoader);
    co_await NextFrame();
    if (couvert) ScreenLoader::HideOverlay(VALIDER);

    Status status = FromTuto::LastStatus;
    if (onComplete) {
        EtapeTuto next = ModelTuto::GetTutoActu();
        bool localise = etape->typeDialogue == DialogueChoixPays && indexBouton == 0;
        // Written in both cases: the message when locating the device left isoPays empty,
        // otherwise an empty text that clears the message of an earlier try.
        if (next) next->TexteAlt = localise && ModelJoueur::isoPays.empty() ? ModelTexte::GetTexte(TEXTE_PAYS_INCONNU) : "";
        onComplete(status, next);
    } else if (status != Status::Success) {
        // Without a callback no screen can be told of the failure, so it goes to the error
        // handling and the rating below is skipped.
        ComportementErreurs::ResetGameFromError("fail validation etape tuto: " + std::string(EnumName(status)));
        co_return;
    }
    if (etape->action_user == in_app_rating && status == Status::Success && indexBouton == 1) {
        ModelPrincipal::must_show_popup_rating = true;
        ComportementsPlateforme::AffichePopupRating(true);
    }
}

static void Envoyer(std::shared_ptr<PHP_Tuto_ValiderEtape> request, EtapeTuto etape, Etape::OnComplete onComplete, bool couvert = true) {
    // Copied out so that the callback need not capture the request that holds it, which would make
    // a cycle of shared pointers. Localiser leaves choix unset, and the country test in
    // ApresReponse needs its default to be 0.
    int bouton = request->choix;
    request->callback_empty = Unowned{[=] { ApresReponse(SessionDeJeu::Actuelle(), etape, bouton, onComplete, couvert); }};
    ControllerExternalData::SendAction(request);
}

// A step of a short tutorial: only its very end is told to the server.
void Etape::ClicTutoSpecial(int indexBouton, const OnComplete& onComplete) {
    EtapeTuto next;
    if (indexBouton >= 0 && indexBouton < int(choixBoutons.size()))
        next = ExtensionsList::GetOrEmpty(ModelTuto::GetListeTuto(typeTuto), choixBoutons[indexBouton]);
    // Without a step from the button, the tutorial's current step is taken.
    if (!next) next = ModelTuto::GetTutoActu(typeTuto);
    onComplete(Status::Success, next);
    // Only a remonte_niveau__4 step with nothing after it goes on to the server. The callback has
    // then already run once with no step, and runs again from ApresReponse.
    if (next || action_user != remonte_niveau__4) return;
    auto request = std::make_shared<PHP_Tuto_ValiderEtape>();
    request->remonte_niveau = true;
    Envoyer(request, shared_from_this(), onComplete);
}

void Etape::ClicMinuteGrumbo(int indexBouton, const OnComplete& onComplete) {
    EtapeTuto next;
    if (indexBouton >= 0 && indexBouton < int(choixBoutons.size()))
        next = ExtensionsList::GetOrEmpty(ModelMinuteGrumbo::Dialogues, choixBoutons[indexBouton]);
    if (action_user == valider_minute_grumbo) {
        ScreenLoader::ShowOverlay("validerMinuteGrumbo", 0.3f);
        // The next step is looked up before the request and kept by the closure, so changes to
        // Dialogues during the validation do not alter what follows.
        ActionsPusher::ValiderMinuteGrumbo(Unowned{[onComplete, next] {
            ScreenLoader::HideOverlay("validerMinuteGrumbo");
            onComplete(Status::Success, next);
        }});
        return;
    }
    // Reached only by steps that need no validation. When none follows, empty data are passed to
    // the bonus before the callback, so the screen already sees the result.
    if (!next) ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas({});
    onComplete(Status::Success, next);
}

// The country step's first button: where the device is.
static Task<> Localiser(const SessionDeJeu&, EtapeTuto etape, Etape::OnComplete onComplete) {
    DeviceLocation place;
    {
        // Asking for the location may take the focus from the game, and the hold covers its
        // return. AtExit ends the hold with this block, whether a place or an exception came.
        InactivityChecker::PreventResetAfterFocusIn("geoloc");
        AtExit allow([] { InactivityChecker::StopPreventResetAfterFocusIn("geoloc"); });
        try {
            place = co_await DeviceLocation::GetLocation(500, 500, 15);
        } catch (const std::exception& e) {
            // An exception becomes an error text, so both kinds of failure take the path at the
            // end.
            place.error = e.what();
        }
    }
    if (place.error.empty()) {
        auto request = std::make_shared<PHP_Tuto_ValiderEtape>();
        request->numSequence = etape->idSequence;
        // The position travels in the country field, in thousandths of a degree cut towards zero:
        // 48.8566 and 2.3522 become "48856;2352".
        request->iso_pays = std::to_string(int(place.latitude * 1000)) + ";" + std::to_string(int(place.longitude * 1000));
        Envoyer(request, etape, onComplete);
        co_return;
    }
    // Nothing was sent, so ApresReponse will not run and the overlay that ClicTuto opened has to
    // be closed here, in the same order.
    SetTimeout::Remove(&ShowOverlayAvecLoader);
    co_await NextFrame();
    ScreenLoader::HideOverlay(VALIDER);
    EtapeTuto head = ModelTuto::GetTutoActu();
    bool coupee = place.error == "LOCATION_DISABLED";
    // The current step is shown with the reason as its text. The Success below only lets the
    // screen go on; it does not mean that a place was found.
    if (head) head->TexteAlt = ModelTexte::GetTexte(coupee ? TEXTE_LOCALISATION_COUPEE : TEXTE_PAYS_INCONNU);
    onComplete(Status::Success, head);
}

// A step of the player's own tutorial: always told to the server, which then sends the steps that follow.
void Etape::ClicTuto(int indexBouton, OnComplete onComplete, const std::string& prenom_ou_pays, bool skipEtape) {
    if (action_user == force_achat_perles) return onComplete(Status::Success, {});

    // A conversation goes on at once when the next step is known here and nothing is won.
    int idx = indexBouton >= 0 && indexBouton < int(choixBoutons.size()) ? choixBoutons[indexBouton] : -1;
    // A button without an entry, or with one below 1, has no next step known here.
    EtapeTuto next = idx >= 1 ? ModelTuto::GetSequence(idx) : EtapeTuto();
    bool parle = typeDialogue == DialogueStandard || typeDialogue == BulleCoinPusher;
    // With no gain, a bubble or standard step whose button leads to a known full-screen step does
    // not wait. The same step with gainJetons at 5 waits for the server, as does one that leads to
    // a bubble.
    bool attendre = gainJetons != 0 || gainPerles != 0 || !parle || !next || !next->IsFullscreenDialog();

    bool demande = action_user == pays_ip_connu_ou_pas || typeDialogue == DialogueInputNom ||
                   typeDialogue == DialogueChoixPays;
    // True exactly when one of the first two branches below holds the screen; ApresReponse uses it
    // to know whether the overlay is its own to close.
    const bool couvert = attendre || action_user == genre_gramatical;
    if (action_user == genre_gramatical || (attendre && demande)) {
        ShowOverlayAvecLoader();
    } else if (attendre) {
        // Clicks are held at once, but the overlay only shows when the server is slow.
        ScreenLoader::ShowOverlay(true, VALIDER, true, true, 0.3f);
        SetTimeout::Add(&ShowOverlayAvecLoader, 2);
    } else {
        // The callback is emptied once used, so the answer does not call it a second time; a
        // failed answer then ends in ResetGameFromError.
        onComplete(Status::Success, next);
        onComplete = {};
    }

    EtapeTuto self = shared_from_this();
    // The country step is never a plain conversation, so attendre is true and the overlay is
    // already held when Localiser takes over both the sending and the closing.
    if (typeDialogue == DialogueChoixPays && indexBouton == 0) {
        Localiser(SessionDeJeu::Actuelle(), self, onComplete);
        return;
    }
    auto request = std::make_shared<PHP_Tuto_ValiderEtape>();
    request->numSequence = idSequence;
    request->choix = indexBouton;
    request->skipped = skipEtape;
    if (typeDialogue == DialogueInputNom) request->prenom = prenom_ou_pays;
    // Steps other than the country step send along the country already known.
    request->iso_pays = typeDialogue == DialogueChoixPays ? prenom_ou_pays : ModelJoueur::isoPays;
    Envoyer(request, self, onComplete, couvert);
}
