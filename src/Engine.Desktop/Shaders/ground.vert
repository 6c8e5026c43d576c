#include air.glsl
layout(location = 0) in vec3 atPlace;
layout(location = 1) in vec4 atNormal;
layout(location = 2) in vec4 atCoats;    // how much each broad coat covers
layout(location = 3) in vec4 atOpen;     // sky seen from there, thickness of the woods, slow spots
uniform mat4 toScreen, toShadow;
out vec3 place, normal, inShadowMap;
out vec4 air, coats;
out vec3 open;
void main() {
    place = atPlace;
    normal = atNormal.xyz;
    coats = atCoats;
    open = atOpen.xyz;
    air = airBefore(atPlace);
#if QUALITY > 0
    inShadowMap = (toShadow * vec4(atPlace + atNormal.xyz * 0.12, 1)).xyz * 0.5 + 0.5;
#endif
    gl_Position = toScreen * vec4(atPlace, 1);
}
