// Light: brightens what lies behind.
vec4 Shade() { return vec4((texture(_MainTex, vUv) * vColor).rgb, 0.0); }
