// Grass and gravel beside the strip.
#include ground
uniform vec4 _BaseColor; // color 0.36 0.44 0.2 1
uniform vec4 _SecondColor; // color 0.5 0.46 0.32 1

#ifdef FRAGMENT
vec4 surface()
{
    vec4 coarse = texture(uNoise, vPosition.xz * 0.013);
    float fine = texture(uNoise, vPosition.xz * 0.4).g;
    vec3 base = mix(fromPainted(_BaseColor.rgb), fromPainted(_SecondColor.rgb), smoothstep(0.4, 0.65, coarse.r)) * (0.7 + 0.6 * fine);
    return vec4(base * groundLight(vPosition, vec3(0.0, 1.0, 0.0)), 1.0);
}
#endif
