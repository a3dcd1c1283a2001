#pragma once
#include <vector>

#include "engine/core/Shared.h"
#include "engine/draw/Drawable.h"

class Sprite;
class SpriteRenderer;
class Text;

/// A kind of key, and how many the player has.
class ChasseAuTresorItemCle : public Component {
    COMPONENT(ChasseAuTresorItemCle)
public:
    void Init(int nb, int type, SortingLayer layer);
    const Ref<Text>& GetText() const { return num; }

private:
    Ref<Text> num;
    Ref<SpriteRenderer> cle;
    std::vector<Shared<Sprite>> spritesCles;  ///< by key type
    Ref<SortingGroup> sorting;
};
