in vec2 uv;
out vec4 result;
uniform sampler2D picture;
uniform vec2 pixel;
void main() {
    vec4 c = texture(picture, uv) * 0.20;
    for (int i = 1; i < 5; i++) {
        float share = 0.17 - 0.034 * float(i);
        c += (texture(picture, uv + pixel * float(i) * 1.6) + texture(picture, uv - pixel * float(i) * 1.6)) * share;
    }
    result = c;
}
