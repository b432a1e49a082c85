// A sky that was drawn once into a cube texture.
// queue: 2900
// sides: 2
#define FAR_AWAY
uniform sampler2D _Tex;
uniform float _Exposure; // 1

#ifdef FRAGMENT
vec4 surface()
{
    vec3 ray = normalize(vPosition - uEye.xyz);
    vec3 size = abs(ray);
    vec3 way = sign(ray);
    vec3 at;   // place on the face, and its number
    if (size.x >= size.y && size.x >= size.z)
        at = vec3(-way.x * ray.z / size.x, ray.y / size.x, way.x > 0.0 ? 0.0 : 1.0);
    else if (size.y >= size.z)
        at = vec3(ray.x / size.y, -way.y * ray.z / size.y, way.y > 0.0 ? 2.0 : 3.0);
    else
        at = vec3(way.z * ray.x / size.z, ray.y / size.z, way.z > 0.0 ? 4.0 : 5.0);

    // Half a pixel of room keeps neighbouring faces from showing at the seams.
    vec2 room = vec2(1.5, 1.0) / vec2(textureSize(_Tex, 0));
    vec2 place = clamp((at.xy * 0.5 + 0.5) / vec2(3.0, 2.0), room, vec2(1.0 / 3.0, 0.5) - room);
    return vec4(textureLod(_Tex, place + vec2(mod(at.z, 3.0) / 3.0, floor(at.z / 3.0) * 0.5), 0.0).rgb * _Exposure, 1.0);
}
#endif
