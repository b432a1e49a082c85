#include frame
#include packed
#ifdef FRAGMENT
uniform sampler2D uSurroundings;      // the sky's half of the world, seen from the middle
uniform sampler2DShadow uShadowMap;
uniform sampler2D uNoise;

// How much of the sun reaches a point. The shadow pictures lie side by side, the sharpest first.
float sunlight(vec3 position, vec3 normal)
{
#ifdef SHADOWS
    for (int i = 0; i < uCounts.w; i++)
    {
        // A small step off the surface keeps it from shading itself.
        vec3 place = (uShadow[i] * vec4(position + normal * uShadowStep[i] * 1.6, 1.0)).xyz;
        vec2 inside = abs(place.xy - 0.5);
        if (max(inside.x, inside.y) > 0.49 || place.z > 1.0)
            continue;

        vec2 size = vec2(textureSize(uShadowMap, 0));
        place.x = (place.x + float(i)) / float(uCounts.w);
        vec2 d = 1.0 / size;
        return (texture(uShadowMap, place + vec3(-0.4 * d.x, -1.1 * d.y, 0.0)) + texture(uShadowMap, place + vec3(1.1 * d.x, -0.4 * d.y, 0.0))
            + texture(uShadowMap, place + vec3(0.4 * d.x, 1.1 * d.y, 0.0)) + texture(uShadowMap, place + vec3(-1.1 * d.x, 0.4 * d.y, 0.0))) * 0.25;
    }
#endif
    return 1.0;
}

// What reaches a point of the ground between the things that stand on it: light from all sides in x; in y the sun, as if they were plain boxes.
vec2 underThings(vec3 position)
{
    vec2 light = vec2(1.0);
    vec2 sun = uSunDirection.xz / max(uSunDirection.y, 0.08);
    for (int i = 0; i < uCounts.y; i++)
    {
        vec4 place = uCovers[i * 3];
        vec4 shape = uCovers[i * 3 + 1];
        vec4 extra = uCovers[i * 3 + 2];
        mat2 turn = mat2(extra.y, extra.x, -extra.x, extra.y);
        vec2 local = turn * (position.xz - place.xz);

        vec2 beyond = abs(local) - shape.xy;
        float outside = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0);
        float softness = 0.28 + max(place.y - position.y, 0.0);
        light.x *= 1.0 - (1.0 - smoothstep(-softness * 1.4, softness, outside)) * shape.z;
#ifndef SHADOWS
        // The way to the sun passes through the box between two heights.
        vec2 way = turn * sun;
        vec2 low = local + way * 0.25;
        vec2 high = local + way * extra.z;
        beyond = abs(clamp(vec2(0.0), min(low, high), max(low, high))) - shape.xy * 0.91;
        light.y *= smoothstep(-0.12, 0.16, max(beyond.x, beyond.y));
#endif
    }

    return light;
}

vec3 fromAllSides(vec3 normal)
{
    return mix(uGroundLight.rgb, uSkyLight.rgb, normal.y * 0.5 + 0.5);
}

// Lamps that belong to the scene, such as headlights and flames.
vec3 lamps(vec3 position, vec3 normal)
{
    vec3 light = vec3(0.0);
    for (int i = 0; i < uCounts.z; i++)
    {
        vec3 way = uLamps[i * 2].xyz - position;
        float squared = dot(way, way);
        float reach = saturate(1.0 - squared / (uLamps[i * 2].w * uLamps[i * 2].w));
        light += uLamps[i * 2 + 1].rgb * (reach * reach * saturate(dot(normal, way) * inversesqrt(squared) * 0.8 + 0.2) / (squared + 0.3));
    }

    return light;
}

float sparkle(float nh, float roughness)
{
    float a = roughness * roughness;
    float d = nh * nh * (a * a - 1.0) + 1.0;
    return a * a / (PI * d * d);
}

