#include tone
// What all surfaces have in common. A surface's file comes before this one and gives vec4 surface(): light and alpha.
#ifdef VERTEX

layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColor;
#ifdef INSTANCED
layout(location = 4) in mat4 aWorld;
#else
uniform mat4 uWorld;
#define aWorld uWorld
#endif

void main()
{
    vec3 position = (aWorld * vec4(aPosition, 1.0)).xyz;
#ifdef MOVES
    position = move(position, aPosition, aWorld);
#endif
    vPosition = position;
    vNormal = mat3(aWorld) * aNormal;
    vLocal = aPosition;
    vUv = aUv;
    vColor = aColor;
    gl_Position = uViewProjection * vec4(position, 1.0);
}

#else

#ifdef DEPTH_ONLY

void main()
{
#ifdef HAS_HOLES
    if (isHole())
        discard;
#endif
}

#else

uniform float uBlurMark;   // 0 for what stays sharp when the camera moves
out vec4 outColor;

void main()
{
    vec4 light = surface();
    float clear = exp(-uFog.w * length(vPosition - uEye.xyz));
#if defined(BLEND_ADDITIVE)
    light.rgb *= clear;
#elif defined(BLEND_PREMULTIPLIED)
    light.rgb = mix(uFog.rgb * light.a, light.rgb, clear);
#elif !defined(FAR_AWAY)
    light.rgb = mix(uFog.rgb, light.rgb, clear);
#endif

#ifdef PLAIN
    light.rgb = sqrt(tone(light.rgb * uSunLight.w));
#endif
#ifdef BLEND_NONE
    light.a = uBlurMark;
#endif
    outColor = light;
}

#endif
#endif
