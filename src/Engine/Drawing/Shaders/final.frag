#version 330
// The final full-screen pass: anti-aliasing, bloom, colour grading and vignette.
in vec2 at;
uniform sampler2D picture;
uniform vec2 pixel;        // one pixel in texture units
uniform float smoothing;
uniform sampler2D glow;
uniform float glowStrength;
out vec4 result;
const vec3 weight = vec3(0.3, 0.6, 0.1);
vec3 near(vec2 offset) { return texture(picture, at + offset * pixel).rgb; }

float value(ivec2 place) { return dot(texelFetch(picture, place, 0).rgb, weight); }

// Finds the direction in which brightness does not change, and blurs along it only.
vec3 smoothed()
{
    vec3 c = near(vec2(0.0));
    if (smoothing <= 0.0) return c;
    float m = dot(c, weight);
    ivec2 here = ivec2(at * textureSize(picture, 0));
    float nw = value(here + ivec2(-1, 1)), ne = value(here + ivec2(1, 1)), sw = value(here + ivec2(-1, -1)), se = value(here + ivec2(1, -1));
    float low = min(m, min(min(nw, ne), min(sw, se))), high = max(m, max(max(nw, ne), max(sw, se)));
    if (high - low < max(0.05, high * 0.12)) return c;
    vec2 along = vec2((sw + se) - (nw + ne), (nw + sw) - (ne + se));
    along /= max(min(abs(along.x), abs(along.y)), 0.03);
    along = clamp(along, -6.0, 6.0);
    vec3 tight = 0.5 * (near(along * -0.17) + near(along * 0.17));
    vec3 wide = 0.5 * tight + 0.25 * (near(along * -0.5) + near(along * 0.5));
    float l = dot(wide, weight);
    return l < low || l > high ? tight : wide;
}

void main()
{
    vec3 c = min(smoothed(), vec3(1.0));                                         // the contrast curve bends back above 1
    if (glowStrength > 0.0) c += (1.0 - c) * texture(glow, at).rgb * glowStrength;
    float l = dot(c, weight);
    c = mix(vec3(l), c, 1.10);                                                   // a little more colour
    c *= mix(vec3(0.93, 0.95, 1.10), vec3(1.05, 1.0, 0.93), min(l * 1.5, 1.0));  // cool darks, warm lights
    c = clamp(c, 0.0, 1.0);
    c = mix(c, c * c * (3.0 - 2.0 * c), 0.35);                                   // soft contrast
    c *= 1.0 - 0.55 * smoothstep(0.28, 0.85, length((at - 0.5) * vec2(1.15, 1.0)));
    result = vec4(c, 1.0);
}
