#include "engine/draw/Material.h"

#include "engine/draw/Shader.h"

Shared<Material> Material::Of(std::string_view shader) { return Shared<Material>::Make(Shader::Named(shader)); }

Shared<Material> Material::Clone() const {
    auto copy = Shared<Material>::Make(*shader_);
    copy->name = name;
    copy->properties = properties;
    return copy;
}

const Shared<Material>& Material::Sprite() {
    static const Shared<Material> sprite = Of("Sprite");
    return sprite;
}

const std::string& Material::ShaderName() const { return shader_->name; }
