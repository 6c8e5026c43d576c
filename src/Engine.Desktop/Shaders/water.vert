#include air.glsl
layout(location = 0) in vec3 atPlace;
layout(location = 4) in vec2 atShore;    // distance from the shore, depth
uniform mat4 toWorld, toScreen;
out vec3 place;
out float depth;
out vec4 air, onScreen;
void main() {
    place = (toWorld * vec4(atPlace, 1)).xyz;
    depth = atShore.y;
    air = airBefore(place);
    gl_Position = onScreen = toScreen * vec4(place, 1);
}
