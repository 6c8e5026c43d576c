#ifdef DEPTH_ONLY
  #ifdef DITHERING_ON
// A body that is half to be seen throws half a shadow.
#include dots.glsl
uniform float _DitherAmount;
void main() { if (dots() < _DitherAmount) discard; }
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
uniform float left; // of what gives way to something behind it
uniform vec4 opening; // the head that the eye follows, and how wide the way to it is open; 0 is everywhere
uniform float headHeight, clearance; // what is nearer to the eye than that begins to vanish

float leftHere() {
    float clear = clearance == 0.0 ? 1.0 : smoothstep(0.55, 0.9, distance(place, eye) / clearance);
    if (opening.w == 0.0) return left * clear;
    vec3 way = opening.xyz - eye, from = place - eye;
    float along = dot(from, way) / dot(way, way), passed = clamp(along, 0.0, 1.0);
    vec3 aside = from - way * passed;
    if (aside.y < 0.0) aside.y = min(0.0, aside.y + headHeight * passed); // his body is to be seen too
    float open = (1.0 - smoothstep(0.7, 1.5, length(aside) / opening.w)) * (1.0 - smoothstep(0.8, 0.95, along));
    float here = mix(1.0, left, open) * clear;
  #ifndef TEXTURED
    if (uv.x > 1.5) here = smoothstep(0.6, 1.0, here); // half a lamp would be a bright pane before everything
  #endif
    return here;
}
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
  #ifndef BLENDED
    result.a = 1.0;
  #endif
    result *= leftHere();
#endif
}
#endif
