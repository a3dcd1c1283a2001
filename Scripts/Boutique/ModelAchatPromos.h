#pragma once

/// The shop's timed promotion.
class ModelAchatPromos {
public:
    static int PalierPromo;  ///< its tier; below 1 for no promotion
};
