in vec2 fromMiddle;
out vec4 result;
uniform vec3 colour;
void main() {
    if (dot(fromMiddle, fromMiddle) > 1.0) discard;
    result = vec4(colour, 0.0);
}
