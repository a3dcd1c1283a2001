#pragma once
#include <utility>
#include <optional>
#include <string>
#include <vector>

/// Switches of the build, from the resource "GlobalSettings".
class GameSettings {
public:
    enum class ServerVersion { B = 0, A = 1 };

    static bool NOFILE;      ///< not read yet
    static bool FORCE_SD;    ///< take the standard-definition road at start-up
    static bool CHROME_OS;   ///< the login reports the operating system as a Chrome OS machine
    static bool PC_ONLY;
    static ServerVersion SERVER_NAME;  ///< which service host; any number but 1 counts as B

    static void Init();  ///< a second chance, when the file could not be read at load
    static void ReadFromFile();
};

/// Which asset bundle holds which atlas or picture, from the resource "AssetsSettings".
class AssetsSettings {
public:
    static bool NOFILE;
    /// Asset name to bundle name (none where the file gives no text), in the file's order.
    static std::vector<std::pair<std::string, std::optional<std::string>>> ASSETS_LIST;

    static void ReadFromFile();
};

/// The game's version without its dots: "1412" for 1.4.12.
class AssetsInfos {
public:
    static std::string versionstring;
};
