// From light to what a screen shows.
vec3 film(vec3 x) { return clamp((x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14), 0.0, 1.0); }

// Partly on the brightest channel alone, so that strong colours keep their hue.
vec3 tone(vec3 light)
{
    float peak = max(light.r, max(light.g, light.b));
    float rolled = film(vec3(peak)).x / max(peak, 1e-4);
    vec3 color = mix(film(light), light * rolled, 0.45);
    return max(mix(vec3(dot(color, vec3(0.2126, 0.7152, 0.0722))), color, 1.08), 0.0);
}
