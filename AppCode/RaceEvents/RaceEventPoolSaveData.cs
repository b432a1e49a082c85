using Lattix.Saving.Serialization;

namespace PDLX.RaceEvents;

/// <summary>The race events that are open to the player.</summary>
public sealed class RaceEventPoolSaveData : ReflectionSerializable
{
    /// <summary>How a race ended. Save games store the numbers, replays the names.</summary>
    public enum RaceResult
    {
        None = 0,
        PlayerWon = 1,
        PlayerLost = 2,
        PlayerQuit = 3,

        /// <summary>The race has begun and not ended yet.</summary>
        MidRace = 4,

        PlayerDisqualified = 5,

        /// <summary>The race could not be set up.</summary>
        Canceled = 6,
    }

    /// <summary>The events that may be offered.</summary>
    public List<RaceEvent> RaceEventPool { get; private set; } = [];

    /// <summary>Events that a victory has retired.</summary>
    public List<RaceEvent> CompletedEvents { get; private set; } = [];

    /// <summary>The events on show, by car body ID.</summary>
    public Dictionary<string, List<RaceEvent>> SelectedRaceEvents { get; private set; } = [];

    /// <summary>Drops the events that have left the catalogue.</summary>
    public override bool Validate()
    {
        foreach (var events in SelectedRaceEvents.Values.Append(RaceEventPool).Append(CompletedEvents))
            events?.RemoveAll(static raceEvent => raceEvent is null);
        return base.Validate();
    }
}
