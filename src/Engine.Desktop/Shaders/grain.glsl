uniform sampler2D grain;

#ifdef SKINNED
// Scales, painted on each facet from the side it looks to while the body is at rest.
float scalesOf(vec3 at) {
    vec3 side = abs(cross(dFdx(at), dFdy(at)));
    vec2 onSide = side.y > max(side.x, side.z) ? at.xz : vec2(side.x > side.z ? at.z : at.x, at.y);
#if QUALITY == 0
    return 0.80 + 0.30 * textureLod(grain, onSide * 0.45, 1.0).a; // to find the mipmap that fits would cost more
#else
    return 0.80 + 0.30 * texture(grain, onSide * 0.45).a;
#endif
}
#endif

// Leaves (1), or bark and rough stone (0), painted on each facet from the side it looks to. Wood and painted things (-1) have no cracks.
float grainOf(vec3 at, float leaf) {
#ifdef GRAINED
    float whole = max(-leaf, 0.0);
    leaf = max(leaf, 0.0);
#endif
    vec3 side = abs(cross(dFdx(at), dFdy(at)));
    vec2 onSide = side.y > max(side.x, side.z) ? at.xz : vec2(side.x > side.z ? at.z : at.x, at.y * mix(0.45, 1.0, leaf));
    vec3 seen = texture(grain, onSide * 0.15).rgb;
#ifdef GRAINED
    seen.b += 0.26 * clamp(seen.g * 5.0 - 4.0, 0.0, 1.0) * whole;
#endif
    return mix(0.62 + 0.70 * seen.b, 0.66 + 0.66 * seen.r, leaf);
}
