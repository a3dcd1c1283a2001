/*
 * Plays rewarded videos and shows what they bring as tickets along a film reel. Init draws the
 * state held by ModelVideoAds, and ActionPlayVideo chooses what the button does. A click passes
 * through OnClickPlay, directly or by way of a pop-up, to OnVoirPub, and the result arrives in
 * OnVoirPubComplete. Recompenser then replays the gains one by one, tearing a ticket and waiting
 * for its tokens to land before the next. It counts from the totals saved at the click and from
 * etapeActuel, which MajBobine sets.
 */
#include "Scripts/Boutique/Gratuit/CoinPub.h"

#include <algorithm>

#include "Scripts/Boutique/Gratuit/InfoJetonsTimer.h"
#include "Scripts/Boutique/Gratuit/SuiviJetonsGratuits.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/FromServer/FromServicesVideosAds.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/Params/ParamsJetonsGratuits.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/SpriteProgressBar.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// A ticket

DESCRIBE(TicketCoinPub, AsyncBehaviour) {
    REQUIRED(nbJetons);
    REQUIRED(ticketDroit);
    REQUIRED(jeton);
    REQUIRED(glow);
    REQUIRED(srJeton);
    REQUIRED(srTicket);
    REQUIRED(particule);
    REQUIRED(sorting);
    FIELD(posInit);
    FIELD(posDechire);
    FIELD(rotationDechire);
    FIELD(rotationMilieu);
    FIELD(tpsDechire);
    FIELD(tpsMove);
    FIELD(tpsFusion);
    FIELD(delayGlow);
    FIELD(scaleMilieu);
    FIELD(milieu);
}

static constexpr float X_NOMBRE = -0.28f, X_JETON = 0.2f;  // on the stub

void TicketCoinPub::Init(int nb, bool isUsed) {
    nbJetons->SetText(Texte::ToSpacedString(nb));
    ticketDroit->SetActive(!isUsed);
    Reset();
}

void TicketCoinPub::Reset() {
    sorting->SetEnabled(false);
    // The old tweens must go first, or they would keep moving the stub away from the values set
    // below.
    Tweens::Kill(ticketDroit);
    ticketDroit->SetLocalScale(1);
    ticketDroit->SetLocalPosition({posInit.x, posInit.y, 0});
    ticketDroit->SetLocalAngle(0);
    glow->SetAlpha(0);
    srTicket->SetAlpha(1);
    srJeton->SetAlpha(1);
    nbJetons->SetAlpha(1);
    nbJetons->Object().SetLocalX(X_NOMBRE);
    jeton->SetLocalX(X_JETON);
    particule->Stop(int(particule->Sprites.size()) - 1);
}

// Three stages one after another, 0.9 s with the default times: tear, flight, then number and
// token merging at the stub's centre. The glow starts at 0.15 s and lasts 0.3 s, so it ends during
// the flight. The task completes after the merge, which is when Recompenser launches the tokens.
Task<> TicketCoinPub::DechirerTicket() {
    Tweens::RotateLocal(*ticketDroit, {0, 0, rotationDechire}, tpsDechire);
    Tweens::MoveLocal(*ticketDroit, {posDechire.x, posDechire.y, 0}, tpsDechire).Ease(Easing::Linear);
    Tweens::Fade(*glow, 1, tpsDechire).Delay(delayGlow);
    co_await AsyncDelay(tpsDechire);
    sorting->SetEnabled(true);
    // From here the target is a world position, whereas the tear was relative to the ticket.
    Tweens::Move(*ticketDroit, milieu, tpsMove).Ease(Easing::Linear);
    Tweens::RotateLocal(*ticketDroit, {0, 0, rotationMilieu}, tpsMove);
    Tweens::Scale(*ticketDroit, scaleMilieu, tpsMove);
    co_await AsyncDelay(tpsMove);
    Tweens::MoveLocalX(nbJetons->Object(), 0, tpsFusion);
    Tweens::MoveLocalX(*jeton, 0, tpsFusion);
    particule->Play(0);
    co_await AsyncDelay(tpsFusion);
}

