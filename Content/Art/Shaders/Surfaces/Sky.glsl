// The sky from horizon to zenith, with sun, stars and drifting clouds.
// queue: 2900
// sides: 2
#define FAR_AWAY
uniform float _SunSize; // 0.022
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
uniform vec4 _CloudLateralSpeedMultiplier; // 0.003 0.001 0 0
uniform float _CloudCover; // 0.34

#ifdef FRAGMENT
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
    float dazzle = mix(0.07, 1.0, smoothstep(0.12, 0.5, uSunDirection.y));   // one can look into a low sun
    float sunOut = sunSeen * saturate(1.0 - 2.0 * uSunDirection.w);   // rain hides it
    float disc = sunOut * smoothstep(cos(_SunSize * 1.6), cos(_SunSize), sunAngle);
    sky += sunColor * (sunOut * 0.25 * pow(saturate(sunAngle), 24.0) * (1.0 - up * 0.6) + _SunIntensity * dazzle * disc);

    if (uGroundLight.w > 0.0 && ray.y > 0.03)
    {
        vec2 place = ray.xz / (1.0 + ray.y) * 1.7;
        float star = textureLod(uNoise, place, 0.0).a;
        sky += vec3(0.9, 0.95, 1.0) * uGroundLight.w * smoothstep(0.965, 1.0, star) * smoothstep(0.03, 0.35, ray.y);
    }

    if (_CloudDensity > 0.0 && ray.y > 0.015)
    {
        vec2 drift = _CloudLateralSpeedMultiplier.yx * _CloudSpeed * uEye.w;
        vec2 place = ray.xz / (ray.y + 0.09 + 0.25 * _CloudHeight) * 0.11 / max(_CloudScale, 0.01) + drift + vec2(0.13, 0.42);
        place += (texture(uNoise, place * 0.9).rg - 0.5) * 0.22 * _CloudTwirl;
        float body = texture(uNoise, place).b;
        float amount = body * 0.66 + texture(uNoise, place * vec2(1.9, 2.3)).r * 0.34 + (texture(uNoise, place * 9.0).g - 0.5) * 0.12;
        float edge = 0.03 + 0.2 * _CloudSoftness;
        float cover = smoothstep(1.0 - _CloudCover, 1.0 - _CloudCover + edge, amount) * saturate(_CloudDensity) * smoothstep(0.015, 0.12, ray.y) * (1.0 - 0.8 * uGroundLight.w);

        // The sun shines through whatever passes before it.
        cover *= 1.0 - 0.75 * disc;
        if (cover > 0.0)
        {
            // Less cloud on the sun's side of a place means that the sun gets at it.
            float thinner = body - texture(uNoise, place + uGlowWay.xy * 0.05).b;
            float bright = saturate(0.62 + thinner * (1.6 + 1.6 * _CloudThickness) - (amount - 0.62) * _CloudThickness * 1.6);
            float through = mix(1.0, 1.0 + 1.5 * pow(saturate(sunAngle), 6.0), _CloudAnisotropy);
            // Once the sun is down only their lower edges catch its colour.
            float low = mix(1.0, exp(-ray.y * 5.0), uSkyLight.w);
            vec3 shade = mix(uZenith.rgb, horizon, 0.5) * 0.9 + uSkyLight.rgb * 0.25 * sunSeen;
            vec3 shine = sunColor * (horizon * 0.62 + uSunLight.rgb * 0.15 * sunSeen + uHorizonToSun.rgb * 0.3 * low) * through;
            sky = mix(sky, mix(shade, shine, bright) * _CloudBrightness, cover);
        }
    }

#ifdef FINISHED
    // What the bloom adds elsewhere. Without it the sun would end in a hard edge.
    float away = (1.0 - sunAngle) / (_SunSize * _SunSize);
    if (away < 30.0)
        sky += sunColor * (sunOut * dazzle * _SunIntensity * 0.04 / (1.0 + away * away));
#endif
    return vec4(sky, 1.0);
}
#endif
