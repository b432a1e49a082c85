// A tongue of fire out of a pipe: yellow inside, red outside, and torn at its tip.
// blend: premultiplied
// sides: 2

#ifdef FRAGMENT
vec4 surface()
{
    // Noise that streams along the pipe sways the tongue and eats it, more so the further out it is.
    float up = vUv.y;
    float own = floor(vNormal.x) * 0.137;
    float across = vUv.x * 2.0 - 1.0;
    vec2 stream = vec2(across * 0.09 + own, up * 0.3 - uEye.w * 1.3);
    float side = across + (texture(uNoise, stream).r - 0.5) * 1.7 * up;
    float lick = texture(uNoise, vec2(side * 0.14 - own, up * 0.26 - uEye.w * 1.9)).g;
    float width = (0.34 + 1.1 * up) * (1.0 - up * up) + 0.02;
    float body = 1.1 - abs(side) / width + 0.25 - lick * (0.5 + 1.7 * up);
    float heat = saturate(body) * fadeOut(0.6, 1.0, abs(across)) * vColor.a;

    // The tip has cooled down.
    float alpha = smoothstep(0.0, 0.4, heat) * (0.35 + 0.4 * smoothstep(0.0, 0.15, up));
    heat *= 1.0 - 0.5 * up;
    vec3 color = mix(vec3(0.8, 0.05, 0.0), vec3(1.5, 0.26, 0.015), smoothstep(0.05, 0.4, heat));
    color = mix(color, vec3(2.4, 1.0, 0.16), smoothstep(0.35, 0.85, heat));
    return vec4(color * alpha, alpha);
}
#endif
