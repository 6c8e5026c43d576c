#include air.glsl
in vec2 uv;
out vec4 result;
uniform vec3 ahead, across, up;
uniform sampler2D clouds;
uniform float cover;

void main() {
    vec3 v = normalize(ahead + across * (uv.x * 2.0 - 1.0) + up * (uv.y * 2.0 - 1.0));
    vec3 c = skyToward(v);
    float s = max(dot(v, toSun), 0.0);
    if (v.y > 0.015) {
        vec4 k = texture(clouds, v.xz / (v.y + 0.16) * 0.105 + time * 0.0012);
        float thick = smoothstep(cover, cover + 0.14, k.r) * smoothstep(0.015, 0.16, v.y);
        vec3 bright = mix(fogGlow * 0.85, vec3(1.15), 0.8), dark = mix(skyMiddle, fogColour, 0.65);
        c = mix(c, mix(dark, bright, smoothstep(0.32, 0.68, k.g)), thick * 0.6);
    }
    float s2 = s * s; s2 *= s2; s2 *= s2;
    c += fogGlow * 0.77 * (s2 * 0.10 + s2 * s2 * s2 * s2 * 0.35);
    c += vec3(3.0, 2.7, 2.0) * smoothstep(0.9993, 0.9997, s);
    result = vec4(show(c), 1.0);
}
