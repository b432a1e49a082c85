// People in a grandstand, painted as in SpectatorPicture: flat, each turned to the camera, with clothes and a temper of their own.
// sides: 2
#define MOVES
uniform sampler2D _MainTex;
uniform float _Sway; // 1

#ifdef VERTEX
flat out vec3 vCell;    // place on the picture, and how much of its height is used
flat out vec3 vShirt;
flat out vec3 vSkin;
flat out vec3 vDark;

// Mostly white, grey and dark clothes, a few colours among them.
const vec3 shirts[16] = vec3[16](vec3(0.78, 0.77, 0.74), vec3(0.74, 0.75, 0.78), vec3(0.7, 0.68, 0.62), vec3(0.56, 0.58, 0.62), vec3(0.42, 0.45, 0.5), vec3(0.14, 0.15, 0.19),
    vec3(0.19, 0.2, 0.26), vec3(0.2, 0.27, 0.44), vec3(0.36, 0.47, 0.62), vec3(0.56, 0.17, 0.15), vec3(0.62, 0.26, 0.17), vec3(0.66, 0.52, 0.2), vec3(0.26, 0.36, 0.28),
    vec3(0.76, 0.74, 0.7), vec3(0.3, 0.24, 0.24), vec3(0.6, 0.44, 0.36));

vec3 move(vec3 position, vec3 local, mat4 world)
{
    // Nobody sits exactly in the middle of a seat, which makes everybody different.
    vec3 seat = world[3].xyz;
    float own = fract(seat.z * 17.31 + seat.y * 5.17);
    float other = fract(own * 57.31);
    float third = fract(own * 731.7);

    // Below the roof less light gets to the upper rows.
    float shade = mix(1.0, 0.34, saturate((seat.y - 1.4) * 0.19));
    vec3 light = (mix(uGroundLight.rgb, uSkyLight.rgb, 0.6) * 1.15 + uSunLight.rgb * mix(0.27, 0.34, uSkyLight.w)) * shade;
    vShirt = fromPainted(shirts[int(own * 15.999)] * (0.86 + 0.24 * other)) * light;
    vSkin = fromPainted(mix(vec3(0.74, 0.56, 0.45), vec3(0.4, 0.26, 0.2), other * other)) * light;
    vDark = fromPainted(mix(vec3(0.13, 0.12, 0.15), vec3(0.36, 0.27, 0.2), third * third)) * light;

    // Now and then a cheer runs through the stand. In between some clap and few wave.
    float time = uEye.w * (0.7 + 0.5 * third) + own * 40.0;
    float cheer = smoothstep(0.55, 1.0, sin(uEye.w * 0.45 - seat.z * 0.06 + other * 0.5)) * _Sway;
    float mood = fract(time * 0.21 + other) + cheer * 0.9 * step(0.25, third);
    float pose = mood > 1.25 ? 3.0 : mood > 0.93 ? 2.0 : mood > 0.66 && fract(time * 1.4) > 0.45 ? 1.0 : 0.0;
    float used = pose > 1.5 ? 1.0 : 0.82;
    vCell = vec3(floor(third * 7.999), 3.0 - pose * _Sway, used);

    vec2 ahead = normalize(seat.xz - uEye.xz);
    float size = length(world[1].xyz);
    float height = local.y * used * size;
    float lean = sin(time * 2.3) * 0.035 * height * _Sway;
    float jump = fract(time * 1.6) * 2.0 - 1.0;
    return seat + vec3(ahead.y, 0.0, -ahead.x) * (local.x * size + lean) + vec3(0.0, height + cheer * (1.0 - jump * jump) * 0.1 * step(0.5, third), 0.0);
}
#else
flat in vec3 vCell;
flat in vec3 vShirt;
flat in vec3 vSkin;
flat in vec3 vDark;

vec4 surface()
{
    vec4 painted = texture(_MainTex, (vCell.xy + vUv * vec2(1.0, vCell.z)) * vec2(0.125, 0.25));
    if (painted.a < 0.4)
        discard;

    // Smaller copies of the picture have mixed their edges with nothing.
    vec3 parts = painted.rgb / painted.a;
    vec3 base = vShirt * parts.g + vSkin * parts.b + vDark * max(1.0 - parts.g - parts.b, 0.0);
    return vec4(base * parts.r, 1.0);
}
#endif
