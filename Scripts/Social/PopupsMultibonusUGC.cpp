/*
 * Opens and closes the two bonus pop-ups, the list of days and the one-time text, and keeps a
 * static reference to the current one of each kind. The list is opened after a request to the
 * server, under a screen cover that lasts until the answer. What should happen after closing
 * travels in OnClose: an ordinary close hands it to the slide-out, and a forced close drops it.
 */
#include "Scripts/Social/PopupsMultibonusUGC.h"

#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Social/HelperMultibonus.h"
#include "Scripts/Social/PopupsMultibonusUGCContent.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

using Jours = PopupsMultibonusUGCNew;
using Info = PopupsMultibonusUGCInfo;

DESCRIBE(PopupMultibonusUGC, PopupCoulissant) { REQUIRED(boutonClose); }
DESCRIBE(PopupsMultibonusUGCNew, PopupMultibonusUGC) {
    REQUIRED(txtTitre);
    REQUIRED(contenu);
}
DESCRIBE(PopupsMultibonusUGCInfo, PopupMultibonusUGC) { REQUIRED(txtTexte); }

static Ref<Jours> jours = AtLoad(jours);
static Ref<Info> info = AtLoad(info);
std::string Info::TxtWaiting = AtLoad(TxtWaiting);

// A static reset uses the forced close, so no OnClose callback runs in the middle of it.
PROGRAM_LOAD(PopupsMultibonusUGC) {
    StaticManager::AddResetStaticAction(&Jours::ForceClosePopup);
    StaticManager::AddResetStaticAction(&Info::ForceClosePopup);
}

void PopupMultibonusUGC::Started() {
    PopupCoulissant::Started();
    boutonClose->action = {this, &PopupMultibonusUGC::ClosePopup};
}
void PopupMultibonusUGC::Destroyed() {
    PopupCoulissant::Destroyed();
    GameController::UpdateView();  // its counters may tell of more now
}
void PopupMultibonusUGC::ForceClose() {
    // Emptied before the object goes, so that whoever waited for the closing is not called.
    OnClose = {};
    Scene::Destroy(&Object());
}

// The days

void Jours::AffichePopupMultibonus_INTERNAL(const Action<>& onClose) {
    // Shared between this function and the callback, which keeps the cover alive until the answer.
    // It is released before Montrer, so the cover is gone when the pop-up appears.
    auto attente = std::make_shared<CouvreEcran>("multibonusugc", 0.3f, false);
    HelperMultibonus::AfficheMultibonus(Unowned{[attente, onClose]() mutable {
        attente.reset();
        Montrer(onClose);
    }});
}

void Jours::Montrer(const Action<>& onClose) {
    // Comes first because the reference is about to be overwritten: afterwards the earlier pop-up
    // could no longer be reached from here.
    ForceClosePopup();
    jours = Templates::Instantiate<Jours>("Popups/PopupsMultibonusUGC_alt");
    if (jours) jours->OnClose = onClose;
}

void Jours::Started() {
    PopupMultibonusUGC::Started();
    txtTitre->SetText(ModelTexte::GetTexte(247));
    InitPopup();
}

// Kept apart from Started so that Reinit can run it again on an open pop-up. No pause action is
// given: this host has no counter to hold back.
void Jours::InitPopup() {
    contenu->InitContent({.gain = Unowned{[](int nb, Ref<SceneObject> depart, Action<> then) {
                              HelperMultibonus::LancerFXGain(depart, 0, 0, nb, 0, 0, then);
                          }},
                          .pause = {},
                          .jouer = {this, &Jours::Jouer}});
}

void Jours::Jouer(int no_jeu) {
    // Wraps the earlier OnClose, captured before the assignment replaces it. The game therefore
    // starts only when the closing is reported, and after the original caller has been told.
    OnClose = Unowned{[avant = OnClose, no_jeu] {
        avant();
        HelperMultibonus::PlayOrInstallGame(no_jeu);
    }};
    ClosePopup();
}

void Jours::Reinit() {
    if (jours) HelperMultibonus::AfficheMultibonus({&*jours, &Jours::InitPopup});
}
bool Jours::HasPopup() { return bool(jours); }
void Jours::DoClosePopup() {
    if (jours) jours->ClosePopup();
}
void Jours::ForceClosePopup() {
    if (jours) jours->ForceClose();
}

// The text

void Info::AffichePopupMultibonusInfo(const Action<>& onClose) {
    // With no text waiting nothing opens and the caller goes on at once, so a chain of pop-ups is
    // not held up.
    if (TxtWaiting.empty()) return onClose();
    ForceClosePopup();
    info = Templates::Instantiate<Info>("Popups/PopupsMultibonusUGC_info");
    if (info) info->OnClose = onClose;
}

void Info::Started() {
    PopupMultibonusUGC::Started();
    // Takes the text and leaves the static empty, which is what makes it appear once: the next
    // call finds nothing unless a new text has been set.
    txtTexte->SetText(std::exchange(TxtWaiting, {}));
}
bool Info::HasPopup() { return bool(info); }
void Info::ForceClosePopup() {
    if (info) info->ForceClose();
}
