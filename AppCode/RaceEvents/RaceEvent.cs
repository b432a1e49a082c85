using Engine.Assets;
using Engine.Drawing;

namespace PDLX.RaceEvents;

/// <summary>An event that players can choose.</summary>
public sealed partial class RaceEvent : AbstractRaceEvent
{
    public RaceEventColor? Color { get; set; }

    public AssetReference<Sprite>? Background { get; set; }

    /// <summary>The player's level from which the event is offered; 0 or less when something else offers it.</summary>
    public int UnlockLevel { get; set; }
}
