using Engine.UI.Controls;
using Engine.UI.Graphics;

namespace PDLX.Menu.Garage.PartPanel;

/// <summary>A car's story, shown in place of its stats.</summary>
public sealed class VehiclePartStoryView : Component
{
    public required ScrollView ScrollRect { get; init; }

    public required Label StoryText { get; init; }

    public void Setup(string story)
    {
        StoryText.Text = story;
        ScrollRect.NormalizedPosition = Vector2.UnitY;
    }
}
