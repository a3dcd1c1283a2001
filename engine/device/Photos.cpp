/*
 * Answers at once with the largest centred square: 1920 by 1080 gives sides of 1080, starting at x
 * 420.
 */
#include "engine/device/Photos.h"

#include <algorithm>

#include "engine/draw/Picture.h"

void PhotoService::Crop(const Picture& picture, const Action<std::optional<Rect>>& answered) {
    const float side = float(std::min(picture.width, picture.height));
    answered(Rect::Around(Vec2(float(picture.width), float(picture.height)) / 2, {side, side}));
}
