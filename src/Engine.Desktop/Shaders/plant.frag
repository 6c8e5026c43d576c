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
  #endif
in vec3 way;
in float foliage;
out vec4 result;

#ifdef THINNING
uniform vec4 inSight; // what trees before the camera must not hide, and how many times wider than usual it is

// Leaves around the camera, and between it and what it follows, thin out. Trunks become see-through.
float open() {
    vec3 line = inSight.xyz - eye;
    float length2 = dot(line, line);
    if (length2 < 0.01) return 0.0;

    // What stands beside the player, or behind him, hides nothing.
    float along = dot(way, line) / length2, reach = min(sqrt(length2) / 11.0, 1.0);
    float aside = distance(way, line * max(along, 0.0)) / (reach * inSight.w);
    float between = (1.0 - smoothstep(1.2, 2.8, aside)) * (1.0 - smoothstep(0.85, 1.0, along)), around = 1.0 - smoothstep(3.0, 5.5, length(way) / reach);
    return max(between, around) * mix(0.7, 1.05, foliage);
}
#endif

void main() {
#ifdef THINNING
    if (dots() < open()) discard;
#endif
#if QUALITY == 0
    result = vec4(shown, solid);
#else
    result = vec4(show(mix(shade + lit * sunAt(inShadowMap, way, before), air.rgb, air.a)), solid);
#endif
}
#endif
