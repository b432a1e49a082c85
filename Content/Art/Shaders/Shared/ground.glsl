#include light
#ifdef FRAGMENT
uniform sampler2D uGroundMirror;   // the scene upside down, as the ground shows it

// What light and mirror both ask for is found out once.
vec2 foundLight = vec2(-1.0);
vec2 lightUnderThings(vec3 position)
{
    if (foundLight.x < 0.0)
        foundLight = underThings(position);
    return foundLight;
}

#ifdef PLAIN
// The nearest floodlight of each row, drawn out towards the viewer.
vec3 floodlightStreaks(vec3 position, vec3 ray)
{
    if (uSkyLight.w <= 0.0)
        return vec3(0.0);

    float way = (uFloodRows.y - position.y) / max(ray.y, 0.004);
    vec2 hit = position.xz + ray.xz * way;
    vec2 off = vec2(abs(hit.x) - uFloodRows.x, (fract((hit.y - uFloodRows.w) / uFloodRows.z + 0.5) - 0.5) * uFloodRows.z);
    off.x *= sign(hit.x);
    vec2 ahead = normalize(ray.xz);
    float aside = (off.x * ahead.y - off.y * ahead.x) / (0.5 + way * 0.009);
    float along = dot(off, ahead) / (1.0 + way * 0.12);
    float shape = 1.0 / (1.0 + aside * aside + along * along);
    return vec3(3.0, 2.8, 2.4) * uSkyLight.w * shape * shape * fadeOut(150.0, 620.0, way);
}
#endif

// What shiny ground shows of the things that stand on it, blurred by its roughness and drawn out downwards.
vec3 groundMirror(vec3 position, vec3 normal, vec3 view, float roughness)
{
#ifdef MIRRORED
    // What is far away shows small and so less blurred; roughness draws everything out downwards.
    vec2 place = gl_FragCoord.xy * uPicture.zw + normal.xz * 0.05;
    float soft = roughness / (1.0 + 0.04 * length(uEye.xyz - position));
    float level = soft * 4.5;
    vec2 spread = vec2(0.004, 0.034) * soft;
    return textureLod(uGroundMirror, place, level).rgb * 0.34 + textureLod(uGroundMirror, place + spread * vec2(0.5, 0.5), level).rgb * 0.24
        + textureLod(uGroundMirror, place + spread * vec2(-0.5, -0.5), level).rgb * 0.24 + textureLod(uGroundMirror, place + spread * vec2(0.2, 1.2), level + 0.5).rgb * 0.18;
#else
    vec3 ray = reflect(-view, normal);
    ray.y = abs(ray.y);

    // Close to a thing the ground mirrors that thing, which is dark below.
    float open = lightUnderThings(position).x;
#ifdef PLAIN
    return (surroundings(position, ray, roughness) + (uCounts.x > 0 ? overhead(position, ray, roughness) : floodlightStreaks(position, ray))) * open;
#else
    return reflected(position, ray, roughness) * open;
#endif
#endif
}

// Light on level ground, with the shadows of what stands on it.
vec3 groundLight(vec3 position, vec3 normal)
{
    vec2 covered = lightUnderThings(position);
#if defined(SHADOWS)
    covered.y = sunlight(position, vec3(0.0, 1.0, 0.0));
#endif
    return uSunLight.rgb * saturate(dot(normal, uSunDirection.xyz)) * covered.y * mix(0.55, 1.0, covered.x) + (fromAllSides(normal) + lamps(position, normal)) * covered.x;
}
#endif
