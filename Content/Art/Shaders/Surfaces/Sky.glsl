// The sky from horizon to zenith, with sun, stars and drifting clouds.
// queue: 2900
// sides: 2
#define FAR_AWAY
uniform float _SunSize; // 0.03
uniform float _SunIntensity; // 40
uniform float _CloudBrightness; // 1
uniform float _CloudAnisotropy; // 0.5
uniform float _CloudDensity; // 1
uniform float _CloudHeight; // 0.3
uniform float _CloudThickness; // 0.5
uniform float _CloudSoftness; // 0.4
uniform float _CloudTwirl; // 0.6
uniform float _CloudScale; // 1
uniform float _CloudSpeed; // 1
uniform vec4 _CloudLateralSpeedMultiplier; // 0.006 0.002 0 0
uniform float _CloudCover; // 0.34

#ifdef FRAGMENT
float cloudAt(vec2 place)
{
    vec2 twist = texture(uNoise, place * 0.37).rg - 0.5;
    vec4 noise = texture(uNoise, place + twist * 0.12 * _CloudTwirl);
    return noise.r * 0.72 + noise.g * 0.28;
}

vec4 surface()
{
    vec3 ray = normalize(vPosition - uEye.xyz);
    float height = max(ray.y, 0.0);
    float towards = dot(normalize(ray.xz + 1e-5), uGlowWay.xy) * 0.5 + 0.5;
    vec3 horizon = mix(uHorizonAway.rgb, uHorizonToSun.rgb, towards * towards);
    float up = 1.0 - exp(-height * uZenith.w);
    vec3 sky = mix(horizon, uZenith.rgb, up);

    float sunAngle = dot(ray, uSunDirection.xyz);
    float sunSeen = 1.0 - uSkyLight.w;
    vec3 sunColor = uSunLight.rgb / max(max(uSunLight.r, uSunLight.g), 1e-3);
    sky += sunColor * sunSeen * (0.25 * pow(saturate(sunAngle), 24.0) * (1.0 - up * 0.6) + _SunIntensity * smoothstep(cos(_SunSize * 1.6), cos(_SunSize), sunAngle));

    if (uGroundLight.w > 0.0 && ray.y > 0.03)
    {
        vec2 place = ray.xz / (1.0 + ray.y) * 1.7;
        float star = textureLod(uNoise, place, 0.0).a;
        sky += vec3(0.9, 0.95, 1.0) * uGroundLight.w * smoothstep(0.965, 1.0, star) * smoothstep(0.03, 0.35, ray.y);
    }

    if (_CloudDensity > 0.0 && ray.y > 0.015)
    {
        vec2 drift = _CloudLateralSpeedMultiplier.yx * _CloudSpeed * uEye.w;
        vec2 place = ray.xz / (ray.y + 0.09 + 0.25 * _CloudHeight) * 0.11 / max(_CloudScale, 0.01) + drift;
        float edge = 0.06 + 0.22 * _CloudSoftness;
        float amount = cloudAt(place);
        float cover = smoothstep(1.0 - _CloudCover, 1.0 - _CloudCover + edge * 2.0, amount) * saturate(_CloudDensity) * smoothstep(0.015, 0.14, ray.y) * (1.0 - 0.8 * uGroundLight.w);
        if (cover > 0.0)
        {
            // Less cloud on the sun's side of a place means that the sun gets at it.
            float thinner = amount - cloudAt(place + uGlowWay.xy * 0.035);
            float bright = saturate(0.55 + thinner * (3.0 + 3.0 * _CloudThickness) - (amount - 0.55) * _CloudThickness);
            float through = mix(1.0, 1.0 + 1.5 * pow(saturate(sunAngle), 6.0), _CloudAnisotropy);
            vec3 shade = mix(uZenith.rgb, horizon, 0.5) * 0.9 + uSkyLight.rgb * 0.25 * sunSeen;
            vec3 shine = sunColor * (horizon * 0.75 + uSunLight.rgb * 0.16 * sunSeen + uHorizonToSun.rgb * 0.35) * through;
            sky = mix(sky, mix(shade, shine, bright) * _CloudBrightness, cover);
        }
    }

    return vec4(sky, 1.0);
}
#endif
