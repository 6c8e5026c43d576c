// Snowflakes or pollen in a cube around the eye: whoever leaves it on one side comes back on the other.
#include air.glsl
layout(location = 0) in vec3 atPlace;
uniform mat4 toScreen;
uniform vec3 right, up, drift;
uniform float room, twinkle;
out vec2 fromMiddle;
float scatter(float n) { return fract(sin(n * 12.9898) * 43758.5453); }
void main() {
    float i = float(gl_InstanceID);
    fromMiddle = atPlace.xy;
    vec3 start = vec3(scatter(i), scatter(i + 0.37), scatter(i + 0.71)) * room;
    vec3 fallen = start + drift * (1.0 + 0.5 * scatter(i + 0.13)) * time + 0.35 * sin(time * vec3(1.0, 0.6, 0.8) + i * vec3(1, 2, 3));
    vec3 place = mod(fallen - eye, vec3(room)) + eye - room * 0.5;
    float size = (0.018 + 0.018 * scatter(i + 0.53)) * smoothstep(1.5, 4.0, distance(place, eye)) * (1.0 - twinkle * (0.5 + 0.5 * sin(time * 1.7 + i)));
    gl_Position = toScreen * vec4(place + (right * atPlace.x + up * atPlace.y) * size, 1);
}
