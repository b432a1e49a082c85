// People who stand about. Their clothes differ, and they shift their weight, each in their own time.
#define MOVES
uniform float _Sway; // 1
uniform float _rand; // 0

#ifdef VERTEX
flat out vec3 vShirt;

const vec3 shirts[8] = vec3[8](vec3(0.74, 0.73, 0.7), vec3(0.5, 0.52, 0.56), vec3(0.14, 0.15, 0.19), vec3(0.17, 0.24, 0.42),
    vec3(0.7, 0.68, 0.63), vec3(0.52, 0.13, 0.12), vec3(0.62, 0.46, 0.16), vec3(0.2, 0.21, 0.26));

vec3 move(vec3 position, vec3 local, mat4 world)
{
    // Who walks about keeps the same clothes.
    float own = _rand > 0.0 ? _rand : fract(sin(dot(world[3].xyz, vec3(12.99, 78.23, 37.72))) * 4375.85);
    vShirt = shirts[int(own * 7.999)] * (0.9 + 0.2 * fract(own * 57.0));
    float high = max(local.y - 0.35, 0.0) * _Sway;
    position.x += sin(uEye.w * (1.6 + own) + own * 40.0) * 0.02 * high;
    return position;
}
#else
flat in vec3 vShirt;

vec4 surface()
{
    // White is cloth; skin, hair and trousers keep their own colour.
    vec3 base = fromPainted(vColor.g > 0.99 ? vShirt : vColor.rgb);
    vec3 normal = normalize(vNormal);
    return vec4(base * (uSunLight.rgb * saturate(dot(normal, uSunDirection.xyz) * 0.8 + 0.2) * 0.85 + fromAllSides(normal)), 1.0);
}
#endif
