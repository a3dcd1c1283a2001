// Glyphs from distance fields. Widths and offsets are in ems; all together they reach 1/6 em from the glyph at most.

uniform vec4 _FaceTop; // 1 1 1 1
uniform vec4 _FaceBottom; // 1 1 1 1
uniform float _FaceWidth; // 0
uniform vec4 _OutlineColor; // 0 0 0 0
uniform float _OutlineWidth; // 0
uniform vec4 _ShadowColor; // 0 0 0 0
uniform vec2 _ShadowOffset; // 0 0
uniform float _ShadowSoftness; // 0

const float REACH = 1.0 / 6.0;

// vUv1: height from the baseline (0) to the top of the capitals (1), and the field's reach in pixels of the texture.
// vUv2.x: which layer this quad draws: 0 all, 1 the shadow, 2 the outline, 3 the face.

float Field(vec2 uv) { return (texture(_MainTex, uv).r * 255.0 - 128.0) / 127.0; }

vec4 Over(vec4 front, vec4 back) { return front + back * (1.0 - front.a); }

vec4 Shade() {
    vec2 texels = vec2(textureSize(_MainTex, 0));
    vec2 across = dFdx(vUv) * texels, up = dFdy(vUv) * texels;
    float pixel = sqrt((dot(across, across) + dot(up, up)) * 0.5) / vUv1.y;
    float field = Field(vUv), face = _FaceWidth / REACH, edge = face + _OutlineWidth / REACH;

    int layer = int(vUv2.x + 0.5);
    vec4 color = vec4(0.0);
    if (layer <= 1 && _ShadowColor.a > 0.0) {
        vec2 offset = _ShadowOffset / REACH * vUv1.y / texels;
        float soft = pixel + _ShadowSoftness / REACH;
        float shadow = clamp((Field(vUv - vec2(offset.x, -offset.y)) + edge) / soft + 0.5, 0.0, 1.0);
        color = vec4(_ShadowColor.rgb, 1.0) * _ShadowColor.a * shadow;
    }
    if ((layer == 0 || layer == 2) && _OutlineWidth > 0.0) {
        float outline = clamp((field + edge) / pixel + 0.5, 0.0, 1.0);
        color = Over(vec4(_OutlineColor.rgb, 1.0) * _OutlineColor.a * outline, color);
    }
    if (layer == 0 || layer == 3) {
        vec4 fill = mix(_FaceBottom, _FaceTop, clamp(vUv1.x, 0.0, 1.0));
        vec3 tint = vColor.a > 0.0 ? vColor.rgb / vColor.a : vec3(0.0);
        color = Over(vec4(fill.rgb * tint, 1.0) * fill.a * clamp((field + face) / pixel + 0.5, 0.0, 1.0), color);
    }
    return color * vColor.a;
}
