using Engine.Text;
using Engine.UI.Graphics;
using Lattix.Badges;

namespace PDLX.Kit.Controls;

public static class BadgeTemplate
{
    private const float Size = 22f;
    private const float Rim = 3f;

    /// <summary>Puts a badge on the upper right corner. It is hidden until its location has something new.</summary>
    public static BadgeView AddBadge(this SceneObject owner)
    {
        // A lean quad has its corner further to the right the higher it is.
        var lean = owner.GetComponent<Image>() is { LeanDegrees: > 0f }
            ? Placement.WindowArea(owner.Rect).Height * Lettering.Lean / 2f
            : 0f;
        var place = owner.Inside(Edge.TopRight, Size + (2f * Rim), Size + (2f * Rim), 5f - lean - Rim - (Size / 2f), -(Size / 2f));
        place.Name = "Badge";
        place.AddComponent(new Engine.UI.Layout.LayoutElement { IgnoresLayout = true });
        var dot = place.Fill();
        dot.IsActive = false;
        dot.AddPicture(Shapes.Disc, Palette.Panel);
        dot.Fill(Rim, Rim, Rim, Rim).AddPicture(Shapes.Disc, Palette.Badge);
        var text = dot.Fill()
            .AddText("", Lettering.Note with { Weight = FontWeight.Bold, Wraps = false }, Color.White, HorizontalAlignment.Center);
        return place.AddComponent(new BadgeView { Dot = dot, CountText = text });
    }
}
