/*
 * Fills static settings from two resources and prepares the version string, in blocks that run at
 * program load. Both readers go through ReadObject, which logs its failures, and both leave their
 * fields untouched when it gives null. NOFILE then stays as it was, which lets GameSettings::Init
 * try again.
 */
#include "Scripts/Utilities/GameSettings.h"

#include <fmt/format.h>

#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/core/Statics.h"
#include "engine/files/Resources.h"

bool GameSettings::NOFILE = AtLoad(NOFILE, true);
bool GameSettings::FORCE_SD = AtLoad(FORCE_SD, false);
bool GameSettings::CHROME_OS = AtLoad(CHROME_OS, false);
bool GameSettings::PC_ONLY = AtLoad(PC_ONLY, false);
GameSettings::ServerVersion GameSettings::SERVER_NAME = AtLoad(SERVER_NAME, ServerVersion::B);
bool AssetsSettings::NOFILE = AtLoad(NOFILE, true);
std::vector<std::pair<std::string, std::optional<std::string>>> AssetsSettings::ASSETS_LIST = AtLoad(ASSETS_LIST);

PROGRAM_LOAD(GameSettings) { GameSettings::ReadFromFile(); }
PROGRAM_LOAD(AssetsSettings) { AssetsSettings::ReadFromFile(); }

std::string AssetsInfos::versionstring;
PROGRAM_LOAD(AssetsInfos) {
    AssetsInfos::versionstring = BuildSettings::Get().VERSION;
    std::erase(AssetsInfos::versionstring, '.');
}

// The object in a settings file, or null with a line in the log that says why.
static Json ReadObject(std::string_view name) {
    std::optional<std::string> text = Resources::Text(name);
    if (!text) {
        // The log shows the class name here, as the resource itself is called GlobalSettings.
        Log::Error(fmt::format("[{}] file could not be loaded.", name == "GlobalSettings" ? "GameSettings" : name));
        return {};
    }
    Json root = ExtensionsDico::GetDictionary(Json::Read(*text));
    if (!root)
        Log::Error(fmt::format("[{}] file could not be deserialized from file. {}",
                               name == "GlobalSettings" ? "GameSettings" : name, *text));
    return root;
}

void GameSettings::Init() {
    if (NOFILE) ReadFromFile();
}

void GameSettings::ReadFromFile() {
    Json root = ReadObject("GlobalSettings");
    if (!root) return;
    FORCE_SD = ExtensionsDico::GetBool(root, "FORCE_SD");
    CHROME_OS = ExtensionsDico::GetBool(root, "CHROME_OS");
    PC_ONLY = ExtensionsDico::GetBool(root, "PC_ONLY");
    // Any number is taken as it is; when EnumName has no name for it, the log line below prints
    // the number itself.
    SERVER_NAME = ServerVersion(ExtensionsDico::GetInt(root, "SERVER_NAME"));
    // Set after the fields, and only on success, so that Init does not read a second time.
    NOFILE = false;

    auto word = [](bool flag) { return flag ? "True" : "False"; };
    std::string server(EnumName(SERVER_NAME));
    Log::Info(fmt::format("[GameSettings] read from file done, FORCE_SD:{} - CHROME_OS:{} - PC_ONLY:{} - SERVER_NAME:{}",
                          word(FORCE_SD), word(CHROME_OS), word(PC_ONLY),
                          server.empty() ? std::to_string(int(SERVER_NAME)) : server));
}

void AssetsSettings::ReadFromFile() {
    Json root = ReadObject("AssetsSettings");
    if (!root) return;
    // Cleared only once the new object is there: a failed read keeps the old list, and a repeated
    // one adds no doubles.
    ASSETS_LIST.clear();
    // An asset whose bundle is not text stays in the list with nullopt, so it can be told from an
    // asset that is not listed.
    for (const auto& [name, bundle] : ExtensionsDico::GetDictionary(root, "ASSETS_LIST").Members())
        ASSETS_LIST.emplace_back(name, bundle.IsText() ? std::optional(bundle.Text()) : std::nullopt);
    NOFILE = false;
    Log::Info("[AssetsSettings] read from file done");
}
