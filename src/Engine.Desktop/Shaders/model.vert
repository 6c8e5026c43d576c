#include air.glsl
layout(location = 0) in vec3 atPlace;
layout(location = 1) in vec4 atNormal;
layout(location = 2) in vec4 atColour;
layout(location = 3) in vec2 atUv;
#ifdef OUTLINE
layout(location = 9) in vec4 atOutward;
#endif
#ifdef SKINNED
layout(location = 4) in vec4 atBones;
layout(location = 5) in vec4 atShares;
uniform vec4 bones[192];   // three rows each
#endif
uniform mat4 toWorld, toScreen, toShadow;
invariant gl_Position;                   // what fades is drawn twice, and has to hit the same depth
uniform vec4 _Color;
uniform float outline, sunHere;
#ifdef OUTLINE
uniform vec4 _OutlineFullAt;             // nearer than this, it is finer; 0 is always full, and as broad as two
#endif
#ifdef GRASS
uniform vec4 _Scale, _GrassPos, _GrassColor;
#endif

#ifdef DEPTH_ONLY
  #ifdef FADING
out vec3 place;
  #endif
#else
out vec3 place, inShadowMap;
out vec4 air;
out vec2 uv;
out float sunny;         // what clouds and a map of shade leave of the sun
  #ifdef GRAINED
out float leaf;
    #ifdef SKINNED
out vec3 rest;
    #endif
  #endif
  #ifdef PLAIN
out vec3 shown;
  #elif QUALITY < 2
out vec3 shade, lit;
  #else
out vec3 normal;
out vec4 colour;
  #endif
#include lighting.glsl
#endif
#include height.glsl
#ifdef GRASS
#include wind.glsl
#endif

void main() {
    vec4 p = vec4(atPlace, 1);
#ifdef OUTLINE
    vec3 n = atOutward.xyz;
#else
    vec3 n = atNormal.xyz;
#endif
#ifdef SKINNED
    ivec4 first = ivec4(atBones * 255.0 + 0.5) * 3;
  #if QUALITY == 0
    vec2 s = atShares.xy / (atShares.x + atShares.y);
    vec4 x = bones[first.x] * s.x + bones[first.y] * s.y;
    vec4 y = bones[first.x + 1] * s.x + bones[first.y + 1] * s.y;
    vec4 z = bones[first.x + 2] * s.x + bones[first.y + 2] * s.y;
  #else
    vec4 s = atShares;
    vec4 x = bones[first.x] * s.x + bones[first.y] * s.y + bones[first.z] * s.z + bones[first.w] * s.w;
    vec4 y = bones[first.x + 1] * s.x + bones[first.y + 1] * s.y + bones[first.z + 1] * s.z + bones[first.w + 1] * s.w;
    vec4 z = bones[first.x + 2] * s.x + bones[first.y + 2] * s.y + bones[first.z + 2] * s.z + bones[first.w + 2] * s.w;
  #endif
    p = vec4(dot(x, p), dot(y, p), dot(z, p), 1);
    n = vec3(dot(x.xyz, n), dot(y.xyz, n), dot(z.xyz, n));
#endif
    vec3 world = (toWorld * p).xyz;
#ifdef GRASS
    // One mesh of many tufts: the colours say how far a corner lies from the foot of its tuft.
    vec3 fromFoot = (atColour.rgb * 2.0 - 1.0) * _Scale.xyz;
    float up = clamp(fromFoot.y / max(_Scale.y, 0.001), 0.0, 1.0);
    vec2 blown = wind(world.xz - fromFoot.xz, atColour.a * atColour.a, fromFoot.y, 0.0) * max(fromFoot.y, 0.0), away = world.xz - _GrassPos.xz;
    float near = clamp(1.0 - dot(away, away) * _GrassPos.w, 0.0, 1.0) * step(0.0001, _GrassPos.w) * atColour.a;
    world.xz += blown + away * inversesqrt(dot(away, away) + 0.01) * near * 0.85;
    world.y -= length(blown) * 0.35 + max(fromFoot.y, 0.0) * near * 0.65;
#endif
#if !defined DEPTH_ONLY || defined FADING
    place = world;
#endif
#ifndef DEPTH_ONLY
    n = normalize(mat3(toWorld) * n);
    air = airBefore(world);
    uv = atUv;
  #if QUALITY > 0
    inShadowMap = (toShadow * vec4(world + n * 0.08, 1)).xyz * 0.5 + 0.5;
  #endif
  #ifdef GRASS
    vec4 c = vec4(_GrassColor.rgb * mix(0.6, 1.05, up), 1) * _Color;
  #else
    vec4 c = atColour * _Color;
  #endif
  #ifdef GRAINED
    leaf = step(0.02, atColour.a);
    #ifndef SKINNED
    leaf -= (1.0 - leaf) * step(0.2, abs(atColour.r - atColour.b));
    #else
    rest = atPlace;
      #ifdef PLAIN
    leaf = max(leaf, smoothstep(8.0, 20.0, distance(world, eye)));
      #endif
    #endif
  #endif
    sunny = sunPastClouds(toWorld[3].xz);
  #ifdef HEIGHT_SHADOW
    sunny *= sunAbove(world, world.y - toWorld[3].y);
  #endif
  #ifdef PLAIN
    vec3 shade, lit;
    light(linear(c.rgb), n, world, atUv, shade, lit);
    shown = show(mix(shade + lit * sunHere * sunny, air.rgb, air.a));
  #elif QUALITY < 2
    light(linear(c.rgb), n, world, atUv, shade, lit);
  #else
    normal = n;
    colour = c;
  #endif
#endif
#ifdef OUTLINE
    float far = distance(world, eye);
    float wide = outline * far * mix(0.25, _OutlineFullAt.x > 0.0 ? 0.45 : 1.0, smoothstep(0.0, 1.0, far / max(_OutlineFullAt.x, 0.001)));
    world += n * min(wide, 0.12);        // thicker than legs, it would make a blob of whoever is far away
    place = world;
#endif
    gl_Position = toScreen * vec4(world, 1);
}
