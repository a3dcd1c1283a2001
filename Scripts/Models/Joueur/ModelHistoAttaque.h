#pragma once
#include <memory>
#include <vector>

class HistoAttaque;
class Json;

/// Attacks sent and received, newest first.
class ModelHistoAttaque {
public:
    static std::vector<std::shared_ptr<HistoAttaque>> Attaques;
    static void FromList(const Json& liste, bool add, bool login);
};
