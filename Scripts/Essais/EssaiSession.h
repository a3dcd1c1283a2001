#pragma once
#include <string>

#include "engine/data/Event.h"
#include "engine/scene/Component.h"

/// What a session brings, for what is tried without one: the texts of a language, the countries, and where pictures are.
/// These come while a local server runs, build/dev/server.
class EssaiSession : public Component {
    COMPONENT(EssaiSession)
public:
    static void ChargerTextes(const std::string& langue);
    void Created() override;
    void Started() override { auDepart(); }

private:
    std::string langue = "fr";
    Event<> auDepart;  ///< what else begins then
};
