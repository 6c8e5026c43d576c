// What is brighter than a threshold, at a quarter of the size. Alpha keeps where the open sky shines.
in vec2 uv;
out vec4 result;
uniform sampler2D picture;
uniform vec2 pixel;
uniform float threshold;
void main() {
    vec4 c = vec4(0);
    for (int i = 0; i < 4; i++) c += texture(picture, uv + pixel * (vec2(i & 1, i >> 1) - 0.5) * 2.0);
    c *= 0.25;
    float light = max(c.r, max(c.g, c.b));
    result = vec4(c.rgb * smoothstep(threshold - 0.2, threshold, light), c.a * light);
}
