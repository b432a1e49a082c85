// A puff of smoke, dust or steam; noise eats its edge and the sun lights one side of it.
// blend: premultiplied
// sides: 2
uniform vec4 _BaseColor; // color 0.93 0.93 0.95 1
uniform float _Softness; // 0.75
uniform float _Glow; // 0

#ifdef FRAGMENT
vec4 surface()
{
    vec2 place = vUv * 2.0 - 1.0;
    float away = dot(place, place);
    if (away > 1.0)
        discard;

    // The corner's normal carries what differs from puff to puff: seed and age in one number, and the way to the sun on the picture.
    float age = fract(vNormal.x);
    vec2 own = floor(vNormal.x) * vec2(0.137, 0.071);
#ifdef PLAIN
    float cloud = texture(uNoise, vUv * 0.45 + own).r;
#else
    float cloud = texture(uNoise, vUv * 0.28 + own).r * 0.65 + texture(uNoise, vUv * 0.75 - own + vec2(0.0, age * 0.2)).g * 0.35;
#endif
    float eaten = (cloud - 0.2) * (1.0 + 0.45 * age);
    float body = (1.0 - away) * 1.15 - max(eaten, 0.0) * 1.5;

    // It thins out towards the ground, which would cut it off in a straight line.
    float alpha = smoothstep(0.0, _Softness, body) * vColor.a * _BaseColor.a * smoothstep(0.0, 0.4, vPosition.y);
    float side = dot(place, vNormal.yz) * 0.5 + 0.5 - eaten * 0.5;
    vec3 light = uSunLight.rgb * (0.08 + 0.2 * side) + mix(uGroundLight.rgb, uSkyLight.rgb, 0.7) * 0.75 + uSkyLight.w * 0.1;
#ifndef PLAIN
    light += lamps(vPosition, normalize(uEye.xyz - vPosition)) * 0.4;
#endif
    vec3 color = fromPainted(_BaseColor.rgb * vColor.rgb);
    return vec4(color * (light + _Glow) * alpha, alpha);
}
#endif
