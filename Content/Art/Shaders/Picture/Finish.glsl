// From light to the finished picture.
#include tone
#include screen
#ifdef FRAGMENT
uniform sampler2D uScene;
uniform float uExposure;

void main()
{
    vec3 light = texture(uScene, vPlace).rgb;
    outColor = vec4(pow(tone(light * uExposure), vec3(1.0 / 2.2)), 1.0);
}
#endif
