#ifdef _CUSTOM_WIND_ON
uniform vec4 _WindFrequencyX, _WindFrequencyZ, _WindStrengthX, _WindStrengthZ, _WindSpeed;
#endif

// Gusts cross the land as waves; leaves also flutter, each for itself.
vec2 wind(vec2 at, float sway, float high, float flutter) {
#ifdef _CUSTOM_WIND_ON
    vec4 wave = sin(6.2832 * (at.x * _WindFrequencyX + at.y * _WindFrequencyZ - time * _WindSpeed * 6.2832));
    vec4 push = 0.6 + wave * 0.8;
    vec2 blown = vec2(dot(_WindStrengthX, push), dot(_WindStrengthZ, push)) * sway;
  #ifdef GRASS
    return blown * (1.2 + high * 0.5);
  #else
    return blown * (0.06 + high * 0.08 + 0.2 * sin(time * 2.6 + dot(at, vec2(0.55, 0.35)) + flutter)); // trees stand firm
  #endif
#else
    float phase = dot(at, vec2(0.11, 0.07)), gust = 0.55 + 0.45 * sin(phase - time * 1.3);
  #ifdef GRASS
    return vec2(0.8, 0.6) * sway * (0.10 + 0.24 * gust + 0.05 * sin(time * 5.0 + phase * 9.0));
  #else
    return vec2(0.8, 0.6) * sway * (0.025 * gust * high + 0.05 * sin(time * 2.6 + phase * 5.0 + flutter));
  #endif
#endif
}
