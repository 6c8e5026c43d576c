// The finished picture: smooth edges, glow, rays of the sun, a little more contrast, darker corners.
in vec2 uv;
out vec4 result;
uniform sampler2D picture, shine;
uniform vec2 pixel;
uniform vec3 sun;        // where it stands in the picture, how strong its rays are
uniform float glow, smoothing, rich;

vec3 smoothed(vec2 at) {
    vec3 m = texture(picture, at).rgb, weigh = vec3(0.3, 0.6, 0.1);
    if (smoothing < 0.5) return m;
    float a = dot(texture(picture, at + pixel * vec2(-1, -1)).rgb, weigh), b = dot(texture(picture, at + pixel * vec2(1, -1)).rgb, weigh);
    float c = dot(texture(picture, at + pixel * vec2(-1, 1)).rgb, weigh), d = dot(texture(picture, at + pixel * vec2(1, 1)).rgb, weigh), e = dot(m, weigh);
    float low = min(e, min(min(a, b), min(c, d))), high = max(e, max(max(a, b), max(c, d)));
    if (high - low < 0.06) return m;
    vec2 along = vec2(-((a + b) - (c + d)), (a + c) - (b + d));
    along = clamp(along / (min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008)), -6.0, 6.0) * pixel;
    vec3 near = 0.5 * (texture(picture, at - along / 6.0).rgb + texture(picture, at + along / 6.0).rgb);
    vec3 far = near * 0.5 + 0.25 * (texture(picture, at - along * 0.5).rgb + texture(picture, at + along * 0.5).rgb);
    float l = dot(far, weigh);
    return l < low || l > high ? near : far;
}

void main() {
    vec3 c = smoothed(uv);
    c += texture(shine, uv).rgb * glow * (1.0 - c * 0.6);
    if (sun.z > 0.0) {
        vec2 step = (sun.xy - uv) / 20.0, at = uv + step * fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))));
        float rays = 0.0;
        for (int i = 0; i < 20; i++, at += step) rays += texture(shine, clamp(at, 0.0, 1.0)).a * (1.0 - float(i) / 24.0);
        c += vec3(1.0, 0.88, 0.62) * rays / 20.0 * sun.z * (1.0 - c * 0.55);
    }
    c = mix(vec3(dot(c, vec3(0.3, 0.59, 0.11))), c, 1.0 + 0.07 * rich);
    c = mix(c, c * c * (3.0 - 2.0 * c), 0.16 * rich);
    vec2 side = uv - 0.5;
    result = vec4(c * (1.0 - dot(side, side) * 0.30 * rich), 1.0);
}
