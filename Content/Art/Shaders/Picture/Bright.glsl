// What glows, at half the size: everything a little, and what is brighter than the threshold more.
#include screen
#ifdef FRAGMENT
uniform sampler2D uScene;
uniform vec2 uPixel;
uniform float uEverything;
uniform vec4 uBloom;   // threshold, intensity, clamp
uniform vec3 uTint;

vec3 read(vec2 place) { return min(texture(uScene, place).rgb, vec3(uBloom.z)); }

void main()
{
    vec3 light = (read(vPlace + uPixel * vec2(-0.5, -0.5)) + read(vPlace + uPixel * vec2(0.5, -0.5))
        + read(vPlace + uPixel * vec2(-0.5, 0.5)) + read(vPlace + uPixel * vec2(0.5, 0.5))) * 0.25;
    float peak = max(light.r, max(light.g, light.b));
    float over = max(peak - uBloom.x, 0.0) / max(peak, 1e-4);
    outColor = vec4(min(light, 24.0) * (uEverything + over * uBloom.y * uTint), 1.0);
}
#endif
