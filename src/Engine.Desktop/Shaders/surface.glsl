// What materials may say about any model, by the names that game code uses.
uniform vec4 _Color;
#ifdef TEXTURED
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST;
#endif
#ifdef _FLOODFILL_ON
uniform float _FloodFill;
uniform vec4 _FloodFillTint;
#endif
#ifdef GLOWING
uniform float _EmissionAmount, _GlowStrength;
#endif
#ifdef _SOFT_CLIP_ON
uniform vec4 _ClipCircle, _ClipCorners;
#endif
#ifdef EFFECT_GRAYSCALE
uniform float _Saturation;
#endif

void leaveOpen(vec3 place) {
#ifdef _SOFT_CLIP_ON
    vec2 inside = min(place.xy - _ClipCorners.xy, _ClipCorners.zw - place.xy);
    if (min(inside.x, inside.y) < 0.0 || distance(place.xy, _ClipCircle.xy) > _ClipCircle.z) discard;
#endif
}

vec3 finish(vec3 shown) {
#ifdef _FLOODFILL_ON
    shown = mix(shown, _FloodFillTint.rgb, _FloodFill);
#endif
#ifdef EFFECT_GRAYSCALE
    shown = mix(vec3(dot(shown, vec3(0.3, 0.59, 0.11))), shown, _Saturation);
#endif
    return shown;
}
