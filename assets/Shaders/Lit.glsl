// A body in space: the face's picture over the body's colour, lit from above and a little from the front.
uniform vec3 _Light;  // -0.3 0.8 -0.5
uniform float _Shine; // 0.35
vec4 Shade() {
    vec3 normal = normalize(vec3(vUv1, vUv2.x)), light = normalize(_Light);
    vec4 face = texture(_MainTex, vUv) * vUv2.y; // 0 on a face without a picture
    vec3 colour = face.rgb + vColor.rgb * (1.0 - face.a);
    float bright = 0.55 + 0.45 * dot(normal, light);
    float glint = pow(max(dot(reflect(-light, normal), normalize(vec3(0, 0.6, -0.8))), 0.0), 24.0);
    return vec4(colour * bright + _Shine * glint, 1.0) * vColor.a;
}
