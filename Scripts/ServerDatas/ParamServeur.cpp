/*
 * Builds the address of a server action and the paths of the data folders from static values that
 * are set in two stages. At load, Init() makes the folders, picks the host and enters the INIT
 * script, which is enough for the first request. The Init that takes the reply then fills in the
 * other scripts and addresses through two key tables, and GetURL reads the result. SetService may
 * come before or after Init(), because both derive URL_BASE and URL_SITE from the same service
 * text.
 */
#include "Scripts/ServerDatas/ParamServeur.h"

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/GameSettings.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/files/Files.h"

using P = ParamServeur;
using A = ActionsServeur;

std::array<std::string, 33> P::ACTIONS_URLS = AtLoad(ACTIONS_URLS);
std::string P::URL_BASE = AtLoad(URL_BASE), P::URL_SITE = AtLoad(URL_SITE);
std::string P::URL_WEBSOCKET = AtLoad(URL_WEBSOCKET), P::URL_IMAGES_PROMO_BASE = AtLoad(URL_IMAGES_PROMO_BASE),
            P::URL_IMAGES_CADEAUX = AtLoad(URL_IMAGES_CADEAUX), P::URL_IMAGES_FAKE_USERS = AtLoad(URL_IMAGES_FAKE_USERS),
            P::URL_IMAGES_FLAGS = AtLoad(URL_IMAGES_FLAGS);
std::string P::URL_GOOLE_PLAY_STORE = AtLoad(URL_GOOLE_PLAY_STORE), P::URL_ITUNES_STORE = AtLoad(URL_ITUNES_STORE),
            P::URL_PAGE_FACEBOOK = AtLoad(URL_PAGE_FACEBOOK), P::DIRECT_PAGE_FACEBOOK = AtLoad(DIRECT_PAGE_FACEBOOK);
std::string P::URL_PRIVACY_POLICIES = AtLoad(URL_PRIVACY_POLICIES), P::URL_CUSTOMER_SERVICE = AtLoad(URL_CUSTOMER_SERVICE),
            P::URL_PROFILE = AtLoad(URL_PROFILE), P::URL_LEGAL = AtLoad(URL_LEGAL), P::URL_AIDE = AtLoad(URL_AIDE),
            P::URL_INVITES = AtLoad(URL_INVITES);
std::vector<std::string> P::URL_IMAGES_PROMO = AtLoad(URL_IMAGES_PROMO), P::URL_MUSIQUES = AtLoad(URL_MUSIQUES);

