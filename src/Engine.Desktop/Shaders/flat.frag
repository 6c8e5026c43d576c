in vec2 uv, kind, place;
in vec4 colour;
uniform sampler2D picture, letters, stencil;
uniform vec4 stencilUv, stencilPlace;   // left, top or bottom, width, height; 0 wide is none
out vec4 result;

float opening() {
    if (stencilPlace.z <= 0.0) return 1.0;
    vec2 share = (place - stencilPlace.xy) / stencilPlace.zw;
    if (any(notEqual(clamp(share, 0.0, 1.0), share))) return 0.0;
    return texture(stencil, stencilUv.xy + vec2(share.x, 1.0 - share.y) * stencilUv.zw).a;
}

void main() {
    vec4 c = kind.x > 0.5 ? vec4(texture(letters, uv).a) : texture(picture, uv);
    c *= colour * opening();
    result = vec4(mix(vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), c.rgb, kind.y), c.a);
}
