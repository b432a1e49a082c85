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
