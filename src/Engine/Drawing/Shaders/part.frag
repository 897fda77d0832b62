#version 330
//light
//look
in vec3 normal;
in vec3 world;
in vec4 paint;
flat in vec4 mark;
uniform float rimLight;
uniform vec3 shine;         // of a single material: the share of its own colours that is added
out vec4 result;

void main()
{
    vec3 n = normalize(normal);
    vec3 own = tinted(paint.rgb, mark.x);
    vec3 c = shade(own, n, world, rimLight);
    c = mix(own * 1.15, c, paint.a);                // alpha 0 shines by itself
    c = flashed(mist(c, world) + own * shine, mark.y);
#ifdef FADING
    // Eaten away from small spots, with a hot edge; what is left may be transparent.
    float left = grain(world * 7.0) * 0.98 + 0.01 - mark.z;
    if (left < 0.0) discard;
    if (mark.z > 0.0) c = mix(vec3(1.0, 0.62, 0.22), c, smoothstep(0.0, 0.09, left));
    result = vec4(c * mark.w, mark.w);
#else
    result = vec4(c, 1.0);
#endif
}
