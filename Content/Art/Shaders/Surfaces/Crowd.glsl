// Spectators: one mesh for all. Their clothes differ by place, and they sway, each in their own time.
#define MOVES
uniform float _Sway; // 1
uniform float _rand; // 0

#ifdef VERTEX
flat out vec3 vShirt;

// Mostly white, grey and dark clothes, a few colours among them.
const vec3 shirts[10] = vec3[10](vec3(0.82, 0.8, 0.77), vec3(0.78, 0.79, 0.82), vec3(0.6, 0.62, 0.66), vec3(0.12, 0.13, 0.17), vec3(0.2, 0.25, 0.4),
    vec3(0.74, 0.72, 0.66), vec3(0.66, 0.13, 0.12), vec3(0.28, 0.42, 0.68), vec3(0.78, 0.6, 0.16), vec3(0.7, 0.4, 0.2));

vec3 shirt(float own) { return shirts[int(own * 9.999)] * (0.85 + 0.3 * fract(own * 57.0)); }

vec3 move(vec3 position, vec3 local, mat4 world)
{
    // Who walks about keeps the same clothes.
    float own = _rand > 0.0 ? _rand : fract(sin(dot(world[3].xyz, vec3(12.99, 78.23, 37.72))) * 4375.85);
    vShirt = shirt(own);
    float high = max(local.y - 0.35, 0.0) * _Sway;
    float time = uEye.w * (1.6 + own) + own * 40.0;
    position.x += sin(time) * 0.07 * high;
    position.y += abs(sin(time * 1.7)) * 0.05 * high * step(0.6, own);
    position.z += sin(time * 0.6) * 0.05 * high * step(1.5, uGroundColor.w);

    // Arms go up here and there.
    position.y += max(sin(time * 0.37 + own * 9.0) - 0.8, 0.0) * 1.6 * step(0.17, abs(local.z)) * step(3.5, uGroundColor.w) * _Sway;
    return position;
}
#else
flat in vec3 vShirt;

vec4 surface()
{
    // White is cloth; skin, hair and trousers keep their own colour.
    vec3 base = fromPainted(vColor.g > 0.99 ? vShirt : vColor.rgb);
    vec3 normal = normalize(vNormal);
    float shade = saturate(0.45 + 0.55 * normal.y);
    return vec4(base * (uSunLight.rgb * saturate(dot(normal, uSunDirection.xyz) * 0.6 + 0.3) * 0.55 + fromAllSides(normal) * 1.1 + uSkyLight.w * 0.16) * (0.55 + 0.45 * shade), 1.0);
}
#endif
