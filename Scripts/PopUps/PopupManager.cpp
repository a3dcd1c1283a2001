/*
 * Shows one pop-up at a time and keeps the rest in a queue. AffichePopup hands the data to
 * AjouterPopUp, which shows it at once through Montrer, queues it, or interrupts the current
 * pop-up for it. A pop-up that closes comes back through EnleverPopUp, and ShowNext then takes the
 * next one or lowers the curtain. Changes of view and things flying over the screen hold the queue
 * back until StopPreventPopup or Relacher. The state is static and the component supplies just the
 * scene objects, so most entry points check instance first.
 */
#include "Scripts/PopUps/PopupManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <deque>

#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/CustomEvent.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/tween/Tweens.h"

DESCRIBE(PopupManager, Component) {
    REQUIRED(overlayPopUp);
    REQUIRED(overlayPopUpBtn);
    REQUIRED(_sortingGroup);
}

constexpr float ALPHA_RIDEAU = 0.92f;

static Ref<PopupManager> instance = AtLoad(instance);
static bool CanShowPopup = AtLoad(CanShowPopup);
static int envols = 0;  // what flies over the screen; each gives its own back, also when the program starts again
static Ref<Abs_PopUp> popupActu = AtLoad(popupActu);
static std::deque<PopupData> PopupsDataQueue = AtLoad(PopupsDataQueue);
static bool popupAffiche = AtLoad(popupAffiche);
static PopupData SousBoutique = AtLoad(SousBoutique);  // what the shop closed, and brings back
static CustomEvent AllPopupClosedAction = AtLoad(AllPopupClosedAction);

PROGRAM_LOAD(PopupManager) {
    StaticManager::AddResetStaticAction([] { PopupManager::DestroyAllPopups(); });
}

void PopupManager::Created() {
    instance = this;
    overlayPopUp->SetAlpha(0);
    overlayPopUp->Object().SetActive(false);
    _sortingGroup->SetEnabled(false);
}
void PopupManager::Destroyed() { instance = {}; }

// What shows, and what waits

Ref<Abs_PopUp> PopupManager::PopupActu() { return popupActu; }
bool PopupManager::HasPopup() { return bool(popupActu); }
bool PopupManager::HasPopupAffiche() { return popupAffiche; }
bool PopupManager::HasPopupWaiting() { return !PopupsDataQueue.empty(); }
void PopupManager::ClearQueue() {
    // The queue is rebuilt before any action runs, so an action may add pop-ups without disturbing
    // the loop. Indispensable ones stay, in their order.
    std::deque<PopupData> partent;
    for (const PopupData& data : std::exchange(PopupsDataQueue, {})) (data->Indispensable ? PopupsDataQueue : partent).push_back(data);
    // Who waits for the end of one of them goes on.
    for (const PopupData& data : partent) {
        Guarded("the end of a pop-up", data->OnClose);
        Guarded("the end of a pop-up", data->OnClosed);
    }
}

// Looks in three places: the current pop-up, the one the shop has set aside, and the queue.
bool PopupManager::Contient(const std::function<bool(const AbsPopupData&)>& lequel) {
    return (popupActu && lequel(*popupActu->Datas)) || (SousBoutique && lequel(*SousBoutique)) ||
           std::ranges::any_of(PopupsDataQueue, [&](const PopupData& data) { return lequel(*data); });
}
bool PopupManager::Contient(typePopUps type) {
    return Contient([type](const AbsPopupData& data) { return data.type == type; });
}

bool PopupManager::EstAuDessusDuTuto(const SceneObject& go, const std::vector<Ref<SceneObject>>& forces) {
    if (!popupActu || !popupActu->LibreDuTuto) return false;
    const SceneObject& popup = popupActu->Object();
    // The curtain's button counts as part of the pop-up although it does not lie below it in the
    // scene.
    const bool rideau = instance && &go == &instance->overlayPopUpBtn->Object();
    return (rideau || go.IsBelow(popup)) &&
           std::ranges::none_of(forces, [&](const Ref<SceneObject>& force) { return force && force->IsBelow(popup); });
}

bool PopupManager::SEnVa(const SceneObject& go) { return popupActu && popupActu->SeFerme() && go.IsBelow(popupActu->Object()); }

// Showing

/// During a change of view one that persists would only flash.
static bool PeutMontrer(const AbsPopupData& data) { return (CanShowPopup && !envols) || (data.ForceAffichage && !data.PersisteAuLoading); }

void PopupManager::AffichePopup(typePopUps type, bool prioritaire, bool forceAffichage, const Action<>& onclose, bool reaffiche,
                                const Action<>& onclosed, const Action<>& actionBtn1, const Action<>& actionBtn2, bool checkBool,
                                const std::string& titre, const Action<>& onAllPopupClosed) {
    auto data = std::make_shared<AbsPopupData>(type);
    data->OnClose = onclose, data->OnClosed = onclosed;
    data->OnClickBouton1 = actionBtn1, data->OnClickBouton2 = actionBtn2;
    data->CheckBool = checkBool;
    data->Titre = titre;
    AffichePopup(data, prioritaire, forceAffichage, reaffiche, onAllPopupClosed);
}

