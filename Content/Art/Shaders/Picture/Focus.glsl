// Blurs what is out of focus, at half the size. Blurred lights take the shape of the lens' blades.
#include screen
#include focus
#ifdef FRAGMENT
uniform sampler2D uScene;
uniform float uAspect;
uniform vec4 uBlades;   // count, curvature, rotation

void main()
{
    float blur = outOfFocus(vPlace);
    vec3 sum = texture(uScene, vPlace).rgb;
    float weight = 1.0;
    float turn = fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453) * 0.6;
    for (int i = 1; i <= 28; i++)
    {
        float angle = float(i) * 2.39996 + turn;
        float corner = 6.28318 / uBlades.x;
        float within = mod(angle + uBlades.z, corner) - corner * 0.5;
        float reach = mix(cos(corner * 0.5) / cos(within), 1.0, uBlades.y) * sqrt(float(i) / 28.0);
        vec2 place = vPlace + vec2(cos(angle) / uAspect, sin(angle)) * reach * uFocus.w;
        // A sharp thing in front doesn't bleed into what lies behind it.
        float fits = saturate01(outOfFocus(place) * 1.2 - reach * 0.2 + 0.02) + 0.001;
        sum += min(texture(uScene, place).rgb, 12.0) * fits;
        weight += fits;
    }

    outColor = vec4(sum / weight, blur);
}
#endif
