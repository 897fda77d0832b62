#version 330
//light
in vec2 flatPlace;
uniform sampler2D strokes;   // repeats; one kind of ground for each channel: grass, earth, cobbles, and a cloud to tear borders with
uniform sampler2D plan;      // where the paths, the paving, damp or dry patches, and the liquid are
uniform vec3 planArea;       // centre x, centre z, width
uniform sampler2D lit;       // the same view of the ground, see groundlight.frag
uniform vec2 pixel;          // one pixel of this picture in texture units
uniform vec3 grass0; uniform vec3 grass1;
uniform vec3 earth0; uniform vec3 earth1;
uniform vec3 stone0; uniform vec3 stone1;
out vec4 result;
//liquid

void main()
{
    vec3 world = vec3(flatPlace.x, 0.0, flatPlace.y);       // a height of 0 lets the compiler leave out much of the light
    vec2 place = vec2(world.x, -world.z);
    vec4 s = texture(strokes, place / 12.0);
    vec4 k = texture(plan, (place - vec2(planArea.x, -planArea.y)) / planArea.z + 0.5);
    float h = s.a - 0.5;
    float p = k.r + h * 0.42, q = k.g + h * 0.5;
    float path = smoothstep(0.47, 0.53, p), paved = smoothstep(0.47, 0.52, q);
    vec3 g = mix(grass0, grass1, s.r);
    g = mix(g, g * vec3(0.62, 0.80, 0.95), smoothstep(0.35, 0.75, k.b + h * 0.25));        // damp hollows
    g = mix(g, g * vec3(1.28, 1.12, 0.80), smoothstep(0.45, 0.85, 0.95 - k.b + h * 0.3) * 0.8);   // dry crowns
    vec3 c = mix(g, mix(earth0, earth1, s.g), path);
    c = mix(c, mix(stone0, stone1, s.b), paved);
    float lip = smoothstep(0.36, 0.47, p) * (1.0 - path) + smoothstep(0.36, 0.47, q) * (1.0 - paved);
    c *= 1.0 - 0.30 * min(lip, 1.0);                                                       // a dark lip where turf ends
    vec4 l = texture(lit, gl_FragCoord.xy * pixel);
    vec3 light = skyColour + sunColour * smoothstep(-0.15, 0.75, toSun.y) * l.a;
    l.rgb *= lampShare(c * light);
    light += l.rgb * 2.0;
    c *= light;
#if defined(WATER) || defined(ICE) || defined(FIRE)
    float depth = (k.a - 0.5) * 8.0 + h * 0.7;                                             // the plan holds 4 units to each side of the shore
    c *= mix(vec3(1.0), bank, smoothstep(-0.6, -0.05, depth));
    if (depth > -0.04)
        c = mix(c, liquid(place, depth, s, k.b, light), smoothstep(-0.04, 0.04, depth));
#endif
    result = vec4(mist(c + l.rgb * 0.14, world), 1.0);
}
