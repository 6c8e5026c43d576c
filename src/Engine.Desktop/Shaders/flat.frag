in vec2 uv, kind;
in vec4 colour;
uniform sampler2D picture, letters;
out vec4 result;
void main() {
    vec4 c = kind.x > 0.5 ? vec4(texture(letters, uv).a) : texture(picture, uv);
    c *= colour;
    result = vec4(mix(vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), c.rgb, kind.y), c.a);
}
