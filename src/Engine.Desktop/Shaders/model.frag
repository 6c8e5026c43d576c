#ifdef DEPTH_ONLY
  #ifdef DITHERING_ON
// A body that is half to be seen throws half a shadow.
#include dots.glsl
uniform float _DitherAmount;
void main() { if (dots() < _DitherAmount) discard; }
  #elif defined FADING
#include air.glsl
in vec3 place;
#include opening.glsl
void main() { leftOfPart(); }
  #else
void main() { }
  #endif
#else
#include air.glsl
#include dots.glsl
#include shadow.glsl
#include surface.glsl
in vec3 place, inShadowMap;
in vec4 air;
in vec2 uv;
in float sunny;
  #ifdef FADING
#include opening.glsl
  #endif
  #ifdef GRAINED
in float leaf;
    #ifdef SKINNED
in vec3 rest;
    #endif
#include grain.glsl
  #endif
  #ifdef PLAIN
in vec3 shown;
  #elif QUALITY < 2
in vec3 shade, lit;
  #else
in vec3 normal;
in vec4 colour;
#include lighting.glsl
  #endif
  #ifdef OUTLINE
uniform vec4 _OutlineColor;
  #endif
out vec4 result;

void main() {
    leaveOpen(place);
    float alpha = _Color.a;
#ifdef OUTLINE
    result = vec4(finish(_OutlineColor.rgb), solid);
#elif defined PLAIN
    vec3 c = shown;
  #ifdef GRAINED
    c *= mix(0.28 + 0.72 * scalesOf(rest), 1.0, leaf);
  #endif
    result = vec4(finish(c), solid);
  #ifdef BLENDED
    result = vec4(result.rgb * alpha, alpha);
  #endif
#else
  #if QUALITY < 2
    vec3 dark = shade, bright = lit;
  #else
    vec3 dark, bright;
    light(linear(colour.rgb), normalize(normal), place, uv, dark, bright);
  #endif
  #ifdef RECEIVES_SHADOWS
    vec3 c = dark + bright * sunAt(inShadowMap, place - eye, 1.0) * sunny;
  #else
    vec3 c = dark + bright * sunny;
  #endif
  #ifdef GRAINED
    #ifdef SKINNED
    c *= mix(scalesOf(rest), 1.0, max(leaf, smoothstep(8.0, 20.0, distance(place, eye))));
    #else
    c *= mix(grainOf(place, leaf), 1.0, smoothstep(16.0, 28.0, distance(place, eye)));
    #endif
  #endif
  #ifdef TEXTURED
    vec4 t = texture(_MainTex, uv * _MainTex_ST.xy + _MainTex_ST.zw);
    c *= linear(t.rgb);
    #ifdef GRASS
    if (t.a < 0.5) discard;
    #endif
    alpha *= t.a;
  #endif
  #ifdef GLOWING
    c += linear(_Color.rgb) * _EmissionAmount * 0.5 + c * _GlowStrength * 0.02;
  #endif
    result = vec4(finish(show(mix(c, air.rgb, air.a))), solid);
  #ifdef BLENDED
    result = vec4(result.rgb * alpha, alpha);
  #endif
#endif
#ifdef FADING
    float here = leftOfPart();
  #ifndef BLENDED
    result.a = 1.0;
    #ifdef SKINNED
    result.rgb = mix(show(air.rgb), result.rgb, mix(0.3, 1.0, here)); // or eyes and spikes would float before the picture
    #endif
  #endif
    result *= here;
#endif
}
#endif
