// One way of a blur in two: "_Step" is the way from pixel to pixel, as a share of the picture. Without it a plain copy.
uniform vec2 _Step;
vec4 Shade() {
    vec4 sum = texture(_MainTex, vUv) * 0.1964825;
    for (int i = 0; i < 3; ++i) {
        // Each reading lies between two pixels and stands for both.
        float far = 1.4117647 + float(i) * 1.8823529, weight = i == 0 ? 0.2969069 : i == 1 ? 0.0944704 : 0.0103815;
        sum += (texture(_MainTex, vUv + _Step * far) + texture(_MainTex, vUv - _Step * far)) * weight;
    }
    return sum;
}
