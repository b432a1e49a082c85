using Lattix.Saving.Serialization;
using PDLX.GameData;

namespace PDLX.SaveData;

/// <summary>Which sponsors wait for a player's answer.</summary>
public sealed class SponsorshipSaveData : ReflectionSerializable
{
    /// <summary>Part of the stored form; nothing reads it.</summary>
    public List<int> GenericSponsorshipTokenRolls { get; private set; } = [];

    /// <summary>The player picks one out of each, the oldest first. A sponsor who has left the catalogue is null.</summary>
    public List<Sponsorship?[]> PendingSponsorshipChoices { get; private set; } = [];
}
