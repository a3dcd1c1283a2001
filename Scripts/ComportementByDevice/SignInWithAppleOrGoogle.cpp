#include "Scripts/ComportementByDevice/SignInWithAppleOrGoogle.h"

#include <utility>

#include "engine/core/Declarations.h"
#include "engine/device/SignIn.h"

using Company = SignInService::Company;
using Reponse = std::optional<SignInService::Account>;

namespace {
struct EnCours {
    Action<Reponse> reponse;
    int numero = 0;  ///< an answer to an earlier one counts no more
};
EnCours apple, google;
Reponse utilisateurGoogle;
}  // namespace

PROGRAM_LOAD(SignInWithAppleOrGoogle) {
    apple = google = {};
    utilisateurGoogle.reset();
}

static void Demander(EnCours& enCours, Company company, bool silent, const Action<Reponse>& reponse) {
    const int numero = ++enCours.numero;
    if (auto remplacee = std::exchange(enCours.reponse, reponse)) remplacee({});
    SignInService::Device->SignIn(company, silent, Unowned{[&enCours, numero](Reponse compte) {
        if (numero != enCours.numero) return;
        if (auto dire = std::exchange(enCours.reponse, {})) dire(compte);
    }});
}

void SignInWithAppleOrGoogle::Apple_SignIn(const Action<bool, AppleSignInUser>& OnComplete, const std::string& AppleID) {
    if (!AppleID.empty()) return OnComplete(true, {.UserId = AppleID});
    Demander(apple, Company::Apple, false, Unowned{[OnComplete](Reponse compte) {
        if (!compte || compte->id.empty()) return OnComplete(false, {});
        OnComplete(true, {compte->id, compte->email, compte->firstName, compte->lastName});
    }});
}
void SignInWithAppleOrGoogle::Apple_SignOut(const Action<>& OnComplete) { OnComplete(); }

void SignInWithAppleOrGoogle::Google_SignIn(const Action<bool, GoogleSignInUser>& OnComplete, bool silent, bool silentOnly) {
    auto repondre = [OnComplete] {
        if (!utilisateurGoogle) return OnComplete(false, {});
        const SignInService::Account& u = *utilisateurGoogle;
        OnComplete(true, {u.id, u.email, u.displayName, u.firstName, u.lastName, u.photo});
    };
    if (utilisateurGoogle) return repondre();
    Demander(google, Company::Google, silent, Unowned{[=](Reponse compte) {
        utilisateurGoogle = compte;
        if (compte || !silent || silentOnly) repondre();
        else Google_SignIn(OnComplete, false, false);
    }});
}

void SignInWithAppleOrGoogle::Google_SignOut(const Action<>& OnComplete) {
    utilisateurGoogle.reset();
    SignInService::Device->SignOut(Company::Google, OnComplete);
}
