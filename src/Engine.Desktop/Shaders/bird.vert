// Flocks that circle high over the land. Each triangle is a wing; its corners are the breast, the tail and the tip.
#include air.glsl
layout(location = 0) in vec3 atPlace;
uniform mat4 toScreen;
out vec3 colour;
const int flockSize = 7;
const float room = 520.0;
void main() {
    float side = float(gl_InstanceID % 2) * 2.0 - 1.0, bird = float(gl_InstanceID / 2), flock = floor(bird / float(flockSize));
    float turn = time * 0.13 + flock * 2.1 + 0.16 * sin(bird * 5.3);
    vec3 outward = vec3(cos(turn), 0, sin(turn)), ahead = vec3(-outward.z, 0, outward.x);

    // Flocks that are left behind come back in front, and are too small to be seen while they do.
    vec2 way = mod(flock * vec2(197.0, 331.0) - eye.xz, room) - room * 0.5;
    float size = 1.0 - smoothstep(0.38, 0.5, length(way) / room);
    vec3 place = vec3(eye.x + way.x, 52.0 + 14.0 * sin(flock * 3.0) + 4.0 * sin(bird * 2.3 + time * 0.3), eye.z + way.y) + outward * (46.0 + 8.0 * sin(bird * 3.7));

    float lift = 0.45 + 0.8 * sin(time * 7.0 + bird * 1.9) * smoothstep(-0.3, 0.3, sin(time * 0.6 + bird));
    vec3 corner = atPlace.x > 0.0 ? outward * side * 1.7 + vec3(0, lift, 0) - ahead * 0.8 : atPlace.y > 0.0 ? ahead * 0.6 + vec3(0, 0.15, 0) : -ahead * 0.1 - vec3(0, 0.2, 0);
    size *= smoothstep(12.0, 40.0, distance(place, eye)); // nor would they bear a close look from a flyer
    vec4 air = airBefore(place);
    colour = show(mix(lightAbove + sunLight * (0.45 + 0.2 * side * lift), air.rgb, air.a));
    gl_Position = toScreen * vec4(place + corner * size, 1);
}
