// Adds a smaller, wider glow to the next larger one.
#include screen
#ifdef FRAGMENT
uniform sampler2D uSmaller;
uniform sampler2D uSame;
uniform vec2 uPixel;   // of the smaller one
uniform float uScatter;

void main()
{
    vec3 wide = texture(uSmaller, vPlace + uPixel * vec2(-0.5, -0.5)).rgb + texture(uSmaller, vPlace + uPixel * vec2(0.5, -0.5)).rgb
        + texture(uSmaller, vPlace + uPixel * vec2(-0.5, 0.5)).rgb + texture(uSmaller, vPlace + uPixel * vec2(0.5, 0.5)).rgb;
    outColor = vec4(texture(uSame, vPlace).rgb + wide * 0.25 * uScatter, 1.0);
}
#endif
