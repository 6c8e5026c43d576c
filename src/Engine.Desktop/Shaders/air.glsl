// What lies between the eye and things, the same for all shaders. Colours are linear; show() turns them into what a screen takes.
uniform vec3 eye, toSun, sunLight, lightAbove, lightBelow;
uniform vec3 fogColour, fogGlow, skyMiddle, skyZenith;
uniform vec4 fog;       // start, 1 / (end - start), density, mode
uniform vec2 fading;    // from where, 1 / over which distance
uniform vec2 mist;      // how thick, up to which height
uniform float time, cloudShade;
uniform float solid;     // the alpha of solid things: 1 in a texture, 0 on the screen, where only the sky has any

vec3 linear(vec3 c) { return c * c; }

// Soft highlights and the screen's own curve in one.
vec3 show(vec3 c) { c = max(c, 0.0); return sqrt(c / (c * 0.40 + 0.66)); }

vec3 hazeToward(vec3 direction) {
    float s = max(dot(direction, toSun), 0.0);
    s *= s; s *= s;
    return mix(fogColour, fogGlow, s * s * 0.42 + s * 0.06);
}

vec3 skyToward(vec3 direction) {
    float up = max(direction.y, 0.0);
    vec3 c = mix(hazeToward(direction), skyMiddle, smoothstep(0.0, 0.26, up));
    return mix(c, skyZenith, smoothstep(0.12, 0.75, up));
}

// The shadows of clouds wander over the land. They are wide and soft enough for corners to carry them.
float sunPastClouds(vec2 at) {
    at += time * vec2(-2.6, -1.5);
    vec3 waves = abs(fract(at.x * vec3(0.0053, -0.0031, 0.0103) + at.y * vec3(0.0021, 0.0067, -0.0089)) * 2.0 - 1.0);
    return 1.0 - cloudShade * smoothstep(0.60, 0.72, dot(waves, vec3(0.4, 0.4, 0.2)));
}

#ifdef HEIGHT_FOG
uniform float _HeightFogHeight;
uniform vec4 _HeightFogColor, _SceneFogParams, _HeightFogParams;

float sceneFog(float r) {
  #if HEIGHT_FOG_FALL == 1
    return clamp(1.0 - (r * _SceneFogParams.z + _SceneFogParams.w), 0.0, 1.0);
  #elif HEIGHT_FOG_FALL == 2
    return 1.0 - exp2(-_SceneFogParams.y * r);
  #else
    float x = _SceneFogParams.x * r;
    return 1.0 - exp2(-x * x);
  #endif
}

// The share of light that is lost in the fog below a height, on the way from the eye to a place.
float heightFog(vec3 place) {
    vec3 way = eye - place;
    float above = place.y - _HeightFogHeight, eyeAbove = _HeightFogParams.y, rise = way.y;
  #if HEIGHT_FOG == 1
    float part = _HeightFogParams.z - clamp(above / (abs(rise) + 1e-4), -1.0, 1.0) * sign(eyeAbove + 1e-6);
    float thick = length(way) * _HeightFogParams.w * 2.0 * clamp(above < 0.0 && eyeAbove < 0.0 ? 1.0 : part, 0.0, 1.0);
  #else
    float both = _HeightFogParams.z * (above + eyeAbove), low = min((1.0 - 2.0 * _HeightFogParams.z) * above, 0.0);
    float thick = length(way) * _HeightFogParams.w * -(both - low * low / (abs(rise) + 1e-4));
  #endif
    return 1.0 - exp2(-max(thick, 0.0));
}
#endif

// The end of the view must not cut through mountains: they fade into the sky before it.
vec4 intoSky(vec3 colour, float hidden, vec3 direction, float r) {
    float gone = clamp((r - fading.x) * fading.y, 0.0, 1.0);
    return vec4(mix(colour, skyToward(direction), gone), mix(hidden, 1.0, gone));
}

// rgb is the colour of the air before a place, a how much of the place it hides.
vec4 airBefore(vec3 place) {
    vec3 way = place - eye;
    float r = length(way);
    vec3 direction = way / max(r, 0.01);
#ifdef HEIGHT_FOG
    float far = sceneFog(r), low = heightFog(place);
    vec3 colour = mix(hazeToward(direction), linear(_HeightFogColor.rgb), low);
    return intoSky(colour, 1.0 - (1.0 - far) * (1.0 - low), direction, r);
#else
    float x = r * fog.z;
    float far = fog.w < 0.5 ? 0.0 : fog.w < 1.5 ? clamp((r - fog.x) * fog.y, 0.0, 1.0) : 1.0 - exp(fog.w < 2.5 ? -x : -x * x);
    float low = fog.w < 0.5 ? 0.0 : mist.x * exp(-max(place.y, 0.0) / mist.y) * (1.0 - exp(-max(r - 14.0, 0.0) * 0.012));
    return intoSky(hazeToward(direction), 1.0 - (1.0 - far) * (1.0 - low), direction, r);
#endif
}