namespace {

std::string service = AtLoad(service);  // in place of the build's host, when not empty
std::string dataPath = AtLoad(dataPath);

// Pairs an action with the key under which the server names its script. INIT has no row because
// its script must be known before that reply exists, so the loop over this table leaves its entry
// alone. An action added without a row gets no script from the server.
constexpr struct {
    A action;
    const char* key;
} SERVICES[] = {
    {A::LOGIN, "login"},
    {A::BOUTIQUE, "service_boutique"},
    {A::SYNC_UGC, "service_sync_ugc"},
    {A::SERVICE_GET_TEXTES, "service_get_textes_jeu"},
    {A::TRESOR, "service_tresor"},
    {A::PING, "service_ping"},
    {A::MAJ_NOTIF_PUSH, "service_notif_push_maj"},
    {A::CHANGER_LANGUE, "service_changer_langue"},
    {A::PRE_CAVERNE, "service_pre_caverne"},
    {A::RANKING, "services_classement_mondial"},
    {A::COLLECTIONS, "service_collections"},
    {A::RECOMPENSES, "service_recompenses_externes"},
    {A::MAJ_APRES_PROFIL, "service_maj_apres_profil"},
    {A::TUTO, "service_tuto"},
    {A::SERVICES_UGC, "service_ugc"},
    {A::PUSHER, "service_pusher"},
    {A::MINIJEU_GRUMBO_CASH, "service_grumbo_cash"},
    {A::MINIJEU_GRUMBO_CLUBS, "service_grumbo_clubs"},
    {A::MINIJEU_GRUMBO_WHEEL, "service_grumbo_wheel"},
    {A::MINIJEU_GRUMBO_DICE, "service_grumbo_dice"},
    {A::MINIJEU_GRUMBO_MINER, "service_grumbo_miner"},
    {A::MINIJEU_GRUMBO_BALL, "service_grumbo_ball"},
    {A::GEO_LOCALISATION, "services_pays"},
    {A::VIDEOS_ADS, "services_video_ads"},
    {A::JETONS_GRATUITS, "services_jetons_gratuits"},
    {A::DEBUG, "debug"},
    {A::MAJ_APRES_MESSAGES, "service_maj_apres_msg"},
};

// Each row refers to the static string itself, so the loop in Init writes straight into it. A new
// address needs its string and one row here.
constexpr struct {
    const char* key;
    std::string& url;
} URLS[] = {
    {"url_privacypolicy", P::URL_PRIVACY_POLICIES},
    {"url_ecrire_service_clientele", P::URL_CUSTOMER_SERVICE},
    {"url_profil", P::URL_PROFILE},
    {"url_invite", P::URL_INVITES},
    {"url_page_facebook", P::URL_PAGE_FACEBOOK},
    {"url_flags", P::URL_IMAGES_FLAGS},
    {"legal_home_ugc", P::URL_LEGAL},
    {"aide_jeu_ugc", P::URL_AIDE},
    {"direct_page_facebook_android", P::DIRECT_PAGE_FACEBOOK},
    {"url_itunes_store", P::URL_ITUNES_STORE},
    {"url_google_play_store", P::URL_GOOLE_PLAY_STORE},
    {"url_websocket", P::URL_WEBSOCKET},
};

// A missing key and a value of the wrong type are both logged, while a present value that tests
// false passes without a log. A missing key returns an empty text, which replaces whatever the
// caller's string held before.
std::string GetStringInDico(const Json& dico, const char* key) {
    const Json* value = dico.Find(key);
    if (!value || (*value && !value->IsText())) Hey::LOGError(std::string("GetStringInDico fail for key ") + key);
    return value ? value->Text() : std::string();
}

}  // namespace

PROGRAM_LOAD(ParamServeur) { ParamServeur::Init(); }

void P::Init() {
    SetApplicationDataPath(Files::DataFolder());
    const BuildSettings& build = BuildSettings::Get();
    URL_SITE = service.empty() ? build.SITE : service;
    // Without a service of its own, the site and the scripts come from different build settings,
    // and only the script host depends on SERVER_NAME. "SERVICES/" is appended as it stands, so
    // the host text must already end in a slash.
    const std::string& host = GameSettings::SERVER_NAME == GameSettings::ServerVersion::A ? build.HOTE_A : build.HOTE_B;
    URL_BASE = (service.empty() ? host : service) + "SERVICES/";
    ACTIONS_URLS[int(A::INIT)] = "CLIENT__init.php";
}

void P::SetService(const std::string& base) {
    // "host" and "host/" both become "host/", which makes URL_BASE "host/SERVICES/". Without this
    // step the folder name would run into the host.
    service = base.ends_with('/') ? base : base + '/';
    URL_BASE = service + "SERVICES/";
    URL_SITE = service;
}

const std::string& P::Service() { return service; }

