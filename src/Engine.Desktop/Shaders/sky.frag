#include air.glsl
in vec2 uv;
out vec4 result;
uniform vec3 ahead, across, up, sunlit;
uniform sampler2D clouds;
uniform float cover;

// Each star has a field of its own in a picture of the sky in which a circle stays a circle.
vec3 starsToward(vec3 v) {
    vec2 at = v.xz / (1.0 + v.y) * 34.0, field = floor(at);
    vec4 dice = fract(field.xyxy * vec4(0.1031, 0.1030, 0.0973, 0.1099));
    dice += dot(dice, dice.wzxy + 33.33);
    dice = fract((dice.xxyz + dice.yzzw) * dice.zywx);
    vec2 off = (at - field - 0.2 - 0.6 * dice.xy) * (1.0 + v.y);
    float near = max(1.0 - dot(off, off) * 110.0, 0.0), bright = max(dice.z - 0.6, 0.0) * 2.5;
    float twinkle = 0.7 + 0.6 * abs(fract(time * 0.2 + dice.w * 7.0) - 0.5);
    return mix(vec3(1.0, 0.86, 0.70), vec3(0.75, 0.87, 1.0), dice.w) * near * near * bright * bright * twinkle;
}

void main() {
    vec3 v = normalize(ahead + across * (uv.x * 2.0 - 1.0) + up * (uv.y * 2.0 - 1.0));
    vec3 c = skyToward(v);
    float s = max(dot(v, toSun), 0.0), night = 1.0 - smoothstep(0.015, 0.075, dot(skyZenith, vec3(0.3, 0.6, 0.1)));
    if (night > 0.0 && v.y > 0.05) c += starsToward(v) * night * smoothstep(0.05, 0.4, v.y) * 1.3;
    if (v.y > 0.015) {
        vec4 k = texture(clouds, v.xz / (v.y + 0.16) * 0.105 + time * 0.0012);
        float thick = smoothstep(cover, cover + 0.14, k.r) * smoothstep(0.015, 0.16, v.y);
        vec3 dark = mix(skyMiddle, fogColour, 0.65);
        c = mix(c, mix(dark, sunlit, smoothstep(0.32, 0.68, k.g)), thick * 0.6);
    }
    float s2 = s * s; s2 *= s2; s2 *= s2;
    c += fogGlow * 0.77 * (s2 * 0.10 + s2 * s2 * s2 * s2 * 0.35);
    c += vec3(3.0, 2.7, 2.0) * smoothstep(0.9993, 0.9997, s);
    result = vec4(show(c), 1.0);
}
