/*
 * Holds the build's settings, taken from one JSON resource that is parsed on first use and kept
 * for the rest of the run. Get copies the fixed keys into the struct once and throws when one of
 * them is not text, whereas Service looks its key up in the parsed file at each call.
 */
#include "Scripts/ServerDatas/BuildSettings.h"

#include "Scripts/Utilities/Json.h"
#include "engine/core/Failure.h"
#include "engine/core/Utf.h"
#include "engine/files/Resources.h"

static const Json& File() {
    static const Json file = Json::Read(Resources::Text("BuildSettings").value_or(""));
    return file;
}

static BuildSettings Read() {
    const Json& file = File();
    auto text = [&](const char* key) {
        if (!file[key].IsText()) throw Failure(std::string("the resource BuildSettings lacks ") + key);
        return file[key].Text();
    };
    // Matched to the struct's fields by position, so both orders must change together.
    return {text("VERSION"), text("HOTE_A"), text("HOTE_B"), text("SITE"), text("HOTE_STOCKAGE_EXPIRANT"), text("HOTE_IMAGES_CDN"),
            Utf::ToUnits(text("ALPHABET")), Utf::ToUnits(text("ALPHABET_LIMITE")),
            text("CLE_PHOTOS"), text("CLE_CONDITIONS"), text("CLE_PARAMETRES"), text("CLE_REDIS")};
}

const BuildSettings& BuildSettings::Get() {
    static const BuildSettings settings = Read();
    return settings;
}

std::string BuildSettings::Service(const char* service, const char* key) { return File()[service][key].Text(); }
