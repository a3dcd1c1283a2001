#pragma once
#include <string>
#include <vector>

class Json;

/// What the mascot says, by type of occasion.
class ParamsDialoguesGrumbo {
public:
    static std::vector<std::string> FromServerDatas(const Json& liste);  ///< gives the versions by type
    static Json ToDatas();
    static void ForceRegenDialogueAutorises();
};
