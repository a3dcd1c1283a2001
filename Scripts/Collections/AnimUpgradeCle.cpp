#include "Scripts/Collections/AnimUpgradeCle.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Collections/AnimCleOffre.h"
#include "Scripts/Collections/ListTypeCle.h"
#include "Scripts/Collections/SOSpritesCles.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/Navigation.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimUpgradeCle, AsyncBehaviour) {
    FIELD(cochon);
    FIELD(mainForge);
    REQUIRED(mainMarteau);
    REQUIRED(smoke);
    REQUIRED(fxJaune);
    REQUIRED(fxExplosionJaune);
    REQUIRED(mainForgeAnimator);
    REQUIRED(glow);
    REQUIRED(sphere);
    REQUIRED(traitLumiere);
    FIELD(offsetSizeYTraitLumiere);
    REQUIRED(particuleEtoile);
    REQUIRED(particulesJaune);
    REQUIRED(trNewCle);
    REQUIRED(animCle);
    REQUIRED(animCleTransforme);
    FIELD(offsetScaleDepart);
    FIELD(offsetScaleGros);
    FIELD(tpsRecolteCles);
    FIELD(jumpPower);
    FIELD(offsetScaleMilieuJump);
    REQUIRED(posCleFinalForge);
    FIELD(tpsScaleFinalCle);
    FIELD(cleCoteForgeStackSP);
    FIELD(tpsScaleMilieu);
    REQUIRED(_soSpritesCles);
    REQUIRED(trBoule);
    REQUIRED(posDepartBoule);
    REQUIRED(glowAnim);
    FIELD(offsetYFinBoule);
    FIELD(scaleBouleDepart);
    FIELD(scaleBouleFinal);
    FIELD(tpsMonteBoule);
    FIELD(attenteApresNewCle);
    FIELD(attenteAvantFxTransformation);
    FIELD(attenteApresFxTransformation);
    METHOD(OnTapeForge);
}

// While the server is asked

Task<> AnimUpgradeCle::PlayAnimationAttente(int typeChange, int modeleChange, Ref<ItemListTypeCle> item) {
    TypeCleUpgrade = typeChange;
    IdxSonLoop = SFXForgeManager::PlayFX(ForgeSFX::CoffreLoop, true, 1, true);
    canUpgrade = premierForge = false;
    trBoule->SetLocalScale(scaleBouleDepart);
    trBoule->SetActive(false);
    animCle->Object().SetActive(false);
    particulesJaune->SetActive(false);
    sizeYTraitLumiere.clear();
    for (const auto& trait : traitLumiere) sizeYTraitLumiere.push_back(trait->Object().LocalScale().y);
    EteindreTraits();
    sphere->SetAlpha(0);
    glow->SetAlpha(0);
    for (const auto& cle : cleCoteForgeStackSP) {
        cle->Object().SetActive(false);
        cle->SetSprite(_soSpritesCles->GetCleUpgrade(typeChange));
    }

    const Ref<SceneObject> source = item->GetCle();
    const Vec3 echelle = source->WorldScale();
    particuleEtoile->Object().SetPosition(source->Position() - Vec3(0, 0.2f, 0));
    const int nombre = ParamsCollections::nb_cles_pour_upgrade;
    std::vector<Ref<AnimCleOffre>> cles;
    for (int i = 0; i < nombre; ++i) {
        const Ref<AnimCleOffre> une = GetAnimCleOffre();
        une->Object().SetWorldScale(echelle);
        une->Object().SetLocalRotation({});
        une->Object().SetPosition(source->Position());
        une->InitCle(typeChange, modeleChange, 5 + i, false, true);
        cles.push_back(une);
    }
    for (const auto& une : cles) une->Object().SetActive(false);

    Navigation::PlayFlash();
    if (cochon) cochon->PlayAnimation(AnimeCochon::IddleForge);
    co_await AsyncDelay(0.15f);
    std::vector<Task<>> sauts;
    for (int i = nombre - 1; i >= 0; --i) {
        item->MajNbAnim(item->nb() - 1);
        sauts.push_back(SauterDansForge(cles[i], i, echelle));
        co_await AsyncDelay(0.1f);
    }
    co_await All(std::move(sauts));

    LeverMarteau(true);
    mainForgeAnimator->Play("mainForgeTape");
    canUpgrade = true;
}

Task<> AnimUpgradeCle::SauterDansForge(Ref<AnimCleOffre> une, int index, Vec3 echelle) {
    SceneObject& cle = une->Object();
    cle.SetActive(true);
    SFXManager::PlayFX(CommonSFX::EjectBille, true, 0.3f);
    if (!particuleEtoile->isPlaying()) particuleEtoile->Play(0);
    const float repos = cle.LocalScale().x, monte = 0.5f / tpsScaleMilieu;
    const float sommet = repos * (echelle.x + offsetScaleMilieuJump) / std::max(echelle.x, 0.01f);
    Tweens::Scale(cle, sommet, monte);
    Tweens::Scale(cle, repos, tpsRecolteCles - monte).Delay(monte);
    Tweens::RotateLocal(cle, {0, 0, -56}, tpsRecolteCles / 2).Delay(tpsRecolteCles / 2);
    co_await Tweens::Jump(cle, posCleFinalForge->Position(), jumpPower, 1, tpsRecolteCles);
    EmpilerACote(index);
    cle.SetActive(false);
}

