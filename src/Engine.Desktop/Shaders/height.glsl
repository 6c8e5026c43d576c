#ifdef HEIGHT_SHADOW
// Shade from a map over the land. Red is how high it stands above the ground, and on the second map how softly it ends.
uniform vec4 _TerrainSizeParams;
uniform float _HeightShadowScale;
uniform sampler2D _ShadowHeight, _ShadowBlur;

float sunAbove(vec3 place, float aboveGround) {
    vec2 at = place.xz * _TerrainSizeParams.xy + _TerrainSizeParams.zw;
    float high = texture(_ShadowHeight, at).r / max(_HeightShadowScale, 0.0001), soft = 0.2 + 4.0 * texture(_ShadowBlur, at).r;
    return clamp(1.0 - (high - max(aboveGround, 0.0)) / soft, 0.0, 1.0);
}
#endif
