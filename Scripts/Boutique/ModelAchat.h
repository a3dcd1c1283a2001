#pragma once
class Json;

/// What the shop offers this player.
class ModelAchat {
public:
    static void FromServerData(const Json& block);  ///< nothing changes without "data_boutique"
};
