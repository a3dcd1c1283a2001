/*
 * A button for one language, which shows its name at once, its flag when the image arrives, and
 * the alternate sprite for the player's own language.
 */
#include "Scripts/PopUps/ItemLangueSettings.h"

#include "Scripts/Chargement/ControllerChargement.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"

DESCRIBE(ItemLangueSettings, BoutonSprite) { REQUIRED(spriteRenderer); }

void ItemLangueSettings::Init(const std::string& iso_drapeau, const std::string& nom_langue, bool isLangueJoueur) {
    MajItem(isLangueJoueur);
    SetText(nom_langue);
    ControllerChargement::LoadImageFlag(iso_drapeau, {this, [this](const Shared<Sprite>& drapeau) {
        // Without an image, the sprite stays as it was.
        if (drapeau) spriteRenderer->SetSprite(drapeau);
    }});
}

void ItemLangueSettings::MajItem(bool isLangueJoueur) { isLangueJoueur ? SetSpriteAlt() : SetSpriteBase(); }
