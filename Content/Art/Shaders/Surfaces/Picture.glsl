// A painted picture on a solid thing, such as a banner or a scoreboard. It can shine by itself.
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST; // 1 1 0 0
uniform vec4 _BaseColor; // color 1 1 1 1
uniform float _Glow; // 0
uniform float _Gloss; // 0.2

#ifdef FRAGMENT
vec4 surface()
{
    vec4 painted = texture(_MainTex, vUv * _MainTex_ST.xy + _MainTex_ST.zw) * _BaseColor;
    vec3 base = fromPainted(painted.rgb);
    return vec4(solid(base, _Gloss, 0.0, vPosition, normalize(vNormal)) + base * _Glow, 1.0);
}
#endif
