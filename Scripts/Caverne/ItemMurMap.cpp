/*
 * Dresses one lock of a wall and the key in it. Init sets the state without animation, and
 * MajHasKey later plays the arrival of a key.
 */
#include "Scripts/Caverne/ItemMurMap.h"

#include "Scripts/Collections/AnimCleOffre.h"
#include "Scripts/Collections/SOSpritesCles.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ItemMurMap, Component) {
    REQUIRED(rendererItem);
    REQUIRED(rendererSerrureBlanc);
    REQUIRED(serrureBlanc);
    REQUIRED(sosSpritesCles);
    REQUIRED(explosionJaune);
    REQUIRED(cleDos);
}

constexpr float TOURNEE = -90;  // a key that holds the lock open

SceneObject& ItemMurMap::GetCle() const { return cleDos->Object(); }

void ItemMurMap::Init(bool hasKey) {
    const int type = ModelTresor::type_cle_objectif;
    // The last stage uses lock 0 whatever the key type; the key itself keeps its type.
    for (const auto& serrure : {rendererItem, rendererSerrureBlanc})
        serrure->SetSprite(sosSpritesCles->GetSerrure(ModelTresor::last_etape_tresor() ? 0 : type));
    HasKey = hasKey;
    DisplaySerrureBlanc(false);
    GetCle().SetActive(hasKey);
    // A lock already filled starts with its key turned, while an empty one waits at 0 so that
    // MajHasKey has a quarter turn to play.
    GetCle().SetLocalAngle(hasKey ? TOURNEE : 0);
    cleDos->InitCle(type, 0, 20, true, true);
}

Task<> ItemMurMap::MajHasKey() {
    // Set before the turn, so the lock counts as filled while the key still moves.
    HasKey = true;
    GetCle().SetActive(true);
    co_await Tweens::RotateLocal(GetCle(), {0, 0, TOURNEE}, 0.2f);
}

void ItemMurMap::ResetHasKey() {
    HasKey = false;
    GetCle().SetActive(false);
    GetCle().SetLocalAngle(0);
}

void ItemMurMap::DisplaySerrureBlanc(bool active) { serrureBlanc->SetActive(active); }
void ItemMurMap::PlayExplosion() { explosionJaune->Play(0); }
