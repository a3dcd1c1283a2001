#pragma once
#include <string>

#include "engine/core/Shared.h"
#include "engine/core/Task.h"

class Json;
class Sprite;

/// The shop's timed promotion, with a picture of its own.
class ModelAchatPromos {
public:
    static void FromServer(const Json& offres_achat_promos);

    static int HeureFinPromo;  ///< server time; 0 for none
    static int NumPromo;       ///< -1 for none
    static int PalierPromo;    ///< its tier; below 1 for no promotion
    static std::string UrlImage;
    static int TempsRestant();
    static bool PromoEnCours() { return TempsRestant() > 0; }

    static Task<Shared<Sprite>> GetImagePromo();  ///< none without one, and when another promotion came meanwhile
    static void CancelLoadingImage();             ///< the shop closes
};
