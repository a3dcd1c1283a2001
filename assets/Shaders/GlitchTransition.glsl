// A disturbed picture: strips jump sideways, colours part, and it gets worse with the transition.
uniform float _transition;
uniform float _sens;        // 1
uniform float _glitchMoveY;
uniform float _glitchPower; // 1
float Noise(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }
vec4 Shade() {
    float beat = floor(_Time * 24.0);
    float strip = Noise(vec2(floor((vUv.y + _glitchMoveY * 0.1) * 18.0), beat));
    float jump = (strip - 0.5) * _sens * _glitchPower * _transition * step(1.0 - _transition, strip + 0.2);
    vec2 uv = vec2(fract(vUv.x + jump), fract(vUv.y + _glitchMoveY * 0.02 * _transition * _transition));
    float part = 0.03 * _glitchPower * _transition;
    vec4 c = texture(_MainTex, uv);
    c.r = texture(_MainTex, uv + vec2(part, 0)).r;
    c.b = texture(_MainTex, uv - vec2(part, 0)).b;
    float snow = Noise(floor(vUv * vec2(180.0, 320.0)) + beat);
    c.rgb = mix(c.rgb, vec3(snow) * c.a, smoothstep(0.6, 1.0, _transition) * 0.6);
    return c * vColor;
}
