// A band of light that crosses each sprite, wherever it lies in its atlas: "_U" and "_V" tell from where to where.
uniform vec2 _U; // 0 1
uniform vec2 _V; // 0 1
vec4 Shade() {
    vec2 place = (vUv - vec2(_U.x, _V.x)) / vec2(_U.y - _U.x, _V.y - _V.x);
    float band = smoothstep(0.12, 0.0, abs(place.x + place.y * 0.4 - fract(_Time * 0.5) * 1.8));
    vec4 c = texture(_MainTex, vUv) * vColor;
    return vec4(c.rgb + band * 0.7 * c.a, c.a);
}
