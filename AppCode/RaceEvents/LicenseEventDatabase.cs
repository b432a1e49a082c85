using Lattix.GameData;

namespace PDLX.RaceEvents;

/// <summary>The races that lead to the racing licence, in their order.</summary>
public sealed class LicenseEventDatabase : ItemDatabase<AbstractRaceEvent, AbstractRaceEvent>
{
    public RaceEventColor? ActiveEventColor { get; set; }

    public RaceEventColor? CompletedEventColor { get; set; }

    public RaceEventColor? LockedEventColor { get; set; }

    public RaceEventRarity? BeginningRarity { get; set; }

    public RaceEventRarity? MiddleRarity { get; set; }

    public RaceEventRarity? EndRarity { get; set; }
}