void P::Init(const Json& assets, const Json& services, const Json& urls) {
    URL_IMAGES_PROMO_BASE = GetStringInDico(assets, "images_promo_base");
    // A list that is absent from the reply empties the former one instead of keeping it.
    URL_IMAGES_PROMO = ExtensionsDico::GetListString(assets, "images_promo").value_or(std::vector<std::string>());
    URL_MUSIQUES = ExtensionsDico::GetListString(assets, "musiques").value_or(std::vector<std::string>());
    // Volumes are handed over only when the reply has them, unlike the lists above, which are
    // replaced in either case.
    if (auto volumes = ExtensionsDico::GetListInt(assets, "volume_musiques")) MusicManager::SetVolumesMusiques(*volumes);
    GameController::SeVolumeMusique(ExtensionsDico::GetInt(assets, "volume_musique_global"));
    GameController::SeVolumeSFX(ExtensionsDico::GetInt(assets, "volume_sfx_global"));
    URL_IMAGES_CADEAUX = GetStringInDico(assets, "images_cadeau");
    URL_IMAGES_FAKE_USERS = GetStringInDico(assets, "images_fake_users");

    for (const auto& row : SERVICES) ACTIONS_URLS[int(row.action)] = GetStringInDico(services, row.key);
    for (const auto& row : URLS) row.url = GetStringInDico(urls, row.key);
    // Comes after URL_MUSIQUES and the volumes have been stored, so keep it behind the assignments
    // above.
    MusicManager::Init();
}

std::string P::GetURL(ActionsServeur action) {
    // The action's number is the index. at() throws for a number outside the 33 entries instead of
    // reading past the array.
    const std::string& script = ACTIONS_URLS.at(int(action));
    // A script that contains "http" counts as a full address and is returned untouched. Otherwise
    // it goes below the base: with "host/SERVICES/", the INIT action gives
    // "host/SERVICES/CLIENT__init.php".
    return script.find("http") != script.npos ? script : URL_BASE + script;
}

const char* P::GetServerVersion() { return GameSettings::SERVER_NAME == GameSettings::ServerVersion::A ? "a" : "b"; }

// The hour makes a changed picture a new address for the download cache.
std::string P::GetURLImageCadeau(int idLot, const std::string& type, int heure) {
    // The suffix lands just before the extension. For lot 7, type "a" and hour 14, a template
    // "{type}/{id_lot}.png" becomes "a/7_E14.png".
    std::string hour = "_E" + std::to_string(heure);
    return Texte::Replace(URL_IMAGES_CADEAUX, {"{id_lot}", "{type}", ".jpg", ".png"},
                          {std::to_string(idLot), type, hour + ".jpg", hour + ".png"});
}

std::string P::GetUrlImageUGC(int ugc_id, int version) {
    // A negative version means no photo, except for the id in ModelProfilSocial::UGCID, which gets
    // an address whatever its version.
    if (version < 0 && ugc_id != ModelProfilSocial::UGCID) return {};
    // The file name depends on the id alone, so the version in the query is what makes a changed
    // photo a new address.
    return ModelProfilSocial::UrlPhotos + Vigenere::GetImgUGC(ugc_id) + ".jpg?v=" + std::to_string(version);
}

// Falls back to the platform's data folder as long as no path has been set, so the path getters
// below never start from an empty text.
std::string P::ApplicationDataPath() { return dataPath.empty() ? Files::DataFolder() : dataPath; }

void P::SetApplicationDataPath(const std::string& folder) {
    // Stored before the folders are made, so the getters return this path even when making them
    // fails.
    dataPath = folder;
    try {
        // The empty entry comes first and makes the folder itself before those below it. The first
        // failure leaves the loop, so the remaining folders are not attempted.
        for (const char* below : {"", "/params", "/datas", "/downloads", "/infopay", "/infosing"}) Files::MakeFolder(folder + below);
    } catch (const std::exception& e) {
        Hey::LOGError(std::string("Impossible de creer les repertoires de base: ") + e.what());
        NativeDialogs::AfficheDialog(
            "ERROR", "Unable to create game parameters files, please check your disk space then relaunch the game.", "Quit",
            &GameController::QuitApp);
    }
}

std::string P::CachePath() { return ApplicationDataPath() + "/downloads"; }
// Based on the cache folder, so this path does not follow SetApplicationDataPath.
std::string P::CachePathFMR() { return Files::CacheFolder() + "/downloads"; }
std::string P::ParamPath() { return ApplicationDataPath() + "/params"; }
std::string P::InfoSingularPath() { return ApplicationDataPath() + "/infosing"; }
