#include air.glsl
in vec3 place, upward;
in vec2 course;
in float fromShore, depth, daylight;
in vec4 air;
out vec4 result;
uniform sampler2D map, strokes;
uniform vec4 toMap;
uniform vec4 _Shallow, _Deep;
uniform float _Flow;       // units a second
uniform float _FoamOnly;   // still water lies below, and the depth says how strong the current is

void main() {
    // Two patterns drift at different speeds, so that what they make together keeps changing.
    float drift = time * _Flow;
    vec4 a = texture(strokes, vec2(course.y * 0.62, (course.x - drift) * 0.030));
    vec4 b = texture(strokes, vec2(course.y * 0.45 + 0.3, (course.x - drift * 1.45) * 0.055));
    float sun = texture(map, place.xz * toMap.xy + toMap.zw).a;
    vec3 white = vec3(1.0, 1.0, 0.97) * (0.55 + 0.5 * sun) * daylight;
    float streaks = smoothstep(0.61, 0.66, a.r * 0.6 + b.r * 0.25 + b.b * 0.15);

    vec3 c = white;
    float cover = streaks * 0.55 * smoothstep(0.05, 0.7, depth);
    if (_FoamOnly < 0.5) {
        vec3 toEye = normalize(eye - place);
        vec2 ripple = (vec2(a.r + b.g, a.g + b.r) - 1.0) * 0.35;
        vec3 n = normalize(upward + vec3(ripple.x, 0.0, ripple.y));
        vec3 back = reflect(-toEye, n);
        c = mix(linear(_Shallow.rgb), linear(_Deep.rgb), 1.0 - exp(-depth * 2.2)) * (0.55 + 0.45 * sun) * daylight;
        c = mix(c, skyToward(vec3(back.x, abs(back.y), back.z)), 0.04 + 0.6 * pow(1.0 - max(dot(n, toEye), 0.0), 4.0));
        c += sunLight * pow(max(dot(back, toSun), 0.0), 180.0) * 0.8 * sun * smoothstep(0.66, 0.80, a.b + b.b * 0.4);

        // The steeper it falls, the whiter and the faster it is.
        float fall = smoothstep(0.08, 0.6, length(upward.xz));
        float tumbling = texture(strokes, vec2(course.y * 0.9, (course.x - drift * 4.0) * 0.05)).r;
        float rim = smoothstep(0.62, 0.50, fromShore + (b.r - 0.5) * 0.9 + (b.b - 0.5) * 0.5);
        float foam = max(max(streaks * 0.7, rim * 0.8), fall * smoothstep(0.62, 0.42, tumbling - fall * 0.1 + 0.05));
        c = mix(c, white, foam);

        // It rises out of its spring, and is lost in the still water at its mouth.
        cover = max(0.55 + depth * 0.6, foam * 0.95) * smoothstep(0.0, 0.3, fromShore) * smoothstep(0.0, 1.5, course.x) * smoothstep(-0.25, 0.1, place.y);
    }
    result = vec4(show(mix(c, air.rgb, air.a)) * cover, cover);
}
