// Lays one side's view into the round picture of the surroundings.
#include packed
#include screen
#ifdef FRAGMENT
uniform sampler2D uFace;
uniform mat4 uToFace;

void main()
{
    vec2 place = vPlace * 2.0 - 1.0;
    float squared = min(dot(place, place), 1.0);
    vec3 ray = vec3(2.0 * place.x, 1.0 - squared, 2.0 * place.y) / (1.0 + squared);
    vec4 seen = uToFace * vec4(ray, 0.0);
    vec2 at = seen.xy / seen.w;
    if (seen.w <= 0.0 || max(abs(at.x), abs(at.y)) > 1.002)
        discard;
    outColor = vec4(packLight(texture(uFace, at * 0.5 + 0.5).rgb), 1.0);
}
#endif
