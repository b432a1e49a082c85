// Black marks that tyres leave on the ground: thick where they spin, and only a breath once they roll.
// blend: alpha
// queue: 2500
uniform vec4 _BaseColor; // color 0.1 0.1 0.1 0.75
uniform float _SpinMeters; // 40

#ifdef FRAGMENT
vec4 surface()
{
    float across = 1.0 - pow(abs(vUv.x * 2.0 - 1.0), 3.0);
    float broken = 0.55 + 0.6 * texture(uNoise, vec2(vUv.x * 0.35, vUv.y * 0.04)).r;
    float spin = mix(1.0, 0.2, smoothstep(0.1, 1.0, vUv.y / _SpinMeters));
    return vec4(fromPainted(_BaseColor.rgb * vColor.rgb) * fromAllSides(vec3(0.0, 1.0, 0.0)), _BaseColor.a * vColor.a * across * broken * spin);
}
#endif
