#include air.glsl
#include dots.glsl
#include shadow.glsl
#include coats.glsl
#include height.glsl
in vec3 way, normal, inShadowMap;
in vec4 air, coats, under, over;
in vec3 open;
in vec2 treeless;
out vec4 result;
uniform sampler2D map, brush;
uniform vec4 toMap;
uniform float mirror;

void main() {
    vec3 place = way + eye;
#ifdef MIRRORED
    if (place.y < mirror - 0.1) discard;
#endif
    vec4 fine = texture(map, place.xz * toMap.xy + toMap.zw), stroke = texture(brush, (place.xz + place.y * vec2(0.62, 0.47)) * 0.085); // with the height, or cliffs would have streaks
    float e = stroke.r - 0.5;

    // Soft facets: half the triangle's own normal, half the smooth one. Where a facet is much steeper it is only a skirt.
    vec3 facet = normalize(cross(dFdy(way), dFdx(way)));
    facet *= sign(facet.y + 1e-5);
    if (facet.y < 0.45 * normal.y) facet = normal;

#if QUALITY == 0
    vec4 broad = mix(under, over, clamp(e * 2.5 + 0.5, 0.0, 1.0));
#else
    vec4 broad = broadCoats(coats, open, treeless.x, place.y, facet.y, e, stroke.b);
#endif
    vec3 c = mix(broad.rgb, colours[5] * (0.86 + 0.24 * smoothstep(0.40, 0.62, stroke.g)), smoothstep(0.42, 0.56, fine.r + e * 0.75));
    c = mix(c, colours[6], smoothstep(0.40, 0.58, fine.b + e * 0.5));
    c = linear(c * (0.93 + 0.17 * stroke.b));

    float sun = sunAt(inShadowMap, way, mix(fine.a, fine.g, treeless.y));
#ifdef HEIGHT_SHADOW
    sun *= sunAbove(place, 0.0);
#endif
    vec3 n = normalize(mix(normal, facet, 0.50 + 0.38 * broad.a));
    vec3 light = mix(lightBelow, lightAbove, n.y * 0.5 + 0.5) * open.x + sunLight * max(dot(n, toSun), 0.0) * sun;
    result = vec4(show(mix(c * light, air.rgb, air.a)), solid);
}
