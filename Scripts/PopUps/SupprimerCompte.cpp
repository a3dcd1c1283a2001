/*
 * Deletes the player's account after two native dialogs, each step being the callback of the one
 * before: SupprimerCompte asks for a word, Confirmer checks it and asks yes or no, and Supprimer
 * sends the request.
 */
#include "Scripts/PopUps/SupprimerCompte.h"

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/Texte.h"

static std::string T(int id) { return ModelTexte::GetTexte(id); }

static void Supprimer() {
    ScreenLoader::ShowOverlay("delete_account", 0.3f);
    auto request = std::make_shared<PHP_UGC_DeleteAccount>();
    // Set before sending, so that the reset is in place when the answer comes.
    request->callback_empty = &GameController::ResetSansJoueur;
    ControllerExternalData::SendAction(request);
}

static void Confirmer(const std::string& saisie) {
    // Both words pass through Rogner, so they are compared in the same form. A wrong word gets a
    // message, while an empty entry ends without one.
    if (Texte::Rogner(saisie) == Texte::Rogner(T(1236))) NativeDialogs::AfficheDialogueOuiNon("", T(1234), T(1235), T(1238), &Supprimer, {});
    else if (!saisie.empty()) NativeDialogs::AfficheDialog("", T(1239), T(28), {});
}

void SupprimerCompte() {
    // The word to type comes from the same text id that Confirmer compares with, so the two must
    // change together.
    const std::string message = Texte::Replace(T(1233), {"{validation}", "<br>"}, {T(1236), "\n"});
    NativeDialogs::AfficheDialogueInput("", message, T(1235), T(1238), T(1237), &Confirmer, {});
}
