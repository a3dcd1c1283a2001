#pragma once
#include "Scripts/UI/BoutonSprite.h"

/// A language as a button: its flag and its own name.
class ItemLangueSettings : public BoutonSprite {
    COMPONENT(ItemLangueSettings)
public:
    void Init(const std::string& iso_drapeau, const std::string& nom_langue, bool isLangueJoueur);
    void MajItem(bool isLangueJoueur);  ///< whether it is the player's

private:
    Ref<SpriteRenderer> spriteRenderer;  ///< the flag
};
