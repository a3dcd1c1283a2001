#include "Scripts/Merge/MiniJeux/Clubs/TableauChoix.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"
#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/UI/FindPositionInText.h"
#include "Scripts/Utilities/SpriteRendererColorHelper.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ItemChoix, AsyncBehaviour) {
    REQUIRED(listItems);
    REQUIRED(montant);
    REQUIRED(parentNormal);
    REQUIRED(parentFlip);
    REQUIRED(parentFx);
    REQUIRED(rendererHelper);
    REQUIRED(spriteDosClair);
    REQUIRED(listFond);
    REQUIRED(txtCroix);
    REQUIRED(parentEtoiles);
    REQUIRED(etoile1);
    REQUIRED(etoile2);
    REQUIRED(etoile3);
}

static constexpr int MEILLEURE_PIECE = 3;  // has a background of its own

void ItemChoix::InitItem() {
    Tweens::Kill(*parentNormal);
    FadeCarte(1, 0);
    spriteDosClair->Object().SetActive(true);
    parentNormal->SetActive(true);
    parentNormal->SetLocalAngles({});
    parentNormal->SetLocalScale(1);
    parentFlip->SetActive(false);
    for (const Ref<SceneObject>& groupe : parentEtoiles) groupe->SetActive(false);
    for (const auto* etoiles : {&etoile1, &etoile2, &etoile3})
        for (const Ref<SceneObject>& etoile : *etoiles) etoile->SetActive(true);
    AfficherCroix(false, false);
    parentFx->Stop(parentFx->EndFrame());
}

void ItemChoix::SetCarte(const InfoPieceMiniJeuNew& info) {
    listItems->ResetItems();
    _itemChoisi = {};
    if (const auto& types = listItems->GetListItem(); info.isLoup() && !types.empty() && size_t(info._img) < types[0].listImg.size())
        _itemChoisi = types[0].listImg[info._img];
    const bool meilleure = info._index == MEILLEURE_PIECE;
    for (size_t i = 0; i < listFond.size(); ++i) listFond[i]->SetActive(meilleure == (i == 1));
    montant->SetText(info.isLoup() ? ""
                                   : std::string("<material=ZavEzovari SDF ") + (meilleure ? "NomJoueurItem" : "Noir") + ">" +
                                         Texte::ToTextGoldWithSprite(info._gainGold, true));
    for (int i = 0; i < int(parentEtoiles.size()); ++i) parentEtoiles[i]->SetActive(info._gainEtoiles == i + 1);
}

void ItemChoix::SetBonItem(const InfoPieceMiniJeuNew& info, bool itemChoisi) {
    SetCarte(info);
    parentNormal->SetLocalAngles({0, 180, 0});
    MontrerFace();
    AfficherCroix(!itemChoisi, false);
}

void ItemChoix::AfficheBonItem(const InfoPieceMiniJeuNew& info, bool itemChoisi) {
    SetCarte(info);
    spriteDosClair->Object().SetActive(true);
    ShowCase(0.2f, itemChoisi);
}

void ItemChoix::MontrerFace() {
    parentFlip->SetActive(true);
    if (_itemChoisi) _itemChoisi->SetActive(true);
    spriteDosClair->Object().SetActive(false);
}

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
        if (angle >= FACE_VISIBLE && !parentFlip->IsActive()) MontrerFace();
    });
    co_await AsyncDelay(0.2f);
    AfficherCroix(!itemChoisi, true);
}

void ItemChoix::AfficherCroix(bool active, bool anim) {
    Tweens::Kill(txtCroix);
    Tweens::Kill(txtCroix->Object());
    txtCroix->color.a = active != anim;
    txtCroix->Object().SetLocalScale(1);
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

float ItemChoix::GetScaleEtoile() const { return etoile1.empty() ? 1 : etoile1[0]->WorldScale().x; }
Vec3 ItemChoix::GetPosPiece() const { return FindPositionInText::FindFirstSprite(*montant); }

void ItemChoix::HideEtoiles(int nb, int index) {
    if (const auto& etoiles = GetEtoiles(nb); size_t(index) < etoiles.size()) etoiles[index]->SetActive(false);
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
    AfficherCartes(2, false);
}

Task<> TableauChoix::SelectionEtape2(int eliminee, int gagnee, bool gauche, Action<> onRetourner) {
    const auto& pieces = ParamsMiniJeu_GrumboClubs::ListItems;
    const int choisie = gauche ? 0 : 1, autre = 1 - choisie;
    cartes[choisie]->AfficheBonItem(pieces.at(eliminee), false);
    co_await AsyncDelay(attenteRetourneCarte);
    onRetourner();
    cartes[choisie]->FadeCarte(0, 0.5f);
    co_await AsyncDelay(0.5f);

    cartes[autre]->AfficheBonItem(pieces.at(gagnee), true);
    Glisser(autre, milieuCartes);
    co_await AsyncDelay(0.7f);
}
