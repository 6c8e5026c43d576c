#include air.glsl
layout(location = 0) in vec3 atPlace;
layout(location = 1) in vec2 atUv;
layout(location = 2) in vec4 atColour;
uniform mat4 toScreen;
out vec3 place;
out vec2 uv;
out vec4 colour, air;
void main() {
    place = atPlace;
    uv = atUv;
    colour = atColour;
    air = airBefore(atPlace);
    gl_Position = toScreen * vec4(atPlace, 1);
}