// What a ray that leaves a surface meets: sky, stands and walls from the baked picture, the ground by computation.
vec3 surroundings(vec3 position, vec3 ray, float roughness)
{
    vec2 place = ray.xz / (1.0 + abs(ray.y)) * 0.5 + 0.5;
    vec3 above = unpackLight(textureLod(uSurroundings, place, roughness * 6.0).rgb);
    float down = saturate(-ray.y * (7.0 - 5.0 * roughness) + 0.25 * roughness);
    vec3 below = uGroundColor.rgb;
#ifndef PLAIN
    if (ray.y < -0.02)
        below *= underThings(position + ray * (max(position.y, 0.0) / -ray.y)).x;
#endif
    return mix(above, below, down);
}

// Lamps overhead slide over a shiny surface as it moves: floodlights in two rows, and flat boxes.
vec3 overhead(vec3 position, vec3 ray, float roughness)
{
    vec3 light = vec3(0.0);
    if (ray.y <= 0.02)
        return light;

    if (uSkyLight.w > 0.0)
    {
        float way = (uFloodRows.y - position.y) / ray.y;
        vec2 hit = position.xz + ray.xz * way;
        float along = abs(fract((hit.y - uFloodRows.w) / uFloodRows.z + 0.5) - 0.5) * uFloodRows.z;
        float blur = 0.12 + roughness * 0.9;
        float x = abs(abs(hit.x) - uFloodRows.x) - 1.3;
        light += vec3(7.0, 6.6, 6.0) * uSkyLight.w * fadeOut(0.0, blur * way * 0.12 + 0.5, max(x, 0.0)) * fadeOut(0.0, blur * way * 0.12 + 0.5, along) * fadeOut(20.0, 90.0, way);
    }

    for (int i = 0; i < uCounts.x; i++)
    {
        vec4 box = uLightBoxes[i * 2];
        vec4 shine = uLightBoxes[i * 2 + 1];
        float way = (box.y - position.y) / ray.y;
        vec2 outside = abs(position.xz + ray.xz * way - box.xz) - vec2(box.w, shine.w);
        float blur = 0.03 + roughness * way * 0.6;
        light += shine.rgb * fadeOut(-blur, blur, outside.x) * fadeOut(-blur, blur, outside.y);
    }

    return light;
}

vec3 reflected(vec3 position, vec3 ray, float roughness)
{
    return surroundings(position, ray, roughness) + overhead(position, ray, roughness);
}

// Keeps white and strong colours from turning into empty patches in the sun.
vec3 unbleached(vec3 base) { return base * 0.9 / (1.0 + 0.6 * max(base.r, max(base.g, base.b))); }

// A plain solid: dull to shiny, paint or metal.
vec3 solid(vec3 base, float gloss, float metal, vec3 position, vec3 normal)
{
    base = mix(unbleached(base), base, metal);
    vec3 view = normalize(uEye.xyz - position);
    float lit = saturate(dot(normal, uSunDirection.xyz));
    vec3 sun = uSunLight.rgb * (lit > 0.0 ? lit * sunlight(position, normal) : 0.0);
    vec3 all = fromAllSides(normal);
    vec3 light = base * (1.0 - 0.85 * metal) * (sun + all + lamps(position, normal));
#ifdef PLAIN
    if (gloss < 0.25)
        return light;
#endif
    float roughness = 1.0 - gloss * 0.92;
#ifndef PLAIN
    // Thin and curved things turn within a pixel; a sharp reflection would break up into dots there.
    roughness = max(roughness, min(length(fwidth(normal)), 0.8) * 0.8);
#endif
    float edge = flatAngle(dot(normal, view));
    vec3 mirror = mix(vec3(0.04), base, metal);
    mirror += (1.0 - mirror) * edge * gloss * gloss;
    vec3 halfway = normalize(view + uSunDirection.xyz);
    vec3 ray = reflect(-view, normal);
    vec3 seen = reflected(position, ray, roughness);

    // Polished metal lives from the dark line between ground and sky, which the blurred surroundings have lost.
    seen *= 1.0 - metal * gloss * 0.8 * fadeOut(0.0, 0.34, abs(ray.y + 0.04));
    return light + mirror * (seen * mix(gloss, 1.0, metal) + sun * min(sparkle(saturate(dot(normal, halfway)), max(roughness, 0.08)), 12.0) * 0.35);
}
#endif
