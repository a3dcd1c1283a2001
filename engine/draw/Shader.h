#pragma once
#include <string>
#include <vector>

#include "engine/draw/Properties.h"

/// What colours the pixels of quads. A shader is a text resource in assets/Shaders (GLSL, ES 3.0) that defines
///
///     uniform vec4 _TintColor; // 1 1 1 1        a property; the remark is its value where nobody sets it
///     vec4 Shade() { ... }                       the pixel, its colour multiplied by its alpha
///
/// and may read what the quads and the drawing give it:
///
///     vUv, vUv1 to vUv3  texture coordinates                _MainTex  the quads' texture
///     vColor             their colour, multiplied by alpha  vWorld    place in the world
///     _Time              seconds of game time
class Shader {
public:
    /// Read once. Logs an error and gives "Sprite" when there is no such shader.
    static const Shader& Named(std::string_view name);

    struct Property {
        int id;
        std::string name;
        int floats;  ///< 1 to 4; 0 for a texture
        float start[4];
    };

    std::string name, source;
    std::vector<Property> properties;
    const Property* Find(int id) const;

private:
    friend class Gpu;
    mutable std::shared_ptr<struct GpuShader> gpu_;  ///< its copy in the graphics driver, once something was drawn with it
};
