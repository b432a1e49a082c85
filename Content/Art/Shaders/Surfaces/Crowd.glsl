// Spectators: one mesh for all. Their clothes differ by place, and they sway, each in their own time.
#define MOVES
uniform float _Sway; // 1
uniform float _Joints; // 1

#ifdef VERTEX
flat out vec3 vShirt;

// Muted clothes, a few strong ones among them.
vec3 shirt(float own)
{
    vec3 muted = mix(vec3(0.2, 0.22, 0.28), vec3(0.82, 0.8, 0.76), fract(own * 7.0));
    vec3 strong = 0.5 + 0.42 * cos(6.28 * (own * 13.0 + vec3(0.0, 0.4, 0.65)));
    return fract(own * 31.0) < 0.38 ? strong : muted;
}

vec3 move(vec3 position, vec3 local, mat4 world)
{
    float own = fract(sin(dot(world[3].xyz, vec3(12.99, 78.23, 37.72))) * 4375.85);
    vShirt = shirt(own);
    float high = max(local.y - 0.35, 0.0) * _Sway;
    float time = uEye.w * (1.6 + own) + own * 40.0;
    position.x += sin(time) * 0.07 * high;
    position.y += abs(sin(time * 1.7)) * 0.05 * high * step(0.6, own);
    position.z += sin(time * 0.6) * 0.05 * high * step(1.5, _Joints);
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
