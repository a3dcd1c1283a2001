#pragma once

/// The shop's timed promotion.
class ModelAchatPromos {
public:
    static int HeureFinPromo;  ///< server time; 0 for none
    static int NumPromo;       ///< -1 for none
    static int PalierPromo;    ///< its tier; below 1 for no promotion
    static int TempsRestant();
    static bool PromoEnCours() { return TempsRestant() > 0; }
};
