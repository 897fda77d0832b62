// The per-instance data besides the matrix.
vec3 tinted(vec3 c, float bits)
{
    if (bits <= 0.0) return c;
    vec4 tint = mod(floor(bits / vec4(262144.0, 4096.0, 64.0, 1.0)), 64.0) / 63.0;
    return mix(c, tint.rgb * (0.35 + 0.65 * dot(c, vec3(0.3, 0.6, 0.1)) * 1.6), tint.a);
}

vec3 flashed(vec3 c, float lineAndFlash) { return mix(c, vec3(1.0, 0.96, 0.88), fract(lineAndFlash)); }

float grain(vec3 p)
{
    vec3 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    vec4 a = vec4(0.0, 157.0, 113.0, 270.0) + dot(i, vec3(1.0, 157.0, 113.0));
    vec4 low = fract(sin(a) * 43758.5453), high = fract(sin(a + 1.0) * 43758.5453);
    vec4 x = mix(low, high, f.x);
    vec2 y = mix(x.xz, x.yw, f.y);
    return mix(y.x, y.y, f.z);
}
