#include air.glsl
#include dots.glsl
#include shadow.glsl
#include coats.glsl
#include height.glsl
#include lamps.glsl
in vec3 way, normal, inShadowMap, stone;
in vec4 air, coats, under, over;
in vec4 open;
in vec2 treeless;
out vec4 result;
uniform sampler2D map, brush, grain;
uniform vec4 toMap;
uniform float mirror, snowLine;

#ifdef FROZEN
// Ice is white where it has cracked and dark where no snow lies on it; there it shines.
vec3 frozen(vec3 c, vec3 light, vec3 sun, vec4 stroke) {
    vec2 at = way.xz + eye.xz;
    float crack = 0.34 * smoothstep(0.90, 0.99, texture(grain, at * 0.021).g);
#if QUALITY == 0
    return c * vec3(0.80, 0.90, 0.95) + light * crack;
#else
    float bare = smoothstep(0.42, 0.60, texture(brush, at * 0.013).g + (stroke.r - 0.5) * 0.25);
    crack += 0.16 * bare * smoothstep(0.86, 0.99, texture(grain, at.yx * 0.067).g);
    vec3 toEye = normalize(-way), back = reflect(-toEye, normalize(vec3((stroke.r - 0.5) * 0.06, 1.0, (stroke.g - 0.5) * 0.06)));
    float glance = (0.06 + 0.6 * pow(1.0 - max(toEye.y, 0.0), 4.0)) * (0.35 + 0.65 * bare);
    c = mix(c * mix(vec3(1.0), vec3(0.50, 0.72, 0.86), bare), skyToward(vec3(back.x, abs(back.y), back.z)), glance);
    return c + light * crack + sun * pow(max(dot(back, toSun), 0.0), 60.0) * 0.5 * bare;
#endif
}
#endif

void main() {
    vec3 place = way + eye;
#ifdef MIRRORED
    if (place.y < mirror - 0.1) discard;
#endif
    // Soft facets: half the triangle's own normal, half the smooth one. Where a facet is much steeper it is only a skirt.
    vec3 facet = normalize(cross(dFdy(way), dFdx(way)));
    facet *= sign(facet.y + 1e-5);

    // What is steep is painted from the side it looks to, or it would have streaks.
    vec2 steep = abs(facet.xz);
    float across = steep.x > 2.4 * steep.y ? place.z : steep.y > 2.4 * steep.x ? place.x : 0.707 * (place.x - sign(facet.x * facet.z) * place.z);
    vec2 onBrush = facet.y > 0.75 ? place.xz : vec2(across, place.y) * 0.8;
    float uneven = 5.0 * sin(0.13 * place.x + 0.05 * place.z) + 4.0 * sin(0.11 * place.z - 0.04 * place.x); // or the grain would change along a level line
    float high = place.y + 16.0 * open.z - 42.0 + uneven;
    if (high > 0.0) onBrush *= 0.15; // mountains are seen from afar, where fine strokes would blur into one grey
    if (facet.y < 0.45 * normal.y) facet = normal;
    vec4 fine = texture(map, place.xz * toMap.xy + toMap.zw), stroke = texture(brush, onBrush * 0.085);
    float e = stroke.r - 0.5;
    float fade = min(abs(high) * 0.2, 1.0); // both kinds are plain where they meet, or there would be a line
    e *= fade;
#if QUALITY == 0
    stroke.b = (stroke.b - 0.5) * fade + 0.5;
#endif

#if QUALITY == 0
    float rocky = clamp((under.a + e * 0.45 + (stroke.b - 0.5) * 0.15 - 0.41) * 7.0, 0.0, 1.0);
    vec4 broad = vec4(mix(mix(under.rgb, over.rgb, clamp(e * 2.5 + 0.5, 0.0, 1.0)), stone, rocky), rocky);
#else
    vec4 broad = broadCoats(coats, open.xyz, treeless.x, place.y, facet.y, e, stroke.b);
#endif
    // Light and dark dabs: leaves on the meadow, and of the largest, pebbles on the way.
    vec3 dabs = clamp((stroke.a - vec3(0.60, 0.40, 0.80)) * vec3(14, -14, 20), 0.0, 1.0) * (1.0 - broad.a);
    float onWay = clamp((fine.r + e * 0.45 + (stroke.b - 0.5) * 0.2 - 0.45) * 9.0, 0.0, 1.0);
    vec3 c = broad.rgb * (1.0 + dabs.x * vec3(0.13, 0.10, 0.03) - dabs.y * vec3(0.11, 0.075, 0.04));
    float pebbles = 0.26 * stroke.g + 0.16 * dabs.z - 0.05 * dabs.y;
    vec3 trodden = colours[5] * (0.76 + 0.12 * onWay + pebbles);
#if QUALITY > 0 || defined FROZEN
    if (colours[0].b > 0.75) // snow is left on a way, most at its edges
        trodden = mix(trodden, colours[0] * vec3(0.90, 0.91, 0.95), 0.75 * smoothstep(0.55, 0.63, stroke.g + e * 0.3 + 0.30 * (1.0 - onWay)));
#endif
    c = mix(c, trodden, onWay);
    float onShore = smoothstep(0.44, 0.54, fine.b + e * 0.5);
    vec3 shore = colours[6];
#if QUALITY > 0 && !defined FROZEN
    shore *= 0.85 + pebbles;
    e *= 1.0 - 0.7 * onShore; // broad strokes would look smeared there
#endif
    c = mix(c, shore, onShore);
    float snow = clamp((facet.y + e * 0.1 + min((place.y - snowLine) * 0.007, 0.42) - 0.62) * 9.0, 0.0, 1.0);
    c = mix(c, vec3(0.84, 0.88, 0.96), snow * min(broad.a * 2.0, 1.0));
#if QUALITY > 0
    float tone = mix(1.0, 0.70 + 0.55 * texture(grain, onBrush * 0.11).b, broad.a * (1.0 - onWay) * (1.0 - snow) * fade);
  #if QUALITY > 1
    tone *= mix(1.0, 0.80 + 0.36 * texture(grain, onBrush * 0.47).b, broad.a * (1.0 - onWay)); // for who stands right before it
  #endif
#else
    float tone = 1.0 + broad.a * (stroke.b - 0.5) * 0.55;
#endif
    c = linear(c * (tone * (0.93 + 0.17 * stroke.b)));

    float sun = sunAt(inShadowMap, way, mix(fine.a, fine.g, treeless.y)) * open.w;
#ifdef HEIGHT_SHADOW
    sun *= sunAbove(place, 0.0);
#endif
    // The facets of a wall would be upright panels of light and dark.
#if QUALITY == 0
    vec3 n = mix(normal, facet, 0.25 + 0.43 * broad.a);
#else
    vec3 n = normalize(mix(normal, facet, 0.35 + 0.53 * broad.a * facet.y));
#endif
    float relief = 1.0 + broad.a * 0.8 * (n.x * toSun.z - n.z * toSun.x); // or mountains in the shade would be flat
    vec3 light = mix(lightBelow, lightAbove, n.y * 0.5 + 0.5) * (open.x * relief) + sunLight * (max(dot(n, toSun) + e * 0.16, 0.0) * sun);
#if QUALITY > 0
    light += lampsAt(place, n);
#endif
    c *= light;

#ifdef FROZEN
    c = mix(c, frozen(c, light, sunLight * sun, stroke), onShore);
#endif
    result = vec4(show(mix(c, air.rgb, air.a)), solid);
}
