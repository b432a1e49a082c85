using Lattix.Saving.Serialization;

namespace PDLX.SaveData;

/// <summary>The replays that the player has uploaded and raced against.</summary>
public sealed class MultiplayerData : ReflectionSerializable
{
    public HistoricalOccurrenceSequence AsyncGameUploadHistory { get; private set; } = new();

    public HistoricalOccurrenceSequence AsyncGameOpponentHistory { get; private set; } = new();
}
