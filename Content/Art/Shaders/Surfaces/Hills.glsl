// Hills far away. The air before them takes on the colour of the sky's lower edge, so that each line of them is paler than the one before.
#include light
#define FAR_AWAY

#ifdef FRAGMENT
vec4 surface()
{
    vec3 way = vPosition - uEye.xyz;
    float far = length(way.xz);
    float towards = dot(way.xz / far, uGlowWay.xy) * 0.5 + 0.5;
    vec3 horizon = mix(uHorizonAway.rgb, uHorizonToSun.rgb, towards * towards);
    vec3 normal = normalize(vNormal);

    // Floodlights don't reach them.
    vec3 light = fromPainted(vColor.rgb) * (uSunLight.rgb * saturate(dot(normal, uSunDirection.xyz)) * (1.0 - uSkyLight.w) + fromAllSides(normal) * (1.0 - 0.5 * uSkyLight.w));
    float air = 1.0 - exp(-far * (0.0009 + uFog.w * 0.45));
    return vec4(mix(light, horizon, air * saturate(1.05 - 1.6 * way.y / far)), 1.0);
}
#endif
