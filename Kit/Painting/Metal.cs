namespace PDLX.Kit.Painting;

/// <summary>What the parts of a car are painted with: chrome from four greys, dark castings, and one colour that lights them up.</summary>
public static class Metal
{
    /// <summary>The horizon that polished metal mirrors stands at half height.</summary>
    public static Gradient Chrome { get; } =
        new(
            new GradientStop(0f, Color.FromHex(0xC4BECB)),
            new GradientStop(0.49f, Color.FromHex(0x857E8C)),
            new GradientStop(0.51f, Color.FromHex(0xB7B0BE)),
            new GradientStop(1f, Color.FromHex(0xF1EEF4))
        );

    public static Gradient Casting { get; } = new(Color.FromHex(0x2B2731), Color.FromHex(0x5B5463));

    public static Color Gap { get; } = Color.FromHex(0x0F0D12);

    public static Color Shade { get; } = Color.FromHex(0x0F0D12, 0.45f);

    public static Color Shine { get; } = Color.White.WithAlpha(0.5f);

    /// <summary>Lacquer in a light from above.</summary>
    public static Gradient Lacquer(Color color) => new(Scaled(color, 0.74f), Scaled(color, 1.16f));

    private static Color Scaled(Color color, float by) => new(color.R * by, color.G * by, color.B * by);
}
