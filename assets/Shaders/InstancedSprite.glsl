// A sprite out of many textures of one size: which of them, and the part of it that the quad shows.
uniform sampler2DArray _Textures;
uniform float _TextureIndex; // 0
uniform vec4 _NewUV;         // 1 1 0 0
vec4 Shade() { return texture(_Textures, vec3(vUv * _NewUV.xy + _NewUV.zw, _TextureIndex)) * vColor; }
