/*
 * Turns GLSL sources into shaders with a list of their properties, and keeps each for the life of
 * the process. Named looks among those already read, then loads the resource, and falls back to
 * the built-in "Sprite".
 */
#include "engine/draw/Shader.h"

#include <map>
#include <memory>
#include <sstream>

#include "engine/core/Log.h"
#include "engine/files/Resources.h"

namespace {

constexpr char SPRITE[] = "vec4 Shade() { return texture(_MainTex, vUv) * vColor; }\n";

// The properties are the uniforms of the source.
std::unique_ptr<Shader> Read(std::string_view name, std::string source) {
    auto shader = std::make_unique<Shader>();
    shader->name = name;
    std::istringstream lines(source);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string uniform, type, property;
        words >> uniform >> type >> property;
        if (uniform != "uniform" || property.empty()) continue;
        property = property.substr(0, property.find(';'));
        // The last character of a vector type is its size: "vec3" gives 3. Types not listed here,
        // such as samplers, give 0.
        int floats = type == "float" || type == "int" ? 1 : type.starts_with("vec") ? type.back() - '0' : 0;
        Shader::Property read{PropertyName(property).id, property, floats, {}};
        if (size_t remark = line.find("//"); remark != line.npos) {
            std::istringstream values(line.substr(remark + 2));
            // Numbers that are missing stay 0: "// 1 0.5" gives 1, 0.5, 0, 0.
            for (float& value : read.start) values >> value;
        }
        shader->properties.push_back(std::move(read));
    }
    shader->source = std::move(source);
    return shader;
}

}  // namespace

const Shader& Shader::Named(std::string_view name) {
    // Sources do not change while the process runs, also when the program starts again.
    static std::map<std::string, std::unique_ptr<Shader>, std::less<>> shaders;
    // Comes before the search, so that "Sprite" is there both by name and as the fallback.
    if (shaders.empty()) shaders["Sprite"] = Read("Sprite", SPRITE);
    auto found = shaders.find(name);
    if (found != shaders.end()) return *found->second;
    std::string path(name);
    if (!path.starts_with("Shaders/")) path = "Shaders/" + path;
    auto source = Resources::Bytes(path + ".glsl");
    if (!source) {
        Log::Error("There is no shader '" + std::string(name) + "'");
        return *shaders["Sprite"];
    }
    // The map holds pointers, so references given out earlier stay good as it grows. A name
    // without a source is not kept and is looked for again at the next call.
    return *(shaders[std::string(name)] = Read(name, std::move(*source)));
}

const Shader::Property* Shader::Find(int id) const {
    for (const Property& property : properties)
        if (property.id == id) return &property;
    return nullptr;
}
