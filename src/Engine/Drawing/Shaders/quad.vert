#version 330
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 vertexColour;
uniform mat4 clip;
uniform float isFlat;       // on the screen z holds the desaturation
uniform float opacity;
out vec2 at;
out vec4 colour;
out float grey;

void main()
{
    at = texturePlace;
    colour = vertexColour * opacity;
    grey = place.z * isFlat;
    gl_Position = clip * vec4(place.xy, place.z * (1.0 - isFlat), 1.0);
}
