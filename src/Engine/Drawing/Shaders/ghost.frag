#version 330
//light
//look
in vec3 normal;
in vec3 world;
in vec4 paint;
flat in vec4 mark;
out vec4 result;

void main()
{
    vec3 n = normalize(normal), v = normalize(eye - world);
    float edge = pow(clamp(1.0 - dot(n, v), 0.0, 1.0), 1.3);
    vec3 own = tinted(paint.rgb, mark.x);
    vec3 c = own * (0.62 + 0.34 * n.y + 0.22 * dot(n, toSun)) + vec3(0.30, 0.42, 0.40) * edge;
    c = flashed(mist(mix(own, c, paint.a), world), mark.y);
    if (mark.z > 0.0 && grain(world * 7.0) * 0.98 + 0.01 < mark.z) discard;
    float a = mix(1.0, smoothstep(0.15, 0.95, world.y) * 0.97, paint.a) * mark.w;
    result = vec4(c * a, a);
}
