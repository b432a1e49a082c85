// Vertex-coloured things in a light of their own, for models shown in dialogs: they look the same over any scene.
// The alpha of a corner's colour tells its gloss, the upper half of the range metal.
uniform vec4 _EmissionColor; // color 0 0 0 0
uniform float _InnerLight; // 0

#ifdef FRAGMENT
vec4 surface()
{
    vec3 normal = normalize(vNormal);
    vec3 view = normalize(uEye.xyz - vPosition);
    vec3 mirrored = reflect(-view, normal);
    vec3 base = fromPainted(vColor.rgb);
    float metal = step(0.502, vColor.a);
    float gloss = vColor.a * 2.0 - metal;

    vec3 key = normalize(vec3(-0.55, 0.7, -0.6));
    float height = saturate(0.35 + vLocal.y * 0.9);
    vec3 light = vec3(0.04, 0.035, 0.05) + vec3(0.62, 0.57, 0.5) * saturate(dot(normal, key)) * height;
    light += vec3(0.7, 0.42, 0.16) * _InnerLight * (saturate(normal.y) + 0.06);

    float softbox = smoothstep(0.55, 0.95, dot(mirrored, key)) + 0.5 * smoothstep(0.6, 0.9, mirrored.x);
    vec3 shine = mix(vec3(0.15), base * 0.6, metal) * gloss * (softbox + 0.8 * flatAngle(dot(normal, view)));
    return vec4(base * light + shine + _EmissionColor.rgb * _EmissionColor.a, 1.0);
}
#endif
