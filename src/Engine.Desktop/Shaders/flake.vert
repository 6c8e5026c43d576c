// Snowflakes in a cube around the eye: whoever leaves it on one side comes back on the other.
#include air.glsl
layout(location = 0) in vec3 atPlace;
uniform mat4 toScreen;
uniform vec3 right, up;
uniform float room;
out vec2 fromMiddle;
float scatter(float n) { return fract(sin(n * 12.9898) * 43758.5453); }
void main() {
    float i = float(gl_InstanceID);
    fromMiddle = atPlace.xy;
    vec3 start = vec3(scatter(i), scatter(i + 0.37), scatter(i + 0.71)) * room;
    vec3 fallen = start + vec3(1.1 + sin(time + i) * 0.1, -1.9 - scatter(i + 0.13), 0.5) * time;
    vec3 place = mod(fallen - eye, vec3(room)) + eye - room * 0.5;
    float size = (0.018 + 0.018 * scatter(i + 0.53)) * smoothstep(1.5, 4.0, distance(place, eye));
    gl_Position = toScreen * vec4(place + (right * atPlace.x + up * atPlace.y) * size, 1);
}
