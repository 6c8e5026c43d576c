#include lamps.glsl
// Warm sun, cool shade, and a rim of sky. What the sun adds comes apart, because a shadow may still take it.
// The surface says how much it shines and how open it lies. Above 1 it shines by itself, as lamps and windows do.
void light(vec3 c, vec3 n, vec3 at, vec2 surface, out vec3 shade, out vec3 sun) {
    c = max(mix(vec3(dot(c, vec3(0.3, 0.59, 0.11))), c, 1.2), 0.0);
    vec3 toEye = normalize(eye - at);
#ifdef TEXTURED
    surface = vec2(0, 1);
#endif
    float lamp = clamp(surface.x - 1.0, 0.0, 1.0);
    surface.x -= lamp;
    float open = surface.y, rim = 1.0 - max(dot(n, toEye), 0.0);
    shade = c * (mix(lightBelow, lightAbove, n.y * 0.5 + 0.5) + sunLight * 0.07 * (1.0 - n.y * n.y)) * open; // sunlit ground lights flanks
    shade += (c * 0.7 + 0.1) * lightAbove * rim * rim * rim * 0.34 * open * (n.y * 0.5 + 0.5);
#if QUALITY > 0
    shade += c * lampsAt(at, n);
#endif
    float facing = clamp(dot(n, toSun) * 0.88 + 0.12, 0.0, 1.0);
    float gloss = max(dot(n, normalize(toEye + toSun)), 0.0);
#if QUALITY == 0
    gloss *= gloss; gloss *= gloss; gloss *= gloss; gloss *= gloss * surface.x * 0.5;
#else
    gloss = pow(gloss, mix(12.0, 90.0, surface.x)) * surface.x * 0.5;
#endif
    shade = mix(shade, c * 1.1 + lampShare * vec3(0.40, 0.05, 0.12), lamp);
    sun = sunLight * (c * facing * mix(1.0, open, 0.45) + gloss * facing) * (1.0 - lamp);
}
