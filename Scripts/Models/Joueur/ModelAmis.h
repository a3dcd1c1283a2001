#pragma once

class Json;

/// The player's friends.
class ModelAmis {
public:
    static void FromListAmis(const Json& liste);
};
