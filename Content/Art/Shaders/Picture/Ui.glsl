// Quads of the 2D drawing. Colours are multiplied by their alpha throughout.
#ifdef VERTEX
layout(location = 0) in vec2 inPosition;
layout(location = 1) in vec2 inPlace;
layout(location = 2) in vec4 inColor;
layout(location = 3) in vec4 inEffect;
layout(location = 4) in float inDepth;
uniform vec2 uWindow;
out vec2 vPlace;
out vec4 vColor;
out vec2 vGreyAndLight;

void main()
{
    vPlace = inPlace;
    vColor = inColor;
    vGreyAndLight = inEffect.xy;
    gl_Position = vec4(inPosition / uWindow * 2.0 - 1.0, inDepth, 1.0);
}
#else
in vec2 vPlace;
in vec4 vColor;
in vec2 vGreyAndLight;
uniform sampler2D uPicture;
uniform float uStraightAlpha;   // 1 when the picture's colours are not multiplied yet
out vec4 outColor;

#ifdef CLIP
// A turned, leaning or rounded rectangle.
uniform vec4 uToClip;
uniform vec2 uClipOffset;
uniform vec2 uClipMiddle;
uniform vec2 uClipHalfSize;
uniform float uClipRadius;

float inside()
{
    vec2 place = gl_FragCoord.x * uToClip.xy + gl_FragCoord.y * uToClip.zw + uClipOffset;
    vec2 beyond = abs(place - uClipMiddle) - uClipHalfSize + uClipRadius;
    float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - uClipRadius;
    return clamp(0.5 - distance / max(fwidth(distance), 0.0001), 0.0, 1.0);
}
#endif

void main()
{
    vec4 color = texture(uPicture, vPlace);
    color.rgb *= mix(1.0, color.a, uStraightAlpha);
    color *= vColor;
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), vGreyAndLight.x);
    color.a *= 1.0 - vGreyAndLight.y;
#ifdef CLIP
    color *= inside();
#endif
    outColor = color;
}
#endif
