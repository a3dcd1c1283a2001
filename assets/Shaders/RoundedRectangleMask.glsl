// Leaves a hole with round corners: where it is in the world, and how large.
uniform vec2 _RectCenter;
uniform vec2 _RectSize;
uniform float _Radius; // 0.25
vec4 Shade() {
    vec2 reach = max(_RectSize * 0.5, vec2(0));
    float radius = min(_Radius, min(reach.x, reach.y));
    vec2 beyond = abs(vWorld - _RectCenter) - reach + radius;
    float away = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
    return texture(_MainTex, vUv) * vColor * smoothstep(0.0, 0.04, away);
}
