#version 330
in vec2 at;
uniform sampler2D picture;
uniform vec2 along;        // the distance of neighbouring samples
uniform vec3 tint;
out vec4 result;

void main()
{
    vec3 sum = texture(picture, at).rgb * 0.227;
    float weights[4] = float[](0.1946, 0.1216, 0.0541, 0.0162);
    for (int i = 0; i < 4; i++)
        sum += (texture(picture, at + along * float(i + 1)).rgb + texture(picture, at - along * float(i + 1)).rgb) * weights[i];
    result = vec4(sum * tint, 1.0);
}
