/*
 * Makes materials from a shader's name or by copying another material, and keeps the one that
 * sprites share.
 */
#include "engine/draw/Material.h"

#include "engine/core/Declarations.h"
#include "engine/draw/Shader.h"

Shared<Material> Material::Of(std::string_view shader) { return Shared<Material>::Make(Shader::Named(shader)); }

// The copy draws with the same shader, but its values can change without touching the first.
Shared<Material> Material::Clone() const {
    auto copy = Shared<Material>::Make(*shader_);
    copy->name = name;
    copy->properties = properties;
    return copy;
}

static Shared<Material> sprite;
PROGRAM_LOAD(Material) { sprite = {}; }

const Shared<Material>& Material::Sprite() {
    if (!sprite) sprite = Of("Sprite");
    return sprite;
}

const std::string& Material::ShaderName() const { return shader_->name; }
