#include air.glsl
layout(location = 0) in vec3 atPlace;
layout(location = 1) in vec4 atNormal;
layout(location = 3) in vec2 atCourse;   // of a river: units along, share across
layout(location = 4) in vec2 atShore;    // distance from the shore, depth
uniform mat4 toWorld, toScreen;
out vec3 place, upward;
out vec2 course;
out float fromShore, depth, daylight;    // at night water is dark too
out vec4 air, onScreen;
void main() {
    place = (toWorld * vec4(atPlace, 1)).xyz;
    upward = atNormal.xyz;
    course = atCourse;
    fromShore = atShore.x;
    depth = atShore.y;
    daylight = min(0.2 + 0.8 * dot(sunLight, vec3(0.3, 0.59, 0.11)), 1.0);
    air = airBefore(place);
    gl_Position = onScreen = toScreen * vec4(place, 1);
    // Far land is too coarse for the bed of a waterfall and would hide parts of it. It counts as a twentieth nearer.
    gl_Position.z -= 0.02 * smoothstep(0.15, 0.5, length(upward.xz));
}
