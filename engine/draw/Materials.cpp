/*
 * Reads the material files into one map and answers lookups by name from it. The first lookup
 * reads each listed file, where every entry becomes a material of its shader with its own values
 * set on top. Errors are reported at the entry or the file where they occur, so the rest still
 * loads.
 */
#include <map>

#include "engine/core/Declarations.h"
#include "engine/data/Notation.h"
#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/files/Resources.h"

// assets/materials/*.txt: a line for each material, with its shader and the values that differ from the shader's own.
//
//     "Bouton gris" Text: _FaceTop #FFFFFF, _OutlineColor #5D6470, _OutlineWidth 0.06

static std::map<std::string, Shared<Material>, std::less<>> materials;
static bool listed = false;

PROGRAM_LOAD(Materials) {
    materials.clear();
    listed = false;
}

static void ReadValue(const Notation::Entry& entry, Material& material) {
    PropertyName name(entry.Name());
    const Notation::Value& first = entry.At(1);
    // Anything that is not a number is taken for a colour, so the kind of the first value decides
    // for the whole entry.
    if (first.kind != Notation::Value::Numeric) {
        auto color = Color::Parse(first.Text());
        if (!color) entry.Fail("'" + first.Text() + "' is no colour");
        return material.properties.Set(name, *color);
    }
    // Values not given stay 0: "0.06" is stored as 0.06, 0, 0, 0. Those after the fourth are
    // ignored.
    float v[4] = {};
    for (size_t i = 1; i < entry.Count() && i <= 4; ++i) v[i - 1] = entry.At(i).Float();
    material.properties.Set(name, v[0], v[1], v[2], v[3]);
}

static void ReadFile(const std::string& path) {
    for (const Notation::Entry& entry : Notation::ReadFile(path).entries) {
        try {
            auto material = Material::Of(entry.At(1).Text());
            material->name = entry.Name();
            for (const Notation::Entry& value : entry.entries) {
                if (!material->ShaderOf().Find(PropertyName(value.Name()).id) && !value.Name().starts_with("_Stencil"))
                    value.Fail("the shader has no such property");
                ReadValue(value, *material);
            }
            // Stored only once all its values are read, so an entry that throws leaves no
            // half-filled material. Of two with the same name, the later one stays.
            materials[material->name] = material;
        } catch (const Notation::Error& error) {
            Notation::Report(error);
        }
    }
}

Shared<Material> Material::Named(std::string_view name) {
    // Set before reading, so a file that fails is not read again at each lookup.
    if (!std::exchange(listed, true))
        for (const std::string& file : Resources::Names("materials", ".txt")) {
            try {
                ReadFile(Resources::Path("materials/" + file + ".txt"));
            } catch (const Notation::Error& error) {
                Notation::Report(error);
            }
        }
    auto found = materials.find(name);
    return found != materials.end() ? found->second : nullptr;
}
