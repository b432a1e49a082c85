// How far out of focus a place of the picture is, from 0 to 1.
#ifdef FRAGMENT
uniform sampler2D uDepth;
uniform vec4 uClip;    // near, far
uniform vec4 uFocus;   // soft blur: start, end; lens: focus, strength in y; z 1 for a lens; w largest radius

float saturate01(float x) { return clamp(x, 0.0, 1.0); }

float outOfFocus(vec2 place)
{
    float depth = texture(uDepth, place).r * 2.0 - 1.0;
    float distance = 2.0 * uClip.x * uClip.y / (uClip.y + uClip.x - depth * (uClip.y - uClip.x));
    float soft = saturate01((distance - uFocus.x) / max(uFocus.y - uFocus.x, 0.01));
    float lens = saturate01(abs(distance - uFocus.x) / distance * uFocus.y);
    return mix(soft, lens, uFocus.z);
}
#endif
