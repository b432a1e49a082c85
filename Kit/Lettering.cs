using Engine.Drawing;
using Engine.Text;

namespace PDLX.Kit;

/// <summary>The game's kinds of text. Sizes hold for a canvas 720 units high; display text leans as the controls do.</summary>
public static class Lettering
{
    /// <summary>How far display text and controls lean to the right, as a share of their height.</summary>
    public const float Lean = 0.176f;

    public static TextStyle Note { get; } = new() { Size = 13f, Weight = FontWeight.Medium };

    public static TextStyle Label { get; } = new() { Size = 14f, Weight = FontWeight.Medium };

    public static TextStyle Body { get; } = new() { Size = 16f, Weight = FontWeight.Medium };

    public static TextStyle Value { get; } = new() { Size = 20f, Weight = FontWeight.Bold };

    public static TextStyle Section { get; } = Display(26f);

    public static TextStyle Title { get; } = Display(34f);

    public static TextStyle Name { get; } = Display(48f);

    /// <summary>The lettering of speeds and times in a race.</summary>
    public static TextStyle Hero { get; } = Display(128f) with { CharacterSpacing = -4f };

    /// <summary>Fills hero text as if it were chrome.</summary>
    public static TextLook Chrome { get; } =
        new()
        {
            Gradient = new Gradient(
                new GradientStop(0f, Color.FromHex(0xEDE7E4)),
                new GradientStop(0.46f, Color.FromHex(0xB4ABB8)),
                new GradientStop(0.54f, Color.FromHex(0xF4EEE4)),
                new GradientStop(1f, Color.White)
            ),
        };

    /// <summary>Keeps text readable on bars and pictures of any colour.</summary>
    public static TextLook Rim { get; } = new() { Outline = Palette.Night };

    /// <summary>Button labels and everything larger.</summary>
    public static TextStyle Display(float size) =>
        new()
        {
            Size = size,
            Weight = FontWeight.Bold,
            Lean = Lean,
            CharacterSpacing = -2f,
        };
}
