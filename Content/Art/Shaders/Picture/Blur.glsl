// Halves a picture softly.
#include screen
#ifdef FRAGMENT
uniform sampler2D uSource;
uniform float uLevel;
uniform vec2 uPixel;   // of the source
uniform float uSpread;

void main()
{
    vec3 sum = textureLod(uSource, vPlace, uLevel).rgb * 0.2;
    vec2 d = uPixel * uSpread;
    sum += (textureLod(uSource, vPlace + vec2(d.x, 0.0), uLevel).rgb + textureLod(uSource, vPlace - vec2(d.x, 0.0), uLevel).rgb
        + textureLod(uSource, vPlace + vec2(0.0, d.y), uLevel).rgb + textureLod(uSource, vPlace - vec2(0.0, d.y), uLevel).rgb) * 0.12;
    sum += (textureLod(uSource, vPlace + d, uLevel).rgb + textureLod(uSource, vPlace - d, uLevel).rgb
        + textureLod(uSource, vPlace + vec2(d.x, -d.y), uLevel).rgb + textureLod(uSource, vPlace + vec2(-d.x, d.y), uLevel).rgb) * 0.08;
    outColor = vec4(sum, 1.0);
}
#endif
