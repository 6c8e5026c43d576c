// How much sun reaches a place: from what the sun sees now, and farther away from what was found out beforehand.
#if QUALITY > 0
uniform sampler2D shadowMap;
uniform vec3 shadow;    // one texel, reach, bias
#endif

float sunAt(vec3 inShadowMap, vec3 way, float before) {
#if QUALITY == 0
    return before;
#else
    float far = smoothstep(shadow.y * 0.75, shadow.y * 0.95, length(way));
    if (far >= 1.0) return before;
    float depth = inShadowMap.z - shadow.z, lit = 0.0;
  #if QUALITY == 1
    vec2 t = inShadowMap.xy / shadow.x - 0.5, part = fract(t), at = (floor(t) + 0.5) * shadow.x;
    vec4 seen = vec4(texture(shadowMap, at).r, texture(shadowMap, at + vec2(shadow.x, 0)).r,
                     texture(shadowMap, at + vec2(0, shadow.x)).r, texture(shadowMap, at + vec2(shadow.x)).r);
    seen = step(vec4(depth), seen);
    lit = mix(mix(seen.x, seen.y, part.x), mix(seen.z, seen.w, part.x), part.y);
  #else
    float turn = dots() * 6.283;
    vec2 aside = vec2(cos(turn), sin(turn)) * 2.3 * shadow.x;
    for (int i = 0; i < 12; i++) {
        lit += step(depth, textureLod(shadowMap, inShadowMap.xy + aside * sqrt((float(i) + 0.5) / 12.0), 0.0).r);
        aside = vec2(-0.73737 * aside.x - 0.67549 * aside.y, 0.67549 * aside.x - 0.73737 * aside.y); // by 137.5 degrees
    }
    lit /= 12.0;
  #endif
    return mix(lit, before, far);
#endif
}
