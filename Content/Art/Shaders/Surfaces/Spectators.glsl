// People in a grandstand, painted as in SpectatorPicture: flat, each turned to the camera, with clothes and a temper of their own.
// sides: 2
#define MOVES
uniform sampler2D _MainTex;
uniform float _Sway; // 1

#ifdef VERTEX
flat out vec2 vCell;
flat out vec3 vShirt;
flat out vec3 vSkin;
flat out vec3 vDark;
flat out vec3 vLight;

// Mostly white, grey and dark clothes, a few colours among them.
const vec3 shirts[16] = vec3[16](vec3(0.78, 0.77, 0.74), vec3(0.74, 0.75, 0.78), vec3(0.7, 0.68, 0.62), vec3(0.56, 0.58, 0.62), vec3(0.42, 0.45, 0.5), vec3(0.14, 0.15, 0.19),
    vec3(0.19, 0.2, 0.26), vec3(0.2, 0.27, 0.44), vec3(0.36, 0.47, 0.62), vec3(0.56, 0.17, 0.15), vec3(0.62, 0.26, 0.17), vec3(0.66, 0.52, 0.2), vec3(0.26, 0.36, 0.28),
    vec3(0.76, 0.74, 0.7), vec3(0.3, 0.24, 0.24), vec3(0.6, 0.44, 0.36));

vec3 move(vec3 position, vec3 local, mat4 world)
{
    vec3 seat = world[3].xyz;
    float own = fract(sin(dot(seat, vec3(12.99, 78.23, 37.72))) * 4375.85);
    float other = fract(own * 57.31);
    float third = fract(own * 731.7);
    vShirt = fromPainted(shirts[int(own * 15.999)] * (0.86 + 0.24 * other));
    vSkin = fromPainted(mix(vec3(0.8, 0.6, 0.48), vec3(0.42, 0.27, 0.2), other * other));
    vDark = fromPainted(mix(vec3(0.13, 0.12, 0.15), vec3(0.36, 0.27, 0.2), third * third));

    // Now and then a cheer runs through the stand. In between some clap and few wave.
    float time = uEye.w * (0.7 + 0.5 * third) + own * 40.0;
    float cheer = smoothstep(0.55, 1.0, sin(uEye.w * 0.45 - seat.z * 0.05 + sin(seat.z * 0.31) * 0.4)) * _Sway;
    float mood = fract(time * 0.21 + other) + cheer * 0.9 * step(0.25, third);
    float pose = mood > 1.25 ? 3.0 : mood > 0.93 ? 2.0 : mood > 0.66 && sin(time * 9.0) > -0.2 ? 1.0 : 0.0;
    vCell = vec2(floor(third * 7.999), 3.0 - pose * _Sway);

    // Below the roof less light gets to the upper rows.
    float shade = mix(1.0, 0.34, saturate((seat.y - 1.4) * 0.19));
    vLight = (mix(uGroundLight.rgb, uSkyLight.rgb, 0.6) * 1.15 + uSunLight.rgb * mix(0.27, 0.34, uSkyLight.w)) * shade;

    vec3 ahead = normalize(vec3(seat.x - uEye.x, 0.0, seat.z - uEye.z));
    float size = length(world[1].xyz);
    float lean = sin(time * 2.3) * 0.035 * local.y * _Sway;
    float hop = cheer * abs(sin(time * 5.0)) * 0.1 * step(0.5, third);
    return seat + vec3(ahead.z, 0.0, -ahead.x) * (local.x + lean) * size + vec3(0.0, local.y * size + hop, 0.0);
}
#else
flat in vec2 vCell;
flat in vec3 vShirt;
flat in vec3 vSkin;
flat in vec3 vDark;
flat in vec3 vLight;

vec4 surface()
{
    vec4 painted = texture(_MainTex, (vCell + vUv) * vec2(0.125, 0.25));
    if (painted.a < 0.4)
        discard;

    // Smaller copies of the picture have mixed their edges with nothing.
    vec3 parts = painted.rgb / painted.a;
    vec3 base = vShirt * parts.g + vSkin * parts.b + vDark * max(1.0 - parts.g - parts.b, 0.0);
    return vec4(base * vLight * parts.r, 1.0);
}
#endif
