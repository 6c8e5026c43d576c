#include air.glsl
#include dots.glsl
#include shadow.glsl
in vec3 place, normal, inShadowMap;
in vec4 air, coats;
in vec3 open;
out vec4 result;
uniform sampler2D map, brush;
uniform vec3 colours[7];     // from the lowest coat to the topmost
uniform float rock;          // which of them shows facets
uniform vec3 woods;
uniform vec4 toMap;
uniform float treeReach, mirror;

void main() {
#ifdef MIRRORED
    if (place.y < mirror - 0.1) discard;
#endif
    vec4 fine = texture(map, place.xz * toMap.xy + toMap.zw), stroke = texture(brush, place.xz * 0.085);
    float away = distance(place, eye), e = stroke.r - 0.5;

    // Soft facets: half the triangle's own normal, half the smooth one. Where a facet is much steeper it is only a skirt.
    vec3 facet = normalize(cross(dFdy(place - eye), dFdx(place - eye)));
    facet *= sign(facet.y + 1e-5);
    if (facet.y < 0.45 * normal.y) facet = normal;

    // Borders are pushed to and fro by strokes of a brush.
    vec4 coat = smoothstep(vec4(0.38), vec4(0.60), coats + e * vec4(0.30, 0.50, 0.45, 0.45));
    float band = sin(place.y * 0.42 + open.z * 9.0 + e * 2.0) * 0.5 + 0.5, stone = 0.0;
    vec3 rough = mix(vec3(0.70, 0.76, 0.92), vec3(1.26, 1.22, 1.05), clamp(0.30 + facet.y * 0.55 + band * 0.22 + e * 0.35, 0.0, 1.0));
    vec3 c = colours[0] * (0.94 + 0.12 * open.z);
    for (int i = 0; i < 4; i++) {
        bool isRock = abs(rock - float(i + 1)) < 0.5;
        c = mix(c, colours[i + 1] * (isRock ? rough : vec3(0.94 + 0.12 * open.z)), coat[i]);
        stone = mix(stone, isRock ? 1.0 : 0.0, coat[i]);
    }
    c = mix(c, colours[5] * (0.86 + 0.24 * smoothstep(0.40, 0.62, stroke.g)), smoothstep(0.42, 0.56, fine.r + e * 0.75));
    c = mix(c, colours[6], smoothstep(0.40, 0.58, fine.b + e * 0.5));
    // Far woods are paint.
    c = mix(c, woods * (0.80 + 0.45 * stroke.r), smoothstep(0.36, 0.56, open.y * 0.62 + e * 0.9 + stroke.b * 0.12) * smoothstep(treeReach * 0.45, treeReach * 0.85, away) * 0.85 * step(0.05, open.y));
    c = linear(c * (0.93 + 0.17 * stroke.b));

    // Trees that are no longer drawn throw no shadow either.
    float before = mix(fine.a, fine.g, smoothstep(treeReach * 0.55, treeReach * 0.9, away));
    float sun = sunAt(inShadowMap, away, before);
    vec3 n = normalize(mix(normal, facet, 0.50 + 0.38 * stone));
    vec3 light = mix(lightBelow, lightAbove, n.y * 0.5 + 0.5) * open.x + sunLight * max(dot(n, toSun), 0.0) * sun;
    result = vec4(show(mix(c * light, air.rgb, air.a)), solid);
}
