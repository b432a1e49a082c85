using Lattix.Saving.Serialization;

namespace PDLX.RaceEvents;

public sealed partial class RaceEventPoolSaveData : ReflectionSerializable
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
}
