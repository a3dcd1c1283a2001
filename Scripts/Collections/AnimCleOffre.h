#pragma once
#include "engine/core/Shared.h"
#include "engine/draw/Drawable.h"

class SOSpritesCles;
class SpriteRenderer;

/// The picture of one key, wherever keys fly, wait or stand in a lock.
class AnimCleOffre : public Component {
    COMPONENT(AnimCleOffre)
public:
    /// INDEXORDER: its order in its layer. SHOWDOS: as it stands in its lock.
    void InitCle(int type, int modele, int indexOrder, bool showDos, bool afficherModele);
    void DisplayDosCle(bool active);
    void DisplayGlow(bool active);
    void SetSortingGroup(SortingLayer layer);

private:
    Shared<SOSpritesCles> _soSpritesCles;
    Ref<SpriteRenderer> spriteRenderer, icone, dosCle;
    Ref<SortingGroup> sortingGroup;
    Ref<SceneObject> glow, parentCle;  ///< PARENTCLE: the key from the front
};
