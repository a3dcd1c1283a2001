/*
 * Brings an error to one dialog and from there back into the game. ResetGameFromError logs every
 * call, lets only the first one through, logs out and picks a dialog by case; the button then
 * decides how the game goes on, in most cases with GameController::ResetGame. Some dialogs come
 * back by themselves: during maintenance until a waiting time is over, for a new version after
 * each visit to the store, and for a suspended player after the messages.
 */
#include "Scripts/Comportements/ComportementErreurs.h"

#include <fmt/format.h>

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/AutoUpdater.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/FromServer/FromLogin.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Utf.h"
#include "engine/net/Network.h"

bool ComportementErreurs::PreventResetGame = AtLoad(PreventResetGame);

static int time_maintenance = AtLoad(time_maintenance);  // when its dialog first showed

namespace {

void Dire(const std::string& titre, const std::string& texte, int bouton, const Action<>& action = &GameController::ResetGame) {
    NativeDialogs::AfficheDialog(titre, texte, ModelTexte::GetTexte(bouton), action);
}
// Takes the numbers of the texts; the overload above takes finished ones, for a title or message
// that is put together first.
void Dire(int titre, int texte, int bouton, const Action<>& action = &GameController::ResetGame) {
    Dire(ModelTexte::GetTexte(titre), ModelTexte::GetTexte(texte), bouton, action);
}

void ShowErreurServeur(const std::string& erreur, int IDError) {
    Hey::LOGError("ShowErreurServer " + erreur);
    std::string texte = erreur;
    if (texte.empty())
        texte = Texte::Replace(ModelTexte::GetTexte(7), {"{id_erreur}"}, {std::to_string(IDError == -1 ? 10001 : IDError)});
    // Cut to 512 characters rather than bytes, so that an accented letter of several bytes is not
    // split.
    Dire(ModelTexte::GetTexte(6), Utf::FromCharacters(Utf::ToCharacters(texte).substr(0, 512)), 8);
}

// Pressed too early, the button shows the same again.
void ShowMaintenance() {
    bool courte = ModelPrincipal::EtatJeu == 1;
    // The wait runs from time_maintenance, which showing the dialog again does not touch. In the
    // short case a press after 10 seconds brings the dialog back, one after 16 restarts the game.
    Dire(courte ? 9 : 12, courte ? 10 : 13, courte ? 11 : 14, Unowned{[attente = courte ? 15 : 30] {
        ModelPrincipal::GetTempsPasseFrom(time_maintenance) < attente ? ShowMaintenance() : GameController::ResetGame();
    }});
}

// Stays until the new version is there: the store may not have opened.
void DireNouvelleVersion() {
    Dire(17, 18, 19, [] {
        // Released while the player is away at the store, so that an error which comes up later is
        // dealt with again and not just logged.
        ComportementErreurs::PreventResetGame = false;
        ComportementsPlateforme::OpenMyAppInStore();
        DireNouvelleVersion();
    });
}

// The store may bring the version that the server asks for.
Task<> ShowErreurVersion() {
    // An update that succeeds ends here without a dialog. If it fails, the overlay is taken away
    // at the end of this block, before the message appears.
    if (AutoUpdater::UpdateAvailable || AutoUpdater::InstallAvailable) {
        ScreenLoader::ShowOverlay("autoupdate", 0.3f);
        AtExit cacher([] { ScreenLoader::HideOverlay("autoupdate"); });
        bool fait = AutoUpdater::UpdateAvailable ? co_await AutoUpdater::StartUpdateImmediate() : co_await AutoUpdater::CompleteUpdate();
        if (fait) co_return;
    }
    DireNouvelleVersion();
}

void ShowJoueurSuspendu() {
    int message = FromLogin::MessageSuspension;
    // A message number of 1 or more replaces the standard text and leaves the title empty. Yes
    // opens the messages and returns to this dialog afterwards; no restarts, without the player
    // unless EmpecherResetJoueur is 1.
    NativeDialogs::AfficheDialogueOuiNon(
        message >= 1 ? "" : ModelTexte::GetTexte(24), ModelTexte::GetTexte(message >= 1 ? message : 25), ModelTexte::GetTexte(37),
        ModelTexte::GetTexte(8), [] { ComportementsPlateforme::OpenMessagerie(&ShowJoueurSuspendu); },
        [] {
            FromLogin::EmpecherResetJoueur == 1 ? GameController::ResetGame() : GameController::ResetSansJoueur();
        });
}

}  // namespace

void ComportementErreurs::ResetGameFromError(RetourServeur cas, const std::string& message_debug, int IDError,
                                             const std::string& message_client) {
    Hey::LOGError(fmt::format("[ComportementErreur] ResetGameFromError : cas:{} - internetReachability:{} - message:{}", EnumName(cas),
                              Network::Reachable(), ControllerExternalData::SansMotsDePasse(message_debug)));
    // Stays set until the next login's Init clears it, or the button of the new version dialog.
    // The log above comes first so that errors stopped here still leave a trace.
    if (std::exchange(PreventResetGame, true)) return;
    GameController::DoDeco(true);
    // Leaves before the mini-game is dropped: a lost connection does not cost the player his
    // running one. The texts differ by whether the network is back by now.
    if (cas == RetourServeur::NO_INTERNET) return Network::Reachable() ? Dire(22, 23, 8) : Dire(20, 21, 8);

    Hey::LOGError("Une erreur est survenue, on supprime les données du minijeu en cours pour éviter tout problème");
    ParamsMiniJeux::ResetMinijeuEnCours();
    switch (cas) {
        case RetourServeur::MULTI_NAVIGATEUR: return Dire(15, 16, 8);
        case RetourServeur::WRONG_VERSION: ShowErreurVersion(); return;
        // Stamped once here and not in ShowMaintenance, or each early press would start the wait
        // anew.
        case RetourServeur::JEU_FERME: time_maintenance = ModelPrincipal::GetTimeStamp(); return ShowMaintenance();
        case RetourServeur::SESSION_LOST: return ShowErreurServeur({}, -1);
        case RetourServeur::JOUEUR_SUSPENDU: return ShowJoueurSuspendu();
        default: return ShowErreurServeur(message_client, IDError);
    }
}

void ComportementErreurs::ResetGameFromError(const std::string& message_dev, ListeErreurs erreur) {
    ResetGameFromError(RetourServeur::ERREUR, message_dev, int(erreur));
}
