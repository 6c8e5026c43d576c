// How much is left of something that gives way to whom the eye follows. Needs air.glsl and place.
uniform float part; // of something built: 1 is only what is rather solid, -1 only the rest, 0 all
uniform float left, leftBeside; // of what gives way to something behind it: on the way to that, and beside it
uniform vec4 opening; // the head that the eye follows, and how wide the way to it is open; 0 is everywhere
uniform float headHeight, clearance; // what is nearer to the eye than that begins to vanish

float leftHere() {
    float clear = clearance == 0.0 ? 1.0 : smoothstep(0.55, 0.9, distance(place, eye) / clearance);
    if (opening.w == 0.0) return left * clear;
    vec3 way = opening.xyz - eye, from = place - eye;
    float along = dot(from, way) / dot(way, way), passed = clamp(along, 0.0, 1.0);
    vec3 aside = from - way * passed;
    if (aside.y < 0.0) aside.y = min(0.0, aside.y + headHeight * passed); // his body is to be seen too
    float open = (1.0 - smoothstep(0.7, 1.5, length(aside) / opening.w)) * (1.0 - smoothstep(0.8, 0.95, along));
    float here = mix(leftBeside, left, open) * clear;
#if !defined TEXTURED && !defined DEPTH_ONLY
    if (uv.x > 1.5) here = smoothstep(0.6, 1.0, here); // half a lamp would be a bright pane before everything
#endif
    return here;
}

float leftOfPart() {
    float here = leftHere();
    if ((here - 0.5) * part < 0.0) discard;
    return here;
}
