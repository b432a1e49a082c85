// Streaks along the way that each point has moved since the last picture.
#include screen
#ifdef FRAGMENT
#if defined(FEW_TAPS)
#define TAPS 6
#elif defined(MANY_TAPS)
#define TAPS 16
#else
#define TAPS 10
#endif
uniform sampler2D uScene;      // alpha 0 marks what stays sharp
uniform sampler2D uDepth;
uniform sampler2D uMotion;     // the own movement of what stays sharp
uniform mat4 uToPrevious;      // from this picture to the last one
uniform float uStrength;
uniform float uLongest;
uniform float uObjects;        // 1 blurs moving objects, too
uniform float uShift;          // shifts the second pass into the gaps of the first

void main()
{
    vec4 own = texture(uScene, vPlace);
    vec3 here = vec3(vPlace, texture(uDepth, vPlace).r) * 2.0 - 1.0;
    vec4 before = uToPrevious * vec4(here, 1.0);
    vec2 way = (vPlace - (before.xy / before.w * 0.5 + 0.5)) * uStrength;
    if (own.a < 0.5)
        way = texture(uMotion, vPlace).xy * uStrength * uObjects;
    float length2 = length(way);
    way *= min(1.0, uLongest / max(length2, 1e-6));
    if (length2 < 0.0008)
    {
        outColor = own;
        return;
    }

    vec3 sum = own.rgb;
    float weight = 1.0;
    float start = fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453) - 0.5 + uShift;
    for (int i = 0; i < TAPS; i++)
    {
        vec4 tap = texture(uScene, vPlace + way * ((float(i) + 0.5 + start) / float(TAPS) - 0.5));
        float fits = own.a < 0.5 ? 1.0 : tap.a;
        sum += tap.rgb * fits;
        weight += fits;
    }

    outColor = vec4(sum / weight, own.a);
}
#endif
