#version 330
in vec2 at;
in vec4 colour;
in float grey;
uniform sampler2D picture;
out vec4 result;

void main()
{
    vec4 c = texture(picture, at);
    // Alpha 0 in the colour makes the quad additive; its own alpha then covers nothing.
    c = vec4(c.rgb * colour.rgb, c.a * colour.a);
    if (grey > 0.0) c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.6, 0.1))) * vec3(0.92, 0.9, 1.02), grey);
    result = c;
}
