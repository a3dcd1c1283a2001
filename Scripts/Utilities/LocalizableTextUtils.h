#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Shared.h"
#include "engine/core/Wait.h"

class Font;

/// Finds fonts for texts in any script: places, friends' names.
class LocalizableTextUtils {
public:
    /// A font with every character of the text: the default one, one found earlier, a common fallback, or one of the
    /// system, for which the search may take several frames. None when no font has them.
    static Task<Shared<Font>> GetFontAssetForTextAsync(std::string texte, CancelToken token);
    /// Gives back the glyphs of the system fonts in use; they come again as texts need them.
    static void ClearDynamicFontAssets();

    /// One file a family, bold if there is one, the families that cover most scripts first.
    static std::vector<std::string> SortFontsAndroid(const std::vector<std::string>& fontPaths);
    static std::string GetFontFamily(std::string_view fontPath);
};
