// The lacquer of a car body, from two flat pictures: colour with metallic in its alpha, and a mask. Glass and its chrome frames belong to
// cabins alone, because the body below them has its place on the same pictures.
#define HAS_HOLES
uniform sampler2D _MainTex;
uniform sampler2D _MaskTex; // black; red glass, green gaps between panels, blue chrome, full in all three a hole
uniform vec4 _BaseColor; // color 1 1 1 1
uniform float _Flakes; // 1

#ifdef FRAGMENT
bool isOpen(vec3 mask)
{
#ifdef HAS_LINING
    return mask.r > 0.5;
#else
    return min(mask.r, mask.g) > 0.5;
#endif
}

bool isHole() { return isOpen(texture(_MaskTex, vUv).rgb); }

vec4 surface()
{
    vec3 mask = texture(_MaskTex, vUv).rgb;
    if (isOpen(mask))
        discard;
#ifdef HAS_LINING
    if (!gl_FrontFacing)
        return vec4(fromAllSides(-normalize(vNormal)) * 0.02, 1.0);
#endif

    vec4 painted = texture(_MainTex, vUv);
    vec3 base = unbleached(fromPainted(painted.rgb * _BaseColor.rgb));
    float metal = painted.a;
    vec3 normal = normalize(vNormal);
    vec3 view = normalize(uEye.xyz - vPosition);
    float facing = saturate(dot(normal, view));
    float lit = saturate(dot(normal, uSunDirection.xyz));
    vec3 sun = uSunLight.rgb * (lit > 0.0 ? lit * sunlight(vPosition, normal) : 0.0);
    vec3 all = fromAllSides(normal);
    float coat = 0.06 + 0.94 * flatAngle(facing);
    vec3 ray = reflect(-view, normal);
    float gap = 1.0 - 0.95 * smoothstep(0.12, 0.62, mask.g);

#ifdef HAS_LINING
    if (mask.b > 0.5)
        return vec4((mix(vec3(0.78), vec3(0.95), coat) * reflected(vPosition, ray, 0.08) + 0.1 * sun) * gap, 1.0);
#endif

#ifdef PLAIN
    vec3 body = base * (sun * (1.0 - 0.35 * metal) + all + lamps(vPosition, normal)) + metal * base * (all * 0.55 + 0.1 * sun);
    return vec4((body * (1.0 - coat) + reflected(vPosition, ray, 0.12) * coat) * gap, 1.0);
#else
    vec3 deep = pow(max(base, 1e-4), vec3(1.0 + 0.9 * metal * (1.0 - facing)));
    float nh = saturate(dot(normal, normalize(view + uSunDirection.xyz)));
    vec3 body = deep * (sun * (1.0 - 0.55 * metal) + all * (1.0 - 0.35 * metal) + lamps(vPosition, normal))
        + metal * deep * (surroundings(vPosition, ray, 0.62) + 0.35 * sun * sparkle(nh, 0.5));

    // Grains of one to two millimetres catch the sun one by one.
    if (metal * _Flakes > 0.0)
    {
        vec2 place = vLocal.zy * 2.3 + vLocal.xz * 1.7;
        vec2 grain = vec2(texture(uNoise, place).a, texture(uNoise, place + 0.37).a) - 0.5;
        float glint = pow(saturate(dot(normalize(normal + grain.xyx * vec3(0.3, 0.3, -0.3)), normalize(view + uSunDirection.xyz))), 60.0);
        body += deep * sun * (2.4 * glint * metal * _Flakes * saturate(1.6 - 0.12 * length(vPosition - uEye.xyz)));
    }

    // An edge that turns within a pixel shows a bit of everything; a sharp reflection would break up into dots there.
    float turn = min(length(fwidth(normal)), 0.7);
    vec3 shine = reflected(vPosition, ray, turn * 0.6) + 0.3 * sun * min(sparkle(nh, 0.12 + turn * 0.6), 40.0);
    return vec4((body * (1.0 - coat) + shine * coat) * gap, 1.0);
#endif
}
#endif
