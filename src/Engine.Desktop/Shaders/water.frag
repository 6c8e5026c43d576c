#include air.glsl
in vec3 place;
in float fromShore, depth, daylight;
in vec4 air, onScreen;
out vec4 result;
uniform sampler2D map, strokes, mirror;
uniform vec4 toMap;
uniform vec4 _Shallow, _Deep;

void main() {
    vec3 toEye = normalize(eye - place);
    float away = distance(eye, place);
    vec4 a = texture(strokes, place.xz * 0.045 + vec2(time * 0.010, time * 0.006));
    vec4 b = texture(strokes, place.zx * 0.071 - vec2(time * 0.012, -time * 0.008));
    vec2 ripple = (vec2(a.r + b.g, a.g + b.r) - 1.0) * 0.30 / (1.0 + away * 0.012);
    vec3 n = normalize(vec3(ripple.x, 1.0, ripple.y));
    float sun = texture(map, place.xz * toMap.xy + toMap.zw).a;

    vec3 c = mix(linear(_Shallow.rgb), linear(_Deep.rgb), 1.0 - exp(-max(depth, 0.0) * 0.55)) * (0.55 + 0.45 * sun) * daylight;
    float glance = 0.04 + 0.80 * pow(1.0 - max(dot(n, toEye), 0.0), 4.0);
    vec3 back = reflect(-toEye, n);
    back.y = abs(back.y);
#if QUALITY == 3
    vec3 seen = texture(mirror, onScreen.xy / onScreen.w * 0.5 + 0.5 + ripple * vec2(0.10, 0.16)).rgb;
    vec3 sky = seen * seen * 0.98;
#else
    vec3 sky = skyToward(back);
#endif

    // Clear as far as one wades, or whoever stands there would be seen to the knee and from the chest, and not between.
    float cover = clamp(0.45 + depth * 0.15 + smoothstep(1.0, 2.2, depth) * 0.4, 0.0, 1.0);

    // A still rim of foam, and rings that run to the shore.
    c = mix(c, sky, glance);
    float wave = sin(depth * 3.0 + fromShore * 2.2 + time * 1.1 + a.g * 5.0);
    float foam = smoothstep(0.30, 0.12, depth + (a.r - 0.5) * 0.30) + smoothstep(0.72, 0.95, wave + (b.r - 0.5) * 0.6) * smoothstep(1.25, 0.2, depth) * 0.75;
    foam = clamp(foam, 0.0, 1.0);
    c = mix(c, vec3(1.0, 1.0, 0.97) * (0.55 + 0.5 * sun) * daylight, foam * 0.92);
    cover = max(cover, foam * 0.95);

    float sparkle = pow(max(dot(reflect(-toEye, normalize(vec3(ripple.x * 2.2, 1.0, ripple.y * 2.2))), toSun), 0.0), 180.0);
    c += sunLight * sparkle * 0.8 * sun * smoothstep(0.66, 0.80, a.b + b.b * 0.4);
    cover *= smoothstep(-0.02, 0.06, depth);
    result = vec4(show(mix(c, air.rgb, air.a)) * cover, cover);
}
