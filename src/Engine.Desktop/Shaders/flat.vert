layout(location = 0) in vec2 atPlace;
layout(location = 1) in vec2 atUv;
layout(location = 2) in vec4 atColour;
layout(location = 3) in vec2 atKind;   // 1 for letters; saturation
uniform vec2 size;
out vec2 uv, kind, place;
out vec4 colour;
void main() {
    uv = atUv;
    kind = atKind;
    place = atPlace;
    colour = vec4(atColour.rgb * atColour.a, atColour.a);
    gl_Position = vec4(atPlace / size * 2.0 - 1.0, 0, 1);
}
