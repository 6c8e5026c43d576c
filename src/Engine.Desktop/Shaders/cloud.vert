// Heaps of cloud far out over the land. They lie behind everything else, whatever the camera's far end is.
#include air.glsl
layout(location = 0) in vec3 atPlace;
layout(location = 1) in vec4 atNormal;
layout(location = 2) in vec4 atColour;
layout(location = 6) in vec4 atFoot;
layout(location = 7) in vec4 atTurn;
uniform mat4 toScreen;
uniform vec3 shady, sunlit;
out vec3 colour;
void main() {
    // Flat below, and lit as one body rather than lump by lump.
    vec3 p = vec3(atPlace.x, max(atPlace.y, -0.10), atPlace.z) * atFoot.w;
    vec3 n = normalize(atNormal.xyz * 0.45 + normalize(atPlace * vec3(0.45, 1.0, 1.0) + vec3(0, 0.05, 0)) * 0.8);
    p = vec3(p.x * atTurn.x + p.z * atTurn.y, p.y, p.z * atTurn.x - p.x * atTurn.y);
    n = vec3(n.x * atTurn.x + n.z * atTurn.y, n.y, n.z * atTurn.x - n.x * atTurn.y);
    vec3 place = atFoot.xyz + p + vec3(eye.x, 0, eye.z);
    float sunny = smoothstep(-0.4, 0.95, dot(n, toSun) * 0.6 + n.y * 0.55 + atColour.r - 0.85);
    vec3 c = mix(shady, sunlit, sunny);
    colour = show(mix(c, hazeToward(normalize(place - eye)), 0.16));
    gl_Position = toScreen * vec4(place, 1);
    float near = clamp(length(place - eye) / 2000.0, 0.0, 1.0);
    gl_Position.z = gl_Position.w * (0.9995 + 0.0004 * near);
}
