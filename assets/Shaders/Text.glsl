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
// vUv2.x: which layer this quad draws: 0 the face, 1 the shadow, 2 the outline.

float Field(vec2 uv) { return (texture(_MainTex, uv).r * 255.0 - 128.0) / 127.0; }

// What lies under a layer that covers so much of it, so that both together are as transparent as the text.
float Under(float cover) { return vColor.a < 1.0 ? (1.0 - cover) / (1.0 - cover * vColor.a) : 1.0; }

vec4 Shade() {
    vec2 texels = vec2(textureSize(_MainTex, 0));
    vec2 across = dFdx(vUv) * texels, up = dFdy(vUv) * texels;
    float pixel = sqrt((dot(across, across) + dot(up, up)) * 0.5) / vUv1.y;
    float field = Field(vUv), faceEdge = _FaceWidth / REACH, outlineEdge = faceEdge + _OutlineWidth / REACH;
    float face = clamp((field + faceEdge) / pixel + 0.5, 0.0, 1.0);
    if (vUv2.x < 0.5) {
        vec4 fill = mix(_FaceBottom, _FaceTop, clamp(vUv1.x, 0.0, 1.0));
        return vec4(fill.rgb * vColor.rgb, vColor.a) * fill.a * face;
    }
    float outline = clamp((field + outlineEdge) / pixel + 0.5, 0.0, 1.0);
    if (vUv2.x > 1.5) return vec4(_OutlineColor.rgb, 1.0) * _OutlineColor.a * outline * Under(face) * vColor.a;

    vec2 offset = _ShadowOffset / REACH * vUv1.y / texels;
    float shadow = (Field(vUv - vec2(offset.x, -offset.y)) + outlineEdge) / (pixel + _ShadowSoftness / REACH) + 0.5;
    return vec4(_ShadowColor.rgb, 1.0) * _ShadowColor.a * clamp(shadow, 0.0, 1.0) * Under(outline) * vColor.a;
}
