#ifdef DEPTH_ONLY
void main() { }
#else
#include air.glsl
#include dots.glsl
#include shadow.glsl
  #if QUALITY == 0
in vec3 shown;
  #else
in vec3 shade, lit, inShadowMap, way;
in vec4 air;
in float before;
  #endif
in float open;
out vec4 result;
void main() {
#ifdef THINNING
    if (open > 0.02 && dots() < open * 1.05) discard;
#endif
#if QUALITY == 0
    result = vec4(shown, solid);
#else
    result = vec4(show(mix(shade + lit * sunAt(inShadowMap, way, before), air.rgb, air.a)), solid);
#endif
}
#endif
