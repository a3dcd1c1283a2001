#pragma once
#include <string>

#include "engine/scene/Component.h"

/// The game's texts for what is tried without a server: "- Textes: EssaiTextes: langue en".
class EssaiTextes : public Component {
    COMPONENT(EssaiTextes)
public:
    static void Charger(const std::string& langue);
    void Created() override { Charger(langue); }

private:
    std::string langue = "fr";
};
