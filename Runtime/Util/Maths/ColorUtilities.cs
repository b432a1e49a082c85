/*
 * Mixes colours as weighted averages and turns them grey. AddDab and ReplacePortion only choose
 * the weights; BlendColors adds up the four channels and divides by the total weight. Grayscalify
 * works on one colour alone.
 */
namespace Lattix.Util.Maths;

/// <summary>
/// The weight is relative to the others in the list: 1 and 3 mix like 0.25 and 0.75.
/// </summary>
public readonly record struct ColorWeight(Color color, float weight);

/// <summary>Mixes colours.</summary>
public static class ColorUtilities
{
    private const float BlendAlpha = -1f;

    /// <param name="forceAlpha">The result's alpha; -1 mixes that, too.</param>
    public static Color BlendColors(IReadOnlyList<ColorWeight> colors, float forceAlpha = BlendAlpha)
    {
        if (colors.Count == 0)
            return Color.Black;

        var (sum, total) = (Vector4.Zero, 0f);
        foreach (var (color, weight) in colors)
        {
            sum += new Vector4(color.R, color.G, color.B, color.A) * weight;
            total += weight;
        }

        // Weights may have any total but 0. A dab of strength 0.5 makes it 1.5, so the dab gets a
        // third.
        var mixed = sum / total;
        var alpha = MathF.Abs(forceAlpha - BlendAlpha) > 0.01f ? forceAlpha : mixed.W;
        return new Color(mixed.X, mixed.Y, mixed.Z, alpha);
    }

    public static Color Grayscalify(this Color color)
    {
        // The factors add up to 1, so greys keep their brightness; pure green becomes 0.59.
        var light = (0.3f * color.R) + (0.59f * color.G) + (0.11f * color.B);
        return new Color(light, light, light, color.A);
    }

    /// <param name="dabStrength">1 mixes both in equal parts.</param>
    public static Color AddDab(this Color inputColor, Color dabColor, float dabStrength) =>
        BlendColors([new ColorWeight(inputColor, 1f), new ColorWeight(dabColor, dabStrength)]);

    /// <param name="replacedPortion">1 leaves nothing of the input.</param>
    public static Color ReplacePortion(this Color inputColor, Color replacingColor, float replacedPortion)
    {
        // Keeps both weights from going negative and their total at 1.
        var portion = Math.Clamp(replacedPortion, 0f, 1f);
        return BlendColors([new ColorWeight(inputColor, 1f - portion), new ColorWeight(replacingColor, portion)]);
    }
}
