/*
 * Turns a cannon, colours it and plays its shot. With resetRotation it rests at one angle and
 * turns to rotation for a shot; without it, it stays at rotation.
 */
#include "Scripts/CoinPusher/Machines/CanonPusher.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CanonPusher, AsyncBehaviour) {
    REQUIRED(canon_renderer);
    REQUIRED(_niveauStaticSo);
    FIELD(rotation);
    FIELD(resetRotation);
}

static constexpr float REPOS = -90, TOURNE = 0.2f;

void CanonPusher::Started() {
    ResetCanon(false);
    if (!resetRotation) Object().SetLocalAngle(rotation);
}

void CanonPusher::ResetCanon(bool anim) {
    if (resetRotation) {
        if (anim) Tweens::RotateLocal(Object(), {0, 0, REPOS}, TOURNE);
        else Object().SetLocalAngle(REPOS);
    }
    SetSprite(CouleurCanon::Gris);
}

void CanonPusher::SetSprite(CouleurCanon couleur) { canon_renderer->SetSprite(_niveauStaticSo->GetCanonSprite(int(couleur))); }

Task<> CanonPusher::RotationCanon() {
    if (resetRotation) co_await Tweens::RotateLocal(Object(), {0, 0, rotation}, TOURNE);
}

Task<> CanonPusher::PlayAnimLancement(bool onlyScale) {
    if (!onlyScale) co_await RotationCanon();
    // Starts from full size even if an earlier shot's tween has not finished.
    Object().SetLocalScale(1);
    co_await Tweens::ScaleX(Object(), 0.7f, 0.11f);
    co_await AsyncDelay(0.08f);
    Object().SetLocalScale({1.15f, 0.66f, 1});
    // Not awaited: the task ends about 0.19 seconds after the turn, as the cannon springs out, and
    // the caller goes on while it regains its shape.
    Tweens::Scale(Object(), 1, 0.1f).Delay(0.1f);
    SFXManager::PlayFX(CommonSFX::EjectBille);
}
