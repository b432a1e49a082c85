// A wide piece of open water, with the sun on its waves.
#include light
uniform vec4 _BaseColor; // color 0.1 0.3 0.36 1

#ifdef FRAGMENT
vec4 surface()
{
    vec3 view = normalize(uEye.xyz - vPosition);
    vec2 slow = texture(uNoise, vPosition.xz * 0.011 + uEye.w * vec2(0.004, 0.0027)).rg - 0.5;
    vec2 fast = texture(uNoise, vPosition.xz * 0.053 - uEye.w * vec2(0.011, 0.007)).rg - 0.5;
    vec3 normal = normalize(vec3((slow.x + fast.x) * 0.16, 1.0, (slow.y + fast.y) * 0.16));
    vec3 ray = reflect(-view, normal);
    ray.y = abs(ray.y);

    float edge = 0.03 + 0.97 * flatAngle(saturate(dot(normal, view)));
    vec3 light = fromPainted(_BaseColor.rgb) * (uSunLight.rgb * saturate(uSunDirection.y) + fromAllSides(normal));
    light = mix(light, surroundings(vPosition, ray, 0.18), edge);
    light += uSunLight.rgb * (1.0 - uSkyLight.w) * pow(saturate(dot(ray, uSunDirection.xyz)), 160.0) * 2.5;
    return vec4(light, 1.0);
}
#endif
