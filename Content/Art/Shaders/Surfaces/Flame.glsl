// Fire that leaves a pipe: red outside, yellow inside, licking upwards along the particle.
// blend: additive
// sides: 2
uniform vec4 _EmissionColor; // color 1 1 1 1
uniform float _Strength; // 1

#ifdef FRAGMENT
vec4 surface()
{
    vec2 place = vUv * 2.0 - 1.0;
    float own = floor(vNormal.x) * 0.137;
    float lick = texture(uNoise, vec2(vUv.x * 0.3 + own, vUv.y * 0.25 - uEye.w * 1.9)).r;
    float body = (1.0 - length(place * vec2(1.0, 0.85))) * 1.5 - 0.95 * lick + 0.1;
    float heat = saturate(body * 1.5) * vColor.a;
    vec3 color = mix(vec3(0.9, 0.07, 0.0), vec3(2.2, 1.05, 0.25), smoothstep(0.3, 1.0, heat));
    return vec4(color * _EmissionColor.rgb * vColor.rgb * heat * 0.34 * _Strength, 0.0);
}
#endif
