/*
 * Turns the three kinds of message into one Dialog with one answer function, and passes them all
 * through Afficher. Each request gets a guard name of its own with a common beginning, under which
 * InactivityChecker holds back the restart. An answer releases only its own guard, while
 * CloseDialogs releases all of them by that beginning.
 */
#include "Scripts/ComportementByDevice/NativeDialogs.h"

#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/device/Dialogs.h"

static const std::string GARDE = "nativeDialog";
static int dernier = AtLoad(dernier);  // number of requests

static void Afficher(Dialog dialog, const Action<DialogAnswer>& repondre, bool force, bool preventReset) {
    // The number keeps the guards apart: the answer to nativeDialog1 must not release
    // nativeDialog2, which may still wait.
    std::string garde = GARDE + std::to_string(++dernier);
    // Must come before the guard is set, since CloseDialogs releases every guard with this prefix,
    // the new one included.
    if (force) NativeDialogs::CloseDialogs();
    // Behind a dialog that is already up, a request is guarded even without preventReset.
    if (preventReset || Dialogs::Shown()) InactivityChecker::PreventResetAfterFocusIn(garde);
    dialog.answered = Unowned{[repondre, garde](const DialogAnswer& answer) {
        // Released only when the answer's action has returned, so a dialog which that action opens
        // sets its guard before this one goes.
        AtExit liberer([&] { InactivityChecker::StopPreventResetAfterFocusIn(garde); });
        RetenirDoigtHatif(0);
        repondre(answer);
    }};
    Dialogs::Show(std::move(dialog));
}

void NativeDialogs::AfficheDialog(const std::string& titre, const std::string& texte, const std::string& bouton, const Action<>& action,
                                  bool forceAffichage, bool preventReset) {
    Afficher({titre, texte, bouton}, Unowned{[=](const DialogAnswer&) { action(); }}, forceAffichage, preventReset);
}

void NativeDialogs::AfficheDialogueOuiNon(const std::string& titre, const std::string& texte, const std::string& bouton_oui,
                                          const std::string& bouton_non, const Action<>& action_oui, const Action<>& action_non,
                                          bool forceAffichage, bool preventReset) {
    Afficher({titre, texte, bouton_oui, bouton_non}, Unowned{[=](const DialogAnswer& answer) {
        answer.accepted ? action_oui() : action_non();
    }}, forceAffichage, preventReset);
}

void NativeDialogs::AfficheDialogueInput(const std::string& titre, const std::string& texte, const std::string& bouton_oui,
                                         const std::string& bouton_non, const std::string& placeholder,
                                         const Action<std::string>& action_oui, const Action<>& action_non, bool forceAffichage,
                                         bool preventReset) {
    Afficher({titre, texte, bouton_oui, bouton_non, true, placeholder}, Unowned{[=](const DialogAnswer& answer) {
        // Accepted with "" runs action_non, just as a refusal does, so action_oui can rely on a
        // text that is not empty.
        answer.accepted && !answer.text.empty() ? action_oui(answer.text) : action_non();
    }}, forceAffichage, preventReset);
}

void NativeDialogs::CloseDialogs() {
    InactivityChecker::StopPreventResetAfterFocusInPrefix(GARDE);
    Dialogs::CloseAll();
}
