#pragma once
#include "engine/scene/Component.h"

/// A level to look at, without a server.
class EssaiNiveau : public Component {
    COMPONENT(EssaiNiveau)
public:
    int niveau = 0;
    void Created() override;
};
