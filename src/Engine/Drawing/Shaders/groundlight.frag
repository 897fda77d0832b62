#version 330
//light
// How the ground is lit, for a picture with half as many pixels along each side: shadows and pools of light are soft, and they
// cost more than everything else on the ground.
in vec2 flatPlace;
out vec4 result;

void main()
{
    vec3 world = vec3(flatPlace.x, 0.0, flatPlace.y), up = vec3(0.0, 1.0, 0.0);
    result = vec4(lamplight(world, up) * 0.5, sunlit(world, up));
}
