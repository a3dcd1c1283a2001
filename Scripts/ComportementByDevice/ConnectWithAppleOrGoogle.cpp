/*
 * Signs the player in with Apple or Google and ties that account to his game account on the
 * server. The sign-in callback stores the result in IsConnected and User; an account not yet known
 * for this player goes to the server through Lier. The answer arrives in the static fields of
 * FromSyncUGC, and RetourSyncAccount reads it there and either lets the game go on or restarts it.
 */
#include <fmt/format.h>

#include "Scripts/ComportementByDevice/ConnectWithApple.h"
#include "Scripts/ComportementByDevice/ConnectWithGoogle.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/FromServer/FromSyncUGC.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/AsyncUtils.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Statics.h"

bool ConnectWithApple::IsConnected = AtLoad(IsConnected), ConnectWithGoogle::IsConnected = AtLoad(IsConnected);
AppleSignInUser ConnectWithApple::User = AtLoad(User);
GoogleSignInUser ConnectWithGoogle::User = AtLoad(User);

static void OublierGoogle() {
    SignInWithAppleOrGoogle::Google_SignOut({});
    ConnectWithGoogle::IsConnected = false;
    ConnectWithGoogle::User = {};
}

/// The server has said whose account it is. OUBLIER: signs out of it when it answers anything unknown.
static Task<> RetourSyncAccount(Action<> OnComplete, Action<> oublier) {
    // In the server's order: 0 and 1 mean that the account belongs to this player, 2 that it is
    // another's; any other number counts as unknown.
    enum { DEJA_LIE, LIE, AUTRE_JOUEUR };
    // Copied before the Reset below, since this task goes on after it and needs the values later.
    const int action = FromSyncUGC::action, no_joueur = FromSyncUGC::nouveau_no_joueur, no_base = FromSyncUGC::nouveau_no_base;
    const std::string mdp = FromSyncUGC::nouveau_mdp;
    FromSyncUGC::Reset();
    Hey::LOGSTD(fmt::format("[ConnectWith] RetourSyncAccount {}", action));
    if (action == DEJA_LIE || action == LIE) {
        co_await AsyncUtils::Delay(1500);
        // Reached only for 0 and 1; in the other cases the game restarts and the callback is not
        // called.
        OnComplete();
        co_return;
    }
    if (action != AUTRE_JOUEUR) oublier();
    // Must come before the new player's number, base and password are set, or it would wipe them.
    // After an unknown answer nothing is set, so the game restarts without a stored player.
    PreferencesJoueur::ResetAll();
    if (action == AUTRE_JOUEUR) {
        PreferencesJoueur::SetNoJoueur(no_joueur);
        PreferencesJoueur::no_base = no_base;
        PreferencesJoueur::mdp = mdp;
    }
    // Saved before the restart, which has to find the new player.
    PreferencesJoueur::Save();
    GameController::ResetGame();
}

template <class Requete>
static void Lier(const std::shared_ptr<Requete>& requete, const Action<>& OnComplete, const Action<>& oublier) {
    // Captured by value: Lier has long returned when the server answers.
    requete->callback_empty = Unowned{[=] { RetourSyncAccount(OnComplete, oublier); }};
    ControllerExternalData::SendAction(requete);
}

void ConnectWithApple::Connect(const Action<>& OnComplete, const std::string& appleID) {
    SignInWithAppleOrGoogle::Apple_SignIn(Unowned{[OnComplete](bool connected, const AppleSignInUser& user) {
        Hey::LOGSTD(fmt::format("[ConnectWithApple] ConnectComplete {}", connected));
        IsConnected = connected;
        User = user;
        // Nothing to link when the sign-in failed or the account is already the one known for this
        // player; the caller goes on at once, without a request.
        if (!connected || user.UserId == ModelJoueur::ID_APPLE) return OnComplete();
        auto requete = std::make_shared<PHP_ConnectApple>();
        requete->id_apple = user.UserId, requete->email = user.Email;
        requete->nom = user.LastName, requete->prenom = user.FirstName;
        Lier(requete, OnComplete, {});
    }}, appleID);
}
void ConnectWithApple::Disconnect(const Action<>& OnComplete) { SignInWithAppleOrGoogle::Apple_SignOut(OnComplete); }

void ConnectWithGoogle::SignIn(const Action<>& OnComplete, bool silent, bool silentOnly) {
    SignInWithAppleOrGoogle::Google_SignIn(Unowned{[OnComplete](bool connected, const GoogleSignInUser& user) {
        Hey::LOGSTD(fmt::format("[ConnectWithGoogle] ConnectComplete {}", connected));
        IsConnected = connected;
        User = user;
        // As with Apple, only a successful sign-in with a different account reaches the server.
        if (!connected || user.UserId == ModelJoueur::ID_GOOGLE) return OnComplete();
        auto requete = std::make_shared<PHP_ConnectGoogle>();
        requete->id_google = user.UserId, requete->email = user.Email, requete->pic = user.PhotoUrl;
        requete->nom = user.FamilyName, requete->prenom = user.GivenName, requete->pseudo = user.DisplayName;
        // OublierGoogle signs out and clears the stored user if the server's answer is unknown;
        // the Apple side passes no such action.
        Lier(requete, OnComplete, &OublierGoogle);
    }}, silent, silentOnly);
}
void ConnectWithGoogle::SignOut(const Action<>& OnComplete) { SignInWithAppleOrGoogle::Google_SignOut(OnComplete); }
