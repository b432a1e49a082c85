// A lamp behind coloured glass. Only one channel of the emission should be above 1, else it turns white.
uniform vec4 _BaseColor; // color 0.25 0.2 0.1 1
uniform vec4 _EmissionColor; // color 0 0 0 1

#ifdef FRAGMENT
vec4 surface()
{
    vec3 normal = normalize(vNormal);
    float facing = saturate(dot(normal, normalize(uEye.xyz - vPosition)));
    vec3 shine = _EmissionColor.rgb * (0.55 + 0.6 * facing);
    return vec4(solid(fromPainted(_BaseColor.rgb), 0.75, 0.0, vPosition, normal) + shine, 1.0);
}
#endif
