/*
 * Asks the device's sign-in service for an Apple or a Google account and turns the result into the
 * game's own user types. Both ways go through Demander, which configures the service on first use
 * and numbers the requests of each company, so that late answers can be told from the current one.
 * A Google account is also kept here and answers later calls until Google_SignOut.
 */
#include "Scripts/ComportementByDevice/SignInWithAppleOrGoogle.h"

#include <algorithm>
#include <sstream>
#include <utility>

#include "Scripts/ServerDatas/BuildSettings.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/device/SignIn.h"

using Company = SignInService::Company;
using Reponse = std::optional<SignInService::Account>;

namespace {
// What one company still owes an answer to. An empty reponse means that nobody waits.
struct EnCours {
    Action<Reponse> reponse;
    int numero = 0;  ///< an answer to an earlier one counts no more
};
EnCours apple, google;
// The last Google account received; a failed request empties it again.
Reponse utilisateurGoogle;
bool configure = AtLoad(configure);
}  // namespace

using Settings = SignInWithAppleOrGoogleSettings;

Settings Settings::Get() {
    auto valeur = [](const char* cle) { return BuildSettings::Service("SignInWithAppleOrGoogleSettings", cle); };
    Settings settings{valeur("APP_URL_SCHEME"), valeur("URL_APPLECONNECT_REDIRECT"), valeur("APPLECONNECT_CLIENT_ID"),
                      valeur("APPLECONNECT_SCOPE"), valeur("Google_WebClientID"), valeur("Google_IosClientID")};
    std::string& scheme = settings.APP_URL_SCHEME;
    if (!scheme.empty() && !scheme.ends_with("://")) scheme += "://";
    return settings;
}

std::string Settings::Google_IosClientScheme() const {
    std::string scheme;
    std::istringstream parties(Google_IosClientID);
    // Each part goes in front of what is there already: "a.b.c" gives "a", then "b.a", then
    // "c.b.a".
    for (std::string partie; std::getline(parties, partie, '.');) scheme = partie + (scheme.empty() ? "" : "." + scheme);
    return scheme;
}

bool Settings::IsValide() const {
    const std::string* tous[] = {&APP_URL_SCHEME, &URL_APPLECONNECT_REDIRECT, &APPLECONNECT_CLIENT_ID, &APPLECONNECT_SCOPE,
                                 &Google_WebClientID, &Google_IosClientID};
    return APP_URL_SCHEME != "://" && std::ranges::none_of(tous, [](const std::string* un) { return un->empty(); });
}

static void Configurer() {
    // The flag is set in the same step as it is read, so the settings are read and handed over
    // once, at the first request.
    if (std::exchange(configure, true)) return;
    const Settings s = Settings::Get();
    std::string scope = s.APPLECONNECT_SCOPE;
    // The setting separates its words with blanks, the service gets them joined: "name email" goes
    // out as "name+email".
    std::ranges::replace(scope, ' ', '+');
    SignInService::Device->Configure({s.APP_URL_SCHEME, s.APPLECONNECT_CLIENT_ID, s.URL_APPLECONNECT_REDIRECT, scope,
                                      s.Google_WebClientID, s.Google_IosClientID});
}

PROGRAM_LOAD(SignInWithAppleOrGoogle) {
    apple = google = {};
    utilisateurGoogle.reset();
}

static void Demander(EnCours& enCours, Company company, bool silent, const Action<Reponse>& reponse) {
    Configurer();
    const int numero = ++enCours.numero;
    // The new callback is in place before the old one hears of its end with an empty account. If
    // request 2 replaces request 1, a late answer to 1 finds numero at 2 and is dropped.
    if (auto remplacee = std::exchange(enCours.reponse, reponse)) remplacee({});
    SignInService::Device->SignIn(company, silent, Unowned{[&enCours, numero](Reponse compte) {
        if (numero != enCours.numero) return;
        // Taken out before it is called: it runs once, and may itself start the next request.
        if (auto dire = std::exchange(enCours.reponse, {})) dire(compte);
    }});
}

void SignInWithAppleOrGoogle::Apple_SignIn(const Action<bool, AppleSignInUser>& OnComplete, const std::string& AppleID) {
    // Only the id is filled in here; mail and names stay empty.
    if (!AppleID.empty()) return OnComplete(true, {.UserId = AppleID});
    Demander(apple, Company::Apple, false, Unowned{[OnComplete](Reponse compte) {
        if (!compte || compte->id.empty()) return OnComplete(false, {});
        OnComplete(true, {compte->id, compte->email, compte->firstName, compte->lastName});
    }});
}
void SignInWithAppleOrGoogle::Apple_SignOut(const Action<>& OnComplete) { OnComplete(); }

void SignInWithAppleOrGoogle::Google_SignIn(const Action<bool, GoogleSignInUser>& OnComplete, bool silent, bool silentOnly) {
    // Reads the kept account at the moment of the call, so it serves both the early return and the
    // answer from the service.
    auto repondre = [OnComplete] {
        if (!utilisateurGoogle) return OnComplete(false, {});
        const SignInService::Account& u = *utilisateurGoogle;
        OnComplete(true, {u.id, u.email, u.displayName, u.firstName, u.lastName, u.photo});
    };
    if (utilisateurGoogle) return repondre();
    Demander(google, Company::Google, silent, Unowned{[=](Reponse compte) {
        utilisateurGoogle = compte;
        // A silent attempt that failed is followed by one that may ask the player, unless
        // silentOnly forbids it. That second one has silent false and therefore ends here with a
        // reply, whatever comes back.
        if (compte || !silent || silentOnly) repondre();
        else Google_SignIn(OnComplete, false, false);
    }});
}

void SignInWithAppleOrGoogle::Google_SignOut(const Action<>& OnComplete) {
    // Without this the next Google_SignIn would answer with the old account and never reach the
    // service.
    utilisateurGoogle.reset();
    SignInService::Device->SignOut(Company::Google, OnComplete);
}