/// The pile is as high as it gets once the last key has landed.
void AnimUpgradeCle::EmpilerACote(int index) {
    if (cleCoteForgeStackSP.empty()) return;
    const int pas = ParamsCollections::nb_cles_pour_upgrade / int(cleCoteForgeStackSP.size());
    if (pas == 0 ? index != 0 : index % pas != 0) return;
    for (const auto& cle : cleCoteForgeStackSP)
        if (!cle->Object().IsActive()) return cle->Object().SetActive(true);
}

Task<> AnimUpgradeCle::OnTapeForge() {
    SFXForgeManager::PlayFXRandoMarteau();
    const bool premier = !premierForge;
    premierForge = true;
    if (premier) {
        sphere->SetAlpha(1);
        MontrerTraits();
        for (const auto& cle : cleCoteForgeStackSP) cle->Object().SetActive(false);
    }
    co_await AsyncDelay(0.1f);
    if (premier) glow->SetAlpha(1);
    smoke->Play(0);
    co_await AsyncDelay(0.1f);
    fxExplosionJaune->Play(0);
}

Task<> AnimUpgradeCle::MontrerTraits() {
    for (size_t i = 0; i < traitLumiere.size(); ++i) {
        SceneObject& trait = traitLumiere[i]->Object();
        trait.SetLocalScale({trait.LocalScale().x, sizeYTraitLumiere[i] - offsetSizeYTraitLumiere, 1});
        traitLumiere[i]->SetAlpha(1);
        co_await Tweens::ScaleY(trait, sizeYTraitLumiere[i], 0.2f).Ease(Easing::OutBack).Delay(i ? 0.15f : 0);
    }
    particulesJaune->SetActive(true);
}

void AnimUpgradeCle::EteindreTraits() {
    for (const auto& trait : traitLumiere) {
        Tweens::Kill(trait);
        trait->SetAlpha(0);
    }
}

// Once it has answered

Task<> AnimUpgradeCle::PlayAnimationRetour(std::vector<std::vector<int>> cleUpgrade) {
    while (!canUpgrade) co_await WaitForNextFrame();
    co_await AsyncDelay(attenteAvantFxTransformation);
    constexpr ForgeSFX SONS[] = {ForgeSFX::Coffre1, ForgeSFX::Coffre2, ForgeSFX::Coffre3, ForgeSFX::Coffre4};
    SFXForgeManager::PlayFX(TypeCleUpgrade >= 1 && TypeCleUpgrade <= 3 ? SONS[TypeCleUpgrade] : SONS[0]);
    fxJaune->Play(0);
    co_await AsyncDelay(attenteApresFxTransformation);

    sphere->SetAlpha(0);
    glow->SetAlpha(0);
    trBoule->SetPosition(posDepartBoule->Position());
    trBoule->SetActive(true);
    Tweens::Scale(*trBoule, scaleBouleFinal, tpsMonteBoule);
    co_await Tweens::MoveLocalY(*trBoule, trBoule->LocalPosition().y + offsetYFinBoule, tpsMonteBoule);
    trBoule->SetActive(false);
    glowAnim->Play(0);
    mainForgeAnimator->Play("mainForgeTourne");
    SFXManager::PlayFX(CommonSFX::Swoosh);
    Navigation::PlayFlash();
    EteindreTraits();
    particulesJaune->SetActive(false);

    SceneObject& nouvelle = animCle->Object();
    const float echelle = trNewCle->WorldScale().x;
    nouvelle.SetWorldScale(Vec3(1, 1, 1) * (echelle - offsetScaleDepart));
    nouvelle.SetPosition(trNewCle->Position());
    for (int type = 0; type < int(cleUpgrade.size()); ++type)
        if (!cleUpgrade[type].empty()) animCle->InitCle(type, cleUpgrade[type][0], 20, false, true);
    nouvelle.SetActive(true);
    animCle->DisplayGlow(true);
    const float repos = nouvelle.LocalScale().x * echelle / std::max(echelle - offsetScaleDepart, 0.01f);
    co_await Tweens::Scale(nouvelle, repos * (echelle + offsetScaleGros) / std::max(echelle, 0.01f), tpsScaleFinalCle);
    co_await Tweens::Scale(nouvelle, repos, tpsScaleFinalCle).Ease(Easing::OutBack);
    SFXForgeManager::PlayFX(ForgeSFX::CoffreFX);
    co_await AsyncDelay(attenteApresNewCle);
    ArreterSon();
}

void AnimUpgradeCle::CacherNouvelle() { animCle->Object().SetActive(false); }

void AnimUpgradeCle::LeverMarteau(bool active) {
    mainMarteau->SetActive(active);
    if (mainForge) mainForge->SetActive(!active);
}

void AnimUpgradeCle::Disparition() {
    LeverMarteau(false);
    ArreterSon();
    Object().SetActive(false);
}

void AnimUpgradeCle::ArreterSon() {
    if (IdxSonLoop != -1) SFXForgeManager::StopSFX(IdxSonLoop);
    IdxSonLoop = -1;
}

Ref<AnimCleOffre> AnimUpgradeCle::GetAnimCleOffre() {
    for (const auto& une : _listAnimCle)
        if (!une->Object().IsActive()) {
            une->Object().SetActive(true);
            return une;
        }
    _listAnimCle.push_back(Scene::Copy(animCleTransforme, Object()));
    return _listAnimCle.back();
}
