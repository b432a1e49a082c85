// A flat picture with holes, such as a tree or a bush; lit softly from both sides.
// sides: 2
// passes: shadow
#define HAS_HOLES
uniform sampler2D _MainTex;
uniform vec4 _BaseColor; // color 1 1 1 1

#ifdef FRAGMENT
bool isHole() { return texture(_MainTex, vUv).a < 0.5; }

vec4 surface()
{
    vec4 painted = texture(_MainTex, vUv);
    if (painted.a < 0.5)
        discard;

    vec3 base = fromPainted(painted.rgb * _BaseColor.rgb);
    return vec4(base * (uSunLight.rgb * (0.35 + 0.25 * saturate(uSunDirection.y)) + fromAllSides(vec3(0.0, 0.3, 0.0))), 1.0);
}
#endif
