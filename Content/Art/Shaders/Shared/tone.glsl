// From light to what a screen shows. Exposure, colour filter, white balance and hue are one matrix.
#include frame

vec3 film(vec3 x) { return clamp((x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14), 0.0, 1.0); }

// The curve works partly on the brightest channel alone, so that strong colours keep their hue.
vec3 tone(vec3 light)
{
    light = max(vec3(dot(uColorMatrix[0].rgb, light), dot(uColorMatrix[1].rgb, light), dot(uColorMatrix[2].rgb, light)), 0.0);
    float peak = max(light.r, max(light.g, light.b));
    vec3 color = mix(film(light), light * (film(vec3(peak)).x / max(peak, 1e-4)), uTone.x);
    color = mix(min(light, 1.0), color, uTone.y);
    return max(mix(vec3(dot(color, vec3(0.2126, 0.7152, 0.0722))), color, uVignetteColor.w), 0.0);
}

// In screen colours: contrast around the middle and darker corners.
vec3 finishColor(vec3 color, vec2 place)
{
    color = (color - 0.46) * uTone.z + 0.46;
    vec2 out2 = abs(place - uVignette.xy) * uVignette.z * 1.15 * vec2(uTone.w, 1.0);
    float corner = saturate(1.0 - dot(out2, out2));
    corner /= uVignette.w * (1.0 - corner) + 1.0;
    return max(color * mix(uVignetteColor.rgb, vec3(1.0), corner), 0.0);
}
