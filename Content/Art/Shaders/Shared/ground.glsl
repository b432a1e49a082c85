#include light
#ifdef FRAGMENT
uniform sampler2D uGroundMirror;   // the scene upside down, as the ground shows it

// What shiny ground shows of the things that stand on it, blurred by its roughness and drawn out downwards.
vec3 groundMirror(vec3 position, vec3 normal, vec3 view, float roughness)
{
#ifdef MIRRORED
    vec2 place = gl_FragCoord.xy * uPicture.zw + normal.xz * 0.05;
    float far = 1.0 / (1.0 + 0.03 * length(uEye.xyz - position));
    vec2 spread = vec2(0.006, 0.03) * roughness * far;
    vec3 light = texture(uGroundMirror, place).rgb * 0.24;
    light += texture(uGroundMirror, place + spread * vec2(0.6, 0.35)).rgb * 0.2 + texture(uGroundMirror, place + spread * vec2(-0.7, -0.3)).rgb * 0.2;
    light += texture(uGroundMirror, place + spread * vec2(-0.5, 0.9)).rgb * 0.14 + texture(uGroundMirror, place + spread * vec2(0.8, -0.9)).rgb * 0.14;
    return light + texture(uGroundMirror, place + spread * vec2(0.2, 1.6)).rgb * 0.08;
#else
    vec3 ray = reflect(-view, normal);
    ray.y = abs(ray.y);
#ifdef PLAIN
    return surroundings(position, ray, roughness);
#else
    return reflected(position, ray, roughness);
#endif
#endif
}

// Light on level ground, with the shadows of what stands on it.
vec3 groundLight(vec3 position, vec3 normal)
{
    vec2 covered = underThings(position);
#if defined(SHADOWS)
    covered.y = sunlight(position, vec3(0.0, 1.0, 0.0));
#endif
    return uSunLight.rgb * saturate(dot(normal, uSunDirection.xyz)) * covered.y * mix(0.55, 1.0, covered.x) + fromAllSides(normal) * covered.x + lamps(position, normal);
}
#endif
