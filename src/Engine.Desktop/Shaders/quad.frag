#include air.glsl
#include dots.glsl
#include surface.glsl
in vec3 place;
in vec2 uv;
in vec4 colour, air;
out vec4 result;
uniform float _Additive;   // 1: it shines and hides nothing
uniform float flip;
void main() {
    leaveOpen(place);
    vec2 at = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    vec4 c = texture(_MainTex, flip > 0.5 ? vec2(at.x, 1.0 - at.y) : at) * vec4(colour.rgb * colour.a, colour.a) * vec4(_Color.rgb * _Color.a, _Color.a);
    vec3 hazy = mix(c.rgb, show(air.rgb) * c.a, air.a * (1.0 - _Additive));
    result = vec4(finish(hazy * (1.0 - air.a * _Additive)), c.a * (1.0 - _Additive));
}
