// The glare around a lamp: a flat square that always faces the camera, as large as its object's scale.
// blend: additive
// sides: 2
#define MOVES
uniform vec4 _EmissionColor; // color 1 0.95 0.85 1
uniform float _Strength; // 1

#ifdef VERTEX
vec3 move(vec3 position, vec3 local, mat4 world)
{
    vec3 center = world[3].xyz;
    vec3 ahead = normalize(center - uEye.xyz);
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), ahead));
    return center + (right * local.x + cross(ahead, right) * local.y) * length(world[0].xyz) - ahead * 0.3;
}
#else
vec4 surface()
{
    float away = length(vUv * 2.0 - 1.0);
    float light = pow(saturate(1.0 - away), 3.0) * 0.5 + exp(-away * away * 60.0);
    return vec4(_EmissionColor.rgb * light * _Strength, 0.0);
}
#endif
