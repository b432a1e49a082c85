namespace PDLX.Kit.Controls;

/// <summary>Builds cards.</summary>
public static class CardTemplate
{
    /// <param name="rarity">Shines up from the foot.</param>
    public static Card AddCard(this SceneObject place, Color rarity) => AddCard(place, Surfaces.Card(rarity), Palette.Amber);

    /// <param name="tier">Stands on the upper edge.</param>
    public static Card AddEventCard(this SceneObject place, Color tier) => AddCard(place, Surfaces.EventCard(tier), tier);

    /// <summary>Adds a place across a leaning card, shifted to follow the card's edges.</summary>
    /// <param name="y">In fractions of the window, as for <see cref="Placement.At"/>.</param>
    /// <param name="inset">Room to both edges of the card, in units.</param>
    public static SceneObject Line(this SceneObject card, float y, float height, float inset = 20f)
    {
        var area = Placement.WindowArea(card.Rect);
        var place = card.At(Edge.TopLeft, area.X / Placement.Window.X, y, area.Width / Placement.Window.X, height);
        var shift = Lettering.Lean * (Placement.WindowArea(place.Rect).Center.Y - area.Center.Y);
        place.Rect.OffsetMin += new Vector2(shift + inset, 0f);
        place.Rect.OffsetMax += new Vector2(shift - inset, 0f);
        return place;
    }

    private static Card AddCard(SceneObject place, Engine.Drawing.Sprite sprite, Color chosen)
    {
        var surface = place.AddSurface(sprite, leans: true);
        var frame = place.Fill();
        frame.Name = "Frame";
        frame.AddSurface(Surfaces.Frame(chosen), leans: true).IsHitTarget = false;
        frame.IsActive = false;
        return place.AddComponent(new Card { Surface = surface, Frame = frame });
    }
}
