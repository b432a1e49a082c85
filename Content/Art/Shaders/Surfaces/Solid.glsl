// Vertex-coloured things: the alpha of a corner's colour tells its gloss, the upper half of the range metal.
uniform vec4 _BaseColor; // color 1 1 1 1
uniform vec4 _EmissionColor; // color 0 0 0 0

#ifdef FRAGMENT
vec4 surface()
{
    float gloss = vColor.a * 2.0;
    float metal = step(1.004, gloss);
    vec3 base = fromPainted(vColor.rgb * _BaseColor.rgb);
    return vec4(solid(base, gloss - metal * 1.004, metal, vPosition, normalize(vNormal)) + fromPainted(_EmissionColor.rgb) * _EmissionColor.a, 1.0);
}
#endif
