using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>A coloured glow from the window's left and right edges; black turns it off.</summary>
public sealed class EdgeGlow : UiComponent
{
    private const float FlashSeconds = 0.1f;

    private Color flash;
    private float flashLeft;

    public required Image Left { get; set; }

    public required Image Right { get; set; }

    public Color Color { get; set; } = Color.Black;

    /// <summary>Shows another colour for a moment.</summary>
    public void Flash(Color color) => (flash, flashLeft) = (color, FlashSeconds);

    protected override void Update()
    {
        flashLeft -= Clock.UnscaledDeltaTime;
        Left.Color = Right.Color = flashLeft > 0f ? flash : Color;
    }
}
