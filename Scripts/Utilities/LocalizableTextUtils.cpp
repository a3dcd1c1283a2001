/*
 * Looks for a font that can show a text, in widening circles: fonts already open first, then the
 * system's files one by one. The sorted file list is made by the first search that gets that far
 * and is shared by later ones. A file that serves leaves that list and joins the open fonts, so
 * the next text in that script finds it without reading files.
 */
#include "Scripts/Utilities/LocalizableTextUtils.h"

#include <algorithm>
#include <optional>

#include "engine/core/Background.h"
#include "engine/core/Statics.h"
#include "engine/text/Font.h"
#include "engine/text/Fonts.h"

using U = LocalizableTextUtils;

static std::vector<Shared<Font>> DynamicFontAssets = AtLoad(DynamicFontAssets);
static std::optional<std::vector<std::string>> SystemFontList = AtLoad(SystemFontList);  // those not in use yet

Task<Shared<Font>> U::GetFontAssetForTextAsync(std::string texte, CancelToken token) {
    if (Fonts::Default()->HasAll(texte)) co_return Fonts::Default();
    std::vector<Shared<Font>> known = DynamicFontAssets;
    known.insert(known.end(), Fonts::Fallbacks().begin(), Fonts::Fallbacks().end());
    for (const Shared<Font>& font : known)
        if (font->HasAll(texte)) co_return font;

    constexpr std::chrono::milliseconds TRANCHE(30);  // then the frame goes on
    if (!SystemFontList) SystemFontList = SortFontsAndroid(Fonts::SystemFiles());
    FrameShare tranche(TRANCHE);
    // A copy, since another search may erase from the shared list while this one waits for a
    // frame. It also keeps path valid through the erase below.
    const std::vector<std::string> candidates = *SystemFontList;
    for (const std::string& path : candidates) {
        if (token.IsCancelled()) throw Cancelled();
        if (Fonts::FileHasAll(path, texte)) {
            if (Shared<Font> font = Fonts::Open(path)) {
                DynamicFontAssets.push_back(font);
                std::erase(*SystemFontList, path);
                co_return font;
            }
        }
        if (!tranche.IsOver()) continue;
        co_await NextFrame().With(token);
        tranche = FrameShare(TRANCHE);
    }
    co_return Shared<Font>();
}

void U::ClearDynamicFontAssets() {
    for (const Shared<Font>& font : DynamicFontAssets) font->ClearGlyphs();
}

std::string U::GetFontFamily(std::string_view fontPath) {
    std::string_view file = fontPath.substr(fontPath.rfind('/') + 1);
    // Without a dash the whole file name stays: "NotoSans-Bold.ttf" gives "NotoSans", "Roboto.ttf"
    // stays "Roboto.ttf".
    return std::string(file.substr(0, file.find('-')));
}

std::vector<std::string> U::SortFontsAndroid(const std::vector<std::string>& fontPaths) {
    struct Famille {
        std::string nom, file;
        bool bold;
        int Rang() const {
            // Whole names come before the prefix: "NotoSansThai" ranks 3, not 1.
            return nom == "DroidSans" ? 0 : nom == "NotoSans" ? 1 : nom == "NotoSerif" ? 2 : nom.starts_with("Noto") ? 3 : 4;
        }
    };
    std::vector<Famille> familles;
    for (const std::string& path : fontPaths) {
        std::string nom = GetFontFamily(path);
        bool bold = path.find("Bold") != path.npos;
        auto known = std::ranges::find(familles, nom, &Famille::nom);
        // The first file stands for its family until a bold one comes; a second bold file does not
        // replace the first.
        if (known == familles.end()) familles.push_back({nom, path, bold});
        else if (bold && !known->bold) known->file = path, known->bold = true;
    }
    // Stable, so families of equal rank keep the order of the given paths.
    std::ranges::stable_sort(familles, {}, &Famille::Rang);
    std::vector<std::string> files;
    for (const Famille& famille : familles) files.push_back(famille.file);
    return files;
}
