/*
 * Lays out the face-down cards of a draw and plays its one or two steps. AfficherCartes deals four
 * cards or two; SelectionEtape1 takes a column away from four and leaves two dealt anew,
 * SelectionEtape2 removes one of these and turns over the card that is won. The identities come
 * from the caller as indices into ParamsMiniJeu_GrumboClubs::ListItems and are put on the cards
 * only as they turn. Both steps rely on the places and the middle that AfficherCartes has set.
 */
#include "Scripts/Merge/MiniJeux/Clubs/TableauChoix.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"
#include "Scripts/Utilities/SpriteRendererColorHelper.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ItemChoix, ItemGain) {
    REQUIRED(parentNormal);
    REQUIRED(parentFlip);
    REQUIRED(parentFx);
    REQUIRED(rendererHelper);
    REQUIRED(spriteDosClair);
    REQUIRED(txtCroix);
}

void ItemChoix::InitItem() {
    Tweens::Kill(*parentNormal);
    FadeCarte(1, 0);
    spriteDosClair->Object().SetActive(true);
    parentNormal->SetActive(true);
    parentNormal->SetLocalAngles({});
    parentNormal->SetLocalScale(1);
    parentFlip->SetActive(false);
    AfficherCroix(false, false);
    parentFx->Stop(parentFx->EndFrame());
}

void ItemChoix::SetBonItem(const InfoPieceMiniJeuNew& info, bool itemChoisi) {
    SetItem(info);
    parentNormal->SetLocalAngles({0, 180, 0});
    MontrerFace();
    AfficherCroix(!itemChoisi, false);
}

// ShowCase is not awaited: the turn runs on by itself, so callers wait a time of their own before
// they go on.
void ItemChoix::AfficheBonItem(const InfoPieceMiniJeuNew& info, bool itemChoisi) {
    SetItem(info);
    spriteDosClair->Object().SetActive(true);
    ShowCase(0.2f, itemChoisi);
}

void ItemChoix::MontrerFace() {
    parentFlip->SetActive(true);
    spriteDosClair->Object().SetActive(false);
}

// The cross appears 0.2 seconds after the turn. With a turn of 0.2 and a fade of 0.15 it is
// complete at about 0.55, just within the default attenteRetourneCarte of 0.6.
Task<> ItemChoix::ShowCase(float duration, bool itemChoisi) {
    constexpr float DEMI_TOUR = 180, FACE_VISIBLE = 80;
    Tweens::Kill(*parentNormal);
    if (itemChoisi)
        Tweens::Scale(*parentNormal, 1.6f, duration).OnEnd({this, [this, duration] {
            Tweens::Scale(*parentNormal, 1, duration * 0.5f).Ease(Easing::OutBack).OnEnd({this, [this] { parentFx->Play(0); }});
        }});
    SFXCarteManager::PlayFX(CarteSFX::CarteTourne);
    co_await Tweens::Value(*this, 0.f, DEMI_TOUR, duration, [this](float angle) {
        parentNormal->SetLocalAngles({0, -angle, 0});
        // The face replaces the back shortly before 90 degrees, while the card is almost edge-on
        // and the swap hardly shows.
        if (angle >= FACE_VISIBLE && !parentFlip->IsActive()) MontrerFace();
    });
    co_await AsyncDelay(0.2f);
    AfficherCroix(!itemChoisi, true);
}

Task<> ItemChoix::Hesiter() {
    constexpr float ENTROUVERTE = 60;  // its face does not show yet
    for (float angle : {ENTROUVERTE, 0.f, ENTROUVERTE, 0.f}) co_await Tweens::RotateLocal(*parentNormal, {0, -angle, 0}, 0.18f);
}

void ItemChoix::AfficherCroix(bool active, bool anim) {
    Tweens::Kill(txtCroix);
    Tweens::Kill(txtCroix->Object());
    txtCroix->Object().SetLocalScale(1);
    // A cross that fades in starts from 0, and without animation it is set to 1 or 0 at once. One
    // that fades out keeps its present alpha as the start.
    if (active || !anim) txtCroix->color.a = active && !anim;
    if (!anim) return;
    Tweens::Fade(*txtCroix, active, 0.15f);
    if (!active) return;
    txtCroix->Object().SetLocalScale(1.5f);
    Tweens::Scale(txtCroix->Object(), 1, 0.15f).Ease(Easing::OutBack);
}

