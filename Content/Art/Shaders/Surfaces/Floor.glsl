// A polished hall floor of dark tiles, with a light ring on it.
#include ground
uniform vec4 _BaseColor; // color 0.17 0.17 0.18 1
uniform vec4 _RingColor; // color 0.78 0.73 0.66 1
uniform float _TileSize; // 2.4
uniform float _RingRadius; // 3.6
uniform float _Gloss; // 0.75

#ifdef FRAGMENT
vec4 surface()
{
    vec2 place = vPosition.xz;
    vec3 view = normalize(uEye.xyz - vPosition);
    float pixel = max(fwidth(place.x), fwidth(place.y)) + 1e-4;
    float grain = texture(uNoise, place * 0.35).r;
    vec3 base = fromPainted(_BaseColor.rgb) * (0.8 + 0.4 * grain);
    vec2 seam = (0.5 - abs(fract(place / _TileSize) - 0.5)) * _TileSize;
    float radius = length(place);
    float inRing = step(radius, _RingRadius);
    base *= 1.0 - 0.7 * fadeOut(0.012, 0.012 + pixel, min(seam.x, seam.y)) * (1.0 - inRing);
    base *= 1.0 - 0.25 * inRing * fadeOut(0.008, 0.008 + pixel, abs(fract(radius / 0.45) - 0.5) * 0.45);
    base = mix(base, fromPainted(_RingColor.rgb), fadeOut(0.05, 0.05 + pixel, abs(radius - _RingRadius)));

    float edge = 0.05 + 0.95 * flatAngle(view.y);
    vec3 normal = normalize(vec3((grain - 0.5) * 0.01, 1.0, 0.0));
    vec3 light = base * groundLight(vPosition, normal);
#ifdef PLAIN
    float roughness = 0.3;
#else
    float roughness = 0.25 + 0.2 * grain;
#endif
    return vec4(light + groundMirror(vPosition, normal, view, roughness) * edge * _Gloss, 1.0);
}
#endif
