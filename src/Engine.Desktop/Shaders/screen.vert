// One triangle over the whole picture, behind everything.
layout(location = 0) in vec3 atPlace;
out vec2 uv;
void main() {
    uv = atPlace.xy * 0.5 + 0.5;
    gl_Position = vec4(atPlace.xy, 0.999999, 1);
}
