in vec2 uv, kind, place;
in vec4 colour;
uniform sampler2D picture, letters, stencil;
uniform vec4 stencilUv, stencilPlace;   // left, top or bottom, width, height
out vec4 result;

#ifdef STENCILLED
float opening() {
    vec2 share = (place - stencilPlace.xy) / stencilPlace.zw;
    if (any(notEqual(clamp(share, 0.0, 1.0), share))) return 0.0;
    return texture(stencil, stencilUv.xy + vec2(share.x, 1.0 - share.y) * stencilUv.zw).a;
}
#endif

void main() {
    vec4 c = colour;
#ifdef TEXTURED
    vec4 seen = texture(picture, uv);
#else
    vec4 seen = vec4(1.0);
#endif
#ifdef LETTERED
    if (kind.x > 0.5) seen = vec4(texture(letters, uv).a);
#endif
    c *= seen;
#ifdef STENCILLED
    c *= opening();
#endif
    result = vec4(mix(vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), c.rgb, kind.y), c.a);
}
