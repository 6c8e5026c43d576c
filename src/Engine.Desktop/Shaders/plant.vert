#include air.glsl
layout(location = 0) in vec3 atPlace;
layout(location = 1) in vec4 atNormal;
layout(location = 2) in vec4 atColour;   // alpha: how far it may sway
layout(location = 3) in vec2 atUv;       // gloss (2: shines by itself), how open it lies
layout(location = 6) in vec4 atFoot;     // and width
layout(location = 7) in vec4 atTurn;     // cosine, sine, height, how much sun
layout(location = 8) in vec4 atTint;
uniform mat4 toScreen, toShadow;
invariant gl_Position;                   // what fades is drawn twice, and has to hit the same depth
uniform vec4 trodden;                    // a place that grass bows away from, 1 / reach squared
uniform float grassHeight, flattened;    // and how much lower it is there

#include wind.glsl
#include height.glsl
#include lamps.glsl
#ifdef GRASS
uniform vec4 _GrassFade, _GrassColor;
uniform float _GrassMaxWidth;
#endif
#ifdef HUED
uniform vec4 _Hue_Color, _HueDirectionX, _HueDirectionY, _HueAmplitude;
#endif

#ifndef DEPTH_ONLY
  #if QUALITY == 0
out vec3 shown;
  #else
out vec3 shade, lit, inShadowMap;
out vec4 air;
out float before;
    #ifndef GRASS
out vec4 still;                          // the place without wind, so that paint stays where it is, and 1 for leaves
    #endif
  #endif
out vec3 way;
flat out float left;
#endif

vec3 turned(vec3 v) { return vec3(v.x * atTurn.x + v.z * atTurn.y, v.y, v.z * atTurn.x - v.x * atTurn.y); }

void main() {
    vec3 size = vec3(atFoot.w, atTurn.z, atFoot.w);
    float sway = atColour.a;
#ifdef GRASS
    vec3 toFoot = atFoot.xyz - eye;
    float fade = _GrassFade.y > 0.0 ? clamp((1.0 - dot(toFoot.xz, toFoot.xz) * _GrassFade.y) * _GrassFade.z, 0.0, 1.0) : 1.0;
    size *= fade * vec3(_GrassMaxWidth * 10.0, 1.0, _GrassMaxWidth * 10.0);
#endif
    vec3 p = turned(atPlace) * size;
#if !defined GRASS && !defined DEPTH_ONLY && QUALITY > 0
    still = vec4(atFoot.xyz + p, step(0.02, sway));
#endif
    vec2 blown = wind(atFoot.xz, sway * sway, p.y, atPlace.x * 1.7 + atPlace.y);
#ifdef GRASS
    float tall = size.y * grassHeight;
    blown *= tall * inversesqrt(1.0 + dot(blown, blown)); // low grass hardly leans, and no storm makes it longer
    p.y -= length(blown) * 0.35;
    vec2 away = atFoot.xz - trodden.xz; // a plant leans one way as a whole, or its blossoms would be torn apart
    float near = clamp(1.0 - dot(away, away) * trodden.w, 0.0, 1.0) * step(abs(atFoot.y - trodden.y), 3.0);
    p *= 1.0 - flattened * near; // or low blades would lie there like shards
    p.xz += away * inversesqrt(dot(away, away) + 0.01) * near * sway * tall * 0.4;
#endif
    p.xz += blown;
    vec3 world = atFoot.xyz + p;

#if defined DEPTH_ONLY && !defined GRASS
    // A coarser crown throws the shadow. Farther from the sun it throws the same one on the ground, but none on the finer crown that is seen.
    world -= toSun * min(p.y * 0.25, 2.0) * step(0.02, sway);
#endif
#ifndef DEPTH_ONLY
    float distant = distance(world, eye);
    vec3 toEye = (eye - world) / max(distant, 0.01);
    float leaf = step(0.02, sway);
#ifdef GRASS
    // The foot has the ground's colour, and far away the tip has it too: one does not see where the grass ends.
    vec3 n = vec3(0, 1, 0);
    float up = clamp(atPlace.y / grassHeight, 0.0, 1.0);
    vec3 own = atColour.rgb * _GrassColor.rgb * 1.04, ground = atTint.rgb * 0.94;
    float onSnow = step(0.7, ground.b);
    ground = mix(ground, own * 1.02, onSnow); // there it would be lost
  #if QUALITY == 0
    // It stands thinly, and would look strewn in a colour of its own; a darker foot gives it body instead.
    own = mix(own, ground * vec3(1.42, 1.34, 1.2), 0.45 - 0.45 * onSnow);
    ground *= 0.9 + 0.1 * onSnow;
  #endif
    vec3 c = mix(ground, own, up * (1.0 - smoothstep(0.35, 1.0, distant * sqrt(max(_GrassFade.y, 0.0004))) * 0.7));
#else
    vec3 n = normalize(turned(atNormal.xyz) / size);
    vec3 c = atColour.rgb * mix(vec3(1), atTint.rgb, leaf);
#endif
#ifdef HUED
    float hue = dot(_HueAmplitude, 0.5 + 0.5 * sin(6.2832 * (atFoot.x * _HueDirectionX + atFoot.z * _HueDirectionY)));
  #if QUALITY > 0 && !defined GRASS
    hue *= step(c.r, c.g); // blossoms and autumn leaves would turn grey
  #endif
    c = mix(c, c * _Hue_Color.rgb * 1.6, hue * 0.6 * leaf);
#endif
    c = linear(c);

    float facing = dot(n, toSun);
    float light = mix(max(facing, 0.0), clamp(facing * 0.72 + 0.28, 0.0, 1.0), leaf);
    float through = max(dot(-toEye, toSun), 0.0);
    through *= through;
    vec3 dark = c * mix(lightBelow, lightAbove, n.y * 0.5 + 0.5) * mix(0.55, 1.0, atUv.y);
#ifndef GRASS
    float rim = 1.0 - max(dot(n, toEye), 0.0);
    dark += c * (lightAbove * rim * rim * rim * 0.30 + sunLight * 0.16 * (1.0 - leaf)); // sunlit ground lights trunks and stones
#endif
    vec3 bright = c * sunLight * (light + through * leaf * 0.45) * mix(0.75, 1.0, atUv.y) * sunPastClouds(atFoot.xz);
#if QUALITY > 0
    dark += c * lampsAt(world, n);
#endif
#ifdef HEIGHT_SHADOW
    bright *= sunAbove(world, p.y);
#endif
    if (atUv.x > 1.5) { dark = c * 2.0; bright = vec3(0); }
    vec4 between = airBefore(world);

    way = world - eye;
    left = atTint.a;
  #if QUALITY == 0
    shown = show(mix(dark + bright * atTurn.w, between.rgb, between.a));
  #else
  #ifndef GRASS
    // Some sun seeps through a crown: its own shadow would lie on it like a hole.
    float seeps = 0.3 * leaf * clamp(p.y * 0.25, 0.0, 1.0);
    dark += bright * seeps;
    bright *= 1.0 - seeps;
  #endif
    shade = dark;
    lit = bright;
    air = between;
    before = atTurn.w;
    // Leaves that the sun only grazes would throw stripes on themselves.
    inShadowMap = (toShadow * vec4(world + n * (0.10 + 0.5 * leaf * (1.0 - abs(facing))), 1)).xyz * 0.5 + 0.5;
  #endif
#endif
    gl_Position = toScreen * vec4(world, 1);
}
