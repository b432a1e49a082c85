// Smooths steps along edges: looks for a jump in brightness and blends along it.
#include screen
#ifdef FRAGMENT
uniform sampler2D uColors;   // alpha holds the brightness
uniform vec2 uPixel;

void main()
{
    vec4 middle = texture(uColors, vPlace);
    float nw = texture(uColors, vPlace + vec2(-1.0, 1.0) * uPixel).a, ne = texture(uColors, vPlace + uPixel).a;
    float sw = texture(uColors, vPlace - uPixel).a, se = texture(uColors, vPlace + vec2(1.0, -1.0) * uPixel).a;
    float low = min(middle.a, min(min(nw, ne), min(sw, se)));
    float high = max(middle.a, max(max(nw, ne), max(sw, se)));
    if (high - low < max(0.04, high * 0.11))
    {
        outColor = vec4(middle.rgb, 1.0);
        return;
    }

    vec2 along = vec2(-((nw + ne) - (sw + se)), (nw + sw) - (ne + se));
    float ease = max((nw + ne + sw + se) * 0.03, 1.0 / 128.0);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + ease), -8.0, 8.0) * uPixel;
    vec4 near = 0.5 * (texture(uColors, vPlace + along * (1.0 / 3.0 - 0.5)) + texture(uColors, vPlace + along * (2.0 / 3.0 - 0.5)));
    vec4 wide = near * 0.5 + 0.25 * (texture(uColors, vPlace - along * 0.5) + texture(uColors, vPlace + along * 0.5));
    outColor = vec4(wide.a < low || wide.a > high ? near.rgb : wide.rgb, 1.0);
}
#endif
