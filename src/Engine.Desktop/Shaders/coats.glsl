// What lies over one another on the ground, from the lowest coat to the topmost.
uniform vec3 colours[7];
uniform vec4 rock;           // 1 for the coat that shows facets
uniform vec3 woods;

// The broad coats, and far woods as paint. A stroke of the brush, from -0.5 to 0.5, pushes their borders to and fro. Alpha is rock.
vec4 broadCoats(vec4 coats, vec3 open, float painted, float high, float steep, float stroke, float grain) {
    vec4 soft = mix(vec4(0.40), vec4(0.06), rock); // one green melts into the other; rock has an edge
    vec4 coat = smoothstep(0.49 - soft, 0.49 + soft, coats + stroke * vec4(0.30, 0.50, 0.45, 0.45) + (grain - 0.5) * 0.4 * rock);
    vec4 c = vec4(colours[0], 0);
    for (int i = 0; i < 4; i++) c = mix(c, vec4(colours[i + 1], rock[i]), coat[i]);
    float band = abs(fract(high * 0.0668 + open.z * 1.43 + stroke * 0.32) * 2.0 - 1.0);
    vec3 rough = mix(vec3(0.70, 0.76, 0.92), vec3(1.26, 1.22, 1.05), clamp(0.30 + steep * 0.55 + band * 0.32 + stroke * 0.35, 0.0, 1.0));
    // What is green is drier here and fresher there, and under trees old leaves lie on it.
    float green = clamp((c.g - c.b) * 6.0, 0.0, 1.0), litter = smoothstep(0.35, 1.15, open.y * 0.9 + (open.z - 0.5) * 1.3 + stroke * 0.9);
    vec3 soil = mix(vec3(0.94 + 0.12 * open.z), mix(mix(vec3(0.86, 0.95, 1.0), vec3(1.16, 1.07, 0.98), open.z), vec3(1.30, 0.92, 0.88), litter * 0.8), green);
    c.rgb *= mix(soil, rough, c.a);
    c.rgb = mix(c.rgb, woods * (1.02 + 0.45 * stroke), smoothstep(0.36, 0.56, open.y * 0.62 + stroke * 0.9 + grain * 0.12) * painted);
    return c;
}
