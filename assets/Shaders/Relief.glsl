// Lights a sprite from the upper left, by the slopes in "_NormalMap".
uniform sampler2D _NormalMap;
vec4 Shade() {
    vec3 slope = texture(_NormalMap, vUv1).xyz * 2.0 - 1.0;
    float light = 0.45 + 0.75 * max(dot(slope, normalize(vec3(-0.5, 0.6, 0.6))), 0.0);
    vec4 c = texture(_MainTex, vUv) * vColor;
    return vec4(min(c.rgb * light, c.a), c.a);
}