void PopupManager::AffichePopup(const PopupData& data, bool prioritaire, bool forceAffichage, bool reaffiche,
                                const Action<>& onAllPopupClosed) {
    if (!instance || !data) return;
    // Adds to the flag and does not overwrite it: data already marked as forced stays so when it
    // is queued again.
    data->ForceAffichage |= forceAffichage;
    // StopPreventPopup compares this with the player of that moment, to drop what was meant for
    // another one.
    data->Joueur = ModelJoueur::IDJoueur;
    if (onAllPopupClosed) AllPopupClosedAction.AddListener(onAllPopupClosed);
    AjouterPopUp(data, prioritaire, forceAffichage, reaffiche);
}

void PopupManager::AjouterPopUp(const PopupData& data, bool prioritaire, bool forceAffichage, bool reaffiche) {
    if (!popupActu && PeutMontrer(*data)) {
        // A pop-up that fails to prepare must not hold up those behind it.
        if (!instance->Montrer(data)) ShowNext();
        return;
    }
    const auto place = PopupsDataQueue.insert(prioritaire ? PopupsDataQueue.begin() : PopupsDataQueue.end(), data);
    // A forced pop-up interrupts the current one only while that still waits for an answer.
    // Otherwise it stays in the queue and gets its turn.
    if (!popupActu || !forceAffichage || !popupActu->AttendReponse()) return;
    const PopupData actu = popupActu->Datas;
    if (actu->Indispensable && place != PopupsDataQueue.begin()) return;  // it would make room for yet another one
    // The interrupted pop-up is queued right behind the new one. If A is open and B comes with
    // priority, force and reaffiche, the queue starts with B, then A.
    const bool revient = actu->Indispensable || (prioritaire && reaffiche);
    if (revient) PopupsDataQueue.insert(std::next(place), actu), actu->Revenir();
    popupActu->Interrompre(revient);
}

// False when it could not be shown: then it was opened and closed at once.
bool PopupManager::Montrer(const PopupData& data) {
    _sortingGroup->SetEnabled(false);
    popupActu = Templates::Instantiate<Abs_PopUp>(fmt::format("Popups/Popup{}", EnumName(data->type)), Object());
    if (!popupActu) return false;
    Ref<Abs_PopUp> popup = popupActu;
    popup->Datas = data;
    // Stays false if the preparation is cut short, which then counts as a refusal.
    bool pret = false;
    Guarded("a pop-up that prepares itself", [&] { pret = popup->AfficherLePopup(); });
    // Whoever waits for the end of this pop-up goes on even though it never appeared. popupActu is
    // cleared only after these actions, so a pop-up they open goes to the queue, from where the
    // caller's ShowNext can take it.
    if (!pret) {
        Guarded("the end of a pop-up", data->OnClose);
        Guarded("the end of a pop-up", data->OnClosed);
        Scene::Destroy(Ref<SceneObject>(popup->Object()));
        popupActu = {};
        return false;
    }
    FXGains::RangerNombres();
    if (!popup->FullScreenPopup) AfficherRideau();
    // The controller hears of the first pop-up of a series only, because the flag stays true until
    // ShowNext finds nothing to show.
    if (!std::exchange(popupAffiche, true)) GameController::OnPopupShow();
    return true;
}

void PopupManager::ShowNext() {
    // Only the front is considered: one that may not appear yet holds back those behind it.
    if (!PopupsDataQueue.empty() && PeutMontrer(*PopupsDataQueue.front())) {
        PopupData data = PopupsDataQueue.front();
        // Taken out of the queue before it is handed on, or it would be shown and still be
        // waiting.
        PopupsDataQueue.pop_front();
        return AjouterPopUp(data, false, data->ForceAffichage, false);
    }
    HideOverlayPopup();
    popupAffiche = false;
    // The listeners wait for an empty queue. If pop-ups are merely held back, the curtain goes but
    // the listeners stay registered.
    GameController::OnPopupHide();
    // A listener may open the next pop-up, with listeners of its own.
    if (PopupsDataQueue.empty()) std::exchange(AllPopupClosedAction, {}).Invoke();
}

