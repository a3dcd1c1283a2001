// Writes into the stencil buffer, or is tested against it, only where the sprite itself is.
uniform vec4 _Color;   // 1 1 1 1
uniform float _Cutoff; // 0
vec4 Shade() {
    vec4 c = texture(_MainTex, vUv);
    if (c.a <= _Cutoff) discard;
    return c * vColor * vec4(_Color.rgb * _Color.a, _Color.a);
}
