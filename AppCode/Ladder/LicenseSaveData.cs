using Lattix.Saving.Serialization;

namespace PDLX.Ladder;

/// <summary>How far a player is with the racing licence.</summary>
public sealed class LicenseSaveData : ReflectionSerializable
{
    /// <summary>Also which event comes next.</summary>
    public int CompletedEventCount { get; set; }

    /// <summary>How many of them the player has seen being ticked off.</summary>
    public int AnimatedEventCount { get; set; }
}
