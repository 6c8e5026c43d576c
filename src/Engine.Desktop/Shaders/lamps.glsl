// Lamps and fires light what stands around them in the evening.
uniform float lampShare, lampCount;
#ifdef LAMPLIT
uniform vec4 lamps[12];  // place, 1 / reach squared

vec3 lampsAt(vec3 at, vec3 n) {
    float sum = 0.0;
    for (int i = 0; i < int(lampCount); i++) {
        vec3 to = lamps[i].xyz - at;
        float far = dot(to, to), near = max(1.0 - far * lamps[i].w, 0.0);
        sum += near * near * (0.35 + 0.65 * max(dot(n, to) * inversesqrt(far + 0.01), 0.0));
    }
    return sum * lampShare * vec3(1.7, 0.80, 0.26);
}
#else
vec3 lampsAt(vec3 at, vec3 n) { return vec3(0.0); }
#endif
