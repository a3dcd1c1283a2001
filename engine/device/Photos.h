#pragma once
#include <memory>
#include <string>

#include "engine/core/Action.h"

/// The device's pictures, and its camera. Both answer once, with the file of a picture or an empty text. This one is a
/// machine without either.
class PhotoService {
public:
    virtual ~PhotoService() = default;
    virtual void Choose(const Action<std::string>& answered) { answered(""); }
    virtual void Take(const Action<std::string>& answered) { answered(""); }

    static std::shared_ptr<PhotoService> Device;  ///< stand-ins and tests put another here
};
