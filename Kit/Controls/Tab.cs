using Engine.Drawing;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Leads to one of several pages; the chosen one stands in amber.</summary>
public sealed class Tab : UiComponent
{
    private bool isShownChosen;

    public required Toggle Toggle { get; set; }

    public required Image Surface { get; set; }

    public required Label Title { get; set; }

    public Image? Icon { get; set; }

    /// <summary>The background while the tab is not selected; null shows only its text.</summary>
    public Sprite? Resting { get; set; }

    /// <summary>How much higher the chosen one is.</summary>
    public float Growth { get; set; }

    protected override void OnEnabled() => Show();

    protected override void Update()
    {
        if (isShownChosen != Toggle.IsOn)
            Show();
    }

    private void Show()
    {
        isShownChosen = Toggle.IsOn;
        Surface.Sprite = isShownChosen ? Surfaces.ChosenTab : Resting;
        Surface.Color = isShownChosen || Resting is not null ? Color.White : Color.Clear;
        Title.Color = isShownChosen ? Palette.Ink : Palette.Steel;
        if (Icon is not null)
            Icon.Color = Title.Color;
        Surface.Rect.OffsetMax = new Vector2(0f, isShownChosen ? Growth : 0f);
    }
}
