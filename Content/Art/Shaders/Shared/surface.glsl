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

#ifdef MOTION
uniform mat4 uPrevious;   // from the mesh to the last picture
out vec4 vNow;
out vec4 vBefore;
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
#ifdef MOTION
    vNow = gl_Position;
    vBefore = uPrevious * vec4(aPosition, 1.0);
#endif
}

#else

#ifdef DEPTH

void main()
{
#ifdef HAS_HOLES
    if (isHole())
        discard;
#endif
}

#elif defined(MOTION)

in vec4 vNow;
in vec4 vBefore;
out vec2 outMotion;

void main()
{
    outMotion = (vNow.xy / vNow.w - vBefore.xy / vBefore.w) * 0.5;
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

#ifdef FINISHED
#ifdef BLEND_PREMULTIPLIED
    // The curve is meant for the light itself and not for the share of it that shows.
    float share = max(light.a, 0.03);
    light.rgb = sqrt(tone(light.rgb / share)) * share;
#elif defined(BLEND_ADDITIVE)
    // What is added to a finished colour must end softly; it adds most to dark ones.
    light.rgb = sqrt(tone(light.rgb) + 0.06) - sqrt(0.06);
#else
    light.rgb = finishColor(sqrt(tone(light.rgb)), gl_FragCoord.xy * uPicture.zw);
#endif
#endif
#ifdef BLEND_NONE
    light.a = uBlurMark;
#elif defined(BLEND_ADDITIVE)
    light.a = smoothstep(0.05, 0.3, max(light.r, max(light.g, light.b)));
#endif
    outColor = light;
}

#endif
#endif
