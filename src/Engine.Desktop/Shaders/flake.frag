out vec4 result;
void main() { result = vec4(0.95, 0.97, 1.0, 0.0); }
