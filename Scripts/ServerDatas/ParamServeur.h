#pragma once
#include <array>
#include <string>
#include <vector>

#include "Scripts/ServerDatas/ActionsServeur.h"

class Json;

/// Where everything lives: the script of each server action, the addresses that the server announces at start-up, and
/// the folders on the device.
class ParamServeur {
public:
    static void Init();
    /// From the INIT reply. A missing text is logged and becomes empty.
    static void Init(const Json& assets, const Json& services, const Json& urls);

    /// Every request then goes to this service, with or without a slash at its end. For the local game server.
    static void SetService(const std::string& base);
    static const std::string& Service();  ///< that one, with a slash at its end; empty for the build's own

    // Addresses

    static std::array<std::string, 33> ACTIONS_URLS;  ///< script names by action: below URL_BASE, or full addresses
    static std::string URL_BASE, URL_SITE;
    static std::string URL_WEBSOCKET, URL_IMAGES_PROMO_BASE, URL_IMAGES_CADEAUX, URL_IMAGES_FAKE_USERS, URL_IMAGES_FLAGS;
    static std::string URL_GOOLE_PLAY_STORE, URL_ITUNES_STORE, URL_PAGE_FACEBOOK, DIRECT_PAGE_FACEBOOK;
    static std::string URL_PRIVACY_POLICIES, URL_CUSTOMER_SERVICE, URL_PROFILE, URL_LEGAL, URL_AIDE, URL_INVITES;
    static std::vector<std::string> URL_IMAGES_PROMO;
    static std::vector<std::string> URL_MUSIQUES;  ///< entry 0: the base address; entry n: music n
    static std::string GetURL(ActionsServeur action);
    static const char* GetServerVersion();

    static std::string GetURLImageCadeau(int idLot, const std::string& type, int heure);
    static std::string GetUrlImageUGC(int ugc_id, int version);  ///< empty when the player has no photo

    // Folders, without a slash at the end

    static std::string ApplicationDataPath();
    static void SetApplicationDataPath(const std::string& folder);  ///< makes it and what belongs below it
    static std::string CachePath();      ///< downloads that stay
    static std::string CachePathFMR();   ///< downloads that may be lost
    static std::string ParamPath();
    static std::string InfoSingularPath();
};
