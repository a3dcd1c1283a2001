#include "Scripts/Collections/AnimCleOffre.h"

#include "Scripts/Collections/SOSpritesCles.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(AnimCleOffre, Component) {
    REQUIRED(_soSpritesCles);
    REQUIRED(spriteRenderer);
    REQUIRED(icone);
    REQUIRED(dosCle);
    REQUIRED(sortingGroup);
    REQUIRED(glow);
    REQUIRED(parentCle);
}

void AnimCleOffre::InitCle(int type, int modele, int indexOrder, bool showDos, bool afficherModele) {
    spriteRenderer->SetSprite(_soSpritesCles->GetCle(type));
    icone->SetSprite(afficherModele ? _soSpritesCles->GetIcone(type, modele) : nullptr);
    icone->Object().SetLocalPosition(_soSpritesCles->GetOffsetModelCle(type));
    dosCle->SetSprite(_soSpritesCles->GetCleDos(type));
    sortingGroup->order = indexOrder;
    DisplayDosCle(showDos);
    DisplayGlow(false);
}

void AnimCleOffre::DisplayDosCle(bool active) {
    dosCle->Object().SetActive(active);
    parentCle->SetActive(!active);
}

void AnimCleOffre::DisplayGlow(bool active) { glow->SetActive(active); }
void AnimCleOffre::SetSortingGroup(SortingLayer layer) { sortingGroup->sortingLayer = layer; }