void ItemChoix::FadeCarte(float alpha, float duration) {
    rendererHelper->DoKill();
    if (duration > 0) rendererHelper->DoFade(alpha, duration);
    else rendererHelper->SetFade(alpha);
}

// The table

DESCRIBE(TableauChoix, AsyncBehaviour) {
    REQUIRED(cartes);
    REQUIRED(posFin);
    REQUIRED(posDebut);
    FIELD(offsetXCartes);
    FIELD(offsetYCartes);
    FIELD(attenteRetourneCarte);
}

// The index gives the place: 0 and 2 are the left column, 1 and 3 the right, upper card first.
// Both selection steps count on this order. Any number but 4 gives two places side by side.
void TableauChoix::SetPositionsCartes(int nbCartesAfficher) {
    milieuCartes = (posDebut->LocalPosition() + posFin->LocalPosition()) * 0.5f;
    const float x = offsetXCartes, y = milieuCartes.y, ecart = offsetYCartes;
    if (nbCartesAfficher == 4) positionsCartes = {{-x, y + ecart}, {x, y + ecart}, {-x, y - ecart}, {x, y - ecart}};
    else positionsCartes = {{-x, y}, {x, y}};
}

void TableauChoix::AfficherCartes(int nbCartesAfficher, bool anim) {
    SetPositionsCartes(nbCartesAfficher);
    for (const Ref<ItemChoix>& carte : cartes) carte->Object().SetActive(false);
    for (size_t i = 0; i < positionsCartes.size(); ++i) {
        SceneObject& carte = cartes[i]->Object();
        Tweens::Kill(carte);
        carte.SetActive(true);
        cartes[i]->InitItem();
        carte.SetLocalPosition(positionsCartes[i]);
        carte.SetLocalScale(anim ? 0 : 1);
        if (anim)
            Tweens::Scale(carte, 1, 0.15f).Ease(Easing::OutBack).Delay(0.1f * float(i)).OnStart(Unowned{[] {
                SFXManager::PlayFX(CommonSFX::EjectBille, false);
            }});
    }
}

void TableauChoix::Glisser(int carte, const Vec3& place) {
    Tweens::Kill(cartes[carte]->Object());
    Tweens::MoveLocal(cartes[carte]->Object(), place, 0.3f);
}

// With gauche, cards 0 and 2 go and cards 1 and 3 stay. The list eliminees needs two entries, as
// at() throws on a missing one.
Task<> TableauChoix::SelectionEtape1(std::vector<int> eliminees, bool gauche, Action<> onRetourner) {
    const auto& pieces = ParamsMiniJeu_GrumboClubs::ListItems;
    const int choisie = gauche ? 0 : 1, autre = 1 - choisie;  // the upper card of each column
    for (int i = 0; i < 2; ++i) cartes[choisie + 2 * i]->AfficheBonItem(pieces.at(eliminees.at(i)), false);
    co_await AsyncDelay(attenteRetourneCarte);
    onRetourner();
    for (int i = 0; i < 2; ++i) cartes[choisie + 2 * i]->FadeCarte(0, 0.5f);
    co_await AsyncDelay(0.5f);

    SetPositionsCartes(2);
    SFXManager::PlayFX(CommonSFX::Swoosh);
    for (int i = 0; i < 2; ++i) Glisser(autre + 2 * i, positionsCartes[i]);
    co_await AsyncDelay(0.5f);
    // The cards that slid, such as 1 and 3, are swapped for cards 0 and 1, face down in the same
    // places. SelectionEtape2 can then use 0 and 1 whichever column was taken.
    AfficherCartes(2, false);
}

Task<> TableauChoix::SelectionEtape2(int eliminee, int gagnee, bool gauche, Action<> onRetourner) {
    const auto& pieces = ParamsMiniJeu_GrumboClubs::ListItems;
    const int choisie = gauche ? 0 : 1, autre = 1 - choisie;
    // The card hesitates if either of the last two is the wolf, so the hesitation alone does not
    // tell which one it is.
    if (pieces.at(eliminee).isLoup() || pieces.at(gagnee).isLoup()) co_await cartes[choisie]->Hesiter();
    cartes[choisie]->AfficheBonItem(pieces.at(eliminee), false);
    co_await AsyncDelay(attenteRetourneCarte);
    onRetourner();
    cartes[choisie]->FadeCarte(0, 0.5f);
    co_await AsyncDelay(0.5f);

    cartes[autre]->AfficheBonItem(pieces.at(gagnee), true);
    Glisser(autre, milieuCartes);
    co_await AsyncDelay(0.7f);
}
