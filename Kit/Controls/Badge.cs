using Engine.Text;
using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Counts what waits behind a button; gone when there is nothing.</summary>
public sealed class Badge : UiComponent
{
    private const int Most = 99;

    public required Label Text { get; set; }

    public int Count
    {
        get;
        set
        {
            field = value;
            Text.Text = value > Most ? $"{Most}+" : $"{value}";
            SceneObject.IsActive = value > 0;
        }
    }
}

public static class BadgeTemplate
{
    private const float Size = 22f;
    private const float Rim = 3f;

    /// <summary>Puts a badge on the upper right corner.</summary>
    public static Badge AddBadge(this SceneObject owner, int count)
    {
        // A lean quad has its corner further to the right the higher it is.
        var lean = owner.GetComponent<Image>() is { LeanDegrees: > 0f }
            ? Placement.WindowArea(owner.Rect).Height * Lettering.Lean / 2f
            : 0f;
        var place = owner.Inside(Edge.TopRight, Size + (2f * Rim), Size + (2f * Rim), 5f - lean - Rim - (Size / 2f), -(Size / 2f));
        place.Name = "Badge";
        place.AddComponent(new Engine.UI.Layout.LayoutElement { IgnoresLayout = true });
        place.AddPicture(Shapes.Disc, Palette.Panel);
        place.Fill(Rim, Rim, Rim, Rim).AddPicture(Shapes.Disc, Palette.Badge);
        var text = place
            .Fill()
            .AddText("", Lettering.Note with { Weight = FontWeight.Bold, Wraps = false }, Color.White, HorizontalAlignment.Center);
        return place.AddComponent(new Badge { Text = text }, badge => badge.Count = count);
    }
}
