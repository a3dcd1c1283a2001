// bake OUT: makes the pictures, sounds, music, fonts and recorded runs of the game from the recipes in assets/.
// Runs in the project's folder.
#include <fontconfig/fontconfig.h>

#include <fstream>
#include <iostream>
#include <map>

#include "tools/bake/Atlas.h"
#include "tools/bake/Music.h"
#include "tools/bake/Runs.h"
#include "tools/bake/Sound.h"
#include "tools/bake/Throws.h"

static std::vector<std::string> Recipes(const fs::path& folder, const char* ending = ".txt") {
    std::vector<std::string> names;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ending) names.push_back(entry.path().stem());
    std::sort(names.begin(), names.end());
    return names;
}

/// A line of the recipe: the font's name in the game and the file that it is copied from.
static void BakeFonts(Batch& batch) {
    for (const Line& line : Lines(batch.Text("assets/fonts/fonts.txt"))) {
        std::vector<std::string> words = Words(line.text);
        fs::copy_file(batch.Use(words.at(1)), batch.Write("fonts/" + words[0]), fs::copy_options::overwrite_existing);
    }
}

/// Which bundle each atlas comes in: NAME.bundle lists those of one; the rest is there from the start.
static void BakeSettings(Batch& batch) {
    const fs::path folder = batch.Use("assets/atlases");
    std::map<std::string, std::string> bundles;
    for (const std::string& atlas : Recipes(folder))
        if (batch.Text("assets/atlases/" + atlas + ".txt").find("\nfiles ") == std::string::npos) bundles[atlas] = "assets_in_app";
    for (const std::string& bundle : Recipes(folder, ".bundle"))
        for (const Line& line : Lines(batch.Text("assets/atlases/" + bundle + ".bundle"))) bundles.at(Words(line.text).at(0)) = bundle;
    std::string list;
    for (const auto& [atlas, bundle] : bundles) list += (list.empty() ? "" : ",") + ("\n        \"" + atlas + "\": \"" + bundle + "\"");
    std::ofstream(batch.Write("AssetsSettings.json")) << "{\n    \"ASSETS_LIST\": {" << list << "\n    }\n}\n";
}

int main(int count, char** arguments) {
    if (count != 2) {
        std::cerr << "bake OUT" << std::endl;
        return 2;
    }
    fs::path sources = fs::current_path(), out = fs::absolute(arguments[1]);
    // Drawings write their texts in the game's own font.
    FcConfigAppFontAddDir(nullptr,
                          reinterpret_cast<const FcChar8*>((sources / "node_modules/@expo-google-fonts").c_str()));
    std::vector<Product> products{{"fonts", BakeFonts}, {"AssetsSettings", BakeSettings}};
    for (const std::string& name : Recipes(sources / "assets/atlases"))
        products.push_back({"atlases/" + name, [name](Batch& batch) { BakeAtlas(batch, name); }});
    for (const std::string& family : Recipes(sources / "assets/sounds"))
        products.push_back({"sounds/" + family, [family](Batch& batch) { BakeSounds(batch, family); }});
    for (const std::string& music : Recipes(sources / "assets/music"))
        products.push_back({"music/" + music, [music](Batch& batch) { BakeMusic(batch, music); }});
    for (const std::string& name : Recipes(sources / "assets/courses"))
        products.push_back({"courses/" + name, [name](Batch& batch) { BakeRuns(batch, name); }});
    for (const std::string& table : Recipes(sources / "assets/templates/Flipper", ".template"))
        if (table.starts_with("Niveau_")) products.push_back({"courses/" + table, [table](Batch& batch) { BakeThrows(batch, table); }});
    PrepareMusic();
    bool good = Bake(products, sources, out);
    FcFini();
    return good ? 0 : 1;
}
