// The sprite's own colours give way to one colour, by a power from 0 to 1.
uniform vec4 _TintColor;  // 1 1 1 1
uniform float _TintPower; // 0
vec4 Shade() {
    vec4 c = texture(_MainTex, vUv) * vColor;
    return vec4(mix(c.rgb, _TintColor.rgb * c.a, _TintPower * _TintColor.a), c.a);
}
