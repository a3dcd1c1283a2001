// Without its colours, by a power from 0 to 1.
uniform float _Power; // 1
vec4 Shade() {
    vec4 c = texture(_MainTex, vUv) * vColor;
    return vec4(mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), _Power), c.a);
}
