using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;

namespace PDLX.Menu.Shop.Page;

/// <summary>The button for one section of the shop.</summary>
public sealed class ShopSectionTab : UiComponent
{
    /// <summary>Fades out to reveal the strip's indicator behind it.</summary>
    public required Image Surface { get; init; }

    public required Label Title { get; init; }

    /// <summary>From 0 to 1.</summary>
    [NotSerialized]
    public float Selection { get; private set; }

    public void Show(float selection, float scale)
    {
        Selection = selection;
        Surface.Color = Color.White.WithAlpha(1f - selection);
        Title.Color = Color.Lerp(Palette.Steel, Palette.Ink, selection);
        Rect.SetShownOffset(Vector2.Zero, scale);
    }
}
