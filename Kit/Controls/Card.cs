using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Something that can be won, owned or chosen.</summary>
public sealed class Card : UiComponent
{
    public required Image Surface { get; set; }

    /// <summary>Shown around the chosen or equipped card.</summary>
    public required SceneObject Frame { get; set; }

    public bool IsChosen
    {
        get => Frame.IsActive;
        set => Frame.IsActive = value;
    }

    /// <summary>Recolours the card's foot for another rarity.</summary>
    public void ShowRarity(Color rarity) => Surface.Sprite = Surfaces.Card(rarity);

    /// <summary>Recolours an event card's upper edge and frame for another tier.</summary>
    public void ShowTier(Color tier)
    {
        Surface.Sprite = Surfaces.EventCard(tier);
        Frame.GetComponent<Image>()!.Sprite = Surfaces.Frame(tier);
    }

    /// <summary>Keeps the frame in front of whatever was added to the card.</summary>
    protected override void OnEnabled() => Frame.MoveToFront();
}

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