void TicketCoinPub::Disparition() {
    constexpr float TEMPS = 0.2f;
    for (const auto& image : {glow, srJeton, srTicket}) Tweens::Fade(*image, 0, TEMPS);
    Tweens::Fade(*nbJetons, 0, TEMPS);
    // The stub stays active at scale 0; a later Init restores its size through Reset.
    Tweens::Scale(*ticketDroit, 0, TEMPS);
}

// The corner

DESCRIBE(CoinPub, AsyncBehaviour) {
    REQUIRED(overlay);
    REQUIRED(renderPlay);
    REQUIRED(communCoinGratuit);
    REQUIRED(bobine);
    REQUIRED(ticketCoin);
    REQUIRED(btnPlay);
    REQUIRED(spritesBtn);
}

// While this holds, Init hides the button to leave and OnAffiched points the hand at play.
static bool ToutDUnCoup() { return ModelVideoAds::IsVIP && ModelVideoAds::JetonsRestantPossibles() >= 1; }

void CoinPub::Init(const Action<>& onJetonFull, Ref<InfoJetonsTimer> infoJetonsTimer) {
    ModelVideoAds::PreloadVideoRewardedJetons();
    _onJetonFull = onJetonFull;
    _infoJetonsTimer = infoJetonsTimer;
    communCoinGratuit->Init(ModelTexte::GetTexte(1192), {this, [this] {
        MajBobine(std::max(ModelVideoAds::JetonEtape, 0), true);
        MajTicket();
        ActionPlayVideo();
    }});
    MajBobine(std::max(ModelVideoAds::JetonEtape, 0), false);
    MajTicket();
    ActionPlayVideo();
    overlay->SetAlpha(0);
    _infoJetonsTimer->DisplayBtnClose(!ToutDUnCoup());
}

void CoinPub::OnAffiched() {
    if (ToutDUnCoup()) MainTuto::ShowMain(btnPlay->Object().Position());
}

void CoinPub::MajTicket() {
    const auto& offres = ParamsJetonsGratuits::liste_offres_videos;
    for (size_t i = 0; i < ticketCoin.size(); ++i) {
        const int gain = i < offres.size() ? offres[i] : 0;
        ticketCoin[i]->Object().SetActive(gain >= 1);
        // With JetonEtape at 2 the tickets 0 and 1 are used; a negative value marks them all as
        // used, while the reel is drawn at 0.
        if (gain >= 1) ticketCoin[i]->Init(gain, int(i) < ModelVideoAds::JetonEtape || ModelVideoAds::JetonEtape < 0);
    }
}

void CoinPub::MajBobine(int etape, bool anim) {
    // Recompenser adds to this step and picks the ticket from it, so it must be set even without
    // animation. Two steps of five offers fill the reel to 0.4.
    etapeActuel = etape;
    const float part = std::min(1.f, float(etape) / float(std::max<size_t>(1, ParamsJetonsGratuits::liste_offres_videos.size())));
    const float avant = std::exchange(partBobine, part);
    Tweens::Kill(bobine);
    if (!anim) return bobine->SetProgression(part);
    Tweens::Value(*bobine, avant, part, 0.3f, [this](float valeur) { bobine->SetProgression(valeur); });
}

void CoinPub::ActionPlayVideo() {
    renderPlay->SetSprite(spritesBtn[ModelVideoAds::IsVIP ? 1 : 0]);
    btnPlay->SetBoutonActif(ModelVideoAds::JetonsRestantPossibles() >= 1, true);
    // The full purse is tested first, so it wins over the message even when no video remains. A
    // button set inactive above still receives an action.
    if (ModelJoueur::jetons >= ParamsGlobal::JetonsMax) btnPlay->action = {this, &CoinPub::AfficherPopUpDepenseJetons};
    else if (!ModelVideoAds::JetonActif()) btnPlay->action = [] { AffichageTexte::AfficheMessage(1179); };
    else btnPlay->action = {this, &CoinPub::OnClickPlay};
}

// A video

