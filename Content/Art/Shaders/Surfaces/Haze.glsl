// Hot air that bends what is seen through it.
// blend: alpha
// queue: 3500
// sides: 2
uniform sampler2D uBehind;
uniform vec4 _Distortion_Speed; // 0 0.6 0 0
uniform vec4 _Distortion_Scale; // 0.2 0.2 0 0

#ifdef FRAGMENT
vec4 surface()
{
    vec2 place = vUv * 2.0 - 1.0;
    float edge = saturate(1.0 - dot(place, place));
    vec2 wave = texture(uNoise, vUv * 0.35 - uEye.w * vec2(_Distortion_Speed.x * 0.3, 0.25 + _Distortion_Speed.x)).rg - 0.5;
    vec2 shift = wave * _Distortion_Scale.xy * 0.05 * edge;
    return vec4(texture(uBehind, gl_FragCoord.xy * uPicture.zw + shift).rgb, edge);
}
#endif
