#pragma once
class Json;

/// What the shop offers this player, as the server last said it: which of the offers that the parameters describe are
/// live, and until when.
class ModelAchat {
public:
    static void FromServerData(const Json& datas);  ///< nothing changes without "data_boutique"; else it replaces all
    static int PalierOffreBilles;                   ///< the tier of the ball offers
};
