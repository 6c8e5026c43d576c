uniform vec4 inSight; // what trees before the camera must not hide, and how many times wider than usual it is

// Leaves around the camera, and between it and what it follows, open up. So do trunks, but for a trace.
float open(vec3 way, float foliage) {
    vec3 line = inSight.xyz - eye;
    float length2 = dot(line, line);
    if (length2 < 0.01) return 1.0 - smoothstep(2.0, 4.0, length(way)); // it follows nobody

    // What stands beside the player, or behind him, hides nothing.
    float along = dot(way, line) / length2, reach = min(sqrt(length2) / 11.0, 1.0);
    float aside = distance(way, line * max(along, 0.0)) / (reach * inSight.w);
    float between = (1.0 - smoothstep(1.5, 2.4, aside)) * (1.0 - smoothstep(0.9, 1.0, along)), around = 1.0 - smoothstep(3.4, 4.8, length(way) / reach);
    return max(between, around) * mix(0.88, 1.05, foliage);
}
