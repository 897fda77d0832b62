#version 330
// Keeps what is bright enough to glow, averaged over one texel of the much smaller target.
in vec2 at;
uniform sampler2D picture;
uniform vec2 texel;
out vec4 result;

void main()
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 16; i++)
    {
        vec3 c = texture(picture, at + (vec2(i % 4, i / 4) - 1.5) * 0.25 * texel).rgb;
        sum += c * smoothstep(0.85, 1.0, max(c.r, max(c.g, c.b)));
    }
    result = vec4(sum / 16.0, 1.0);
}
