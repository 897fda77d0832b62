#version 330
layout(location = 0) in vec2 corner;
uniform mat4 clip;
uniform vec3 plane;         // centre x, centre z, half the width
out vec3 world;

void main()
{
    world = vec3(plane.x + corner.x * plane.z, 0.0, plane.y + corner.y * plane.z);
    gl_Position = clip * vec4(world, 1.0);
}
