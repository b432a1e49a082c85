// Spectators: one mesh for all. The colour of their clothes differs by place, and they sway, each in their own time.
#define MOVES
uniform float _Sway; // 1
uniform float _Joints; // 1

#ifdef VERTEX
vec3 move(vec3 position, vec3 local, mat4 world)
{
    float own = fract(sin(dot(world[3].xyz, vec3(12.99, 78.23, 37.72))) * 4375.85);
    float high = max(local.y - 0.35, 0.0) * _Sway;
    float time = uEye.w * (1.6 + own) + own * 40.0;
    position.x += sin(time) * 0.07 * high;
    position.y += abs(sin(time * 1.7)) * 0.05 * high * step(0.6, own);
    position.z += sin(time * 0.6) * 0.05 * high * step(1.5, _Joints);
    return position;
}
#else
vec4 surface()
{
    // The cell of the place stands for the person; skin and hair keep their own colour.
    vec3 shirt = vColor.rgb;
    vec3 base = fromPainted(shirt);
    vec3 normal = normalize(vNormal);
    float shade = saturate(0.45 + 0.55 * normal.y);
    return vec4(base * (uSunLight.rgb * saturate(dot(normal, uSunDirection.xyz) * 0.6 + 0.3) * 0.55 + fromAllSides(normal) * 1.1 + uSkyLight.w * 0.16) * (0.55 + 0.45 * shade), 1.0);
}
#endif
