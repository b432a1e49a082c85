using Lattix.Saving.Serialization;

namespace PDLX.RaceEvents;

/// <summary>How far the player is in an event of several races.</summary>
public sealed class RaceEventProgress : ReflectionSerializable
{
    public string EventID { get; set; } = "";

    public int CurrentRaceIndex { get; set; }

    public int Wins { get; set; }

    public int Losses { get; set; }
}
