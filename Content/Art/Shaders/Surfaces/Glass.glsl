// The windows of a car body: the same mesh again, only where the mask says glass.
// blend: premultiplied
// sides: 2
uniform sampler2D _MaskTex; // black
uniform vec4 _BaseColor; // color 0.1 0.12 0.13 0.3

#ifdef FRAGMENT
vec4 surface()
{
    vec3 mask = texture(_MaskTex, vUv).rgb;
    if (mask.r < 0.5 || mask.g > 0.5)
        discard;

    vec3 normal = normalize(gl_FrontFacing ? vNormal : -vNormal);
    vec3 view = normalize(uEye.xyz - vPosition);
    float mirror = 0.05 + 0.95 * flatAngle(dot(normal, view));
    float alpha = min(_BaseColor.a + mirror, 1.0);
    vec3 seen = reflected(vPosition, reflect(-view, normal), 0.0);
    return vec4(fromPainted(_BaseColor.rgb) * _BaseColor.a * fromAllSides(normal) + seen * mirror, alpha);
}
#endif
