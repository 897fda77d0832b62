#version 330
//look
in vec3 world;
flat in vec4 mark;
uniform float ghostly;      // the line of ghosts dissolves towards the ground
out vec4 result;

void main()
{
    vec3 ink = vec3(0.075, 0.06, 0.11);
    if (mark.y >= 2.0) ink = vec3(0.85, 0.10, 0.13);          // elite
    else if (mark.y >= 1.0) ink = vec3(1.0, 0.72, 0.25);      // the hero's target
    if (ghostly > 0.5) ink = max(ink, vec3(0.05, 0.20, 0.30));
    if (mark.z > 0.0 && grain(world * 7.0) * 0.98 + 0.01 < mark.z + 0.05) discard;
    float a = mix(1.0, smoothstep(0.35, 1.1, world.y), ghostly) * mark.w;
    result = vec4(ink * a, a);
}
