// Shows a share of the sprite, clockwise from its top. It needs the sprite's place in its texture.
uniform float _FillAmount; // 1
uniform vec2 _U;           // 0 1
uniform vec2 _V;           // 0 1
vec4 Shade() {
    vec2 at = (vUv - vec2(_U.x, _V.x)) / vec2(_U.y - _U.x, _V.y - _V.x) - 0.5;
    float turn = fract(atan(at.x, -at.y) / 6.2831853 + 1.0);
    return turn <= _FillAmount ? texture(_MainTex, vUv) * vColor : vec4(0);
}
