/*
 * Carries a pop-up from its record to its removal. AfficherLePopup takes the record over,
 * DoAfficherPopup slides the content in, and PopupApparitionOK then lets the buttons grow. CloseMe
 * slides it out, and PopupClosed takes it from the queue. isInit and seFerme guard this path:
 * nothing closes before the record is taken over, and once closing has begun it can neither start
 * again nor be turned back.
 */
#include "Scripts/PopUps/Abs_PopUp.h"

#include <fmt/format.h>

#include <algorithm>

#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(Abs_PopUp, AsyncBehaviour) {
    REQUIRED(ParentPopUp);
    FIELD(CloseWithOverlay);
    FIELD(FullScreenPopup);
    FIELD(sfxApparition);
    METHOD(CloseMe);
}

static constexpr Vec3 basePosition{10, 0, 0};  // off the screen, on the right

void Abs_PopUp::Created() {
    DesactiveParent();
}

// Coming

bool Abs_PopUp::AfficherLePopup() { return Datas && InitialiserPopup(); }

bool Abs_PopUp::InitialiserPopup() {
    isInit = true;
    GestionScale();
    if (Datas->SFXAffichagePopup != CommonSFX::Undefined) sfxApparition = Datas->SFXAffichagePopup;
    OnClose = Datas->OnClose, OnClosed = Datas->OnClosed;
    CloseWithOverlay = Datas->CloseWithOverlay.value_or(CloseWithOverlay);
    FullScreenPopup = Datas->FullScreenPopup.value_or(FullScreenPopup);
    if (Datas->AfficherOnInit) DoAfficherPopup();
    return true;
}

void Abs_PopUp::DoAfficherPopup() {
    // A kind that shows itself later may call this when it is already closing. Going on would kill
    // the slide out, and with it the call of PopupClosed.
    if (seFerme) return;
    Hey::LOGSTD(fmt::format("DoAfficherPopup {}", Object().name));
    if (Datas->OnTopOfAll) PopupManager::OnTopOfAll();
    ActiveParent();
    GestionScale();
    Tweens::Kill(ParentPopUp);
    constexpr float ATTENTE = 0.3f, DUREE = 0.3f;
    // Covers the wait and the slide, 0.6 seconds together.
    RetenirDoigtHatif(ATTENTE + DUREE);
    Tweens::MoveX(*ParentPopUp, 0, DUREE).Ease(Easing::OutBack, 1).Delay(ATTENTE).OnEnd({this, &Abs_PopUp::PopupApparitionOK});
    SFXManager::PlayFX(sfxApparition);
}

void Abs_PopUp::ActiveParent() {
    ParentPopUp->SetActive(true);
    OnAffichePopup();
    isActive = true;
}
void Abs_PopUp::DesactiveParent() {
    ParentPopUp->SetActive(false);
    ParentPopUp->SetLocalPosition(basePosition);
    isActive = false;
}

Task<> Abs_PopUp::PopupApparitionOK() {
    PopupOK();
    if (!FullScreenPopup) co_return;
    co_await UnscaledSeconds(0.5);
    // The pop-up may have begun to close during the half second. CloseMe has then shown the view
    // again, and hiding it now would leave it hidden.
    if (!seFerme && Object().IsActiveInScene()) GameController::HideVue();
}

void Abs_PopUp::PreparerBouton(Ref<BoutonSprite> bouton, const Action<>& onClick, float scale, float duree) {
    bouton->action = onClick;
    bouton->DisableCollider();
    bouton->DisableColliderAndSetScale(scale, 0);
    // PopupOK grows only the buttons listed by then, so prepare them before the slide in ends.
    boutons.push_back({bouton, scale, duree});
}

void Abs_PopUp::PreparerCochon(Ref<CochonCoinPusher> cochon, AnimeCochon anime) {
    // Must be set before ActiveParent, which calls it once the content is active. A second call
    // replaces the first.
    OnAffichePopup = {this, [cochon, anime] { cochon->PlayAnimation(anime); }};
}

void Abs_PopUp::PopupOK() {
    for (const auto& [bouton, scale, duree] : boutons) bouton->Surgir(scale, duree);
}

// Going

void Abs_PopUp::CloseMe() {
    if (!isInit || seFerme) return;
    seFerme = true;
    GameController::ShowVue();
    Tweens::Kill(ParentPopUp);
    Tweens::MoveX(*ParentPopUp, -basePosition.x, 0.35f).Ease(Easing::InBack).OnEnd({this, &Abs_PopUp::PopupClosed});
    for (const auto& [bouton, scale, duree] : boutons) bouton->Rentrer(0.25f);
    // Emptied before it is called, so a listener that comes back here cannot be told twice.
    std::exchange(OnClose, {})();
}

void Abs_PopUp::Demander(const std::string& overlay) { demande = std::make_shared<CouvreEcran>(overlay, 0.3f, false); }

void Abs_PopUp::Interrompre(bool comesBack) {
    if (!AttendReponse()) return;
    // Both listeners go before CloseMe, which would otherwise tell the first at once and
    // PopupClosed the second.
    if (comesBack) OnClose = OnClosed = {};
    CloseMe();
}

void Abs_PopUp::PopupClosed() {
    // Kept in a local because the queue destroys the pop-up; the listener is told last, when the
    // queue has let it go.
    Action<> fin = std::exchange(OnClosed, {});
    DesactiveParent();
    PopupManager::EnleverPopUp(*this);
    fin();
}

// While it shows

bool Abs_PopUp::isShown() const { return PopupManager::PopupActu().Get() == this; }

void Abs_PopUp::GestionScale() {
    // With a largest scale of 1, a view 5 wide gives 4.5 / 5.1, about 0.88; one 10 wide would give
    // 1.76 and stays at 1.
    if (scaleMax > 0) ParentPopUp->SetLocalScale(std::min(scaleMax, 0.9f * ResolutionUtils::SpriteViewWidth() / sizeBase));
}

void Abs_PopUp::PlacerFermeture(Ref<BoutonSprite> bouton, float baisse) {
    const float width = std::min(0.9f * ResolutionUtils::SpriteViewWidth(), sizeBase + 0.8f);  // no further than the panel's corner
    bouton->Object().SetLocalPosition({width / 2 - 0.5f, 0.9f * ResolutionUtils::SpriteTopSafe() - baisse, -1});
}
