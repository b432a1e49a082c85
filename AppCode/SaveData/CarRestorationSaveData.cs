using Lattix.Saving.Serialization;

namespace PDLX.SaveData;

public sealed class CarRestorationSaveData : ReflectionSerializable
{
    /// <summary>The restoration projects whose start has been announced to the player.</summary>
    public List<string> LastKnownStartedProjectIds { get; private set; } = [];
}
