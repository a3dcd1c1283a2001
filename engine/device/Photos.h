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
    enum class Source { Gallery, Camera };

    virtual bool HasCamera() const { return false; }
    /// The player forbade it to the game. The device does not ask him again: only its settings allow it.
    virtual bool IsForbidden(Source) const { return false; }
    virtual void OpenSettings() {}

    // Both answer once, with the file of a picture or an empty text
    virtual void Choose(const std::string& /*title*/, const Action<std::string>& answered) { answered(""); }
    virtual void Take(const Action<std::string>& answered) { answered(""); }
    /// Answers with a square in pixels from the upper left corner; none: cancelled. Without a screen it is the middle.
    virtual void Crop(const Picture& picture, const Action<std::optional<Rect>>& answered);

    static std::shared_ptr<PhotoService> Device;  ///< stand-ins and tests put another here
};