Task<> CoinPub::OnClickPlay() {
    MainTuto::HideMain();
    btnPlay->DesactiveBouton();
    // The totals before the reward, from which Recompenser builds the intermediate amounts.
    previousJetons = ModelJoueur::jetons;
    previousNBJetonsGratuits = ModelVideoAds::JetonsRestantPossibles();
    if (ModelVideoAds::IsVIP || ModelVideoAds::RewardedFree) {
        OnVoirPub();
        co_return;
    }
    bool possible;
    {
        // The block ends the cover's life before the pop-up or the message appears.
        const CouvreEcran couvre("preload_video_jetons", 0.3f, false);
        possible = co_await ModelVideoAds::CanShowRewardedJetonsAsync(10);
    }
    if (possible) {
        AfficherPopUpDeviensVIP();
        co_return;
    }
    AffichageTexte::AfficheMessage(315);
    // Sets up again the button that was switched off at the click.
    ActionPlayVideo();
}

void CoinPub::AfficherPopUpDeviensVIP() {
    auto data = std::make_shared<Data_DeviensVIP>(false, Data_DeviensVIP::GainJeton{this, [this](int nb, Ref<SceneObject> depart, Action<> then, int value) {
        _infoJetonsTimer->AnimationGainJetons(nb, depart, then, value);
    }});
    // Both buttons of the pop-up lead to the video.
    data->OnClickBouton1 = data->OnClickBouton2 = {this, &CoinPub::OnVoirPub};
    PopupManager::AffichePopup(data);
}

void CoinPub::OnVoirPub() { ModelVideoAds::ShowRewardedJetons({this, &CoinPub::OnVoirPubComplete}); }

void CoinPub::OnVoirPubComplete(bool ok) {
    // A completed video may still bring nothing: without StatusRewardJeton the player is sent to
    // spend tokens instead.
    if (ok && !FromServicesVideosAds::StatusRewardJeton) AfficherPopUpDepenseJetons();
    else if (ok) Recompenser();
    else AffichageTexte::AfficheMessage(315);
    if (ok || !ToutDUnCoup()) return;
    ActionPlayVideo();  // without the button to leave he could only wait
    _infoJetonsTimer->DisplayBtnClose(true);
}

Task<> CoinPub::Recompenser() {
    // A copy, because the static list could change during the waits below.
    const std::vector<int> gains = FromServicesVideosAds::GainsJetons;
    _infoJetonsTimer->PauseTimerJeton(true);
    for (size_t i = 0; i < gains.size(); ++i) {
        MajBobine(etapeActuel + 1, true);
        co_await AsyncDelay(0.3f);
        // A step without gain still advances the reel but tears nothing. The second test protects
        // the index: step 1 is ticket 0, so the step may equal the number of tickets but not
        // exceed it.
        if (gains[i] < 1 || etapeActuel > int(ticketCoin.size())) continue;
        const auto& ticket = ticketCoin[size_t(etapeActuel - 1)];
        Tweens::Fade(*overlay, 0.8f, 0.2f);
        co_await ticket->DechirerTicket();
        previousJetons += gains[i];
        previousNBJetonsGratuits -= gains[i];
        auto arrives = std::make_shared<bool>(false);
        // With 20 tokens at the click and gains of 2 and 3, the first flight is given 22 and the
        // last one -1 instead of a total. The flag is shared because the landing is reported from
        // the action.
        _infoJetonsTimer->AnimationGainJetons(gains[i], ticket->GetJeton(), {this, [arrives] { *arrives = true; }},
                                              i + 1 < gains.size() ? previousJetons : -1);
        while (!*arrives) co_await WaitForNextFrame();
        ticket->Disparition();
        communCoinGratuit->SetValue(previousNBJetonsGratuits, true);
        Tweens::Kill(overlay);
        Tweens::Fade(*overlay, 0, 0.2f);
    }
    _infoJetonsTimer->PauseTimerJeton(false);
    // The reel returns to zero once no video is active; the wait matches the 0.3 s of its
    // animation.
    if (!ModelVideoAds::JetonActif()) {
        MajBobine(0, true);
        co_await AsyncDelay(0.3f);
    }
    ActionPlayVideo();
    communCoinGratuit->Maj(true);
    // Brings back the button that Init hid when everything was to be had at once.
    _infoJetonsTimer->DisplayBtnClose(true);
}

void CoinPub::AfficherPopUpDepenseJetons() {
    PopupManager::AffichePopup(typePopUps::DepenseJetons, false, false, {}, false, _onJetonFull);
}

void CoinPub::Disabled() { MainTuto::HideMain(); }
