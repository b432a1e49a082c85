/*
 * Holds GLSL for quads given in window pixels: one vertex stage and two fragment stages, plain and
 * clipping. Both fragment texts start with Head, whose shade() computes the colour, and differ
 * only in their main().
 */
namespace PDLX.Desktop.Drawing;

/// <summary>The shaders of the 2D drawing. Colours are premultiplied throughout.</summary>
internal static class UiShaders
{
    /// <summary>
    /// Maps pixels to clip space with the origin at the bottom left: in a window 800 wide, x = 200
    /// becomes -0.5. Only the first two parts of effect are passed on.
    /// </summary>
    public const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 effect;
        uniform vec2 windowSize;
        out vec2 pictureUv;
        out vec4 tint;
        out vec2 greyAndLight;

        void main()
        {
            pictureUv = uv;
            tint = color;
            greyAndLight = effect.xy;
            gl_Position = vec4(position / windowSize * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    public const string Fragment = Head + """
        void main()
        {
            finalColor = shade();
        }
        """;

    /// <summary>Cuts out a turned, leaning or rounded rectangle with a soft edge. Slower, so only used for those.</summary>
    public const string ClippingFragment = Head + """
        uniform vec4 toClip;
        uniform vec2 clipOffset;
        uniform vec2 clipCenter;
        uniform vec2 clipHalfSize;
        uniform float clipRadius;

        void main()
        {
            vec2 place = gl_FragCoord.x * toClip.xy + gl_FragCoord.y * toClip.zw + clipOffset;
            vec2 beyond = abs(place - clipCenter) - clipHalfSize + clipRadius;
            float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - clipRadius;
            finalColor = shade() * clamp(0.5 - distance / max(fwidth(distance), 0.0001), 0.0, 1.0);
        }
        """;

    /// <summary>
    /// Must come first in the joined text, because GLSL wants #version before other code. Lowering
    /// alpha but not colour makes premultiplied blending add light: at 1, nothing behind is
    /// covered.
    /// </summary>
    private const string Head = """
        #version 330
        in vec2 pictureUv;
        in vec4 tint;
        in vec2 greyAndLight;
        uniform sampler2D picture;
        uniform float straightAlpha;
        out vec4 finalColor;

        vec4 shade()
        {
            vec4 color = texture(picture, pictureUv);
            color.rgb *= mix(1.0, color.a, straightAlpha);
            color *= tint;
            color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), greyAndLight.x);
            color.a *= 1.0 - greyAndLight.y;
            return color;
        }


        """;
}
