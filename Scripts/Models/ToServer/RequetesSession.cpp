/*
 * Fills the login, text and push registration requests, combining what the caller set with what
 * the device, settings and models report when the fields are written. Empty login values are
 * replaced by defaults.
 */
#include "Scripts/Models/ToServer/RequetesSession.h"

#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Utilities/GameSettings.h"
#include "Scripts/Utilities/LanguageHelper.h"
#include "engine/device/Device.h"
#include "engine/draw/Screen.h"

void PHP_Login::Champs(Json& champs) const {
    champs.Set("langue", langue.empty() ? "en" : langue);
    // The device is asked for its identifier only when the caller gave none.
    champs.Set("id_device", id_device.empty() ? Device::Identifier() : id_device);
    champs.Set("idjp_parrain", parrain);
    champs.Set("tracking_status", AttributionProvider::iOSTrackingStatus);
    // Sent as one text field. Chrome OS is marked by a prefix on the system's name, and the
    // density is rounded up, so 326.4 becomes 327.
    Json device = Json::Object({{"device_os", (GameSettings::CHROME_OS ? "CrOS " : "") + Device::System()},
                                {"device_model", Device::Model()},
                                {"device_name", Device::Name()},
                                {"device_memory", Device::Megabytes()},
                                {"device_lang", LanguageHelper::SystemLanguageISO2()},
                                {"screen_width", int(Screen::Width())},
                                {"screen_height", int(Screen::Height())},
                                {"screen_dpi", int(std::ceil(Screen::Dpi()))}});
    champs.Set("infos_device", device.Write());
}

void PHP_GetTextes::Champs(Json& champs) const {
    using M = ModelPersonalisationTextes;
    // "us" is sent as "en", while any other language goes out as it is. PHP_ChangeLangue inherits
    // these fields and differs only in its action.
    champs.Set("langue", M::Langue == "us" ? "en" : M::Langue).Set("genre", M::Genre);
    champs.Set("version_textes", M::VersionActu).Set("version_textes_perso", M::VersionActuPerso);
    champs.Set("version_textes_pays", M::VersionActuPays);
}

// The token is the caller's, but the language is the player's at the time of writing.
void PHP_NotifPush_Maj::Champs(Json& champs) const { champs.Set("notif_id", notif_id).Set("langue", ModelJoueur::Langue()); }
