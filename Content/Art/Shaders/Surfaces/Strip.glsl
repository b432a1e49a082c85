// The racing strip along z: concrete, two tracks of rubber in each lane, and painted lines.
#include ground
uniform vec4 _ConcreteColor; // color 0.37 0.365 0.36 1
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
    return smoothstep(halfWidth + pixel, halfWidth - pixel, abs(distance));
}

vec4 surface()
{
    vec2 place = vPosition.xz;
    vec3 view = normalize(uEye.xyz - vPosition);
    float far = length(uEye.xyz - vPosition);
    vec2 pixel = max(fwidth(place), 1e-4);
    float side = abs(place.x);

#ifdef PLAIN
    vec4 coarse = texture(uNoise, place * 0.09);
    float fine = coarse.g;
#else
    vec4 coarse = texture(uNoise, place * 0.045);
    float fine = texture(uNoise, place * 0.31).g;
#endif
    vec3 base = fromPainted(_ConcreteColor.rgb) * (0.72 + 0.34 * coarse.r + 0.3 * fine);

    // Slabs of twelve metres meet in dark joints.
    float joint = abs(fract(place.y / 12.0 + 0.25) - 0.5) * 12.0;
    base *= 1.0 - 0.45 * line(joint - 6.0, 0.012, pixel.y) * saturate(1.0 - far * 0.015);

    // Rubber lies thickest just past the line and where the tyres run.
    float track = min(abs(abs(side - _LaneCenter) - _TrackDistance), 2.0);
    float streak = texture(uNoise, vec2(place.x * 1.1, place.y * 0.011)).r;
    float lane = side - _LaneCenter;
    float laid = 1.0 / (1.0 + pow4(track * 3.1)) + 0.42 / (1.0 + pow4(lane * 1.15));
    float run = smoothstep(-24.0, -6.0, place.y) * (0.5 + 0.5 / (1.0 + max(place.y, 0.0) * 0.012));
    float rubber = saturate(laid * run * _Rubber * (0.55 + 0.75 * streak)) * (0.84 + 0.22 * fine);
    base = mix(base, vec3(0.015), rubber * 0.93);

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
    float gloss = mix(mix(0.12, 0.58, rubber), 1.0, max(puddle, wet * 0.55));
    float roughness = mix(mix(0.85, 0.42, rubber), 0.06, max(puddle, wet * 0.3));
    vec3 normal = normalize(vec3((fine - 0.5) * 0.02 * (1.0 - wet), 1.0, (coarse.g - 0.5) * 0.02));
    float edge = 0.04 + 0.96 * flatAngle(view.y);
    vec3 light = base * groundLight(vPosition, normal);

    // Floodlights leave a soft pool on the dry ground.
    light += vec3(1.0, 0.94, 0.84) * 0.022 * uSkyLight.w * (0.5 + 0.5 * cos((place.y - uFloodRows.w) / max(uFloodRows.z, 1.0) * 2.0 * PI));
    return vec4(light + groundMirror(vPosition, normal, view, roughness) * edge * gloss, 1.0);
}
#endif
