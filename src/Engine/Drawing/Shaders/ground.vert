#version 330
layout(location = 0) in vec2 corner;
uniform mat4 clip;
uniform vec3 plane;         // centre x, centre z, half the width
out vec2 flatPlace;

void main()
{
    flatPlace = plane.xy + corner * plane.z;
    gl_Position = clip * vec4(flatPlace.x, 0.0, flatPlace.y, 1.0);
}
