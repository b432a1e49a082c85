// A bright streak: sparks, and rain when it is pale.
// blend: premultiplied
// sides: 2
uniform vec4 _BaseColor; // color 1 1 1 1
uniform float _Glow; // 0

#ifdef FRAGMENT
vec4 surface()
{
    // With several samples for each pixel, places just outside the streak are asked for, too.
    float across = saturate(1.0 - abs(vUv.x * 2.0 - 1.0));
    float along = 1.0 - abs(vUv.y * 2.0 - 1.0);
    float alpha = across * smoothstep(0.0, 0.5, along) * vColor.a * _BaseColor.a;
    vec3 light = fromPainted(_BaseColor.rgb * vColor.rgb) * (fromAllSides(vec3(0.0, 1.0, 0.0)) * 1.4 + uSunLight.rgb * 0.15 + uSkyLight.w * 0.5);
    return vec4((light + _Glow * fromPainted(vColor.rgb)) * alpha, alpha);
}
#endif
