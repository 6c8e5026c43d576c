#include air.glsl
#include coats.glsl
layout(location = 0) in vec3 atPlace;
layout(location = 1) in vec4 atNormal;
layout(location = 2) in vec4 atCoats;    // how much each broad coat covers
layout(location = 3) in vec4 atOpen;     // sky seen from there, thickness of the woods, slow spots
uniform mat4 toScreen, toShadow;
uniform float treeReach;
out vec3 way, normal, inShadowMap;       // the way is that from the eye
out vec4 air, coats;
out vec4 open;                           // and how much sun the clouds leave
out vec2 treeless;                       // how far woods are paint, and how far trees throw no shadow any more
out vec4 under, over;                    // the paint where strokes leave the lower coats, and where they bring the upper ones
out vec3 stone;                          // that of rock, whose edge is sharp; how much of it there is stands in the alpha of the first one
void main() {
    way = atPlace - eye;
    normal = atNormal.xyz;
    coats = atCoats;
    open = vec4(atOpen.xyz, mix(sunPastClouds(atPlace.xz), 1.0, smoothstep(0.4, 0.8, length(way) / 400.0))); // far corners lie too far apart
    air = airBefore(atPlace);
    float away = length(way) / treeReach;
    treeless = smoothstep(vec2(0.45, 0.55), vec2(0.85, 0.90), vec2(away)) * vec2(0.85 * step(0.05, open.y), 1.0);
#if QUALITY == 0
    vec4 soft = atCoats * (1.0 - rock);
    under = broadCoats(soft, open.xyz, treeless.x, atPlace.y, normal.y, -0.2, 0.5);
    over = broadCoats(soft, open.xyz, treeless.x, atPlace.y, normal.y, 0.2, 0.5);
    stone = broadCoats(soft + rock, open.xyz, treeless.x, atPlace.y, normal.y, 0.0, 0.5).rgb;
    under.a = dot(atCoats, rock);
#else
    inShadowMap = (toShadow * vec4(atPlace + atNormal.xyz * 0.12, 1)).xyz * 0.5 + 0.5;
#endif
    gl_Position = toScreen * vec4(atPlace, 1);
}