void PopupManager::EnleverPopUp(Abs_PopUp& popup) {
    if (!instance) {
        popupAffiche = false;
        return;
    }
    if (popupActu.Get() == &popup) {
        // A tap on the fading curtain must not reach a pop-up that is gone. AfficherRideau sets
        // the action again for the next one.
        instance->overlayPopUpBtn->action = {};
        instance->_sortingGroup->SetEnabled(false);
        // Cleared before ShowNext, since AjouterPopUp shows nothing directly while there is a
        // current pop-up.
        popupActu = {};
        ShowNext();
    } else {
        Hey::LOGError(fmt::format("PopupManager::EnleverPopUp pas le popup actuel {} != {}", EnumName(popup.Datas->type),
                                  popupActu ? EnumName(popupActu->Datas->type) : "aucun popup actu"));
        // One that is not the current pop-up leaves the current one and the curtain alone; just
        // its data is removed from the queue.
        std::erase(PopupsDataQueue, popup.Datas);
    }
    Scene::Destroy(Ref<SceneObject>(popup.Object()));
}

// The curtain

void PopupManager::AfficherRideau() {
    overlayPopUp->Object().SetActive(true);
    Tweens::Kill(overlayPopUp);
    if (Fondu::Commence()) overlayPopUp->SetAlpha(ALPHA_RIDEAU);  // dark gives way to dark
    else Tweens::Fade(*overlayPopUp, ALPHA_RIDEAU, 0.125f);
    overlayPopUpBtn->action = {this, &PopupManager::CloseWithOverlay};
}

void PopupManager::HideOverlayPopup() {
    if (!instance) return;
    SpriteRenderer& rideau = *instance->overlayPopUp;
    Tweens::Kill(rideau);
    // If another pop-up follows during the delay or the fade, AfficherRideau kills this tween, and
    // the curtain is not switched off under it.
    Tweens::Fade(rideau, 0, 0.25f).Delay(0.1f).OnEnd({&rideau, [&rideau] { rideau.Object().SetActive(false); }});
}

void PopupManager::CloseWithOverlay() {
    if (popupActu && popupActu->CloseWithOverlay) popupActu->CloseMe();
}

// Around a change of view

void PopupManager::PreventPopup() { CanShowPopup = false; }
void PopupManager::StopPreventPopup() {
    CanShowPopup = true;
    std::erase_if(PopupsDataQueue, [](const PopupData& data) { return data->Indispensable && data->Joueur != ModelJoueur::IDJoueur; });
    if (instance && HasPopupWaiting()) ShowNext();
}

// Counted and not a flag, because several flights can overlap: with two under way, the first
// Relacher leaves the queue held.
void PopupManager::Retenir() { ++envols; }
bool PopupManager::EstRetenu() { return envols > 0; }
void PopupManager::Relacher() {
    if (--envols > 0 || popupActu || !CanShowPopup || !HasPopupWaiting()) return;
    if (Scene::FindFirst<PopupManager>()) ShowNext();  // or the program ends
}

void PopupManager::DestroyAllPopups(bool resetAll) {
    if (!instance) return;
    // The one set aside by the shop goes back first and the current one is put in front of it,
    // which keeps their order.
    if (SousBoutique) PopupsDataQueue.push_front(std::exchange(SousBoutique, {}));
    if (popupActu) {
        // One that has its answer already is finished and does not come back.
        if (popupActu->AttendReponse()) PopupsDataQueue.push_front(popupActu->Datas);
        Scene::Destroy(Ref<SceneObject>(popupActu->Object()));
    }
    popupActu = {};
    popupAffiche = false;
    // The listeners are dropped without being called.
    AllPopupClosedAction = {};
    // What persists through loading stays. With resetAll it must also be indispensable.
    std::erase_if(PopupsDataQueue, [&](const PopupData& data) { return !data->PersisteAuLoading || (resetAll && !data->Indispensable); });

    SpriteRenderer& rideau = *instance->overlayPopUp;
    Tweens::Kill(rideau);
    rideau.SetAlpha(0);
    rideau.Object().SetActive(false);
    Show();
    Vue_Collections::DestroyCollections();
}

// The shop

void PopupManager::OnBoutiqueAffiche() {
    if (!popupActu || !popupActu->AttendReponse()) return;
    // Set aside before the interruption, so that Contient still finds it while the shop is open.
    SousBoutique = popupActu->Datas;
    SousBoutique->Revenir();
    popupActu->Interrompre(true);
}
void PopupManager::OnBoutiqueClose() {
    // SousBoutique is emptied first, then the data goes through AffichePopup with priority, ahead
    // of whatever was queued in the meantime.
    if (const PopupData data = std::exchange(SousBoutique, {})) AffichePopup(data, true, data->ForceAffichage);
}

// The rest

void PopupManager::OnTopOfAll() {
    if (instance) instance->_sortingGroup->SetEnabled(true);
}
void PopupManager::Hide() {
    if (instance) instance->Object().SetActive(false);
}
void PopupManager::Show() {
    if (instance) instance->Object().SetActive(true);
}
void PopupManager::OnResize() {
    if (popupActu) popupActu->GestionScale();
}
void PopupManager::UpdateView() {
    if (popupActu) popupActu->UpdatePopup();
}
