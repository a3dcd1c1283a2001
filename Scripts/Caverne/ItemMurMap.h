#pragma once
#include "engine/core/Shared.h"
#include "engine/core/Task.h"
#include "engine/scene/Component.h"

class AnimCleOffre;
class SOSpritesCles;
class SRMovieClip;
class SpriteRenderer;

/// A lock of a stage's wall, and the key in it.
class ItemMurMap : public Component {
    COMPONENT(ItemMurMap)
public:
    void Init(bool hasKey);
    Task<> MajHasKey();  ///< a key has come in: it turns
    void ResetHasKey();  ///< not used yet
    void DisplaySerrureBlanc(bool active);
    void PlayExplosion();
    SceneObject& GetCle() const;
    bool HasKey = false;

private:
    Ref<SpriteRenderer> rendererItem, rendererSerrureBlanc;
    Ref<SceneObject> serrureBlanc;
    Shared<SOSpritesCles> sosSpritesCles;
    Ref<SRMovieClip> explosionJaune;
    Ref<AnimCleOffre> cleDos;
};
