/*
 * Swaps the renderer's sprite by index; an index outside the list, a negative one included, leaves
 * the picture as it is.
 */
#include "Scripts/UI/ChangeSprite.h"

#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"

DESCRIBE(ChangeSprite, Component) {
    REQUIRED(_renderer);
    FIELD(_sprite);
    METHOD(ChangeLeSprite);
}

void ChangeSprite::ChangeLeSprite(int indexSprite) {
    if (indexSprite >= 0 && indexSprite < int(_sprite.size())) _renderer->SetSprite(_sprite[indexSprite]);
}
