// Frost that grows inward from the edges.
in vec2 uv;
out vec4 result;
uniform sampler2D strokes;
uniform float amount, aspect;
void main() {
    vec2 side = (uv - 0.5) * 2.0, at = vec2(uv.x * aspect, uv.y);
    float needles = texture(strokes, at * 1.7).r * 0.6 + texture(strokes, at.yx * 4.3).b * 0.4;
    float edge = pow(max(abs(side.x), abs(side.y)), 1.5) * 0.6 + dot(side, side) * 0.3;
    float ice = smoothstep(1.45 - amount, 1.95 - amount, edge + needles * 0.8);
    vec3 c = mix(vec3(0.62, 0.80, 0.94), vec3(0.95, 0.98, 1.0), smoothstep(0.35, 0.75, needles));
    result = vec4(c, 1.0) * ice * 0.85 * step(0.001, amount);
}
