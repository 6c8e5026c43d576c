#include air.glsl
#include dots.glsl
#include shadow.glsl
#include coats.glsl
#include height.glsl
in vec3 way, normal, inShadowMap;
in vec4 air, coats, under, over;
in vec4 open;
in vec2 treeless;
out vec4 result;
uniform sampler2D map, brush;
uniform vec4 toMap;
uniform float mirror, snowLine;

void main() {
    vec3 place = way + eye;
#ifdef MIRRORED
    if (place.y < mirror - 0.1) discard;
#endif
    // Soft facets: half the triangle's own normal, half the smooth one. Where a facet is much steeper it is only a skirt.
    vec3 facet = normalize(cross(dFdy(way), dFdx(way)));
    facet *= sign(facet.y + 1e-5);

    // Cliffs are painted from the side, or they would have streaks.
    vec2 onBrush = facet.y > 0.6 ? place.xz : vec2((abs(facet.x) > abs(facet.z) ? place.z : place.x) * 0.6, place.y * 0.35);
    if (facet.y < 0.45 * normal.y) facet = normal;
    vec4 fine = texture(map, place.xz * toMap.xy + toMap.zw), stroke = texture(brush, onBrush * 0.085);
    float e = stroke.r - 0.5;

#if QUALITY == 0
    vec4 broad = mix(under, over, clamp(e * 2.5 + 0.5, 0.0, 1.0));
#else
    vec4 broad = broadCoats(coats, open.xyz, treeless.x, place.y, facet.y, e, stroke.b);
#endif
    // Light and dark dabs: leaves on the meadow, and of the largest, pebbles on the way.
    vec3 dabs = clamp((stroke.a - vec3(0.60, 0.40, 0.80)) * vec3(14, -14, 20), 0.0, 1.0) * (1.0 - broad.a);
    float onWay = clamp((fine.r + e * 0.45 - 0.40) * 5.0, 0.0, 1.0);
    vec3 c = broad.rgb * (1.0 + dabs.x * vec3(0.13, 0.10, 0.03) - dabs.y * vec3(0.11, 0.075, 0.04));
    c = mix(c, colours[5] * (0.76 + 0.12 * onWay + 0.26 * stroke.g + 0.16 * dabs.z - 0.05 * dabs.y), onWay);
    c = mix(c, colours[6], smoothstep(0.40, 0.58, fine.b + e * 0.5));
    float snow = clamp((facet.y + e * 0.1 + min((place.y - snowLine) * 0.007, 0.42) - 0.62) * 9.0, 0.0, 1.0);
    c = mix(c, vec3(0.84, 0.88, 0.96), snow * min(broad.a * 2.0, 1.0));
    c = linear(c * (0.93 + 0.17 * stroke.b));

    float sun = sunAt(inShadowMap, way, mix(fine.a, fine.g, treeless.y)) * open.w;
#ifdef HEIGHT_SHADOW
    sun *= sunAbove(place, 0.0);
#endif
    vec3 n = normalize(mix(normal, facet, 0.50 + 0.38 * broad.a));
    float relief = 1.0 + broad.a * 0.8 * (n.x * toSun.z - n.z * toSun.x); // or mountains in the shade would be flat
    vec3 light = mix(lightBelow, lightAbove, n.y * 0.5 + 0.5) * open.x * relief + sunLight * max(dot(n, toSun) + e * 0.16, 0.0) * sun;
    result = vec4(show(mix(c * light, air.rgb, air.a)), solid);
}
