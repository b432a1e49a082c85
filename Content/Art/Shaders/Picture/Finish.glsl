// From light to the finished picture, through the lens and the film.
#include tone
#include screen
#ifdef FRAGMENT
uniform sampler2D uScene;
uniform sampler2D uGlow;
uniform float uDirt;
#ifdef OUT_OF_FOCUS
#include focus
uniform sampler2D uBlurred;
#endif
#ifdef LENS
uniform sampler2D uNoise;
uniform vec4 uDistortion;      // centre, strength along x and y
uniform vec4 uLens;            // scale, colours parting, grain, grain's response
uniform float uGrainSize;
uniform vec4 uShadows;
uniform vec4 uMidtones;
uniform vec4 uHighlights;
uniform vec3 uSplitShadows;
uniform vec3 uSplitHighlights;
uniform float uSplitBalance;

vec2 bend(vec2 place)
{
    vec2 away = (place - uDistortion.xy) / max(uLens.x, 0.01);
    float squared = dot(away, away);
    return uDistortion.xy + away * (1.0 + uDistortion.zw * squared);
}

vec3 softLight(vec3 base, vec3 tint)
{
    return mix(2.0 * base * tint + base * base * (1.0 - 2.0 * tint), sqrt(base) * (2.0 * tint - 1.0) + 2.0 * base * (1.0 - tint), step(0.5, tint));
}
#endif

vec3 read(vec2 place)
{
#ifdef FROM_COLORS
    vec3 color = texture(uScene, place).rgb;
    return color;
#else
    vec3 light = texture(uScene, place).rgb;
#ifdef OUT_OF_FOCUS
    light = mix(light, texture(uBlurred, place).rgb, smoothstep(0.02, 0.25, outOfFocus(place)));
#endif
    vec3 glow = texture(uGlow, place).rgb;
    return light + glow;
#endif
}

void main()
{
    vec2 place = vPlace;
#ifdef LENS
    place = bend(place);
    vec2 parting = (place - 0.5) * uLens.y * 0.02 * dot(place - 0.5, place - 0.5) * 4.0;
    vec3 light = uLens.y > 0.0 ? vec3(read(place + parting).r, read(place).g, read(place - parting).b) : read(place);
    if (uDirt > 0.0)
        light += texture(uGlow, place).rgb * uDirt * smoothstep(0.5, 0.8, texture(uNoise, place * vec2(1.7, 1.0)).r);
#else
    vec3 light = read(place);
#endif

#ifdef FROM_COLORS
    vec3 color = light;
#else
    vec3 color = pow(tone(light), vec3(1.0 / 2.2));
#endif

#ifdef LENS
    float bright = dot(color, vec3(0.2126, 0.7152, 0.0722));
    float dark = 1.0 - smoothstep(0.0, 0.45, bright);
    float light2 = smoothstep(0.5, 0.95, bright);
    color = color * (uShadows.rgb * dark + uHighlights.rgb * light2 + uMidtones.rgb * (1.0 - dark - light2))
        + uShadows.w * dark * 0.25 + uHighlights.w * light2 * 0.25 + uMidtones.w * (1.0 - dark - light2) * 0.25;
    float share = clamp(bright + uSplitBalance, 0.0, 1.0);
    color = softLight(clamp(color, 0.0, 1.0), mix(vec3(0.5), uSplitShadows, 1.0 - share));
    color = softLight(color, mix(vec3(0.5), uSplitHighlights, share));
#endif
#ifndef FROM_COLORS
    color = finishColor(color, vPlace);
#endif
#ifdef LENS
    if (uLens.z > 0.0)
    {
        float grain = texture(uNoise, gl_FragCoord.xy / 256.0 / uGrainSize + fract(vec2(uEye.w * 17.31, uEye.w * 23.17))).a - 0.5;
        color += color * grain * uLens.z * 1.4 * (1.0 - uLens.w * sqrt(saturate(bright)));
    }
#endif
    outColor = vec4(color, dot(color, vec3(0.299, 0.587, 0.114)));
}
#endif
