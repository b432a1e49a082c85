using Lattix.Saving.Serialization;

namespace PDLX.SaveData;

/// <summary>Counts the days on which the game was launched.</summary>
public sealed class DateSaveData : ReflectionSerializable
{
    /// <summary>The calendar day of the last launch, at midnight.</summary>
    [IgnoreDifferences]
    [IgnoreNonTrivialValue]
    public DateTime LastLaunch { get; set; }

    public int ConsecutiveLaunchDays { get; set; }

    public int TotalUniqueLaunchDays { get; set; }

    [IgnoreDifferences]
    [IgnoreNonTrivialValue]
    public int LongSessionsToday { get; set; }

    [IgnoreDifferences]
    [IgnoreNonTrivialValue]
    public DateTime FirstLaunch { get; set; }
}
