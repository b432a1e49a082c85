// A puff of smoke, dust or steam; noise eats its edge and the sun lights one side of it.
// blend: premultiplied
// sides: 2
uniform vec4 _BaseColor; // color 0.93 0.93 0.95 1
uniform float _Softness; // 0.6
uniform float _Glow; // 0

#ifdef FRAGMENT
vec4 surface()
{
    vec2 place = vUv * 2.0 - 1.0;
    float away = dot(place, place);
    if (away > 1.0)
        discard;

    // The corner's normal carries what differs from puff to puff: seed, age and the way to the sun on the picture.
    float eaten = texture(uNoise, vUv * 0.5 + vNormal.x * vec2(7.3, 3.1)).r;
    float alpha = smoothstep(0.0, _Softness, (1.0 - away) * (0.45 + eaten) - 0.12) * vColor.a * _BaseColor.a;
    float side = dot(place, vNormal.yz) * 0.5 + 0.5;
    vec3 light = uSunLight.rgb * (0.16 + 0.34 * side) + mix(uGroundLight.rgb, uSkyLight.rgb, 0.7) * 0.9 + uSkyLight.w * 0.08;
#ifndef PLAIN
    light += lamps(vPosition, normalize(uEye.xyz - vPosition)) * 0.4;
#endif
    vec3 color = fromPainted(_BaseColor.rgb * vColor.rgb);
    return vec4(color * (light + _Glow) * alpha, alpha);
}
#endif
