using Lattix.GameData;
using PDLX.GameData;

namespace PDLX.RaceEvents;

/// <summary>Who the player races against.</summary>
public sealed record RaceEventOpponentModifier
{
    public OpponentType Type { get; set; }

    /// <summary>How often the player should beat a matched opponent, 0 to 1.</summary>
    public float BaseWinRate { get; set; }

    /// <summary>Seconds that a matched opponent may be slower.</summary>
    public float RaceTimeOffset { get; set; }

    // The opponent of an event that brings its own.

    public VehicleBody? Vehicle { get; set; }

    public string OpponentName { get; set; } = "";

    public InventoryItem? OpponentAvatar { get; set; }

    public InventoryItem? OpponentBanner { get; set; }

    /// <summary>Seconds from green to the finish: the opponent's, or the time to beat in a race without one.</summary>
    public float OpponentTime { get; set; }

    public enum OpponentType
    {
        /// <summary>Another player's recorded race.</summary>
        Replay = 0,

        Bot = 1,

        /// <summary>A run against the clock.</summary>
        NoOpponent = 2,
    }
}
