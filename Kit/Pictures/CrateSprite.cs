/*
 * Builds a crate from flat shapes on a fixed grid: top, right side and front first, then straps, a
 * dark band, a highlight and the lock over them. The faces take their shades from one colour, and
 * the ready-made crates differ only in name and colours.
 */
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>A closed crate with two straps and a lock.</summary>
/// <param name="color">Of the front; everything else follows from it.</param>
public sealed class CrateSprite(string name, Color color, Color strap) : SkiaSprite(name, new Vector2(96f, 92f))
{
    /// <summary>
    /// Created once and shared by all users, like the other crates below.
    /// </summary>
    public static CrateSprite Tin { get; } = new("tin crate", Color.FromHex(0x3AA597), Color.FromHex(0xE9D9A8));

    public static CrateSprite Bronze { get; } = new("bronze crate", Color.FromHex(0xC77B48), Color.FromHex(0x9A5A33));

    public static CrateSprite Silver { get; } = new("silver crate", Color.FromHex(0xC0B9C6), Color.FromHex(0xE4DFE8));

    public static CrateSprite Gold { get; } = new("gold crate", Color.FromHex(0xE0A030), Color.FromHex(0xFFD873));

    public static CrateSprite Ruby { get; } = new("ruby crate", Color.FromHex(0xB3203E), Color.FromHex(0xFF7A8C));

    public static CrateSprite Emerald { get; } = new("emerald crate", Color.FromHex(0x14935A), Color.FromHex(0x7CF0B4));

    public static CrateSprite Sapphire { get; } = new("sapphire crate", Color.FromHex(0x2458C8), Color.FromHex(0x8CC4FF));

    public static CrateSprite Diamond { get; } = new("diamond crate", Color.FromHex(0x8FD0E4), Color.FromHex(0xF1FCFF));

    public static CrateSprite BlackDiamond { get; } = new("black diamond crate", Color.FromHex(0x3C3848), Color.FromHex(0xF1FCFF));

    public override void Paint(SKCanvas canvas)
    {
        using var brush = new Brush(canvas);
        // The three faces differ in brightness to give depth: the side is darkest, and the front
        // reaches the lightest shade.
        brush.Fill("M0 23 L21.500 0 H96 L80 23z", Shaded(0.8f, 0.92f));
        // These strap pieces meet the front straps at x 11.5 to 20.5 and 59 to 68, so move both
        // together.
        brush.Fill("M11.500 23 L31.500 0 H39.500 L20.500 23z M59 23 L75 0 H83 L68 23z", strap.WithAlpha(0.5f));
        brush.Fill("M80 23 L96 0 V69 L80 92z", Shaded(0.5f, 0.62f));
        brush.Box(0f, 23f, 80f, 69f, Shaded(0.72f, 1.06f));
        brush.Box(11.5f, 23f, 9f, 69f, strap.WithAlpha(0.55f));
        brush.Box(59f, 23f, 9f, 69f, strap.WithAlpha(0.55f));
        brush.Box(0f, 41f, 80f, 6.5f, Metal.Gap.WithAlpha(0.32f));
        // Carries the front's band round the corner, joining it at y 41 to 47.5.
        brush.Fill("M80 41 L96 19 V25.500 L80 47.500z", Metal.Gap.WithAlpha(0.32f));
        brush.Box(0f, 23f, 80f, 1.4f, Metal.Shine);
        // Centred on the front: 30.5 plus half of 19 is 40, the middle of 80.
        brush.Box(30.5f, 36f, 19f, 21f, Color.FromHex(0x17120F), 1f);
        brush.Box(37f, 42f, 6f, 10f, Palette.AmberFill, 0.6f);
    }

    /// <summary>
    /// Factors apply to each channel: for the front, 0.5 becomes 0.36 at the lower end and 0.53 at
    /// the upper.
    /// </summary>
    private Gradient Shaded(float lower, float upper) => new(Scaled(lower), Scaled(upper));

    private Color Scaled(float by) => new(color.R * by, color.G * by, color.B * by);
}
