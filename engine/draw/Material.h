#pragma once
#include <string>

#include "engine/draw/Properties.h"

class Shader;

/// How a thing is drawn: a shader and its values. Many renderers share one; things that share one are drawn together.
///
/// Shaders are text resources, by name: "Shaders/SpriteTint" is assets/Shaders/SpriteTint.glsl. See Shader.h.
///
/// Properties that every shader has: "_Stencil" or "_StencilID" (reference), "_StencilComp" (Compare), "_StencilOpPass"
/// and "_StencilOpFail" (StencilOp): the test against the stencil buffer and what is written into it where the thing
/// is drawn. "_Cutoff": pixels with less alpha are left out, of the stencil buffer too.
class Material {
public:
    enum class Compare { Off, Never, Less, Equal, LessOrEqual, Greater, NotEqual, GreaterOrEqual, Always };
    enum class StencilOp { Keep, Zero, Replace, Increase, Decrease, Invert, IncreaseWrapped, DecreaseWrapped };

    /// One of those listed in assets/materials; none when there is none of that name.
    static Shared<Material> Named(std::string_view name);
    /// Logs an error and draws like "Sprite" when there is no such shader.
    static Shared<Material> Of(std::string_view shader);
    Shared<Material> Clone() const;
    static const Shared<Material>& Sprite();  ///< what sprites have when nothing else is said

    std::string name;
    Properties properties;

    const std::string& ShaderName() const;
    const Shader& ShaderOf() const { return *shader_; }

    explicit Material(const Shader& shader) : shader_(&shader) {}

private:
    const Shader* shader_;
};
