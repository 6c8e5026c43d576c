#ifdef DEPTH_ONLY
void main() { }
#else
#include air.glsl
#include dots.glsl
#include shadow.glsl
in vec3 shade, lit, inShadowMap;
in vec4 air;
in float distant, before, open;
out vec4 result;
void main() {
#ifndef GRASS
    if (open > 0.02 && dots() < open * 1.05) discard;
#endif
    result = vec4(show(mix(shade + lit * sunAt(inShadowMap, distant, before), air.rgb, air.a)), solid);
}
#endif
