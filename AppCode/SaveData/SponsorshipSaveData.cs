using Lattix.Saving.Serialization;
using PDLX.GameData;

namespace PDLX.SaveData;

/// <summary>The sponsorship offers that the player has not answered yet.</summary>
public sealed class SponsorshipSaveData : ReflectionSerializable
{
    /// <summary>Part of the save format; nothing reads it.</summary>
    public List<int> GenericSponsorshipTokenRolls { get; private set; } = [];

    /// <summary>One entry per offer, oldest first. A sponsorship that has left the catalogue is null.</summary>
    public List<Sponsorship?[]> PendingSponsorshipChoices { get; private set; } = [];
}
