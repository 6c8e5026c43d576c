#ifdef DEPTH_ONLY
void main() { }
#else
#include air.glsl
#include dots.glsl
#include shadow.glsl
  #if QUALITY == 0
in vec3 shown;
  #else
in vec3 shade, lit, inShadowMap;
in vec4 air;
in float before;
    #ifndef GRASS
in vec4 still;
#include grain.glsl
    #endif
  #endif
in vec3 way;
flat in float left; // of a tree that gives way
out vec4 result;

void main() {
#if QUALITY == 0
    result = vec4(shown, solid);
#else
    vec3 c = shade + lit * sunAt(inShadowMap, way, before);
  #ifndef GRASS
    c *= grainOf(still.xyz, still.w);
  #endif
    result = vec4(show(mix(c, air.rgb, air.a)), solid);
#endif
#ifdef FADING
    result = vec4(result.rgb, 1) * left;
#endif
}
#endif
