#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Action.h"
#include "engine/math/Vector.h"

struct Picture;

/// The device's pictures, its camera, and its screen for cutting a face out of a photo. This one is a machine without any.
class PhotoService {
public:
    virtual ~PhotoService() = default;
    // Both answer once, with the file of a picture or an empty text
    virtual void Choose(const Action<std::string>& answered) { answered(""); }
    virtual void Take(const Action<std::string>& answered) { answered(""); }
    /// Answers with a square in pixels from the upper left corner; none: cancelled. Without a screen it is the middle.
    virtual void Crop(const Picture& picture, const Action<std::optional<Rect>>& answered);

    static std::shared_ptr<PhotoService> Device;  ///< stand-ins and tests put another here
};
