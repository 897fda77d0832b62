// Water, ice and fire. Each costs one more fetch of the ground's texture, whose cobbles, drawn large, are ripples, cracks and crust.
// They get the depth in units from the shore, the texel of the land at that place, and the light that falls there.
uniform vec3 liquid0; uniform vec3 liquid1;
uniform vec4 _unscaledTime;

// Like a sine with a period of 1, from 0 to 1, and much cheaper.
vec2 wave(vec2 x)
{
    vec2 t = abs(fract(x) * 2.0 - 1.0);
    return t * t * (3.0 - 2.0 * t);
}

// 1 up to the first number, 0 from the second on. Drivers are free to get a smoothstep wrong that runs backwards.
float fade(float from, float to, float x) { return 1.0 - smoothstep(from, to, x); }

#ifdef WATER
const vec3 bank = vec3(0.58, 0.62, 0.60);

vec3 liquid(vec2 place, float depth, vec4 land, float patches, vec3 light)
{
    float time = _unscaledTime.x;
    vec2 sway = wave(place.yx * vec2(0.42, 0.23) + time * vec2(0.21, 0.16));
    vec4 s = texture(strokes, (place + sway * 0.3 + time * vec2(0.16, 0.05)) / vec2(44.0, 27.0));
    float shallow = fade(0.0, 2.6, depth);
    vec3 c = mix(liquid0, liquid1, 0.2 + 0.3 * s.a + 0.2 * patches + shallow * (0.2 + 0.3 * land.g));
    float ripples = fade(0.08, 0.3, s.b) * smoothstep(0.5, 0.8, s.a);
    float lapping = smoothstep(0.8, 0.98, wave(vec2(depth * 1.15 + time * 0.22 + s.a * 0.7)).x) * fade(0.2, 1.5, depth);
    float foam = fade(0.04, 0.2, depth);
    return (c + (liquid1 + 0.08) * (ripples * 0.3 + lapping * 0.3 + foam * 0.3)) * light;
}
#endif

#ifdef ICE
const vec3 bank = vec3(0.86, 0.9, 0.97);

vec3 liquid(vec2 place, float depth, vec4 land, float patches, vec3 light)
{
    vec4 s = texture(strokes, (place + land.a * 0.22) / 58.0);
    float frost = fade(0.0, 1.3, depth);
    vec3 c = mix(liquid0, liquid1, 0.1 + 0.4 * land.g + 0.2 * s.b + 0.55 * frost * land.a);
    float cracks = fade(0.062, 0.1, s.b) * smoothstep(0.45, 0.7, s.a);
    // The moon's sheen slides over it, and further as the viewer walks.
    float sheen = wave(vec2((place.x + place.y * 0.7 - eye.x * 0.6) * 0.09 + s.b * 0.2 - _unscaledTime.x * 0.035)).x;
    return (c + liquid1 * (cracks * 0.7 + smoothstep(0.7, 1.0, sheen) * 0.22)) * light;
}
#endif

#ifdef FIRE
const vec3 bank = vec3(2.1, 0.8, 0.45);

// It shines by itself, so no shadow falls on it.
vec3 liquid(vec2 place, float depth, vec4 land, float patches, vec3 light)
{
    float time = _unscaledTime.x;
    vec2 sway = wave(place.yx * vec2(0.19, 0.16) + time * vec2(0.07, 0.09));
    vec4 s = texture(strokes, (place + sway * 0.4 + time * vec2(0.1, 0.17)) / 30.0);
    float heat = smoothstep(-0.1, 1.0, depth) * (0.35 + 0.5 * s.a + 0.25 * patches + 0.12 * sway.x);
    float crust = smoothstep(0.14, 0.34, s.b) * fade(0.55, 0.85, heat);
    vec3 glow = liquid1 * mix(vec3(0.55, 0.3, 0.4), vec3(0.95, 0.9, 0.8), heat - 0.25 * s.b) + vec3(0.1, 0.16, 0.04) * smoothstep(0.9, 1.15, heat);
    return mix(glow, liquid0 * (0.7 + s.b), max(crust * 0.92, fade(0.0, 0.22, depth)));
}
#endif
