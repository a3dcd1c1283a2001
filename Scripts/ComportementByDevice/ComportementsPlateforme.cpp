/*
 * Opens the game's web pages, the store, the review dialog and invitations. Pages go through
 * AfficheIFrame, which completes the address and hands it to SimpleWebView; those on which the
 * player can change something add a server request after closing, and the caller's callback runs
 * only after that.
 */
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/AndroidInAppReview.h"
#include "Scripts/ComportementByDevice/SimpleWebView.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Guard.h"
#include "engine/device/Browser.h"

using C = ComportementsPlateforme;

void C::AfficheIFrame(const std::string& url, const Action<>& onClose) {
    std::string page = Abs_vue::replaceInURL(url);
    // Looked for after the replacement, which may have changed the address: "page?x=1" goes on
    // with "&out_of_frame&" and the time, "page" with "?out_of_frame&". The time makes the address
    // a new one each second, so a cached copy of an older one does not match.
    page += page.find('?') == page.npos ? "?" : "&";
    SimpleWebView::OpenWebView(page + "out_of_frame&" + std::to_string(ModelPrincipal::GetTimeStamp()), onClose);
}

void C::OpenLegal() { AfficheIFrame(ParamServeur::URL_LEGAL); }
void C::OpenAide() { AfficheIFrame(ParamServeur::URL_AIDE); }
void C::OpenPrivacyPolicies() { AfficheIFrame(ParamServeur::URL_PRIVACY_POLICIES); }

/// A suspended player reads messages too, and no server answers one who is logged out.
template <class Requete>
static void AffichePuisMaj(const std::string& url, const Action<>& onComplete) {
    C::AfficheIFrame(url, Unowned{[onComplete] {
        // Asked when the page closes, not when it opens, as the player may have been logged out
        // while reading.
        if (GameController::IsDeco) onComplete();
        else EnvoiServeur::Envoyer(std::make_shared<Requete>(), onComplete);
    }});
}
void C::OpenMessagerie(const Action<>& onComplete) {
    AffichePuisMaj<PHP_MajApresMessages>(ParamServeur::URL_CUSTOMER_SERVICE, onComplete);
}
void C::AfficheIFrameProfil(const Action<>& onComplete) {
    AffichePuisMaj<PHP_MajApresProfil>(ParamServeur::URL_PROFILE, onComplete);
}

void C::OpenMyAppInStore() { Browser::Open(ParamServeur::URL_GOOLE_PLAY_STORE); }

Task<> C::AffichePopupRating(bool force) {
    constexpr int UN_JOUR = 86'400;
    int now = ModelPrincipal::GetTimeStamp();
    // With the last popup at 1,000,000, a call at 1,086,399 still ends here and one at 1,086,400
    // goes on. FORCE skips both tests but is recorded below like the others, so it also delays the
    // next unforced one.
    if (!force && (!ModelPrincipal::must_show_popup_rating || now - PreferencesJoueur::LastPopupRating < UN_JOUR)) co_return;
    // Both are set before the wait, so a second unforced call during the review ends at the test
    // above.
    ModelPrincipal::must_show_popup_rating = false;
    PreferencesJoueur::LastPopupRating = now;
    InactivityChecker::ExtendInactivityCheck(5);
    ScreenLoader::ShowOverlay("inappreview", 0.3f);
    // Hides the overlay on every way out, also when the review ends with an exception.
    AtExit cacher([] { ScreenLoader::HideOverlay("inappreview"); });
    co_await AndroidInAppReview::OpenAppReview();
}

void C::InviterUnAmi() {
    if (ModelPrincipal::BlocageInvites) return AffichageTexte::AfficheMessageErreur(1240, 2, 3.5f);
    // A letter to fill in takes the place of a phone's list of applications to share with.
    SimpleWebView::OpenWebView("mailto:?body=" + Texte::Replace(Abs_vue::replaceInURL(ParamServeur::URL_INVITES),
                                                                {"%", "&", "#", "+"}, {"%25", "%26", "%23", "%2B"}), {});
}
