#version 330
in vec3 world;
flat in vec4 mark;
uniform float rim;
uniform float ghostly;      // the line of ghosts dissolves towards the ground
out vec4 result;

void main()
{
    vec3 ink = vec3(0.075, 0.06, 0.11);
    if (rim == 1.0) ink = vec3(1.0, 0.97, 0.88);
    else if (mark.y >= 3.0) ink = vec3(0.36, 0.84, 1.0);      // fights for the hero
    else if (mark.y >= 2.0) ink = vec3(0.85, 0.10, 0.13);     // elite
    else if (mark.y >= 1.0) ink = vec3(1.0, 0.72, 0.25);      // the hero's target
    if (ghostly > 0.5) ink = max(ink, vec3(0.05, 0.20, 0.30));
    // What dissolves has holes through which its line would show.
    float a = mix(1.0, smoothstep(0.35, 1.1, world.y), ghostly) * mark.w * (1.0 - smoothstep(0.0, 0.12, mark.z));
    result = vec4(ink * a, a);
}
