in vec2 fromMiddle;
out vec4 result;
void main() {
    if (dot(fromMiddle, fromMiddle) > 1.0) discard;
    result = vec4(0.95, 0.97, 1.0, 0.0);
}
