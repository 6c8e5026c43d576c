// Each point lies between four of the picture, and is their mean.
in vec2 uv;
out vec4 result;
uniform sampler2D picture;
uniform vec2 used;
uniform float left;
void main() { result = texture(picture, uv * used) * left; }
