// Colours a sprite from its top to its bottom, by its corners' own coordinates.
vec4 Shade() {
    vec4 c = texture(_MainTex, vUv) * vColor;
    return vec4(mix(vec3(1, 0.76, 0.12), vec3(0.95, 0.3, 0.55), vUv1.y) * c.a * 0.6 + c.rgb * 0.4, c.a);
}
