// The racing strip along z: concrete, two tracks of rubber in each lane, and painted lines.
#include ground
uniform vec4 _ConcreteColor; // color 0.375 0.363 0.35 1
uniform vec4 _LineColor; // color 0.8 0.79 0.76 1
uniform vec4 _MiddleLineColor; // color 0.78 0.5 0.13 1
uniform float _LaneCenter; // 2.75
uniform float _TrackDistance; // 0.76
uniform float _EdgeLine; // 5.75
uniform float _FinishZ; // 304.8
uniform float _Rubber; // 1

#ifdef FRAGMENT
float pow4(float x) { return x * x * (x * x); }

float line(float distance, float halfWidth, float pixel)
{
    return fadeOut(halfWidth - pixel, halfWidth + pixel, abs(distance));
}

vec4 surface()
{
    vec2 place = vPosition.xz;
    vec3 view = normalize(uEye.xyz - vPosition);
    float far = length(uEye.xyz - vPosition);
    vec2 pixel = max(fwidth(place), 1e-4);
    float side = abs(place.x);

    // Clouds of stains, grains, and what tyres have drawn out along the strip.
    vec4 coarse = texture(uNoise, place * 0.06);
    vec4 streak = texture(uNoise, vec2(place.x * 0.83, place.y * 0.0093));
#ifdef PLAIN
    float fine = coarse.g;
    float grain = 0.0;
#else
    vec4 near = texture(uNoise, place * 0.37);
    float fine = near.g;
    float grain = near.a - 0.5;
#endif
    vec3 base = fromPainted(_ConcreteColor.rgb) * (0.32 + 0.4 * coarse.r + 0.62 * fine + 0.26 * streak.g + 0.5 * grain);

    // Slabs of twelve metres meet in dark joints.
    float joint = abs(fract(place.y / 12.0 + 0.25) - 0.5) * 12.0;
    base *= 1.0 - 0.45 * line(joint - 6.0, 0.012, pixel.y) * saturate(1.0 - far * 0.015);

    // Rubber covers the lanes, most of it just past the line and where the tyres run.
    float lane = abs(side - _LaneCenter);
    float track = 1.0 / (1.0 + pow4((lane - _TrackDistance) * 3.4));
    float run = smoothstep(-30.0, -8.0, place.y) * (0.6 + 0.4 / (1.0 + max(place.y, 0.0) * 0.008));
    float laid = (0.66 * fadeOut(0.85, 2.0, lane) + 0.6 * track) * run * _Rubber;
    float rubber = saturate(laid * (0.42 + 1.1 * streak.r) * (0.8 + 0.3 * fine));
    base = mix(base, vec3(0.011, 0.011, 0.012), rubber * 0.92);

    float worn = 0.62 + 0.38 * smoothstep(0.25, 0.6, fine + coarse.g * 0.4);
    float white = line(side - _EdgeLine, 0.05, pixel.x);
    white = max(white, line(place.y, 0.03, pixel.y) * step(0.35, side) * step(side, _EdgeLine));
    white = max(white, line(place.y - _FinishZ, 0.15, pixel.y) * step(side, _EdgeLine));
    float middle = line(place.x, 0.07, pixel.x) * smoothstep(0.4, 0.5, abs(place.y));
    base = mix(base, fromPainted(_LineColor.rgb), white * worn * (1.0 - rubber * 0.5));
    base = mix(base, fromPainted(_MiddleLineColor.rgb), middle * worn);

    float wet = uSunDirection.w;
    float puddle = wet * smoothstep(0.35, 0.62, coarse.b * 0.75 + coarse.r * 0.35);
    base *= 1.0 - 0.45 * wet;
    float polish = smoothstep(0.3, 0.7, coarse.b * 0.6 + streak.b * 0.4);
    float gloss = mix(mix(0.08, 0.18 + 0.62 * polish, rubber), 1.0, max(puddle, wet * 0.55));
    float roughness = mix(mix(0.8, 0.27, rubber), 0.06, max(puddle, wet * 0.3));
    vec3 normal = normalize(vec3((fine - 0.5) * 0.02 * (1.0 - wet), 1.0, (coarse.g - 0.5) * 0.02));
    float edge = 0.04 + 0.96 * flatAngle(view.y);

    // Floodlights leave a soft pool on either side of their mast.
    float pool = 0.5 + 0.5 * cos((place.y - uFloodRows.w) / max(uFloodRows.z, 1.0) * 2.0 * PI);
    vec3 light = base * groundLight(vPosition, normal) * (1.0 + 0.6 * uSkyLight.w * (pool - 0.3));
    return vec4(light + groundMirror(vPosition, normal, view, roughness) * edge * gloss, 1.0);
}
#endif
